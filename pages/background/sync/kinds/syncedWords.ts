/*
 * Syncs saved words while their sentences and full addresses stay on the machine. `outgoingWord`
 * removes the sentence and strips the address; `mergeWord` puts the local ones back when a change
 * comes in.
 */
import { isSavedWord, type SavedWord, savedWords } from '../../../../src/saved';
import { changeSaved, type SyncedKind, timeOf } from './syncedKind';
import { stripCredentialParams } from './withoutCredentials';

/**
 * An address that can't be parsed is left out altogether, rather than sent as it stands.
 */
function outgoingWord({ sentence, url, ...word }: SavedWord) {
  const address = url === undefined ? undefined : stripCredentialParams(url);
  return { ...word, ...(address !== undefined && { url: address }) };
}

/** Keeps what never travels: the sentence, and the address with all it says. */
function mergeWord(
  { sentence, ...incoming }: SavedWord,
  local: SavedWord | undefined,
  id: string,
): SavedWord {
  // A sentence belongs to one spot, so it is kept only if platform, episode and `ms` all agree.
  // Members absent on both sides count as equal.
  const isSamePlace =
    local?.platform === incoming.platform &&
    local?.episodeId === incoming.episodeId &&
    local?.ms === incoming.ms;
  // The incoming address was stripped before it travelled, so the local one is stripped too before
  // they are compared. If they match, the full local address stays.
  const isSameAddress =
    local?.url !== undefined && stripCredentialParams(local.url) === incoming.url;
  return {
    ...incoming,
    id,
    ...(isSamePlace && local?.sentence !== undefined && { sentence: local.sentence }),
    ...(isSameAddress && local?.url !== undefined && { url: local.url }),
  };
}

export const savedWordKind: SyncedKind = {
  kind: 'saved',
  read: ({ saved }) =>
    (Array.isArray(saved) ? saved.filter(isSavedWord) : []).map((word) => ({
      key: word.id,
      value: word,
      at: timeOf(word.savedAt),
    })),
  valid: isSavedWord,
  outgoing: outgoingWord,
  apply: (changes) => changeSaved(savedWords, changes, mergeWord),
};

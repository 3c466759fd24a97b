/*
 * Joins a lookup card to the lookup logic for one document. The card reports closing and saving,
 * while the lookup asks for saved words, title, language and sign-in state through functions, so
 * it gets the values of the moment and not those from when it was made.
 */
import { localizeDom } from '../../../../src/i18n/dom';
import { removeSavedWord, saveWord } from '../../../../src/saved';
import { type Speaker, sendTelemetryAction } from '../../session';
import { savedItems } from '../../stores/saved';
import { createLookupCard, createWebLookup } from '../lookup';

/** The dictionary's card in the lens window, on top of all else. */
export function createLensLookup(
  document: Document,
  deps: {
    readonly speaker: Speaker;
    /** Names where the text comes from. */
    title(): string;
    targetLang(): string;
    isSignedIn(): boolean;
    onClose(): void;
  },
) {
  const card = createLookupCard(document, {
    theme: 'auto',
    closed: true,
    speech: { speaker: deps.speaker },
    onRoot: localizeDom,
  });
  // This is the highest z-index a browser keeps. The hosts made by `addRoot` have it too, so among
  // them the later one in the document lies on top.
  card.host().style.setProperty('z-index', '2147483647', 'important');
  card.onClose(deps.onClose);
  card.onSave((isWanted) => {
    // Only saving is counted, not taking a word out again.
    if (isWanted && deps.isSignedIn()) sendTelemetryAction('saved_word', '', 'web');
  });
  const lookup = createWebLookup({
    card,
    savedIds: () => new Set(savedItems.get().words.map(({ id }) => id)),
    saveWord,
    removeSaved: removeSavedWord,
    source: () => ({ url: '', title: deps.title() }),
    targetLang: deps.targetLang,
    canSave: deps.isSignedIn,
  });
  return { ...lookup, host: card.host() };
}

export type LensLookup = ReturnType<typeof createLensLookup>;

import { isOneOf, isRecord } from '../../../../src/outsideData/checks';
import { normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import { createObservable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import { moveKeys } from '../moveKeys';
import type { TrackInfo } from './captionMenuOrder';
import type { LangScope } from './chosenFor';

const MOST_CHOICES = 500;

/** People's subtitles, a machine's, or a transcript made on this computer. */
const SOURCES = ['manual', 'asr', 'whisper'] as const;

/** The subtitles that the learner chose. */
export interface LangChoice {
  /** The track's language code. */
  readonly lang: string;
  readonly source: (typeof SOURCES)[number];
  /** When, in milliseconds. */
  readonly at: number;
}

type NewChoice = Omit<LangChoice, 'at'>;

const item = storageItem<unknown>('local:langChoices', { fallback: {} });
const queue = createSerialQueue('langChoices');

async function readAll(): Promise<Record<string, unknown>> {
  const stored = await item.getValue();
  return isRecord(stored) ? { ...stored } : {};
}

const isChoice = (stored: unknown): stored is LangChoice =>
  isRecord(stored) &&
  typeof stored.lang === 'string' &&
  normalizeLangCode(stored.lang) !== null &&
  isOneOf(SOURCES, stored.source);

const timeOf = (stored: unknown) => (isRecord(stored) && Number(stored.at)) || 0;

/** The track that an earlier choice means; null for a transcript made on this machine. */
export function trackForChoice<T extends TrackInfo>(
  choice: LangChoice,
  tracks: readonly T[],
): T | null {
  if (choice.source === 'whisper') return null;
  const lang = normalizeLangCode(choice.lang);
  const fitting = tracks.filter((track) => normalizeLangCode(track.lang) === lang);
  return fitting.find(({ kind }) => kind === choice.source) ?? fitting[0] ?? null;
}

/** The choice for the item itself, or else for its group. */
export async function readLangChoice({ item, group }: LangScope): Promise<LangChoice | null> {
  const all = await readAll();
  return [all[item], group !== null && all[group]].find(isChoice) ?? null;
}

/** Remembers a choice, for the whole group if it is meant to hold there. */
export const writeLangChoice = (
  scope: LangScope,
  choice: NewChoice,
  isForGroup = false,
): Promise<void> =>
  queue(async () => {
    const all = await readAll();
    const key = (isForGroup && scope.group) || scope.item;
    if (key !== scope.item) delete all[scope.item]; // or it would win over the group's
    all[key] = { ...choice, at: Date.now() };
    const newest = Object.entries(all).sort(([, a], [, b]) => timeOf(b) - timeOf(a));
    await item.setValue(Object.fromEntries(newest.slice(0, MOST_CHOICES)));
  });

export const forgetLangChoice = (scope: LangScope): Promise<void> =>
  queue(async () => {
    const all = await readAll();
    delete all[scope.item];
    if (scope.group !== null) delete all[scope.group];
    await item.setValue(all);
  });

/** Items go by other keys now: given by the scopes' old ones. */
export const moveLangChoices = (newKeys: ReadonlyMap<string, string>): Promise<void> =>
  queue(async () => {
    const all = await readAll();
    const moved = moveKeys(all, newKeys);
    if (moved !== all) await item.setValue(moved);
  });

/** The scope of the study that is open, and what was chosen for it. */
export interface LangChoiceState {
  readonly scope: LangScope | null;
  readonly remembered: LangChoice | null;
}

const state = createObservable<LangChoiceState>({ scope: null, remembered: null });
export const { get: getLangChoiceState, subscribe: subscribeLangChoice } = state;

/** Opens a scope and answers the language to study it in: the learner's choice, or the feed's. */
export async function resolveLangChoice(
  scope: LangScope | null,
  feedLang?: string | null,
): Promise<string | null> {
  const remembered = scope && (await readLangChoice(scope).catch(() => null));
  state.set({ scope, remembered });
  return remembered?.lang ?? feedLang ?? null;
}

/** Takes over what the learner chose just now. */
export async function rememberLangChoice(choice: NewChoice, isForGroup = false): Promise<void> {
  const { scope } = state.get();
  state.set({ scope, remembered: { ...choice, at: Date.now() } });
  if (scope) await writeLangChoice(scope, choice, isForGroup);
}

/** Takes back what was chosen for what is open: the settings decide again. */
export async function dropLangChoice(): Promise<void> {
  const { scope } = state.get();
  state.set({ scope, remembered: null });
  if (scope) await forgetLangChoice(scope);
}

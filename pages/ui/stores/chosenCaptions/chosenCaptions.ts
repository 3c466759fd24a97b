import { isOneOf, isRecord } from '../../../../src/outsideData/checks';
import { normalizeLangCode } from '../../../../src/settings/langPacks';
import { createObservable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import { moveKeys } from '../moveKeys';
import type { LangScope } from './chosenFor';

const MOST_CHOICES = 500;

/** People's subtitles, a machine's, or a transcript made on this computer. */
const SOURCES = ['manual', 'asr', 'whisper'] as const;

/** The subtitles that the learner chose. */
export interface ChosenCaptions {
  /** The track's language code. */
  readonly lang: string;
  readonly source: (typeof SOURCES)[number];
  /** When, in milliseconds. */
  readonly at: number;
}

type NewChoice = Omit<ChosenCaptions, 'at'>;

const item = storageItem<unknown>('local:langChoices', { fallback: {} });
const queue = createSerialQueue('langChoices');

async function readAll(): Promise<Record<string, unknown>> {
  const stored = await item.getValue();
  return isRecord(stored) ? { ...stored } : {};
}

const isChoice = (stored: unknown): stored is ChosenCaptions =>
  isRecord(stored) &&
  typeof stored.lang === 'string' &&
  normalizeLangCode(stored.lang) !== null &&
  isOneOf(SOURCES, stored.source);

const timeOf = (stored: unknown) => (isRecord(stored) && Number(stored.at)) || 0;

/** The choice for the item itself, or else for its group. */
export async function readChosenCaptions({
  item,
  group,
}: LangScope): Promise<ChosenCaptions | null> {
  const all = await readAll();
  return [all[item], group !== null && all[group]].find(isChoice) ?? null;
}

/** Remembers a choice, for the whole group if it is meant to hold there. */
export const writeChosenCaptions = (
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

export const forgetChosenCaptions = (scope: LangScope): Promise<void> =>
  queue(async () => {
    const all = await readAll();
    delete all[scope.item];
    if (scope.group !== null) delete all[scope.group];
    await item.setValue(all);
  });

/** Items go by other keys now: given by the scopes' old ones. */
export const moveChosenCaptions = (newKeys: ReadonlyMap<string, string>): Promise<void> =>
  queue(async () => {
    const all = await readAll();
    const moved = moveKeys(all, newKeys);
    if (moved !== all) await item.setValue(moved);
  });

/** The scope of the study that is open, and what was chosen for it. */
export interface ChosenCaptionsState {
  readonly scope: LangScope | null;
  readonly remembered: ChosenCaptions | null;
}

const state = createObservable<ChosenCaptionsState>({ scope: null, remembered: null });
export const { get: getChosenCaptions, subscribe: subscribeChosenCaptions } = state;

/** Opens a scope and answers the language to study it in: the learner's choice, or the feed's. */
export async function chooseCaptionLang(
  scope: LangScope | null,
  feedLang?: string | null,
): Promise<string | null> {
  const remembered = scope && (await readChosenCaptions(scope).catch(() => null));
  state.set({ scope, remembered });
  return remembered?.lang ?? feedLang ?? null;
}

/** Takes over what the learner chose just now. */
export async function rememberChosenCaptions(choice: NewChoice, isForGroup = false): Promise<void> {
  const { scope } = state.get();
  state.set({ scope, remembered: { ...choice, at: Date.now() } });
  if (scope) await writeChosenCaptions(scope, choice, isForGroup);
}

/** Takes back what was chosen for what is open: the settings decide again. */
export async function dropChosenCaptions(): Promise<void> {
  const { scope } = state.get();
  state.set({ scope, remembered: null });
  if (scope) await forgetChosenCaptions(scope);
}

// All settings, the account's own switches and the study flows. What stays on a machine stands in
// `pages/ui/stores/appearance/settingsNotSynced.ts`.

import {
  type AccountPrefs,
  accountPrefsItem,
  newerSettingsItem,
} from '../../../../src/account/accountStatus';
import {
  applyRemoteFlows,
  LONGEST_FLOW_NAME,
  MOST_STEPS,
  type StudyFlow,
  type StudyFlows,
  sanitizeFlow,
} from '../../../../src/flows';
import { isRecord } from '../../../../src/outsideData/checks';
import { sanitizeSettings } from '../../../../src/settings/readSettings';
import {
  readChosenSettings,
  readStoredSettings,
  replaceSettings,
} from '../../../../src/settings/settingsStore';
import type { SettledItem } from '../syncSource';
import type { SyncedKind } from './syncedKind';

const orEmpty = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});
const orNothing = (record: Record<string, unknown>) =>
  Object.keys(record).length > 0 ? record : undefined;

const ALL_SETTINGS = 'all';

/** The records of settings. Whatever is stored in them goes with the account. */
export const SETTINGS_RECORDS = [
  /** `SETTINGS` in `src/settings/allDefaults.ts`. */
  { kind: 'settings', key: ALL_SETTINGS },
  /**
   * `APPEARANCE` there, such as the look, the sound when something is saved and whether members'
   * videos are hidden; the look of subtitles over the picture; and `TRANSCRIBING`.
   */
  { kind: 'reader_settings', key: 'desktop' },
  /** Folders of subscriptions, and their order. */
  { kind: 'reader_settings', key: 'sidebar' },
] as const;

export const settingsKind: SyncedKind = {
  kind: 'settings',
  read({ settings, newerSettings, settingsChangedAt }) {
    const chosen = { ...orEmpty(newerSettings), ...readChosenSettings(settings) };
    const at = typeof settingsChangedAt === 'number' ? settingsChangedAt : 0;
    return orNothing(chosen) ? [{ key: ALL_SETTINGS, value: chosen, at }] : [];
  },
  valid: isRecord,
  async apply(changes) {
    const change = changes.findLast(({ key }) => key === ALL_SETTINGS);
    if (!change) return [];
    const before = orEmpty(await newerSettingsItem.getValue());
    const incoming = orEmpty(change.value);
    const usable = sanitizeSettings(incoming);
    const newer = Object.fromEntries(
      Object.entries(incoming).filter(([name]) => !Object.hasOwn(usable, name)),
    );
    // First, so that a break between the two can't make them look deleted here.
    await newerSettingsItem.setValue(orNothing(newer) ?? null);
    const isDone = await replaceSettings(incoming, (stored) =>
      change.isCurrent(orNothing({ ...before, ...stored })),
    );
    if (!isDone) {
      await newerSettingsItem.setValue(orNothing(before) ?? null);
      return [];
    }
    return [{ kind: 'settings', key: ALL_SETTINGS, value: orNothing({ ...newer, ...usable }) }];
  },
};

/** After an update of the application: takes up the settings that it can use now. */
export async function useNewerSettings(): Promise<void> {
  const newer = orEmpty(await newerSettingsItem.getValue());
  const usable = sanitizeSettings(newer);
  if (!orNothing(usable)) return;
  await replaceSettings({ ...usable, ...(await readStoredSettings()) });
  const left = Object.entries(newer).filter(([name]) => !Object.hasOwn(usable, name));
  await newerSettingsItem.setValue(orNothing(Object.fromEntries(left)) ?? null);
}

/** The one switch there is: whether saved lines travel. */
const LINES = 'lines';

const switchOf = (prefs: AccountPrefs | null | undefined) =>
  prefs?.lines ? { on: prefs.lines.on === true } : undefined;

export const prefsKind = (now: () => number): SyncedKind => ({
  kind: 'prefs',
  read({ accountPrefs }) {
    const prefs = accountPrefs as AccountPrefs | undefined;
    const value = switchOf(prefs);
    return value ? [{ key: LINES, value, at: prefs?.lines?.at ?? 0 }] : [];
  },
  valid: (value) =>
    isRecord(value) && Object.keys(value).join() === 'on' && typeof value.on === 'boolean',
  async apply(changes) {
    const change = changes.findLast(({ key }) => key === LINES);
    if (!change?.isCurrent(switchOf(await accountPrefsItem.getValue()))) return [];
    const on = isRecord(change.value) ? change.value.on === true : undefined;
    const { lines } = await accountPrefsItem.getValue();
    // This machine may have sent lines before it heard of it.
    const leftovers = lines?.on && on === false && ({ hasLeftovers: true } as const);
    await accountPrefsItem.setValue({
      lines: on === undefined ? null : { on, at: now(), ...leftovers },
    });
    return [{ kind: 'prefs', key: LINES, value: on === undefined ? undefined : { on } }];
  },
});

/** Whether a flow would stand here with all its steps. */
function isSyncedFlow(value: unknown): boolean {
  if (!isRecord(value)) return false;
  const { name, steps } = value;
  const isFit =
    typeof name === 'string' &&
    name.trim() !== '' &&
    name.length <= LONGEST_FLOW_NAME &&
    Array.isArray(steps) &&
    steps.length >= 1 &&
    steps.length <= MOST_STEPS;
  return isFit && sanitizeFlow({ id: 'any', name, steps })?.steps.length === steps.length;
}

const flowValue = (flow: StudyFlow | undefined) => flow && { name: flow.name, steps: flow.steps };

export const flowKind: SyncedKind = {
  kind: 'flows',
  read({ flows, flowsAt }) {
    const stored = orEmpty(flows).flows;
    const changedAt = orEmpty(flowsAt);
    return (Array.isArray(stored) ? (stored as StudyFlow[]) : [])
      .filter((flow) => isSyncedFlow(flow) && typeof flow.id === 'string')
      .map((flow) => ({
        key: flow.id,
        value: flowValue(flow),
        at: Number(changedAt[flow.id]) || 0,
      }));
  },
  valid: isSyncedFlow,
  async apply(changes) {
    const refused = new Set<string>();
    const { flows }: StudyFlows = await applyRemoteFlows(
      changes.map(({ key, value, isCurrent }) => ({
        id: key,
        flow: value,
        isCurrent(stored) {
          const isFit = isCurrent(flowValue(stored));
          if (!isFit) refused.add(key);
          return isFit;
        },
      })),
    );
    return changes
      .filter(({ key }) => !refused.has(key))
      .map(({ kind, key }): SettledItem => {
        return { kind, key, value: flowValue(flows.find(({ id }) => id === key)) };
      });
  },
};

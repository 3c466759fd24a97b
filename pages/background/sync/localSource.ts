/*
 * Joins the kinds of synced items into one source over local storage. `read` collects the entries
 * of the active kinds, and the other methods find the kind by its name and leave the work to it.
 * Flags are shared through a variable that `read` renews. Guest settings are set aside and put
 * back separately.
 */
import {
  accountPrefsItem,
  guestSettingsItem,
  isLinesSyncOn,
  newerSettingsItem,
  type SyncFlags,
  syncFlagsItem,
} from '../../../src/account/accountStatus';
import { isRecord } from '../../../src/outsideData/checks';
import { readStoredSettings, replaceSettings } from '../../../src/settings/settingsStore';
import type { StudyRecords } from '../../../src/studyRecords';
import type { SyncedKind } from './kinds/syncedKind';
import { savedLineKind } from './kinds/syncedLines';
import { flowKind, prefsKind, settingsKind } from './kinds/syncedSettings';
import { progressKind, recentKind, reportKind } from './kinds/syncedStudyRecords';
import { savedWordKind } from './kinds/syncedWords';
import type { SettledItem, SyncSource } from './syncSource';

/** The items that the pages keep in the local storage area. */
export function createLocalSyncSource(deps: {
  readonly records: StudyRecords;
  readonly now: () => number;
}): SyncSource {
  const { records, now } = deps;
  // Holds the fallback until the first `read`. `lines` gets a function instead of the value, so
  // that it sees each later assignment.
  let flags: SyncFlags = syncFlagsItem.fallback;
  const lines = savedLineKind(() => flags);
  const reports = reportKind(records);
  const progress = progressKind(records);
  const recent = recentKind(records, now);
  const switches = prefsKind(now);
  const always = [savedWordKind, reports, progress, recent, settingsKind, switches, flowKind];
  /** Changes are carried out in this order. */
  const inOrder: readonly SyncedKind[] = [
    ...[savedWordKind, lines, reports, progress, recent],
    ...[settingsKind, flowKind, switches],
  ];
  const byName = new Map(inOrder.map((kind) => [kind.kind, kind]));

  return {
    async read() {
      // Has to come before the entries are used, because `valid` and `outgoing` for lines answer
      // by these flags.
      flags = await syncFlagsItem.getValue();
      const prefs = await accountPrefsItem.getValue();
      // Before the account's lines are cleared, the last changes to them arrive here. What was deleted
      // elsewhere would come back otherwise, once the switch is on again.
      const isLeaving = prefs.lines?.hasLeftovers === true;
      // While leftovers remain, lines are still read although their switch is off, and `withheld`
      // names them.
      const active = [...always, ...(isLinesSyncOn(prefs) || isLeaving ? [lines] : [])];
      // One read serves all kinds, so their entries come from the same state of the storage.
      const items = await browser.storage.local.get(null);
      return {
        kinds: active.map(({ kind }) => kind),
        withheld: isLeaving ? [lines.kind] : [],
        entries: active.flatMap(({ kind, read }) => read(items).map((item) => ({ kind, ...item }))),
      };
    },
    // A kind that isn't known here is refused.
    valid: (kind, value) => byName.get(kind)?.valid(value) ?? false,
    outgoing(kind, value) {
      const { outgoing } = byName.get(kind) ?? {};
      return outgoing ? outgoing(value as never) : value;
    },
    hasPositions: (kind) => byName.get(kind)?.hasPositions === true,
    async apply(changes) {
      const settled: SettledItem[] = [];
      // One kind after the other, whatever order the changes came in. The switches come last, so
      // line changes of the same batch are applied before the switch turns. Lines take part here
      // even when `read` left them out.
      for (const { kind, apply } of inOrder) {
        const own = changes.filter((change) => change.kind === kind);
        if (own.length > 0) settled.push(...(await apply(own)));
      }
      return settled;
    },

    async saveGuestSettings() {
      const saved = await guestSettingsItem.getValue();
      // An existing copy stays. A second call could otherwise replace the guest's settings with
      // those in use by then.
      if (saved === null) await guestSettingsItem.setValue(await readStoredSettings());
    },
    async restoreGuestSettings() {
      const saved = await guestSettingsItem.getValue();
      if (saved === null) return;
      // The copy is removed last, so a break before that leaves it for another try. Newer settings
      // have to go as well, or `settingsKind` would read them together with the guest's.
      await replaceSettings(isRecord(saved) ? saved : {});
      await newerSettingsItem.removeValue();
      await guestSettingsItem.removeValue();
    },
  };
}

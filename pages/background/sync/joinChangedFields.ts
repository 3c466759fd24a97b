// Records of many settings. Each machine changes another few of them, and no change may take back
// the others.
import { isRecord } from '../../../src/outsideData/checks';
import { SETTINGS_RECORDS } from './kinds/syncedSettings';
import { syncKeyOf } from './syncApi';
import { syncHash } from './syncHash';

const MERGED = SETTINGS_RECORDS.map(syncKeyOf);

/** Items go by their `syncKeyOf`. */
export const isMergedByMember = (id: string): boolean => MERGED.includes(id);

/** One value in three states: as both sides last had it, and as each side has it now. */
interface Versions<T> {
  readonly before: T;
  readonly ours: T;
  readonly theirs: T;
}

type Fields = Readonly<Record<string, unknown>>;
/** Entries that keep their id when they are changed or moved. */
type NamedEntries = readonly { readonly id: string }[];

const isNamedEntries = (value: unknown): value is NamedEntries =>
  Array.isArray(value) && value.every((entry) => isRecord(entry) && typeof entry.id === 'string');

const isSame = (a: unknown, b: unknown) => syncHash(a) === syncHash(b);

const mapVersions = <T, U>({ before, ours, theirs }: Versions<T>, of: (value: T) => U) => ({
  before: of(before),
  ours: of(ours),
  theirs: of(theirs),
});

/** Lays what was changed here over what the account has. What both changed, the newer side decides. */
export function mergeMembers(versions: Versions<unknown>, isOurNewer: boolean): unknown {
  function mergeFields(fields: Versions<Fields>): Fields {
    const names = new Set([...Object.keys(fields.theirs), ...Object.keys(fields.ours)]);
    const members = [...names].map((name) => {
      const member = mapVersions(fields, (all) =>
        Object.hasOwn(all, name) ? all[name] : undefined,
      );
      return [name, merge(member)] as const;
    });
    return Object.fromEntries(members.filter(([, value]) => value !== undefined));
  }

  function mergeEntries(lists: Versions<NamedEntries>): NamedEntries {
    const entries = mergeFields(
      mapVersions(lists, (list) => Object.fromEntries(list.map((entry) => [entry.id, entry]))),
    );
    const orders = mapVersions(lists, (list) => list.map(({ id }) => id));
    const lasting = orders.before.filter(
      (id) => orders.ours.includes(id) && orders.theirs.includes(id),
    );
    const moves = mapVersions(orders, (order) => order.filter((id) => lasting.includes(id)));
    const isOurOrder = merge(moves) === moves.ours;
    const order = isOurOrder
      ? [...orders.ours, ...orders.theirs]
      : [...orders.theirs, ...orders.ours];
    return [...new Set(order)].flatMap((id) =>
      Object.hasOwn(entries, id) ? (entries[id] as NamedEntries[number]) : [],
    );
  }

  function merge(value: Versions<unknown>): unknown {
    const { before, ours, theirs } = value;
    if (isSame(ours, before)) return theirs;
    if (isSame(theirs, before)) return ours;
    if (isRecord(ours) && isRecord(theirs)) {
      return mergeFields({ before: isRecord(before) ? before : {}, ours, theirs });
    }
    if (isNamedEntries(ours) && isNamedEntries(theirs)) {
      return mergeEntries({ before: isNamedEntries(before) ? before : [], ours, theirs });
    }
    return isOurNewer ? ours : theirs;
  }

  return merge(versions);
}

import { isRecord } from '../../../src/outsideData/checks';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { storageItem } from '../../../src/storage/storageItem';
import { isRuleNote, type RuleNote } from '../../../src/text/rules';

/** What the server wrote about one colloquial rule. */
export interface ExplainNote {
  /** Its version. */
  readonly v: string;
  readonly hans: RuleNote;
  /** The same in English, where somebody wrote it. */
  readonly en?: RuleNote;
  /** The server has a newer one. */
  readonly stale?: true;
}

export type ExplainNotesById = Readonly<Record<string, ExplainNote>>;

export interface ExplainRecord {
  /** Whose notes these are. */
  readonly owner: string;
  readonly notes: ExplainNotesById;
  /** When the versions were compared last, in epoch milliseconds. */
  readonly checkedAt: number;
}

export interface ExplainCache {
  read(owner: string): Promise<ExplainRecord>;
  put(owner: string, notes: ExplainNotesById): Promise<void>;
  /** Marks the notes of other versions than in the table. */
  markStale(owner: string, versions: Readonly<Record<string, unknown>>, now: number): Promise<void>;
  clear(): Promise<void>;
}

function readNote(value: unknown): ExplainNote | null {
  if (!isRecord(value) || typeof value.v !== 'string' || !isRuleNote(value.hans)) return null;
  return {
    v: value.v,
    hans: value.hans,
    ...(isRuleNote(value.en) && { en: value.en }),
    ...(value.stale === true && { stale: true }),
  };
}

/** The sound notes of a record that came from outside. Others count as missing, and are asked for again. */
export const readNotes = (value: Readonly<Record<string, unknown>>): ExplainNotesById =>
  Object.fromEntries(
    Object.entries(value).flatMap(([id, stored]) => {
      const note = readNote(stored);
      return note ? [[id, note]] : [];
    }),
  );

const item = storageItem<unknown>('local:explainCache', { fallback: null });

export function openExplainCache(): ExplainCache {
  const inTurn = createSerialQueue();

  async function read(owner: string): Promise<ExplainRecord> {
    const stored = await item.getValue();
    const isSound =
      isRecord(stored) &&
      stored.owner === owner &&
      isRecord(stored.notes) &&
      Number.isFinite(stored.checkedAt);
    if (!isSound) return { owner, notes: {}, checkedAt: 0 };
    return {
      owner,
      notes: readNotes(stored.notes as Record<string, unknown>),
      checkedAt: stored.checkedAt as number,
    };
  }

  return {
    read,
    put: (owner, notes) =>
      inTurn(async () => {
        const record = await read(owner);
        await item.setValue({ ...record, notes: { ...record.notes, ...notes } });
      }),
    markStale: (owner, versions, now) =>
      inTurn(async () => {
        const { notes } = await read(owner);
        const marked = Object.entries(notes).map(([id, note]) => {
          const version = Object.hasOwn(versions, id) ? versions[id] : undefined;
          const isStale = typeof version === 'string' && version !== note.v;
          return [id, isStale ? { ...note, stale: true } : note];
        });
        await item.setValue({ owner, notes: Object.fromEntries(marked), checkedAt: now });
      }),
    clear: () => inTurn(item.removeValue),
  };
}

import type { Bridge } from '../../../../src/bridge/channels';
import { isRecord } from '../../../../src/outsideData/checks';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { sharedRun } from '../../../../src/state/sharedRun';
import { createThrottledWriter } from './throttledWriter';

export type Fields = Readonly<Record<string, unknown>>;

const RETRY_MS = 10_000;

/** The reader keeps one setting for the desktop application, synced with the account. */
const SETTING = 'desktop';

export type SettingAccess = Pick<Bridge['reader'], 'setting' | 'saveSetting'>;

export interface DesktopRecord<T> extends Observable<T> {
  load(): Promise<void>;
  /** Shows a change at once and stores it soon after. */
  set(change: Partial<T>): void;
  /** Stores what waits: the page may be about to close. */
  flush(): void;
}

interface DesktopRecordDeps<T> {
  readonly reader: SettingAccess;
  /** The record's place in the setting. */
  readonly name: string;
  /** A whole record of fields from anywhere. */
  readonly parse: (fields: Fields) => T;
  /** Reads stored fields for this machine; `isOutdated` has them stored again. */
  readonly fromStored?: (stored: Fields) => { fields: Fields; isOutdated: boolean };
  /** Gets what somebody has chosen. */
  readonly toStored?: (chosen: Fields) => Fields;
  readonly onLoaded?: () => void;
}

/**
 * A record of looks that is shown from the first frame on, before it was read. Changes made until
 * then are put over what is stored, never defaults: nothing is written before a read went well.
 */
export function createDesktopRecord<T extends object>({
  reader,
  name,
  parse,
  fromStored = (fields) => ({ fields, isOutdated: false }),
  toStored = (fields) => fields,
  onLoaded,
}: DesktopRecordDeps<T>): DesktopRecord<T> {
  const value = createObservable(parse({}));
  /** Made here and not stored yet. */
  let changes: Partial<T> = {};
  let isLoaded = false;
  /** Names of the stored fields, and of those that were set here. */
  const chosen = new Set<string>();
  /** Set while a change waits for another try. */
  let retry: ReturnType<typeof setTimeout> | undefined;

  const load = sharedRun(async () => {
    const stored = (await reader.setting(SETTING))?.[name];
    const { fields, isOutdated } = isRecord(stored)
      ? fromStored(stored)
      : { fields: {}, isOutdated: false };
    for (const field of Object.keys(fields)) chosen.add(field);
    const next = parse({ ...fields, ...changes });
    isLoaded = true;
    // Subscriptions change all the time and have it read again: mostly it is as it was.
    if (JSON.stringify(next) !== JSON.stringify(value.get())) value.set(next);
    if (isOutdated) writer.write();
    onLoaded?.();
  });

  /**
   * Without the defaults that nobody chose: on a new machine they would pass for choices, and take the
   * place of those in the account.
   */
  function chosenFields(): Fields {
    const fields = Object.entries(value.get()).filter(([field]) => chosen.has(field));
    return toStored(Object.fromEntries(fields));
  }

  async function store() {
    clearTimeout(retry);
    retry = undefined;
    try {
      if (!isLoaded) await load();
      const stored = changes;
      await reader.saveSetting(SETTING, { [name]: chosenFields() });
      if (changes === stored) changes = {};
    } catch (error) {
      clearTimeout(retry);
      retry = setTimeout(() => void store(), RETRY_MS);
      console.error('[Tessaline] 外观没存上：', error);
    }
  }

  const writer = createThrottledWriter(() => void store());

  return {
    get: value.get,
    subscribe: value.subscribe,
    load,
    set(change) {
      changes = { ...changes, ...change };
      for (const field of Object.keys(change)) chosen.add(field);
      value.set(parse({ ...value.get(), ...change }));
      writer.write();
    },
    flush() {
      writer.flush();
      if (retry !== undefined) void store();
    },
  };
}

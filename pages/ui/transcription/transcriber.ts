import type { Bridge } from '../../../src/bridge/channels';
import type { HolderInfo } from '../../../src/reader/records';
import { createObservable, type Observable } from '../../../src/state/observable';
import { createLocalTranscripts, type LocalTranscripts } from '../stores/localTranscripts';

/** Writes down on this machine what is said. One job runs at a time. */
export interface Transcriber {
  /** The job that runs now, whoever wants it. */
  readonly holder: Observable<HolderInfo | null>;
  /** What it has finished is kept. */
  stopHolder(key: string): Promise<void>;
  /** Bytes of the speech model that are still to be loaded. */
  modelBytes(): Promise<number>;
  /** The transcripts of films and recordings. */
  readonly files: LocalTranscripts;
}

export function createTranscriber(reader: Bridge['reader']): Transcriber {
  const holder = createObservable<HolderInfo | null>(null);
  let isTold = false;
  reader.onPrepHolder((now) => {
    isTold = true;
    holder.set(now);
  });
  reader.prepHolder().then(
    (now) => isTold || holder.set(now),
    () => undefined, // the next change is told
  );
  return {
    holder: { get: holder.get, subscribe: holder.subscribe },
    stopHolder: reader.stopHolder,
    modelBytes: reader.modelBytes,
    files: createLocalTranscripts(reader),
  };
}

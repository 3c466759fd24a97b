import type { Bridge } from '../../../../src/bridge/channels';
import { PREPARED_AHEAD } from '../../../../src/transcription/automaticDownloadsAndTranscripts';
import type { PlayQueueRecord } from './queueRecord';
import type { QueueStore } from './queueStore';

/** The episodes to transcribe before their turn. */
export const prepAheadKeys = ({ prepAhead, next }: PlayQueueRecord): readonly string[] =>
  prepAhead
    ? next
        .slice(0, PREPARED_AHEAD)
        .filter(({ kind }) => kind === 'episode')
        .map(({ key }) => key)
    : [];

/** Has the next episodes of the queue prepared as soon as they are the next. */
export function prepareAhead(store: QueueStore, reader: Pick<Bridge['reader'], 'prepAhead'>): void {
  let ahead = '';
  store.subscribe(() => {
    const keys = prepAheadKeys(store.get());
    if (keys.join('\n') === ahead) return;
    ahead = keys.join('\n');
    if (keys.length === 0) return;
    reader.prepAhead(keys).catch((error) => console.warn('[Tessaline] 没能提前转写：', error));
  });
}

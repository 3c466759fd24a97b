import { NEWS_MS } from '../../../src/reader/howLongUnreadOrNew';
import { PREPARED_SINCE_OPENED_MS } from '../../../src/transcription/automaticDownloadsAndTranscripts';
import type { Database } from '../../data/database';
import { BY_AGE } from '../items/byAge';
import type { FreshItemStore } from '../readerStore';
import { ANSWERED } from './onlyIfAnswered';

/** Which new episodes are prepared before anybody asks. Lists of source keys are passed as JSON. */
export function createEpisodesToPrepare(
  db: Database,
  now: () => number,
): Pick<FreshItemStore, 'autoPrepKeys'> {
  // Machines often start before their network, and some sound comes minutes after its feed names it:
  // what couldn't be loaded is tried again. It comes last, since it may never be there.
  const toPrepare = db.prepare(`
    select i.key from items i left join prep_tasks t on t.item_key = i.key
    where i.published_at > ?1 and i.audio_url is not null and i.read_at is null
      and (i.source_key in (select source_key from items where read_at > ?2)
        or i.source_key in (select value from json_each(?3)))
      and i.source_key not in (select value from json_each(?4))
      and i.source_key not in (select key from browsed_sources) and ${ANSWERED}
      and (t.item_key is null or (t.origin = 'auto'
        and t.error_code in ('offline', 'blocked', 'interrupted', 'stalled')))
    order by t.item_key is not null, ${BY_AGE} limit ?5`);

  return {
    autoPrepKeys(limit, choice) {
      const { recent = choice === undefined, on = [], off = [] } = choice ?? {};
      const openedSince = recent ? now() - PREPARED_SINCE_OPENED_MS : Number.MAX_SAFE_INTEGER;
      return toPrepare
        .all(now() - NEWS_MS, openedSince, JSON.stringify(on), JSON.stringify(off), limit)
        .map(({ key }) => String(key));
    },
  };
}

/*
 * Lists up to three other videos of the channel whose video is shown. The channel's name is
 * matched to a subscribed source, the items of that source are loaded, and what is left after
 * filtering becomes rows. Opening a row hands the video's address and the item's key to the
 * caller.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import type { ReaderItem } from '../../../../src/reader/records';
import type { Observable } from '../../../../src/state/observable';
import { parseYoutubeUrl, watchUrl } from '../../../../src/youtube/address';
import { formatItemDate, minutesLabel } from '../../items';
import {
  DottedTexts,
  fractionOf,
  ImageWithFallback,
  ListRow,
  PictureProgress,
  StudyText,
  UnreadDot,
  useLoaded,
  useObservable,
} from '../../kit';
import type { ReaderState } from '../../stores/reader';
import styles from './ChannelVideos.module.css';

interface ChannelVideosProps {
  /** The channel's name. */
  readonly channel: string;
  /** The video that is shown already. */
  readonly watchId: string | null;
  readonly subscriptions: Observable<Pick<ReaderState, 'sources'>>;
  readonly reader: Pick<Bridge['reader'], 'sourceItems'>;
  readonly onOpen: (address: string, itemKey: string) => void;
}

const SHOWN = 3;

/**
 * Null for an item with no link, and for a link that leads to something other than a video.
 */
function videoIdOf({ link }: ReaderItem): string | null {
  const target = link === null ? null : parseYoutubeUrl(link);
  return target && 'videoId' in target ? target.videoId : null;
}

/** What else there is of the channel, where its video can't be studied. */
export function ChannelVideos(props: ChannelVideosProps) {
  const { channel, watchId, subscriptions, reader, onOpen } = props;
  // Found by the exact title, as the name is all that is given of the channel. One that isn't
  // subscribed gives null, and then nothing is asked of the reader and the list stays empty.
  const sourceKey = useObservable(
    subscriptions,
    ({ sources }) =>
      sources.find(({ kind, title }) => kind === 'youtube' && title === channel)?.key ?? null,
  );
  const items = useLoaded(
    async () => (sourceKey === null ? [] : reader.sourceItems(sourceKey)),
    [reader, sourceKey],
    { problem: '[Tessaline] 频道的其他视频没读到：' },
  );

  // The shown video and those for members are left out. With watchId null, items without a video
  // id drop out instead, as null equals null.
  const others = (items ?? []).filter(
    (item) => item.kind === 'video' && !item.membersOnly && videoIdOf(item) !== watchId,
  );
  // The header counts all that passed the filter: with 12 of them it says 12 above three rows.
  return (
    <section aria-label="这个频道的其他视频" className={styles.panel}>
      <header className={styles.head}>
        <h2>这个频道的其他视频</h2>
        {others.length > 0 && <span>{`全部 ${others.length} 个`}</span>}
      </header>
      <ul>
        {others.slice(0, SHOWN).map((item) => {
          // Without an id there is no address to build, so the row gets no onOpen.
          const id = videoIdOf(item);
          const { key, title, imageUrl, readAt, publishedAt, positionSec, durationSec } = item;
          return (
            <ListRow
              key={key}
              mark={readAt === null && <UnreadDot />}
              cover={
                <span className={styles.picture}>
                  {imageUrl && <ImageWithFallback src={imageUrl} fallback={null} />}
                  {positionSec > 0 && durationSec ? (
                    <PictureProgress share={fractionOf(positionSec, durationSec)} />
                  ) : null}
                </span>
              }
              title={<StudyText isCut>{title}</StudyText>}
              caption={
                <DottedTexts
                  texts={[
                    formatItemDate(publishedAt),
                    durationSec ? minutesLabel(durationSec) : '',
                  ]}
                />
              }
              onOpen={id === null ? undefined : () => onOpen(watchUrl(id), key)}
            />
          );
        })}
      </ul>
    </section>
  );
}

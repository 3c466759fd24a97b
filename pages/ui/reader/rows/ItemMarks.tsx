/*
 * Draws the small icons that tell what is at hand of an item: a text to study, a download, a
 * failure, or the number of saved lines. The kind decides first: an article has at most one mark,
 * a video none, and an episode can have several side by side. Stored fields and the live progress
 * both feed the wording.
 */
import type { PrepProgress, ReaderItem } from '../../../../src/reader/records';
import { TRANSCRIPTION_FAILED } from '../../../../src/transcription/transcriptionErrors';
import {
  articleMinutesLabel,
  episodeState,
  hasLines,
  itemStatus,
  prepStatusText,
} from '../../items';
import { Icon, type IconName } from '../../kit';
import styles from './ItemMarks.module.css';

interface MarkProps {
  readonly icon: IconName;
  readonly label: string;
  readonly title?: string;
  /** Beside the icon. */
  readonly text?: string;
  readonly isBad?: boolean;
}

/**
 * The label is read aloud and the title shows under the pointer; a mark without a title uses its
 * label for both.
 */
const Mark = ({ icon, label, title = label, text, isBad }: MarkProps) => (
  <span role="img" aria-label={label} title={title} className={styles.mark} data-bad={isBad}>
    <Icon name={icon} size={14} />
    {text}
  </span>
);

interface ItemMarksProps {
  readonly item: ReaderItem;
  readonly live: PrepProgress | undefined;
  /** Says in words that it can be studied. */
  readonly isWordy?: boolean;
}

/** What there is of an item on this machine. */
export function ItemMarks({ item, live, isWordy }: ItemMarksProps) {
  const { kind, articleChars, prepState, prepLines } = item;
  const status = prepStatusText(item, live);
  // Spread into a mark later; the empty object leaves its text unset, so only the icon shows.
  const text = isWordy ? { text: '能学了' } : {};
  if (kind === 'article') {
    // Null and 0 characters both mean that there is no text to announce.
    if (!articleChars) return null;
    const title = `能学了 · ${articleMinutesLabel(item)}`;
    return <Mark icon="ready" label="能学了" title={title} {...text} />;
  }
  if (kind === 'video') return null;
  // The status names the lines only once the preparation is done; during it or after a failure it
  // speaks of something else, so the general label stands in.
  const ready = status && episodeState(item) === 'done' ? status : '有文稿';
  // With exactly 0 prepared lines the mark keeps its plain label, and does not claim that the item
  // can be studied.
  const inWords = prepLines === 0 ? {} : { title: `能学了 · ${ready}`, ...text };
  return (
    <>
      {hasLines(item) && <Mark icon="ready" label={ready} {...inWords} />}
      {prepState === 'done' && <Mark icon="download" label="已下载" />}
      {itemStatus(item, live).trans && (
        <Mark icon="failed" label={status ?? TRANSCRIPTION_FAILED} isBad />
      )}
    </>
  );
}

/** How many of its lines the learner keeps. */
export const SavedMark = ({ count }: { readonly count: number }) =>
  count > 0 && (
    <span title={`收了 ${count} 句`} className={styles.mark}>
      <Icon name="saved" size={13} />
      {count}
    </span>
  );

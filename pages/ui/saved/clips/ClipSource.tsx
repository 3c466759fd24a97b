import { type Clip, clipSourceLabel } from '../../../../src/clips';
import { formatItemDate } from '../../items';
import { DottedTexts } from '../../kit';
import styles from './ClipSource.module.css';

/** Names that the application gave. All others belong to other programs and pages. */
const OWN_NAMES: readonly string[] = ['别的 App', '手动输入', '框选认字'];

const nameOf = (part: string) =>
  OWN_NAMES.includes(part) ? (
    <span key={part}>{part}</span>
  ) : (
    <span key={part} data-no-i18n="">
      {part}
    </span>
  );

/** Where a clip came from, and when. */
export const ClipSource = ({ clip }: { readonly clip: Clip }) => (
  <>
    <span className={styles.place}>
      <DottedTexts texts={clipSourceLabel(clip).split(' · ').map(nameOf)} />
    </span>
    <span className={styles.day}>{formatItemDate(Date.parse(clip.savedAt))}</span>
  </>
);

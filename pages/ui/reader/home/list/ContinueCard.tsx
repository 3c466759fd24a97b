/*
 * Shows one begun item as a list entry with its cover, title, progress and a way to go on. The
 * item's kind chooses the verb, the icon and the measure of what is left. The title and the icon
 * button share `goOn`, which hands the item to the reader tool that suits it.
 */
import { localize } from '../../../../../src/i18n';
import type { ReaderItem } from '../../../../../src/reader/records';
import {
  hasLines,
  itemImageOf,
  minutesLeft,
  PercentBar,
  readLinesLabel,
  remainingSeconds,
} from '../../../items';
import { CoverThumb, IconButton, StudyText, useUiLang } from '../../../kit';
import { useReaderTools } from '../../readerTools';
import { useItemLang } from '../../rows/useItemLang';
import styles from './ContinueCard.module.css';

/**
 * Looked up by the item's kind, so a kind without a verb here fails to compile.
 */
const VERBS = { article: '接着读', video: '接着看', episode: '接着听' } as const;

/** Something that was begun and not finished. */
export function ContinueCard({ item }: { readonly item: ReaderItem }) {
  const { pick, study, watch, player, subscriptions } = useReaderTools();
  // A missing or zero duration leaves the bar at 0; 30 of 120 seconds give 25.
  const { key, kind, title, sourceTitle, positionSec, durationSec } = item;
  const lang = useItemLang(item);
  const isArticle = kind === 'article';
  // Its result is dropped: `localize` is a plain call, so the label changes language only with a
  // new render.
  useUiLang();
  const verb = VERBS[kind];
  const label = `${localize(verb)} ${title}`;
  const left = isArticle ? readLinesLabel(item) : minutesLeft(remainingSeconds(item) ?? 0);
  const image = itemImageOf(item);

  // Video is tested before lines, so a video with lines is still watched; an episode is studied if
  // it has lines and otherwise just played.
  function goOn() {
    if (isArticle) {
      if (subscriptions.get().selected !== key) pick(key);
    } else if (kind === 'video') watch(item);
    else if (hasLines(item)) study(key);
    else player.play(item);
  }
  return (
    <li className={styles.card}>
      <CoverThumb key={image} src={image} title={sourceTitle} size={40} radius={4} />
      <div className={styles.texts}>
        <button type="button" aria-label={label} className={styles.title} onClick={goOn}>
          <StudyText isCut lang={lang}>
            {title}
          </StudyText>
        </button>
        <span className={styles.caption}>
          <span>{verb}</span>
          <span aria-hidden>·</span>
          <StudyText isCut lang={lang} className={styles.source}>
            {sourceTitle}
          </StudyText>
          <span aria-hidden>·</span>
          <span>{left}</span>
        </span>
        <PercentBar percent={durationSec ? (positionSec / durationSec) * 100 : 0} />
      </div>
      <IconButton
        label={label}
        title={verb}
        icon={isArticle ? 'file' : 'play'}
        className={styles.go}
        onClick={goOn}
      />
    </li>
  );
}

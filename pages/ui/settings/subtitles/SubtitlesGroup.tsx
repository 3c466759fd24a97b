/*
 * Puts the subtitle settings in order under a note, and reads the study language once to decide
 * what Japanese adds. The rows get nothing else from here.
 */
import { useStudyLang } from '../../kit';
import { FloatingBackgrounds } from './FloatingBackgrounds';
import { KaraokeRows } from './KaraokeRows';
import { LineSliders } from './LineSliders';
import { OverPictureRows } from './OverPictureRows';
import { RowsAndMarksShown } from './RowsAndMarksShown';
import { StartPlaceRow } from './StartPlaceRow';
import { SubtitlePreview } from './SubtitlePreview';
import styles from './SubtitlesGroup.module.css';

/** How the studied line looks, below the picture and over it. */
export function SubtitlesGroup() {
  // The preview is built from a fixed Japanese sentence, so it is left out for other languages.
  const isJapanese = useStudyLang() === 'ja';
  return (
    <>
      <p className={styles.note}>
        和浏览器插件同一组设置：这边改完，字幕的排法、上下行大小、亮度、底色都和插件一样。
      </p>
      {isJapanese && <SubtitlePreview />}
      <StartPlaceRow />
      <RowsAndMarksShown isJapanese={isJapanese} />
      <KaraokeRows />
      <LineSliders />
      <OverPictureRows />
      <FloatingBackgrounds />
    </>
  );
}

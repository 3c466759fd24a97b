/*
 * Lists the chapters of a recording and plays them through the player from useShowTools. Which
 * chapter is marked as playing is derived from that player's current item, not from state of its
 * own, so the marks follow whatever is playing. The recording is loaded by BookPanel, which also
 * supplies the retry.
 */
import { localizeWith } from '../../../../src/i18n';
import type { AudioBook, AudioChapter, ShelfBook } from '../../../../src/reader/records';
import { minutesLabel } from '../../items';
import { Icon, PlayingMark, Problem, StudyText } from '../../kit';
import { useNowPlaying } from '../../listening';
import { useShowTools } from '../../shows';
import { putShelfBook } from '../../stores/begunBooks';
import styles from './BookPanel.module.css';
import { playChapterThenNext } from './playChapterThenNext';

interface AudioBookChaptersProps {
  readonly book: ShelfBook;
  readonly lang: string;
  /** Undefined while it is loading, null where it can't be had. */
  readonly recording: AudioBook | null | undefined;
  readonly onRetry: () => void;
}

/** The chapters that volunteers read aloud. */
export function AudioBookChapters({ book, lang, recording, onRetry }: AudioBookChaptersProps) {
  const { player } = useShowTools();
  const { item: heard, playing } = useNowPlaying(player);
  // Undefined and null both give an empty list. The rendering tells them apart: undefined shows
  // the loading text, while null or a recording without chapters shows the problem with its retry.
  const chapters = recording?.chapters ?? [];

  function play(chapter: AudioChapter) {
    // The chapter that the player already holds is only paused or resumed. Starting it anew would
    // also note the book on the shelf again.
    if (heard?.audioUrl === chapter.audioUrl) {
      player.toggle();
      return;
    }
    // Not awaited, so that playback doesn't wait for the shelf to be written. Unlike opening a
    // chapter to read, this passes no chapter or line.
    void putShelfBook(book, lang, Date.now());
    playChapterThenNext(player, book, chapters, chapter);
  }
  return (
    <section className={styles.chapters}>
      <h3>
        <span>朗读</span>
        {chapters.length > 0 && <span>{`· ${chapters.length} 段`}</span>}
      </h3>
      {recording === undefined && (
        <p role="status" className={styles.status}>
          正在取…
        </p>
      )}
      {recording !== undefined && chapters.length === 0 && (
        <Problem text="录音暂时取不到" onRetry={onRetry} />
      )}
      <ol>
        {chapters.map((chapter) => {
          const { title, audioUrl, secs, reader } = chapter;
          // Both conditions count: a paused chapter is still the player's item but shows the play
          // icon, and a click on it resumes through toggle.
          const isPlaying = playing && heard?.audioUrl === audioUrl;
          return (
            <li key={audioUrl}>
              <button
                type="button"
                className={styles.chapter}
                data-playing={isPlaying || undefined}
                aria-label={localizeWith(isPlaying ? '暂停 {s}' : '播放 {s}', { s: title })}
                title={reader ? localizeWith('朗读：{s}', { s: reader }) : undefined}
                onClick={() => play(chapter)}
              >
                <Icon name={isPlaying ? 'pause' : 'play'} size={16} />
                <StudyText isCut lang={lang} className={styles.chapterTitle}>
                  {title}
                </StudyText>
                {isPlaying && <PlayingMark />}
                {secs ? <span className={styles.length}>{minutesLabel(secs)}</span> : null}
              </button>
            </li>
          );
        })}
      </ol>
    </section>
  );
}

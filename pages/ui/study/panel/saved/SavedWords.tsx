/*
 * Shows the saved words as a virtual list, with only the rows near the visible part in the
 * document. `SavedWords` chooses between a message and `WordList`, which asks the virtualizer for
 * the rows to render. Each `SavedWordItem` hands its element back through `measure`, so that real
 * heights replace the estimate. Opening and removing go out through `emit`, and a word leaves the
 * list when new `words` arrive.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { useContext, useRef } from 'react';
import { formatClockSafe } from '../../../../../src/core/minutesAndSeconds';
import { headOf, heardAt, type SavedWord } from '../../../../../src/saved';
import { hasWordCards } from '../../../../../src/settings/languagesToStudy';
import { localizeEpisodeTitle } from '../../../../../src/text/annotation';
import { hasKanji } from '../../../../../src/text/kana';
import {
  baseDuration,
  easeIn,
  IconButton,
  prefersReducedMotion,
  StudyText,
  useStudyLang,
  useUiLang,
} from '../../../kit';
import { useStudy } from '../../../session';
import type { SavedContext } from '../../../stores/study';
import { TextContext } from '../LineTime';
import { isSavedFrom } from './linesByEpisode';
import { NOT_FOUND_TEXT } from './notFoundText';
import styles from './SavedTab.module.css';
import word from './SavedWords.module.css';

interface SavedWordsProps {
  readonly words: readonly SavedWord[];
  readonly context: SavedContext;
}

const SAVE_FROM_SUBTITLES = '还没有收藏。点字幕里的词，在查词卡上点「收藏」。';

/** The words that the learner saved, the newest first. */
export function SavedWords(props: SavedWordsProps) {
  // Without word cards there is no save button to point to, so the message then says only that
  // nothing is saved.
  const canSave = hasWordCards(useStudyLang());
  const isText = useContext(TextContext);
  // A component of its own, because the virtualizer is a hook and can't be called under a
  // condition.
  if (props.words.length > 0) return <WordList {...props} />;
  return (
    <p className={styles.empty}>
      {canSave ? (isText ? '查词时点「收藏」' : SAVE_FROM_SUBTITLES) : '还没有收藏'}
    </p>
  );
}

/**
 * The height in pixels assumed for a row until it is measured: 1000 unmeasured words make a list
 * of 84,000.
 */
const USUAL_HEIGHT = 84;
/** Rows that stand ready on either side. They also make up for what stands above the list. */
const OVERSCAN = 10;

/** There can be thousands: only those in sight are there. */
function WordList({ words, context }: SavedWordsProps) {
  const list = useRef<HTMLUListElement>(null);
  const rows = useVirtualizer<Element, HTMLLIElement>({
    count: words.length,
    // The list doesn't scroll by itself; the tab page around it does, and it is found by its role.
    // If that role changes, the virtualizer has nothing to watch.
    getScrollElement: () => list.current?.closest('[role="tabpanel"]') ?? null,
    // Measured heights are kept by key, so with ids they stay with their words when one above is
    // removed.
    getItemKey: (index) => words[index]?.id ?? index,
    estimateSize: () => USUAL_HEIGHT,
    overscan: OVERSCAN,
  });
  // The rows stand in normal flow, and one padding stands in for all those left out above. If the
  // first one shown has index 10 and the ten before it are 84 high, the padding is 840.
  const shown = rows.getVirtualItems();
  return (
    <ul
      ref={list}
      className={word.words}
      style={{ height: rows.getTotalSize(), paddingBlockStart: shown[0]?.start }}
    >
      {shown.map(({ index, key }) => {
        const saved = words[index];
        return (
          saved && (
            <SavedWordItem
              key={key}
              saved={saved}
              context={context}
              index={index}
              count={words.length}
              measure={rows.measureElement}
            />
          )
        );
      })}
    </ul>
  );
}

/** Where the sentence is that this computer doesn't have. */
function sentenceHint(saved: SavedWord, context: SavedContext): string {
  const { id, platform } = saved;
  const isVideo = platform === 'youtube' || platform === 'netflix';
  const isHere = isSavedFrom(context.current, saved);
  // Said only of a video that is open now.
  if (isVideo && isHere && context.missingWords.includes(id)) return NOT_FOUND_TEXT;
  // With sync on, a YouTube word whose platform isn't blocked gets the hint to open the video.
  // With sync off, or for a local file, the sentence is said to be on the computer where it was
  // saved.
  return context.synced && isVideo && !context.blocked.includes(platform)
    ? '打开视频后显示原句'
    : '原句在收藏它的那台电脑上';
}

interface SavedWordItemProps extends Omit<SavedWordsProps, 'words'> {
  readonly saved: SavedWord;
  readonly index: number;
  readonly count: number;
  readonly measure: (row: HTMLLIElement | null) => void;
}

function SavedWordItem({ saved, context, index, count, measure }: SavedWordItemProps) {
  const { emit } = useStudy();
  useUiLang();
  const { id, lemma, reading, gloss, sentence, episodeTitle, lang = 'ja' } = saved;
  const row = useRef<HTMLLIElement>(null);
  const ms = heardAt(saved);
  // The time is compared with `undefined` because 0 is a valid one: a word heard at the very start
  // keeps its place. `filter` then drops a missing title or time.
  const place = [
    episodeTitle && localizeEpisodeTitle(episodeTitle),
    ms !== undefined && formatClockSafe(ms),
  ].filter(Boolean);

  async function remove() {
    const leaving = row.current;
    if (leaving && !prefersReducedMotion()) {
      // Keeps a second press from sending the removal again while the row is leaving.
      leaving.inert = true;
      const timing = {
        duration: baseDuration(leaving),
        easing: easeIn(leaving),
        fill: 'forwards' as const,
      };
      // The removal waits for the end of the animation, or the row could be gone before it is seen
      // to leave. `forwards` keeps it invisible until the new list comes.
      await leaving.animate({ opacity: 0, translate: '24px 0' }, timing).finished;
    }
    // Reached at once when motion is reduced or the row has no element.
    emit.savedRemove(id);
  }

  // Only some rows are in the document, so each one states its place and the full count: index 0
  // of 300 is read as 1 of 300.
  return (
    <li
      ref={(element) => {
        row.current = element;
        // The virtualizer reads `data-index` from this element to know which row it measures, so
        // that attribute has to stay on the `li`.
        measure(element);
      }}
      data-index={index}
      aria-setsize={count}
      aria-posinset={index + 1}
      className={word.word}
    >
      <button type="button" onClick={() => emit.savedOpen(saved)}>
        <span className={word.head}>
          <StudyText lang={lang} className={word.lemma}>
            {reading && hasKanji(lemma) ? (
              <ruby>
                {lemma}
                <rt>{reading}</rt>
              </ruby>
            ) : (
              headOf(saved)
            )}
          </StudyText>
          {gloss && (
            <span data-i18n-content="" className={word.gloss}>
              {gloss}
            </span>
          )}
        </span>
        {sentence ? (
          <StudyText lang={lang} className={word.sentence}>
            {sentence}
          </StudyText>
        ) : (
          <span className={word.hint}>{sentenceHint(saved, context)}</span>
        )}
        {place.length > 0 && (
          <span data-no-i18n="" className={word.place}>
            {place.join(' · ')}
          </span>
        )}
      </button>
      <IconButton
        size="small"
        iconSize={14}
        icon="delete"
        label="删除这条收藏"
        className={word.remove}
        onClick={() => void remove()}
      />
    </li>
  );
}

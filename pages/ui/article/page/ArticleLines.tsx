/*
 * Draws the sentences of an article as a virtual list: a row has a guessed height first and its
 * measured one once it stands on the page. The study state gives analyses, saved cues and the
 * current line, the doc gives text and pictures, and both are matched by line index. The list
 * shares its scroller with the head of the article, so the height of the head shifts the rows.
 * After a drawing, effects mark saved words and move the light, since both depend on which rows
 * exist then.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import { useStudyLang, watchSizes } from '../../kit';
import { useStudyState } from '../../session';
import { markSavedWords, useSavedLemmas } from '../../stores/saved';
import { letterWidth } from '../../study';
import type { ArticleDoc, ScrolledPlace } from '../aloud/articleReader';
import { ArticleLine } from './ArticleLine';
import { ArticlePicture } from './ArticlePicture';
import pictureStyles from './ArticlePicture.module.css';
import styles from './ArticleView.module.css';
import { useScrolledPlace } from './useScrolledPlace';
import { useStayAtLine } from './useStayAtLine';

/** Rows that stand ready on either side. */
const OVERSCAN = 8;
const [PADDING, CHARACTER, ROW_WIDTH] = [14, 30, 680];
const ROW_HEIGHT = { plain: 57, styled: 81 };

interface ArticleLinesProps {
  readonly doc: ArticleDoc;
  readonly isStyled: boolean;
  /** What scrolls, with the head of the article above the lines. */
  readonly area: RefObject<HTMLDivElement | null>;
  readonly head: RefObject<HTMLElement | null>;
  readonly onScrolledTo: (place: ScrolledPlace | null) => void;
}

/** A chapter can have thousands of sentences: only those in sight are there. */
export function ArticleLines({ doc, isStyled, area, head, onScrolledTo }: ArticleLinesProps) {
  const { lines, images } = doc;
  const list = useStudyState((state) => state.list);
  const { sentence, colors } = useStudyState((state) => state.display);
  // Stays the same object until one of the two changes, so that a drawing for another reason hands
  // the lines an unchanged prop.
  const display = useMemo(() => ({ sentence, colors }), [sentence, colors]);
  // The key is the line that a picture stands before. One past the last index stands for pictures
  // after the whole text.
  const imagesByLine = useMemo(() => Map.groupBy(images ?? [], ({ at }) => at), [images]);
  const savedCues = useMemo(() => new Set(list.savedCues), [list.savedCues]);
  // Until the study has taken the article over, the list is another one's.
  const active = list.cues.length === lines.length ? list.active : -1;

  // Without readings the plain text is the same, and has its words to press.
  const { furigana } = langPackOf(useStudyLang()).caps;
  // Turns true only when the first analyses are in, not when the style is chosen: that is the
  // moment when rows change their height.
  const hasReadings = isStyled && furigana && list.analyses.length > 0;
  const headHeight = useHeight(head);
  const letter = useMemo(() => CHARACTER * letterWidth(lines), [lines]);
  // Only has to be near, as drawn rows are measured. With a letter of 30 pixels, 50 characters
  // take 1500, so 3 rows of 680: 14 + 3 × 57 = 185 pixels plain, 14 + 3 × 81 = 257 with readings.
  // An empty line still counts as one row.
  const guessHeight = (text: string) => {
    const rows = Math.max(1, Math.ceil((text.length * letter) / ROW_WIDTH));
    return PADDING + rows * (isStyled && furigana ? ROW_HEIGHT.styled : ROW_HEIGHT.plain);
  };
  const rows = useVirtualizer<HTMLDivElement, HTMLLIElement>({
    count: lines.length,
    getScrollElement: () => area.current,
    estimateSize: (index) => guessHeight(lines[index] ?? ''),
    scrollMargin: headHeight,
    overscan: OVERSCAN,
  });
  // With their readings all lines have other heights.
  useStayAtLine(rows, { cues: lines, look: hasReadings, active });

  const column = useRef<HTMLOListElement>(null);
  const light = useRef<HTMLLIElement>(null);
  useLight(column, light);
  const lemmas = useSavedLemmas();
  // After every drawing, since words come and go with it.
  useLayoutEffect(() => {
    const shown = [...(column.current?.querySelectorAll<HTMLElement>('[data-line]') ?? [])];
    const analyses = shown.map((line) => list.analyses[Number(line.dataset.line)]);
    markSavedWords(shown, analyses, lemmas);
  });

  // Starts are counted from the top of the scroller, head included, so the head is taken off again
  // for the padding. With a head of 300 and a first row at 1200, 900 pixels of padding stand in
  // for the rows above.
  const shown = rows.getVirtualItems();
  useScrolledPlace(rows, active, onScrolledTo);
  const pictures = (at: number) =>
    imagesByLine
      .get(at)
      ?.map(({ src, alt }) => (
        <ArticlePicture key={src} src={src} alt={alt} className={pictureStyles.picture} />
      ));
  return (
    <ol
      ref={column}
      aria-label="文章"
      data-masked={list.masked || undefined}
      data-readings={hasReadings || undefined}
      className={styles.lines}
      style={{
        height: rows.getTotalSize(),
        paddingBlockStart: (shown[0]?.start ?? headHeight) - headHeight,
      }}
    >
      <li ref={light} aria-hidden="true" className={styles.light} />
      {shown.map(({ index }) => {
        const text = lines[index] ?? '';
        const analysis = list.analyses[index];
        // An analysis may belong to another text at the same index, or have no blocks. In both
        // cases the line falls back to its plain text.
        const isAnalysed = analysis?.text === text && analysis.blocks.length > 0;
        const hasWords = isAnalysed && (isStyled || !furigana);
        return (
          <li
            key={index}
            ref={rows.measureElement}
            data-index={index}
            aria-setsize={lines.length}
            aria-posinset={index + 1}
          >
            {pictures(index)}
            <ArticleLine
              index={index}
              text={text}
              display={display}
              analysis={hasWords ? analysis : undefined}
              isActive={index === active}
              isSaved={savedCues.has(index)}
              hasTranslation={!doc.summary}
            />
            {index === lines.length - 1 && pictures(lines.length)}
          </li>
        );
      })}
    </ol>
  );
}

function useHeight(element: RefObject<HTMLElement | null>): number {
  const [height, setHeight] = useState(0);
  // Measured before the browser paints, so the rows aren't first seen at an offset of 0. The
  // observer reports later growth, such as a cover that has loaded.
  useLayoutEffect(() => {
    const measure = () => setHeight(element.current?.offsetHeight ?? 0);
    measure();
    return watchSizes([element.current], measure);
  }, [element]);
  return height;
}

/** Lays the light on the current sentence, wherever that is after a drawing. */
function useLight(
  column: RefObject<HTMLElement | null>,
  light: RefObject<HTMLElement | null>,
): void {
  // Has no dependencies on purpose: the current line can leave the drawn rows or come back as
  // another element without any prop of this hook changing. Without such a line the light goes off
  // and nothing is watched.
  useLayoutEffect(() => {
    const box = light.current;
    const line = column.current?.querySelector<HTMLElement>('[aria-current]');
    box?.toggleAttribute('data-on', Boolean(line));
    if (!box || !line) return;
    const lay = () => {
      box.style.translate = `0 ${line.offsetTop}px`;
      box.style.height = `${line.offsetHeight}px`;
    };
    lay();
    return watchSizes([line], lay);
  });
}

import { useVirtualizer, type Virtualizer } from '@tanstack/react-virtual';
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { watchSizes } from '../../kit';
import { useStudyState } from '../../session';
import { markSavedWords, useSavedLemmas } from '../../stores/saved';
import { letterWidth, scrolledLine, useFollow } from '../../study';
import type { ScrolledPlace } from '../aloud/articleReader';
import { ArticleLine } from './ArticleLine';
import type { ArticleViewProps } from './ArticleView';
import styles from './ArticleView.module.css';
import { LazyImage } from './LazyImage';

/** By then the list has come to the line that it follows. */
const GLIDE_MS = 500;
/** So far the current line may stand from the middle, in pixels: its translation comes late, too. */
const MOST_PUSH = 60;
/** Rows that stand ready on either side. */
const OVERSCAN = 8;
const [PADDING, CHARACTER, ROW_WIDTH] = [14, 30, 680];
const ROW_HEIGHT = { plain: 57, styled: 81 };

type Rows = Virtualizer<HTMLDivElement, HTMLLIElement>;

interface ArticleLinesProps extends Pick<ArticleViewProps, 'doc' | 'isStyled'> {
  /** What scrolls, with the head of the article above the lines. */
  readonly area: RefObject<HTMLDivElement | null>;
  readonly head: RefObject<HTMLElement | null>;
  readonly onScrolledTo: ArticleViewProps['onScrolledTo'];
}

/** A chapter can have thousands of sentences: only those in sight are there. */
export function ArticleLines({ doc, isStyled, area, head, onScrolledTo }: ArticleLinesProps) {
  const { lines, images } = doc;
  const list = useStudyState((state) => state.list);
  const { sentence, colors } = useStudyState((state) => state.display);
  const display = useMemo(() => ({ sentence, colors }), [sentence, colors]);
  const imagesByLine = useMemo(() => Map.groupBy(images ?? [], ({ at }) => at), [images]);
  const savedCues = useMemo(() => new Set(list.savedCues), [list.savedCues]);
  // Until the study has taken the article over, the list is another one's.
  const active = list.cues.length === lines.length ? list.active : -1;

  const headHeight = useHeight(head);
  const letter = useMemo(() => CHARACTER * letterWidth(lines), [lines]);
  const guessHeight = (text: string) => {
    const rows = Math.max(1, Math.ceil((text.length * letter) / ROW_WIDTH));
    return PADDING + rows * (isStyled ? ROW_HEIGHT.styled : ROW_HEIGHT.plain);
  };
  const rows = useVirtualizer<HTMLDivElement, HTMLLIElement>({
    count: lines.length,
    getScrollElement: () => area.current,
    estimateSize: (index) => guessHeight(lines[index] ?? ''),
    scrollMargin: headHeight,
    overscan: OVERSCAN,
  });
  // With their readings all lines have other heights.
  const hasReadings = isStyled && list.analyses.length > 0;
  useFollow(rows, { cues: lines, look: hasReadings, active, isHeld: false });
  useStayAtLine(rows, active);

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

  const shown = rows.getVirtualItems();
  useScrolledPlace(findScrolledPlace(rows, active), onScrolledTo);
  const pictures = (at: number) =>
    imagesByLine
      .get(at)
      ?.map(({ src, alt }) => (
        <LazyImage key={src} src={src} alt={alt} className={styles.picture} />
      ));
  return (
    <ol
      ref={column}
      aria-label="文章"
      data-masked={list.masked || undefined}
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
        const hasWords = isStyled && analysis?.text === text && analysis.blocks.length > 0;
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

/** Pictures come late, and push the current line out of the middle; unless the learner has scrolled. */
function useStayAtLine(rows: Rows, active: number): void {
  const last = useRef({ active, top: 0, middle: 0, isNear: false });
  // After every drawing, as heights change with it.
  useLayoutEffect(() => {
    const before = last.current;
    const top = rows.scrollElement?.scrollTop ?? 0;
    const [middle = top] = rows.getOffsetForIndex(active, 'center') ?? [];
    const isNear = Math.abs(middle - top) <= MOST_PUSH;
    last.current = { active, top, middle, isNear };
    if (isNear || !before.isNear || before.active !== active) return;
    // At the top stand the title and the cover.
    const isPushed = top > 0 && top === before.top && middle !== before.middle;
    if (isPushed) rows.scrollToIndex(active, { align: 'center' });
  });
}

function findScrolledPlace(rows: Rows, active: number): ScrolledPlace | null {
  const { range, scrollOffset, options } = rows;
  if (!range || active < 0) return null;
  const isEnd = range.endIndex === options.count - 1;
  const line = scrolledLine(rows, active);
  if (line !== null) return { line, isEnd };
  // Who has scrolled to the end has read it, also where the current line is still in sight.
  const [followed = 0] = rows.getOffsetForIndex(active, 'center') ?? [];
  return isEnd && (scrollOffset ?? 0) > followed + PADDING ? { line: active, isEnd } : null;
}

function useScrolledPlace(
  place: ScrolledPlace | null,
  tell: ArticleLinesProps['onScrolledTo'],
): void {
  const onRest = useEffectEvent(() => tell(place));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them is another place
  useEffect(() => {
    const timer = setTimeout(onRest, GLIDE_MS);
    return () => clearTimeout(timer);
  }, [place?.line, place?.isEnd]);
}

function useHeight(element: RefObject<HTMLElement | null>): number {
  const [height, setHeight] = useState(0);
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

/*
 * Fills the stage for sound without a picture. It measures its own width, takes margin and the
 * optional list of lines off the given height, and chooses by what is left: the cover while there
 * are no lines, the sentence grid, or a one-line summary when the room is too low. A press in the
 * grid or in the list of lines goes out through the same `emit.line`, with an index that counts
 * from 0.
 */
import { type ReactNode, type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { CoverThumb, numberOfLine, StudyText, useParkedElement, watchSizes } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { StudyListState } from '../../stores/study';
import styles from './AudioStage.module.css';
import { dialectOf } from './dialectOfEpisode';
import { LINES_AROUND, LINES_AROUND_HEIGHT } from './linesAround';
import { SentenceGrid } from './SentenceGrid';
import { StageNotices, type StageNoticesProps } from './StageNotices';

interface AudioStageProps extends StageNoticesProps {
  readonly media: HTMLMediaElement;
  /** Pixels. */
  readonly height: number;
  /** Seen as long as there are no lines. */
  readonly title: string;
  readonly cover: string | null;
  /** Lists the lines around the current one. */
  readonly hasContext: boolean;
  /** Lies over it. */
  readonly children: ReactNode;
}

const MARGIN = 32;
/** With less room a sentence says it all. */
const LEAST_GRID = 48;
const COVER_SIZE = 160;

/**
 * The width is 0 on the first render. The layout effect measures before the browser paints, so the
 * grid drawn for width 0 is replaced unseen; a plain effect could let it flash. What `watchSizes`
 * returns serves as the effect's cleanup.
 */
function useWidth(element: RefObject<HTMLElement | null>): number {
  const [width, setWidth] = useState(0);
  useLayoutEffect(() => {
    const measure = () => setWidth(element.current?.clientWidth ?? 0);
    measure();
    return watchSizes([element.current], measure);
  }, [element]);
  return width;
}

/** What stands for the picture where there is only sound: all lines at a glance. */
export function AudioStage(props: AudioStageProps) {
  const { emit } = useStudy();
  const { media, height, hasContext } = props;
  const stage = useRef<HTMLDivElement>(null);
  const player = useParkedElement<HTMLDivElement>(media);
  const width = useWidth(stage);
  const list = useStudyState((state) => state.list);
  const colors = useStudyState(({ display }) => display.colors);
  const { analyses } = list;
  // Counts hits, not lines: a line with three hits adds three.
  const points = useMemo(
    () => analyses.reduce((sum, { hits }) => sum + hits.length, 0),
    [analyses],
  );
  const dialect = useMemo(() => dialectOf(list), [list]);
  // The list's height is the same constant that the page layout adds for it, so the grid keeps its
  // room: a stage of 220 leaves 188, and one of 464 with the list leaves 188 too.
  const room = height - MARGIN - (hasContext ? LINES_AROUND_HEIGHT : 0);
  return (
    <div ref={stage} className={styles.stage} style={{ height }}>
      <div ref={player} hidden />
      {list.cues.length === 0 ? (
        <CoverThumb src={props.cover} title={props.title} size={Math.min(COVER_SIZE, height)} />
      ) : room >= LEAST_GRID ? (
        <SentenceGrid
          list={list}
          colors={colors}
          points={points}
          dialect={dialect}
          width={width}
          height={room}
          onLine={emit.line}
        />
      ) : (
        <p className={styles.summary}>
          {dialect && `${dialect} · `}
          {`口语点 ${points} 个`}
        </p>
      )}
      {hasContext && list.cues.length > 0 && !list.masked && (
        <ContextList list={list} onLine={emit.line} />
      )}
      {props.children}
      <StageNotices {...props} />
    </div>
  );
}

function ContextList({
  list: { cues, active },
  onLine,
}: {
  readonly list: StudyListState;
  readonly onLine: (index: number) => void;
}) {
  // With `active` 5 the list runs from 3 to 7. Before the first line `active` is -1: the list then
  // shows 0 to 2 and marks none. Positions in the slice need `first` added to become line indexes
  // again.
  const first = Math.max(0, active - LINES_AROUND);
  return (
    <ol aria-label="前后文" className={styles.context}>
      {cues.slice(first, Math.max(0, active) + LINES_AROUND + 1).map((cue, at) => (
        <li key={cue.index}>
          <button
            type="button"
            aria-current={first + at === active || undefined}
            onClick={() => onLine(first + at)}
          >
            <span data-no-i18n="">{numberOfLine(first + at)}</span>
            <StudyText isCut>{cue.text}</StudyText>
          </button>
        </li>
      ))}
    </ol>
  );
}

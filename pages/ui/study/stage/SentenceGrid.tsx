/*
 * Draws one small button per line, coloured by whether it is current, heard or still to come, with
 * marks for saved lines and casual expressions. The width left beside the margin and the side
 * column, together with the height, decides the cell size through `fitGrid`, and the result
 * reaches the style sheet as custom properties. Pointing at a cell only changes local state and
 * shows a tip over the grid, while a click reports the line's index to the parent.
 */
import { type CSSProperties, memo, useMemo, useState } from 'react';
import { numberOfLine, StudyText, shortLine } from '../../kit';
import type { StudyListState } from '../../stores/study';
import { fitGrid } from './gridFit';
import styles from './SentenceGrid.module.css';
import { useHeardLines } from './whichLinesWereHeard';

interface SentenceGridProps {
  readonly list: StudyListState;
  readonly colors: Readonly<Record<string, string>>;
  /** How many expressions of casual speech there are. */
  readonly points: number;
  readonly dialect: string | null;
  /** The room there is, in pixels. */
  readonly width: number;
  readonly height: number;
  readonly onLine: (index: number) => void;
}

const WIDEST = 560;
const MARGIN = 80;
const SIDE_WIDTH = 146;
const LEAST_WIDTH_WITH_SIDE = 480;

/** Where the learner is in an episode without a picture, and what waits there. */
export function SentenceGrid(props: SentenceGridProps) {
  const { list, colors, points, dialect, width, height, onLine } = props;
  // Analyses are matched with cues by position, so both arrays must keep the same order.
  const { cues, analyses, active, savedCues } = list;
  const isHeard = useHeardLines(list);
  // Looked up once for each cell, hence a set; its size also counts a repeated index once.
  const saved = useMemo(() => new Set(savedCues), [savedCues]);
  const [pointed, setPointed] = useState(-1);
  const hasSide = width >= LEAST_WIDTH_WITH_SIDE;
  // At a width of 700 the grid gets 700 - 80 - 146 = 474. At 479 the side column is gone and 399
  // remain; from 786 on the limit of 560 holds.
  const room = Math.min(WIDEST, width - MARGIN - (hasSide ? SIDE_WIDTH : 0));
  const grid = useMemo(() => fitGrid(cues.length, room, height), [cues.length, room, height]);
  // There is no grid without lines. The hooks stand above this return because they must run in the
  // same order on every render.
  if (!grid) return null;

  // Counts of zero become `false` and are filtered out, so the label names only what there is.
  const facts = [
    `听到第 ${Math.max(1, active + 1)} 句`,
    points > 0 && `口语点 ${points} 个`,
    saved.size > 0 && `收藏 ${saved.size} 句`,
  ].filter(Boolean);
  // Pointer events bubble, so one handler on the group serves thousands of cells. A target without
  // `data-cue`, such as the gap between cells, gives -1, which hides the tip.
  const cellOf = (event: { target: EventTarget }) =>
    Number((event.target as Partial<HTMLElement>).dataset?.cue ?? -1);
  return (
    <div className={styles.box}>
      {/* biome-ignore lint/a11y/useSemanticElements: no fields */}
      <div
        role="group"
        aria-label={`整集 ${cues.length} 句，${facts.join('，')}`}
        className={styles.grid}
        style={
          {
            width: grid.width,
            height: grid.height,
            '--cell': `${grid.cell}px`,
            '--gap': `${grid.gap}px`,
            '--columns': grid.columns,
          } as CSSProperties
        }
        onPointerOver={(event) => setPointed(cellOf(event))}
        onPointerLeave={() => setPointed(-1)}
      >
        {cues.map((cue, index) => (
          <GridCell
            key={cue.index}
            index={index}
            kind={index === active ? 'current' : isHeard(index) ? 'heard' : 'todo'}
            dot={colors[analyses[index]?.hits[0]?.cat ?? '']}
            isSaved={saved.has(index)}
            onLine={onLine}
          />
        ))}
        {pointed >= 0 && <Tip list={list} index={pointed} columns={grid.columns} />}
      </div>
      {hasSide && (
        <div className={styles.side}>
          <p className={styles.count}>
            <b data-no-i18n="">{active < 0 ? '–' : active + 1}</b>
            <span>{`/ ${cues.length} 句`}</span>
          </p>
          {dialect && <p>{dialect}</p>}
          <ul className={styles.legend}>
            <li data-kind="heard">听过</li>
            {points > 0 && (
              <li data-kind="point" style={{ '--point': colors.shukuyaku } as CSSProperties}>
                {`口语点 ${points}`}
              </li>
            )}
            {saved.size > 0 && <li data-kind="saved">{`收藏 ${saved.size}`}</li>}
          </ul>
        </div>
      )}
    </div>
  );
}

interface GridCellProps {
  readonly index: number;
  readonly kind: 'current' | 'heard' | 'todo';
  /** The colour of its first expression of casual speech. */
  readonly dot: string | undefined;
  readonly isSaved: boolean;
  /**
   * Must stay the same function between renders: the other props are plain values, so a new
   * function here would make `memo` redraw every cell each time the pointer moves to another one.
   */
  readonly onLine: (index: number) => void;
}

/** There can be thousands: only those that change are drawn again. */
const GridCell = memo(({ index, kind, dot, isSaved, onLine }: GridCellProps) => (
  <button
    type="button"
    // One stop for the Tab key; the keys for lines lead on from there.
    tabIndex={kind === 'current' ? 0 : -1}
    aria-label={`第 ${index + 1} 句`}
    aria-current={kind === 'current' || undefined}
    data-cue={index}
    data-kind={kind}
    data-saved={isSaved || undefined}
    onClick={() => onLine(index)}
    className={styles.cell}
    style={dot ? ({ '--dot': dot } as CSSProperties) : undefined}
  />
));

function Tip({
  list: { cues, masked },
  index,
  columns,
}: {
  readonly list: StudyListState;
  readonly index: number;
  readonly columns: number;
}) {
  // With 20 columns, index 44 is row 2, column 4: a share of 0.2, so the tip is aligned to the
  // start. Columns 5 to 15 count as the middle and 16 to 19 as the end. The first row is marked
  // separately through `data-below`.
  const [row, column] = [Math.floor(index / columns), index % columns];
  const share = column / Math.max(1, columns);
  const side = share < 0.25 ? 'start' : share > 0.75 ? 'end' : 'middle';
  return (
    <span
      className={styles.tip}
      data-side={side}
      data-below={row === 0 || undefined}
      style={{ '--row': row, '--column': column } as CSSProperties}
    >
      <b data-no-i18n="">{numberOfLine(index)}</b>
      {!masked && <StudyText>{shortLine(cues[index]?.text ?? '')}</StudyText>}
    </span>
  );
}

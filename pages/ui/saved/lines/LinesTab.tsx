/*
 * Lays out the two lists of saved lines, the fresh ones through NewLines and the seen ones as
 * virtual rows under episode heads. The seen lines pass through an optional filter by kind of
 * casual speech before savedListRows groups them. Both lists build their rows with the same rowOf,
 * so selection and picking work alike in them.
 */
import { type RefObject, useMemo, useState } from 'react';
import type { SavedLine } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { VirtualRows } from '../../kit';
import { Chip } from '../Chip';
import { EpisodeHead } from './EpisodeHead';
import styles from './LinesTab.module.css';
import { lineCategories, savedListRows, savedRowKey } from './lineOrder';
import { NewLines } from './NewLines';
import { SavedLineRow } from './SavedLineRow';

/**
 * The head's height comes first. VirtualRows gets these numbers through heightOf, so a head with
 * three lines adds up to 64 + 3 × 60 = 244.
 */
const [HEAD_HEIGHT, LINE_HEIGHT] = [64, 60];

interface LinesTabProps {
  /** Those that were not listened to yet. */
  readonly fresh: readonly SavedLine[];
  readonly seen: readonly SavedLine[];
  readonly annotations: LineAnnotations;
  readonly selectedId: string | undefined;
  readonly scroller: RefObject<HTMLElement | null>;
  readonly onSelect: (id: string) => void;
}

/** The saved lines: new ones to listen to, then all others by episode. */
export function LinesTab(props: LinesTabProps) {
  const { fresh, seen, annotations, selectedId, scroller, onSelect } = props;
  // Keeps what was clicked, even when no seen line has that kind any longer. Everything drawn uses
  // the checked value below, which is null then; should the kind come back, the choice holds
  // again.
  const [chosenCategory, setCategory] = useState<string | null>(null);
  // Counted over all seen lines and not over the filtered ones, so the other chips stay in place
  // with their counts while one is chosen.
  const categories = useMemo(() => lineCategories(seen, annotations), [seen, annotations]);
  // The last line of a kind may have left.
  const category = categories.find(({ id }) => id === chosenCategory)?.id ?? null;
  const rows = useMemo(() => {
    const { byId } = annotations;
    // A line without an analysis gives undefined here and drops out as soon as a kind is chosen.
    const hasCategory = ({ id }: SavedLine) =>
      byId.get(id)?.hits.some(({ cat }) => cat === category);
    // Filtering comes before grouping: an episode without a match gets no head, and the count in a
    // head is that of its matching lines.
    return savedListRows(category === null ? seen : seen.filter(hasCategory));
  }, [seen, annotations, category]);

  const rowOf = (line: SavedLine) => ({
    line,
    analyses: annotations,
    isSelected: line.id === selectedId,
    isShort: true,
    onPick: () => onSelect(line.id),
  });
  return (
    <>
      {fresh.length > 0 && <NewLines lines={fresh} scroller={scroller} rowOf={rowOf} />}
      {seen.length > 0 && (
        <>
          <h2 className={styles.seen}>
            <span>看过的</span> <span className={styles.count}>{seen.length}</span>
          </h2>
          {categories.length > 0 && (
            // biome-ignore lint/a11y/useSemanticElements: no fields
            <div role="group" aria-label="按类别筛选" className={styles.chips}>
              <Chip isOn={category === null} count={seen.length} onClick={() => setCategory(null)}>
                全部
              </Chip>
              {categories.map(({ id, label, count }) => (
                <Chip
                  key={id}
                  isOn={category === id}
                  color={annotations.colors[id]}
                  count={count}
                  onClick={() => setCategory(category === id ? null : id)}
                >
                  {label}
                </Chip>
              ))}
            </div>
          )}
          <VirtualRows
            rows={rows}
            label="看过的"
            scroller={scroller}
            keyOf={savedRowKey}
            heightOf={({ kind }) => (kind === 'head' ? HEAD_HEIGHT : LINE_HEIGHT)}
            render={(row) =>
              row.kind === 'head' ? (
                <EpisodeHead title={row.title} lines={row.lines} />
              ) : (
                <SavedLineRow {...rowOf(row.line)} isTranslated />
              )
            }
          />
        </>
      )}
    </>
  );
}

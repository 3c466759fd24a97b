/*
 * Shows the saved words as a virtual list under a line of counts, the filter chips, the order
 * switch and the Anki export. Filter, order and selection belong to the parent: they come in as
 * props, and clicks only report the wanted change through `onChoose` and `onSelect`. So `shown`
 * has to be chosen by the same `choice` that the chips display. The export goes its own way and
 * takes its words from `listExplainedWords`, whatever the filter says.
 */
import { type RefObject, useState } from 'react';
import { ANKI_EXPORT_HELP, exportSavedWords, type SavedWord } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { syncLabel } from '../../account';
import { Button, HelpMark, Icon, useObservable, VirtualRows } from '../../kit';
import { chineseMeaning, listExplainedWords } from '../../stores/saved';
import { Chip } from '../Chip';
import { useSavedTools } from '../savedTools';
import { SavedWordRow } from './SavedWordRow';
import { useChineseGlosses } from './useChineseGlosses';
import styles from './WordsTab.module.css';
import type { WordChoice, WordFilter } from './wordOrder';
import { isExtensionWord, type WordPoints } from './wordPoints';

/**
 * The virtual list reckons with this height for every row, whatever the row holds. A change of
 * style that makes rows taller or shorter needs the same change here.
 */
const ROW_HEIGHT = 69;

/**
 * The ids are also the keys of `counts` below. `as const` keeps them literal for that lookup, and
 * `satisfies` checks them against `WordFilter`.
 */
const FILTERS = [
  { id: 'all', label: '全部' },
  { id: 'word', label: '词' },
  { id: 'point', label: '口语点' },
] as const satisfies readonly { id: WordFilter; label: string }[];

interface WordsTabProps {
  /** All of them; `shown` are those that were chosen, in the chosen order. */
  readonly words: readonly SavedWord[];
  readonly shown: readonly SavedWord[];
  readonly points: WordPoints;
  readonly colors: LineAnnotations['colors'];
  readonly choice: WordChoice;
  readonly selectedId: string | undefined;
  /**
   * The element that scrolls, passed on to the virtual list. The ref is null until that element is
   * mounted.
   */
  readonly scroller: RefObject<HTMLElement | null>;
  readonly onChoose: (choice: WordChoice) => void;
  readonly onSelect: (id: string) => void;
}

/** The saved words, like a glossary. */
export function WordsTab(props: WordsTabProps) {
  const { words, shown, points, colors, choice, selectedId, scroller, onChoose, onSelect } = props;
  const { known } = useSavedTools();
  // Holds group keys, not word ids, so all saved words whose hits share a group are marked as
  // known together.
  const mastered = useObservable(known);
  // May be null, and the list is drawn all the same, without waiting for the glosses.
  const glosses = useChineseGlosses();
  const { filter, order } = choice;
  // Points have one entry per word id, so plain words are what remains: 50 words with 12 points
  // leave 38. This holds only if `points` was made from these same `words`. The numbers stay the
  // same whichever filter is on.
  const counts = { all: words.length, point: points.size, word: words.length - points.size };
  return (
    <>
      <SyncRow words={words} />
      <div className={styles.choices}>
        {FILTERS.map(({ id, label }) => (
          <Chip
            key={id}
            isOn={filter === id}
            count={counts[id]}
            onClick={() => onChoose({ ...choice, filter: id })}
          >
            {label}
          </Chip>
        ))}
        <span className={styles.tools}>
          <ExportButton />
          <button
            type="button"
            title="换排序"
            className={styles.order}
            onClick={() => onChoose({ ...choice, order: order === 'time' ? 'kana' : 'time' })}
          >
            <span>{order === 'time' ? '按收藏时间' : '按假名'}</span>
            <Icon name="choose" size={14} />
          </button>
        </span>
      </div>
      <VirtualRows
        rows={shown}
        label="单词"
        scroller={scroller}
        keyOf={({ id }) => id}
        heightOf={() => ROW_HEIGHT}
        render={(word) => {
          // Undefined for a plain word. A point without a `hit`, known only from what was saved,
          // has no group key and so is not marked as known.
          const point = points.get(word.id);
          return (
            <SavedWordRow
              word={word}
              point={point}
              colors={colors}
              chinese={chineseMeaning(glosses, word)}
              isKnown={point?.hit !== undefined && mastered.has(point.hit.groupKey)}
              isOn={word.id === selectedId}
              onPick={() => onSelect(word.id)}
            />
          );
        }}
      />
    </>
  );
}

function SyncRow({ words }: { readonly words: readonly SavedWord[] }) {
  // The time is read while rendering, so the label moves on only when this row is rendered again.
  const label = syncLabel(useObservable(useSavedTools().sync), Date.now());
  // Each word counts as one or the other, so the two numbers add up to all: 10 words with 3 from
  // the extension show as App 7 and 插件 3.
  const fromExtension = words.filter(isExtensionWord).length;
  return (
    <p className={styles.sync}>
      {label && (
        <span className={styles.synced}>
          <Icon name="synced" size={16} />
          <span>{label}</span>
        </span>
      )}
      <span>{`App ${words.length - fromExtension} · 插件 ${fromExtension}`}</span>
    </p>
  );
}

function ExportButton() {
  const { saveText, tell } = useSavedTools();
  const [isExporting, setIsExporting] = useState(false);

  // Errors end here, in the console and in a message to the learner, because nothing awaits the
  // promise of a click handler.
  async function exportAll() {
    setIsExporting(true);
    try {
      const result = await exportSavedWords({
        save: saveText,
        listWords: listExplainedWords,
        now: new Date(),
      });
      // The export may come back with nothing to tell, and then no message appears.
      if (result) tell(result);
    } catch (error) {
      console.error('[Tessaline] 收藏没导出成：', error);
      tell('没导出成功，再试一次');
    } finally {
      // In `finally`, so that the button works again after a failure too, when the message asks
      // for another try.
      setIsExporting(false);
    }
  }
  return (
    <span className={styles.export}>
      <Button
        kind="quiet"
        size="small"
        icon="download"
        aria-label="导出到 Anki"
        title="导出到 Anki"
        isOff={isExporting}
        onClick={exportAll}
      >
        <span className={styles.exportText}>导出到 Anki</span>
      </Button>
      <HelpMark label="怎么导入 Anki" text={ANKI_EXPORT_HELP} />
    </span>
  );
}

/*
 * Shows what was saved, one tab at a time, as a list beside a sheet for the chosen entry. The page
 * holds the tab and the ref of the scrolling list, while the line and word views each keep their
 * own selection and lose it when the tab changes. Both views work out the shown entry on each
 * render from the saved items and a remembered id, so an id that no longer matches falls back to
 * another entry. Columns joins list, sheet and the question before removal for both.
 */
import { type ReactNode, type RefObject, useMemo, useRef, useState } from 'react';
import { keysOf } from '../../../src/keys/appKeys';
import { isMacos } from '../../../src/platform/desktopPlatform';
import { SAVED_AT_FIRST } from '../../../src/settings/allDefaults';
import { Button, Empty, PageBar, type PillTab, PillTabs, SidebarToggle } from '../kit';
import { useClipCount, useNewLines, useSavedAnalyses, useSavedItems } from '../stores/saved';
import { ClipsView } from './clips/ClipsView';
import { type Chosen, DetailSheet } from './detail/DetailSheet';
import { LineDetail } from './detail/LineDetail';
import { WordDetail } from './detail/WordDetail';
import { ListAndSheet } from './ListAndSheet';
import { LinesTab } from './lines/LinesTab';
import styles from './SavedPage.module.css';
import { CLIPS_NOTE, LINES_NOTE, WORDS_NOTE } from './savedTexts';
import { useSavedTools } from './savedTools';
import { useAskBeforeRemoval } from './useAskBeforeRemoval';
import { WordsTab } from './words/WordsTab';
import { chooseWords, type WordChoice } from './words/wordOrder';
import { wordPoints, wordSentences } from './words/wordPoints';

type Tab = 'lines' | 'words' | 'clips';

/**
 * The two views below can be named here because function declarations are hoisted. As const arrow
 * functions they would throw when this module loads.
 */
const TABS = {
  lines: { icon: 'computer', title: LINES_NOTE, View: SavedLinesView },
  words: { icon: 'synced', title: WORDS_NOTE, View: SavedWordsView },
  clips: { icon: 'computer', title: CLIPS_NOTE, View: ClipsView },
} as const;

interface SavedPageProps {
  readonly lights: boolean;
  readonly sidebar?: { readonly isOn: boolean; readonly toggle: () => void } | undefined;
}

/** Everything that the learner keeps. */
export function SavedPage({ lights, sidebar }: SavedPageProps) {
  const { lines, words, isRead } = useSavedItems();
  const { share } = useSavedTools();
  const [tab, setTab] = useState<Tab>(SAVED_AT_FIRST.tab);
  // The count is passed in as a node and not a number, so that a count can come from a component
  // with a hook of its own.
  const tabOf = (id: Tab, name: string, count: ReactNode): PillTab<Tab> => ({
    id,
    icon: TABS[id].icon,
    attrs: { title: TABS[id].title },
    label: (
      <>
        <span>{name}</span>
        {count}
      </>
    ),
  });
  const list = useRef<HTMLDivElement>(null);
  // JSX needs the capital letter to treat this as a component and not as an HTML tag. It is
  // rendered only once the saved items are read, so the empty notices do not flash up before that.
  const { View } = TABS[tab];
  return (
    <main aria-label="收藏" className={styles.page}>
      <PageBar
        lights={lights}
        right={
          tab !== 'clips' && (
            <Button icon="edit" onClick={share.write}>
              写卡片
            </Button>
          )
        }
        left={
          <>
            {sidebar && !sidebar.isOn && <SidebarToggle onToggle={sidebar.toggle} />}
            <h1 className={styles.title}>收藏</h1>
            <PillTabs
              label="收藏的种类"
              items={[
                tabOf('lines', '句子', <Count of={lines.length} />),
                tabOf('words', '单词', <Count of={words.length} />),
                ...(isMacos() ? [tabOf('clips', '摘录', <ClipCount />)] : []),
              ]}
              value={tab}
              onSelect={setTab}
            />
          </>
        }
      />
      {isRead && <View key={tab} scroller={list} />}
    </main>
  );
}

/**
 * Zero gives false, which React leaves out, so an empty tab shows its name alone.
 */
const Count = ({ of }: { readonly of: number }) =>
  of > 0 && <span className={styles.count}>{of}</span>;

/**
 * The hook sits in this component because the tab for clips exists only on macOS. Called in the
 * page, it would run everywhere.
 */
const ClipCount = () => <Count of={useClipCount()} />;

interface ViewProps {
  readonly scroller: RefObject<HTMLDivElement | null>;
}

function SavedLinesView({ scroller }: ViewProps) {
  const { share } = useSavedTools();
  const { lines, words } = useSavedItems();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const fresh = useNewLines(lines);
  // Each line lands in exactly one of the two lists: with lines a, b, c and b fresh, seen is a, c.
  // The set spares a search through fresh for every line.
  const seen = useMemo(() => {
    const ids = new Set(fresh.map(({ id }) => id));
    return lines.filter(({ id }) => !ids.has(id));
  }, [lines, fresh]);
  const annotations = useSavedAnalyses(lines);
  // Without a valid selection the first fresh line is shown, then the first of all. Removing the
  // chosen line resets the id and so ends up here too.
  const line = lines.find(({ id }) => id === selectedId) ?? fresh[0] ?? lines[0];

  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (!line) return <Empty icon="saved" text={`学习时按 ${keysOf('saveLine')} 收藏句子`} />;
  return (
    <Columns
      scroller={scroller}
      chosen={{ kind: 'line', line }}
      onRemoved={() => setSelectedId(null)}
      onShare={() => share.showLine(line, annotations.byId.get(line.id) ?? null)}
      list={
        <LinesTab
          fresh={fresh}
          seen={seen}
          annotations={annotations}
          scroller={scroller}
          selectedId={line.id}
          onSelect={setSelectedId}
        />
      }
    >
      <LineDetail line={line} annotations={annotations} words={words} />
    </Columns>
  );
}

function SavedWordsView({ scroller }: ViewProps) {
  const { words } = useSavedItems();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [choice, setChoice] = useState<WordChoice>(SAVED_AT_FIRST.words);
  // Memoised so that the analyses get the same array until the words change.
  const sentences = useMemo(() => wordSentences(words), [words]);
  const annotations = useSavedAnalyses(sentences);
  const { colors } = annotations;
  const points = useMemo(() => wordPoints(words, annotations), [words, annotations]);
  const shown = useMemo(() => chooseWords(words, points, choice), [words, points, choice]);
  // The search goes through the shown words, so a filter that hides the selected word moves the
  // sheet to the first one left. The id itself is kept, and the word is chosen again once the
  // filter lets it through.
  const word = shown.find(({ id }) => id === selectedId) ?? shown[0];

  // This tests all words, not the shown ones. When a filter merely matches nothing, the list with
  // its controls stays, and only the sheet is missing.
  if (words.length === 0) return <Empty icon="saved" text="查词时点「收藏」" />;
  const list = (
    <WordsTab
      words={words}
      shown={shown}
      points={points}
      colors={colors}
      choice={choice}
      scroller={scroller}
      selectedId={word?.id}
      onChoose={setChoice}
      onSelect={setSelectedId}
    />
  );
  return (
    <Columns
      scroller={scroller}
      chosen={word && { kind: 'word', word }}
      onRemoved={() => setSelectedId(null)}
      list={list}
    >
      {word && <WordDetail word={word} point={points.get(word.id)} colors={colors} />}
    </Columns>
  );
}

interface ColumnsProps extends ViewProps {
  readonly list: ReactNode;
  /** Absent where nothing in the list can be chosen. */
  readonly chosen: Chosen | undefined;
  readonly onRemoved: () => void;
  /**
   * Only the lines pass this; the words leave it undefined.
   */
  readonly onShare?: () => void;
  readonly children: ReactNode;
}

/** The list, and the sheet with what was chosen from it. */
function Columns({ scroller, list, chosen, onRemoved, onShare, children }: ColumnsProps) {
  // Pressing remove in the sheet only raises the question, which is rendered beside the sheet. The
  // callback given here clears the selection.
  const { remove, question } = useAskBeforeRemoval(onRemoved);
  return (
    <ListAndSheet scroller={scroller} list={list}>
      {chosen && (
        <DetailSheet chosen={chosen} onShare={onShare} onUnsave={() => remove(chosen)}>
          {children}
        </DetailSheet>
      )}
      {question}
    </ListAndSheet>
  );
}

/*
 * Draws the study panel: a row of tabs, a few tools and the content of the open tab. The study
 * session tells which tab is wanted, whether a gate or a mask stands in the way and whether there
 * are lines; the learner's own choice of tabs comes from a store. These are combined into the one
 * tab that is open. A gate replaces both the tab row and the content, while a mask only adds a
 * cover. Whether this is an article, and the category colours, are handed down through contexts.
 */
import type { ReactNode } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import { createObservable } from '../../../../src/state/observable';
import { IconButton, useObservable } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { MasteredExpressions } from '../../stores/masteredExpressions';
import { panelTabsInOrder, panelTabsStore, pickPanelTab, type StudyTab } from '../../stores/study';
import { AiExplain } from './ai/AiExplain';
import type { AiExplainer, AiView } from './ai/aiExplainer';
import { CasualSpeechTab } from './casualSpeech/CasualSpeechTab';
import { ExplainTab } from './explain/ExplainTab';
import { GatePane } from './frame/GatePane';
import { Pane } from './frame/Pane';
import { PanelFrame } from './frame/PanelFrame';
import { PanelTabs, tabLabel } from './frame/PanelTabs';
import styles from './LearningPanel.module.css';
import { TextContext } from './LineTime';
import { SavedTab } from './saved/SavedTab';
import { TranscriptList } from './transcript/TranscriptList';
import { CategoryColorsContext } from './useCategoryColor';

/**
 * Takes in PanelActions so that the whole props can be handed on to Tools.
 */
export interface LearningPanelProps extends PanelActions {
  /** Missing where nobody has an account to ask the AI with. */
  readonly ai: AiExplainer | undefined;
  readonly known: MasteredExpressions;
  /** The subtitles are on their way. */
  readonly isLoading?: boolean;
  /** For an episode without lines. */
  readonly emptyText?: string;
  readonly isArticle?: boolean;
  /** Makes a picture of a line to share. */
  readonly onShare?: (index: number) => void;
  /** Goes through the expressions one by one. */
  readonly onQuickDrill?: () => void;
}

/** Each has its button only where it can be done. */
export interface PanelActions {
  /** The panel lies over the page. */
  readonly isDrawer?: boolean;
  readonly onPopOut?: () => void;
  readonly onDock?: () => void;
  readonly onSettings?: () => void;
  readonly onCollapse?: () => void;
}

/**
 * Stands in for a missing ai, because useObservable has to be called at each render. It belongs to
 * the module, so each render passes the same object.
 */
const SILENT = createObservable<AiView>({ status: 'idle' });

const NO_EXPLANATIONS = ['暂无', '其他语言的讲解 / 口语本即将上线'];

/** Explains the line, lists them all, and keeps what was learned and saved. */
export function LearningPanel(props: LearningPanelProps) {
  const { emit } = useStudy();
  const { ai, known, isLoading, emptyText = '这一集没有字幕', isArticle } = props;
  const chosenTabs = useObservable(panelTabsStore);
  // What the AI says has its place there, also where the learner does without that tab.
  const needsExplain = useObservable(ai ?? SILENT, ({ status }) => status !== 'idle');
  // A wish, not yet the open tab: it is settled against the shown tabs below.
  const wanted = useStudyState(({ list }) => list.tab);
  const gate = useStudyState(({ list }) => list.gate);
  // A gate wins over the mask, so the gate pane is never covered.
  const isMasked = useStudyState(({ list }) => list.masked && list.gate === null);
  const isDictated = useStudyState(({ toggles }) => toggles.dictation === true);
  const hasLines = useStudyState(({ list }) => list.cues.length > 0);
  const scrollEpoch = useStudyState(({ list }) => list.scrollEpoch);
  // Serves as the key of SavedTab, so that its state starts anew with another episode. While it is
  // undefined, the empty text is shown instead.
  const episode = useStudyState(({ list }) => list.ctx?.current);
  const models = useStudyState((state) => state.models);
  // Only an explicit false turns explanations off; while caps are missing they count as available.
  const hasExplanations = useStudyState(({ caps }) => caps?.sidebarExplain !== false);
  const colors = useStudyState(({ display }) => display.colors);

  // The Set keeps explain from appearing twice: cues and saved become cues, saved, explain, while
  // a list that has explain already stays as it is. The added tab lands at the end, so the tab row
  // gets the list through panelTabsInOrder.
  const shownTabs = needsExplain ? [...new Set([...chosenTabs, 'explain' as const])] : chosenTabs;
  const tab = pickPanelTab(wanted, shownTabs);
  // Without a gate, the explain, book and saved panes are rendered whichever tab is open, and
  // isShown tells each whether it is the one. The transcript list, in contrast, exists only while
  // its tab is open.
  const pane = (id: StudyTab) => ({
    label: tabLabel(id, isArticle),
    isShown: tab === id,
    scrollEpoch,
  });
  const part = tabLabel(tab, isArticle);
  // Dictation has its own wording because the learner can leave it with Esc; any other mask gets
  // no hint.
  const cover = isDictated
    ? { text: `听写模式下，${part}暂时不可见`, hint: '按 Esc 退出听写就回来' }
    : { text: `这一步不看字幕，${part}暂时不可见` };
  const nothing = <Nothing lines={[isLoading ? '字幕加载中…' : emptyText]} />;
  // The order matters: missing explanations are told first, even when there are no lines. After
  // that, render runs only when lines and models are both there, which is why it can count on
  // models being present.
  const explained = (render: (given: NonNullable<typeof models>) => ReactNode) => {
    if (!hasExplanations) return <Nothing lines={NO_EXPLANATIONS} />;
    return hasLines && models ? render(models) : nothing;
  };

  return (
    <TextContext value={isArticle === true}>
      <CategoryColorsContext value={colors}>
        <PanelFrame
          tabs={
            !gate && (
              <PanelTabs
                tabs={panelTabsInOrder(shownTabs)}
                value={tab}
                isArticle={isArticle === true}
                onSelect={emit.tab}
              />
            )
          }
          tools={<Tools {...props} />}
          cover={isMasked ? cover : undefined}
        >
          {gate ? (
            <GatePane gate={gate} onSignIn={emit.gate} />
          ) : (
            <>
              {tab === 'cues' &&
                (hasLines ? (
                  <TranscriptList explain={models?.explain} ai={ai} onShare={props.onShare} />
                ) : (
                  nothing
                ))}
              <Pane {...pane('explain')}>
                {hasLines && ai && <AiExplain ai={ai} />}
                {explained(({ explain }) => (
                  <ExplainTab model={explain} known={known} onSignIn={emit.gate} />
                ))}
              </Pane>
              <Pane {...pane('book')}>
                {explained((given) => (
                  <CasualSpeechTab
                    models={given}
                    known={known}
                    onSignIn={emit.gate}
                    onQuickDrill={props.onQuickDrill}
                  />
                ))}
              </Pane>
              <Pane {...pane('saved')}>
                {episode === undefined ? nothing : <SavedTab key={episode} />}
              </Pane>
            </>
          )}
        </PanelFrame>
      </CategoryColorsContext>
    </TextContext>
  );
}

/**
 * Each line is its own key, so the lines passed in must differ from one another.
 */
const Nothing = ({ lines }: { readonly lines: readonly string[] }) => (
  <div className={styles.nothing}>
    {lines.map((line) => (
      <p key={line}>{line}</p>
    ))}
  </div>
);

/**
 * A button appears just where its handler was given. In a drawer the collapse button names no
 * shortcut.
 */
const Tools = ({ isDrawer, onPopOut, onDock, onSettings, onCollapse }: PanelActions) => (
  <>
    {onPopOut && (
      <IconButton
        size="small"
        icon="external"
        label="拆成独立窗口"
        title="拆成独立窗口，可以拖到副屏"
        onClick={onPopOut}
      />
    )}
    {onDock && <IconButton size="small" icon="sidebar" label="放回主窗口" onClick={onDock} />}
    {onSettings && (
      <IconButton
        size="small"
        icon="settings"
        label="设置"
        shortcut={keysOf('settings')}
        onClick={onSettings}
      />
    )}
    {onCollapse && (
      <IconButton
        size="small"
        icon="close"
        label="收起学习面板"
        data-closes-panel=""
        shortcut={isDrawer ? undefined : keysOf('explain')}
        onClick={onCollapse}
      />
    )}
  </>
);

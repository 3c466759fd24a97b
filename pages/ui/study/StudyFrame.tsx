import { type ReactNode, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { keysOf } from '../../../src/keys/appKeys';
import type { SavedLine } from '../../../src/saved';
import {
  type AppearanceSettings,
  DEFAULT_SETTINGS,
  type Settings,
} from '../../../src/settings/allDefaults';
import { barFractionOf } from '../../../src/settings/choices/subtitleBarHeight';
import { READING_SIZES } from '../../../src/settings/choices/textSizeRanges';
import { createObservable, type Observable } from '../../../src/state/observable';
import {
  Button,
  NARROW_WINDOW,
  type PlayedMedia,
  titleWithKey,
  useObservable,
  useUiLang,
  WIDE_WINDOW,
  type WindowLayout,
} from '../kit';
import { useStudy, useStudyState } from '../session';
import type { MasteredExpressions } from '../stores/masteredExpressions';
import {
  isCinemaLayout,
  type LineRun,
  type LineRunControl,
  type StudyState,
} from '../stores/study';
import { AppearancePopover } from './appearance/AppearancePopover';
import type { TextLook } from './appearance/textLook';
import type { BarSwitch } from './controls/barSwitch';
import { StudyControls } from './controls/StudyControls';
import { FloatingCaption } from './floating/FloatingCaption';
import type { FloatTools } from './floating/FloatToolbar';
import { GlobalWindow, type GlobalWindowHost } from './floating/GlobalWindow';
import type { CaptionLook } from './floating/useCaptionDrag';
import { StudyHead } from './head/StudyHead';
import { TranscriptSearch } from './head/TranscriptSearch';
import { LineRunBar } from './LineRunBar';
import { type AiExplainer, PanelAway, PanelWindow, questionAbout } from './panel';
import { QuickDrill } from './quickReview/QuickDrill';
import styles from './StudyFrame.module.css';
import { GLOBAL_TOGGLE_EVENT, usePageEvent } from './studyEvents';
import { type CaptionMode, LINE_RUN_HEIGHT, STUDY_BAR_HEIGHT, studyLayout } from './studyLayout';
import type { StudyPageSource, VideoQuality } from './studyPageSource';
import { SubtitleArea } from './subtitles/SubtitleArea';
import { type RenderPanel, usePanel } from './usePanel';

/** What every study needs, whatever is studied. */
export interface StudyPageParts {
  readonly appearance: Observable<Pick<AppearanceSettings, 'level' | 'progress' | 'context'>>;
  /** How subtitles over the picture look. */
  readonly captionLook: CaptionLook;
  /** Places the window that shows the line over other applications. */
  readonly globalWindow?: GlobalWindowHost;
  /** Lets the learner change how a text looks beside it. */
  readonly look?: TextLook;
  readonly copyText: FloatTools['copyText'];
  /** Shows how subtitles can look. */
  readonly openSubtitleSettings?: () => void;
  /** The learning panel. */
  readonly panel?: RenderPanel;
  /** Makes a picture of a line to share, by its index. */
  readonly shareLine?: (index: number) => void;
  /** Explains lines in the learning panel. */
  readonly ai?: Pick<AiExplainer, 'explain'>;
  /** Saved lines that are heard in a row. */
  readonly lineRun?: LineRunControl;
  /** Hears saved lines in a row. */
  readonly listenToLines?: (lines: readonly SavedLine[]) => void;
  readonly known: MasteredExpressions;
  /** Takes the study's keys from a child window too. Returns its undo. */
  readonly listenTo?: (child: Window) => () => void;
}

/** Where the page is drawn. */
export interface StudyPagePlace {
  readonly layout: WindowLayout;
  /** Pixels. */
  readonly width: number;
  /** What the control bar has, where that is more than the page. */
  readonly barWidth?: number;
  /** What the page and the bar at its foot have together. */
  readonly height: number;
  /** Where the control bar goes: the foot of the window. */
  readonly foot: Element | null;
  /** The window's own buttons lie over the page's corner. */
  readonly lights?: boolean;
  /** The frame's sidebar, while it can be shown. */
  readonly sidebar?: BarSwitch;
  /** The settings beside the page. */
  readonly settings?: BarSwitch;
  readonly onBack: () => void;
}

/** Where the picture goes, or what stands for it. */
export interface StagePlace {
  /** Pixels. */
  readonly height: number;
  /** Nothing stands below it. */
  readonly isFilled: boolean;
  /** Lists the lines around the current one, where there is no picture. */
  readonly hasContext: boolean;
  /** The line while it lies over the picture. */
  readonly caption: ReactNode;
}

interface StudyFrameProps extends StudyPageParts, StudyPagePlace {
  readonly media: PlayedMedia;
  /** How much later the subtitles show than they say. */
  readonly offsetMs?: number;
  readonly title: string;
  readonly cover: string | null;
  /** Beside the title. */
  readonly notes?: ReactNode;
  /** Below the title. */
  readonly subtitle: ReactNode;
  /** At the end of the head. */
  readonly actions?: ReactNode;
  readonly isAudio?: boolean;
  /** Absent where something plays. */
  readonly article?: StudyPageSource['article'];
  readonly quality?: VideoQuality;
  /** The subtitles are not there yet. */
  readonly isLoading: boolean;
  readonly hasNoSubtitles: boolean;
  /** The stage tells why there is nothing to study. */
  readonly isQuiet?: boolean;
  /** Nothing of the page can lie over the picture. */
  readonly isPictureOnTop?: boolean;
  /** There is nothing to control. */
  readonly isBlocked?: boolean;
  /** The learning panel without lines says this. */
  readonly panelEmpty?: string;
  /** Stands in place of the learning panel. */
  readonly side?: ReactNode;
  readonly renderStage: (place: StagePlace) => ReactNode;
  /** Stands where the subtitles would be. Gets its height in pixels. */
  readonly renderNotice: ((height: number) => ReactNode) | undefined;
  /** Lets the learner look for subtitles where there are none. */
  readonly onPickSubtitles?: () => void;
  /** Lies over the foot of the page. */
  readonly children: ReactNode;
}

const MODE_CHANGE_MS = 200;
const NO_RUN = createObservable<LineRun | null>(null);
const NO_SETTINGS = createObservable<Settings | null>(null);

/** Without lines there is nothing to lay over the picture. */
const isInCinema = (state: StudyState) => isCinemaLayout(state) && state.list.cues.length > 0;

function captionModeOf(state: StudyState): CaptionMode {
  const { toggles, flow } = state;
  if (isInCinema(state)) return 'cinema';
  if (toggles.dictation) return 'dictation';
  if (toggles.practice) return 'practice';
  return flow.on ? 'flow' : 'normal';
}

/** The saved lines of this episode with these indexes, in their order. */
const savedLinesAt = ({ list: { lines, ctx } }: StudyState, indexes: readonly number[]) =>
  indexes.flatMap(
    (index) =>
      lines.find(
        (line) => line.index === index && `${line.platform}:${line.episodeId}` === ctx?.current,
      ) ?? [],
  );

/** True for a moment after each change of mode: the page moves its parts then. */
function useIsMoving(mode: CaptionMode): boolean {
  const [settled, setSettled] = useState(mode);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(mode), MODE_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [mode]);
  return settled !== mode;
}

/** Head, picture, subtitles, learning panel and control bar around whatever is studied. */
export function StudyFrame(props: StudyFrameProps) {
  const { store, emit } = useStudy();
  const { media, title, cover, ai, shareLine, layout, width, height, article } = props;
  const { isAudio = false, isBlocked = false, isQuiet = false, isLoading, hasNoSubtitles } = props;
  useUiLang();
  const { level, progress, context } = useObservable(props.appearance);
  /** The learner switched everything off that would be shown beside the picture. */
  const isOff = useObservable(
    props.look?.settings ?? NO_SETTINGS,
    (settings) => settings?.enabled === false,
  );
  // Where nothing is shown, what switches it on again stands in its usual place.
  const mode = useStudyState((state) => (isOff ? 'normal' : captionModeOf(state)));
  const isMoving = useIsMoving(mode);
  const isAway = useStudyState(({ display }) => !display.subtitleArea);
  const hasRail = useStudyState(({ flow }) => flow.on);
  const hasVoices = useStudyState(({ shadow }) => shadow !== null);
  const fontVw = useStudyState(
    ({ display }) => display.settings?.fontVw ?? DEFAULT_SETTINGS.fontVw,
  );
  const isCinema = mode === 'cinema';
  const isQuick = useStudyState(({ toggles }) => toggles.quick === true);
  const run = useObservable(props.lineRun ?? NO_RUN);
  const panel = usePanel({ ...props, isCinema });
  const [wantsGlobal, setWantsGlobal] = useState(false);
  const toggleGlobal = () => setWantsGlobal(!wantsGlobal);
  usePageEvent(GLOBAL_TOGGLE_EVENT, toggleGlobal);
  // Only films of this machine have it: a site's video shows its line in a window already.
  const globalWindow = article || props.isPictureOnTop ? undefined : props.globalWindow;
  const isGlobal = wantsGlobal && globalWindow !== undefined;

  const hasContext = isAudio && context && !isCinema;
  const isText = article !== undefined;
  const isFilled = isText && !isOff && !hasVoices && (mode === 'normal' || isCinema);
  const pageHeight = isBlocked ? height : height - STUDY_BAR_HEIGHT;
  const room = run ? pageHeight - LINE_RUN_HEIGHT : pageHeight;
  const { stage, caption } = studyLayout(panel.isShown ? width - panel.width : width, room, {
    mode,
    isCompact: layout.compact,
    isNarrow: panel.isDrawer,
    hasRail,
    hasVoices,
    isAudio,
    isFilled,
    isAway: isAway || (isText && isOff),
    hasContext,
    captionFraction: barFractionOf(fontVw),
  });

  function askAi() {
    const question = questionAbout(store.get(), store.get().list.active);
    if (question) ai?.explain(question);
    emit.openTab('explain');
  }
  const lines = {
    isLoading,
    emptyText: isOff ? '暂无' : props.panelEmpty,
    isArticle: article !== undefined,
  };
  // Beside a site's video without lines there is nothing of the panel to show.
  const isPanelIdle = props.isPictureOnTop && hasNoSubtitles && !isLoading;
  const panelSwitch =
    props.panel && !panel.isOut && !isPanelIdle
      ? { isOn: panel.isShown, toggle: panel.toggle }
      : undefined;
  const captionTools = {
    media,
    look: props.captionLook,
    copyText: props.copyText,
    onSettings: props.openSubtitleSettings,
    panel: panel.isDrawer ? undefined : panelSwitch,
  };
  const floatingCaption = isCinema && !isQuiet && !isGlobal && (
    <FloatingCaption {...captionTools} onGlobal={globalWindow && toggleGlobal} />
  );
  const hasCaption = !isCinema && !isFilled;
  const notice = hasCaption && !isOff && props.renderNotice?.(caption);
  const { barWidth = width } = props;
  const isWide = barWidth >= WIDE_WINDOW && !layout.compact;
  const barSize = barWidth < NARROW_WINDOW ? 'narrow' : isWide ? 'full' : 'compact';
  if (isQuick) {
    return (
      <>
        {props.isPictureOnTop && (
          // A site's view is only heard as long as it has a place.
          <div className={styles.behind}>
            {props.renderStage({ height: stage, isFilled, hasContext: false, caption: null })}
          </div>
        )}
        <QuickDrill
          media={media}
          title={title}
          height={height}
          known={props.known}
          kind={article ? 'article' : isAudio ? 'audio' : 'video'}
          sideWidth={layout.panel.mode === 'docked' ? layout.panel.width : 0}
          foot={props.foot}
          lights={props.lights ?? false}
          sidebar={props.sidebar}
          onListen={(indexes) => {
            const saved = savedLinesAt(store.get(), indexes);
            if (saved.length > 0 && props.listenToLines) props.listenToLines(saved);
            else if (indexes[0] !== undefined) emit.line(indexes[0]);
          }}
        />
      </>
    );
  }
  return (
    <div
      className={styles.page}
      style={{ height: pageHeight, ...(panel.isShown && { '--side-width': `${panel.width}px` }) }}
    >
      <main className={styles.main}>
        <StudyHead
          title={title}
          notes={props.notes}
          caption={props.subtitle}
          tools={
            <>
              {isCinema && !article && (
                <Button
                  size="small"
                  title={titleWithKey('退出影院模式', keysOf('cinema'))}
                  onClick={() => emit.mode('cinema')}
                >
                  退出影院
                </Button>
              )}
              {panel.isOut && <PanelAway onDock={panel.dock} />}
              {props.actions}
              {isAudio && <TranscriptSearch />}
              {props.look && (isAudio || article) && (
                <AppearancePopover look={props.look} isArticle={article !== undefined} />
              )}
            </>
          }
          lights={props.lights ?? false}
          sidebar={props.sidebar}
          onBack={props.onBack}
        />
        {run && props.lineRun && <LineRunBar run={run} onEnd={props.lineRun.end} />}
        {props.renderStage({ height: stage, isFilled, hasContext, caption: floatingCaption })}
        {notice ||
          (hasCaption && (
            <SubtitleArea
              readingPx={(READING_SIZES[level] ?? READING_SIZES[3]).px}
              height={caption}
              pageHeight={room}
              isLoading={isLoading}
              isQuiet={isQuiet}
              isAlone={isAudio}
              isMoving={isMoving}
              isPictureOnTop={props.isPictureOnTop}
              onSwitchOn={isOff ? () => props.look?.settings.save({ enabled: true }) : undefined}
              onPickSubtitles={hasNoSubtitles ? props.onPickSubtitles : undefined}
            />
          ))}
        {props.children}
      </main>
      {panel.isShown && (
        <aside className={styles.side} style={{ width: panel.width }}>
          {props.side ??
            props.panel?.({
              ...lines,
              isDrawer: panel.isDrawer,
              onPopOut: panel.isDrawer ? undefined : panel.popOut,
              onCollapse: panel.toggle,
            })}
        </aside>
      )}
      {panel.isOut && (
        <PanelWindow title={title} onClose={panel.dock} onOpen={props.listenTo}>
          {props.panel?.({ ...lines, onDock: panel.dock })}
        </PanelWindow>
      )}
      {isGlobal && (
        <GlobalWindow
          {...captionTools}
          place={globalWindow}
          listenTo={props.listenTo}
          onClose={() => setWantsGlobal(false)}
        />
      )}
      {props.foot &&
        !isBlocked &&
        createPortal(
          <StudyControls
            media={media}
            article={article}
            quality={props.quality}
            size={barSize}
            isLoading={isLoading || isOff}
            isOff={isOff}
            hasNoSubtitles={hasNoSubtitles}
            offsetMs={props.offsetMs}
            hasMarks={progress === 'ticks'}
            isInRun={run !== null}
            title={title}
            cover={cover}
            isCinema={isCinema}
            isAudio={isAudio}
            panel={isCinema ? undefined : panelSwitch}
            settings={props.settings}
            global={globalWindow && { isOn: isGlobal, toggle: toggleGlobal }}
            onShare={shareLine && (() => shareLine(store.get().list.active))}
            onAskAi={ai && askAi}
            onCollapse={props.onBack}
          />,
          props.foot,
        )}
    </div>
  );
}

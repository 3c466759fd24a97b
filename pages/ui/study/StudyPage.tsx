import { type ReactNode, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import type { Observable } from '../../../src/state/observable';
import {
  Button,
  barFractionOf,
  IconButton,
  PageBar,
  SidebarToggle,
  StudyText,
  useEscape,
  useObservable,
  type WindowLayout,
} from '../kit';
import { type StudiedFilm, stageErrorText } from '../local';
import type { StudyHost } from '../session';
import { type AppearanceSettings, readingSizes } from '../stores/appearance';
import type { StudyState, StudyStore } from '../stores/study';
import { type BarSwitch, StudyControls } from './controls/StudyControls';
import { SubtitleMenu } from './head/SubtitleMenu';
import styles from './StudyPage.module.css';
import { VideoStage } from './stage/VideoStage';
import { type CaptionMode, studyLayout } from './studyLayout';
import { SubtitleArea } from './subtitles/SubtitleArea';

interface StudyPageProps {
  readonly player: StudiedFilm;
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly appearance: Observable<Pick<AppearanceSettings, 'level' | 'progress' | 'context'>>;
  readonly layout: WindowLayout;
  /** What the page and the bar at its foot have together, in pixels. */
  readonly width: number;
  readonly height: number;
  /** Where the control bar goes: the foot of the window. */
  readonly barSlot: Element | null;
  /** The window's own buttons lie over the page's corner. */
  readonly lights?: boolean;
  /** The frame's sidebar, while it can be shown. */
  readonly sidebar?: BarSwitch;
  /** The learning panel. */
  readonly panel?: ReactNode;
  readonly onBack: () => void;
}

/** The bar at the foot of the window while an episode is studied. */
export const STUDY_BAR_HEIGHT = 108;
const DRAWER_WIDTH = 348;
const LEAST_BESIDE_DRAWER = 48;
const MODE_CHANGE_MS = 200;

function captionModeOf({ toggles, flow }: StudyState): CaptionMode {
  if (toggles.dictation) return 'dictation';
  if (toggles.practice) return 'practice';
  return flow.on ? 'flow' : 'normal';
}

/** True for a moment after each change of mode: the page moves its parts then. */
function useIsMoving(mode: CaptionMode): boolean {
  const [settled, setSettled] = useState(mode);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(mode), MODE_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [mode]);
  return settled !== mode;
}

/** The page where an episode is studied, line by line. */
export function StudyPage(props: StudyPageProps) {
  const { player, store, host, layout, width, height, panel } = props;
  const { video, session } = player;
  const state = useObservable(session);
  const { level, progress } = useObservable(props.appearance);
  const mode = useObservable(store, captionModeOf);
  const isMoving = useIsMoving(mode);
  const hasRail = useObservable(store, ({ flow }) => flow.on);
  const fontVw = useObservable(store, ({ display }) => display.settings?.fontVw);

  const isDrawer = layout.panel.mode === 'drawer';
  const isPanelOpen = useObservable(store, ({ drawer, list }) =>
    isDrawer ? drawer : list.visible,
  );
  const hasPanel = panel !== undefined && isPanelOpen;
  const panelWidth =
    layout.panel.mode === 'docked'
      ? layout.panel.width
      : Math.min(DRAWER_WIDTH, width - LEAST_BESIDE_DRAWER);
  useEscape(hasPanel && isDrawer, () => host.emit.drawer(false));
  const togglePanel = () =>
    isDrawer ? host.emit.drawer(!isPanelOpen) : host.emit.control('sidebar');

  const mainWidth = hasPanel && !isDrawer ? width - panelWidth : width;
  const { stage, caption } = studyLayout(mainWidth, height - STUDY_BAR_HEIGHT, {
    mode,
    isCompact: layout.compact,
    isNarrow: isDrawer,
    hasRail,
    captionFraction: barFractionOf(fontVw),
  });

  const error = state.stageError && stageErrorText(state.stageError);
  const isLoading = state.subs === null && error === null;
  const title = state.sourceName;
  return (
    <div className={styles.page} style={{ height: height - STUDY_BAR_HEIGHT }}>
      <main className={styles.main}>
        <PageBar
          even
          lights={props.lights ?? false}
          left={
            <>
              {props.sidebar && !props.sidebar.isOn && (
                <SidebarToggle onToggle={props.sidebar.toggle} />
              )}
              <IconButton label="回到列表" shortcut="Esc" icon="back" onClick={props.onBack} />
            </>
          }
          centre={
            <div className={styles.names}>
              <h1>
                <StudyText isCut>{title}</StudyText>
              </h1>
              <SubtitleMenu
                state={state}
                session={session}
                onSwap={player.swapSub}
                onChoose={player.chooseSub}
              />
            </div>
          }
        />
        <VideoStage
          video={video}
          height={stage}
          error={error}
          hint={state.hint}
          onDismissHint={session.dismissHint}
        />
        <SubtitleArea
          store={store}
          host={host}
          readingPx={(readingSizes[level] ?? readingSizes[3]).px}
          height={caption}
          isLoading={isLoading}
          isQuiet={error !== null}
          isMoving={isMoving}
        />
        {state.nextUp && (
          <div role="status" className={styles.nextUp}>
            <span>{`下一集 ${state.nextUp.label} · ${state.nextUp.left} 秒`}</span>
            <Button size="small" kind="quiet" onClick={session.cancelNext}>
              取消
            </Button>
            <Button size="small" kind="primary" onClick={session.playNext}>
              现在放
            </Button>
          </div>
        )}
      </main>
      {hasPanel && (
        <aside
          data-drawer={isDrawer || undefined}
          className={styles.side}
          style={{ width: panelWidth }}
        >
          {panel}
        </aside>
      )}
      {props.barSlot &&
        createPortal(
          <StudyControls
            store={store}
            host={host}
            media={video}
            size={isDrawer ? 'narrow' : layout.compact || panelWidth < 348 ? 'compact' : 'full'}
            isLoading={isLoading}
            hasNoSubtitles={state.subs !== null && state.subs.primary === null}
            hasMarks={progress === 'ticks'}
            title={title}
            cover={state.coverUrl}
            {...(panel !== undefined && { panel: { isOn: isPanelOpen, toggle: togglePanel } })}
            onCollapse={props.onBack}
          />,
          props.barSlot,
        )}
    </div>
  );
}

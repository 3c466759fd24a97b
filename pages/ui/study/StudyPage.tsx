/*
 * Draws the whole study page around one local film or recording. The player's session tells about
 * the film and its subtitles, while the study store tells about lines, toggles and flow. The mode
 * taken from the store, together with the panel's place, decides how `studyLayout` shares out the
 * height between stage and captions. The panel stands in the page or in a window of its own, and
 * the control bar is drawn through a portal into `barSlot`, outside the page's own element.
 */
import { useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { studyLangOfFile } from '../../../src/local/subtitles';
import type { StudyLang } from '../../../src/settings/langPacks';
import { DEFAULT_SETTINGS } from '../../../src/settings/settings';
import type { Observable } from '../../../src/state/observable';
import {
  Button,
  barFractionOf,
  StudyText,
  titleWithKey,
  togglePlayback,
  useObservable,
  type WindowLayout,
} from '../kit';
import { type LocalPlayerState, type StudiedFilm, stageErrorText } from '../local';
import type { StudyHost } from '../session';
import { type AppearanceSettings, readingSizes } from '../stores/appearance';
import { isCinemaLayout, type StudyState, type StudyStore } from '../stores/study';
import { type BarSwitch, StudyControls } from './controls/StudyControls';
import { FloatingCaption } from './floating/FloatingCaption';
import type { CaptionLook } from './floating/useCaptionDrag';
import { ShowNotes } from './head/ShowNotes';
import { StudyHead } from './head/StudyHead';
import { SubtitleMenu } from './head/SubtitleMenu';
import { TranscriptSearch } from './head/TranscriptSearch';
import { NextEpisode } from './NextEpisode';
import { type AiExplainer, PanelAway, PanelWindow, questionAbout } from './panel';
import styles from './StudyPage.module.css';
import { AudioStage } from './stage/AudioStage';
import { VideoStage } from './stage/VideoStage';
import { type CaptionMode, studyLayout } from './studyLayout';
import { SubtitleArea } from './subtitles/SubtitleArea';
import { SubtitleLangPicker } from './subtitles/SubtitleLangPicker';
import { type RenderPanel, usePanel } from './usePanel';

/** What is known of an episode that came from a subscription. */
export interface StudiedItem {
  /**
   * Goes before any name the session has for the film.
   */
  readonly title: string;
  /**
   * Stands below the title in place of the subtitle menu, so an episode with a channel has no such
   * menu in its head.
   */
  readonly channel?: string;
  readonly notes?: string;
  /**
   * Without it the session's own cover is used.
   */
  readonly cover?: string;
}

interface StudyPageProps {
  readonly player: StudiedFilm;
  /**
   * Absent for a film without a subscription; title and cover then come from the session.
   */
  readonly item?: StudiedItem;
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  readonly appearance: Observable<Pick<AppearanceSettings, 'level' | 'progress' | 'context'>>;
  /** How subtitles over the picture look. */
  readonly captionLook: CaptionLook;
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
  readonly panel?: RenderPanel;
  /** Explains lines in the learning panel. */
  readonly ai?: Pick<AiExplainer, 'explain'>;
  /** Takes the study's keys from the panel's own window too. Returns its undo. */
  readonly listenTo?: (child: Window) => () => void;
  /**
   * Called from the head and also when the control bar is collapsed.
   */
  readonly onBack: () => void;
}

/** The bar at the foot of the window while an episode is studied. */
export const STUDY_BAR_HEIGHT = 108;
/**
 * From this width on the control bar has its full size, unless the layout is compact or the panel
 * is a drawer: 1280 gives 'full', 1279 'compact'.
 */
const WIDE_WINDOW = 1280;
const MODE_CHANGE_MS = 200;

/** Without lines there is nothing to lay over the picture. */
const isInCinema = (state: StudyState) => isCinemaLayout(state) && state.list.cues.length > 0;

/**
 * Several switches can be on at once, so the order decides: with dictation and flow both on the
 * mode is 'dictation'. A cinema layout without cues falls through to the other modes.
 */
function captionModeOf(state: StudyState): CaptionMode {
  const { toggles, flow } = state;
  if (isInCinema(state)) return 'cinema';
  if (toggles.dictation) return 'dictation';
  if (toggles.practice) return 'practice';
  return flow.on ? 'flow' : 'normal';
}

/** True for a moment after each change of mode: the page moves its parts then. */
function useIsMoving(mode: CaptionMode): boolean {
  // Starts at the present mode, so the first render does not count as a move.
  const [settled, setSettled] = useState(mode);
  // A new mode clears the running timer, so the time counts from the last change. Without that, an
  // older timer could settle on a mode that has already gone.
  useEffect(() => {
    const timer = setTimeout(() => setSettled(mode), MODE_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [mode]);
  // Compared while rendering, so it is true in the very render that brings a new mode, before the
  // effect runs. Going back to the settled mode within the time makes it false at once.
  return settled !== mode;
}

/** The languages of a film's subtitles, where none are in the studied one. */
function otherLanguagesOf({ subs }: LocalPlayerState): readonly StudyLang[] {
  // Null `subs` are not loaded yet, which must not look like a film in other languages.
  if (!subs || subs.primary !== null) return [];
  // Files whose language is not recognised drop out here, as an empty array adds nothing in
  // `flatMap`.
  const found = subs.options.flatMap(({ lang, variant }) => studyLangOfFile(lang, variant) ?? []);
  // Two files of one language give one choice, in the order they were first found.
  return [...new Set(found)].filter((lang) => lang !== subs.studyLang);
}

/** The page where an episode is studied, line by line. */
export function StudyPage(props: StudyPageProps) {
  const { player, item, store, host, ai, layout, width, height } = props;
  const { video, session } = player;
  const state = useObservable(session);
  const { level, progress, context } = useObservable(props.appearance);
  const mode = useObservable(store, captionModeOf);
  const isMoving = useIsMoving(mode);
  // Flow can be on while cinema, dictation or practice sets the mode, so the layout is told of it
  // separately.
  const hasRail = useObservable(store, ({ flow }) => flow.on);
  const fontVw = useObservable(
    store,
    ({ display }) => display.settings?.fontVw ?? DEFAULT_SETTINGS.fontVw,
  );
  const isCinema = mode === 'cinema';
  const panel = usePanel({ ...props, isCinema });

  const { audioOnly, episodeLabel, nextUp, sourceKind, sourceName, subs } = state;
  // Only a recording has room for the lines around the current one, and cinema gives that up for
  // the floating caption.
  const hasContext = audioOnly && context && !isCinema;
  // The given height includes the bar, which is drawn elsewhere: 900 pixels leave 792 for the
  // page.
  const pageHeight = height - STUDY_BAR_HEIGHT;
  // A panel beside the text takes its width from the layout, a drawer does not: with 1400 pixels
  // and a panel of 360 the layout gets 1040, or 1400 with a drawer.
  const { stage, caption } = studyLayout(
    panel.isShown && !panel.isDrawer ? width - panel.width : width,
    pageHeight,
    {
      mode,
      isCompact: layout.compact,
      isNarrow: panel.isDrawer,
      hasRail,
      isAudio: audioOnly,
      hasContext,
      captionFraction: barFractionOf(fontVw),
    },
  );

  // Stays null without a stage error; loading, the floating caption and the quiet subtitle area
  // all depend on that.
  const error = state.stageError && stageErrorText(state.stageError);
  // Differs from still loading, where `subs` itself is null.
  const hasNoSubtitles = subs !== null && subs.primary === null;
  // After an error the subtitles may never come, so the page stops waiting for them.
  const isLoading = subs === null && error === null;
  const otherLanguages = otherLanguagesOf(state);
  // A source of single files is named after the first of them, with its ending.
  const isFile = !item && sourceKind === 'files';
  // The subscription's title wins, then the label of a single file, then the name of the source.
  const title = item?.title ?? (isFile ? episodeLabel : sourceName);
  const cover = item?.cover ?? state.coverUrl;
  const notices = {
    error,
    // A film that is back goes on where it was.
    onRetry: state.stageError?.reason === 'gone' ? () => togglePlayback(video) : undefined,
    hint: state.hint,
    onDismissHint: session.dismissHint,
  };
  // Reads the store when pressed, so the question is about the line active at that moment. The tab
  // opens even if there is no question to ask.
  function askAi() {
    const question = questionAbout(store.get(), store.get().list.active);
    if (question) ai?.explain(question);
    host.emit.openTab('explain');
  }
  // False without a panel or while it is in its own window; spreading false adds no props, so the
  // switch is then absent.
  const panelSwitch = props.panel !== undefined &&
    !panel.isOut && { panel: { isOn: panel.isShown, toggle: panel.toggle } };
  // Handed to the stage as its child. An error hides it, and a drawer takes the panel switch from
  // it but not from the control bar.
  const floatingCaption = isCinema && error === null && (
    <FloatingCaption
      {...{ store, host }}
      media={video}
      height={stage}
      look={props.captionLook}
      {...(!panel.isDrawer && panelSwitch)}
    />
  );
  const isWide = width >= WIDE_WINDOW && !layout.compact;
  // The drawer is asked first, so a bar 1400 pixels wide is still 'narrow' beside one.
  const barSize = panel.isDrawer ? 'narrow' : isWide ? 'full' : 'compact';
  // Below the stage, cinema shows nothing, a film with subtitles only in other languages shows the
  // language picker, and the rest get the subtitle area.
  return (
    <div className={styles.page} style={{ height: pageHeight }}>
      <main className={styles.main}>
        <StudyHead
          title={title}
          notes={item?.notes && <ShowNotes notes={item.notes} />}
          caption={
            item?.channel ? (
              <StudyText isCut className={styles.channel}>
                {item.channel}
              </StudyText>
            ) : (
              <SubtitleMenu
                state={isFile ? { ...state, episodeLabel: '' } : state}
                session={session}
                onSwap={player.swapSub}
                onChoose={player.chooseSub}
              />
            )
          }
          tools={
            <>
              {isCinema && (
                <Button
                  size="small"
                  title={titleWithKey('退出影院模式', 'U')}
                  onClick={() => host.emit.mode('cinema')}
                >
                  退出影院
                </Button>
              )}
              {panel.isOut && <PanelAway onDock={panel.dock} />}
              {audioOnly && <TranscriptSearch store={store} emit={host.emit} />}
            </>
          }
          lights={props.lights ?? false}
          sidebar={props.sidebar}
          onBack={props.onBack}
        />
        {audioOnly ? (
          <AudioStage
            {...{ store, hasContext, title, cover }}
            emit={host.emit}
            media={video}
            height={stage}
            {...notices}
          >
            {floatingCaption}
          </AudioStage>
        ) : (
          <VideoStage video={video} height={stage} {...notices}>
            {floatingCaption}
          </VideoStage>
        )}
        {isCinema ? null : otherLanguages.length > 0 ? (
          <SubtitleLangPicker languages={otherLanguages} height={caption} />
        ) : (
          <SubtitleArea
            store={store}
            host={host}
            readingPx={(readingSizes[level] ?? readingSizes[3]).px}
            height={caption}
            pageHeight={pageHeight}
            isLoading={isLoading}
            isQuiet={error !== null}
            isMoving={isMoving}
            {...(hasNoSubtitles && { onPickSubtitles: player.swapSub })}
          />
        )}
        {nextUp && <NextEpisode next={nextUp} session={session} />}
      </main>
      {panel.isShown && (
        <aside
          data-drawer={panel.isDrawer || undefined}
          className={styles.side}
          style={{ width: panel.width }}
        >
          {props.panel?.({
            isLoading,
            isDrawer: panel.isDrawer,
            ...(!panel.isDrawer && { onPopOut: panel.popOut }),
            onCollapse: panel.toggle,
          })}
        </aside>
      )}
      {panel.isOut && (
        <PanelWindow
          title={title}
          lights={props.lights ?? false}
          onClose={panel.dock}
          {...(props.listenTo && { onOpen: props.listenTo })}
        >
          {props.panel?.({ isLoading, onDock: panel.dock })}
        </PanelWindow>
      )}
      {props.barSlot &&
        createPortal(
          <StudyControls
            store={store}
            host={host}
            media={video}
            size={barSize}
            isLoading={isLoading}
            hasNoSubtitles={hasNoSubtitles}
            hasMarks={progress === 'ticks'}
            title={title}
            cover={cover}
            isCinema={isCinema}
            {...(!isCinema && panelSwitch)}
            onAskAi={ai && askAi}
            onCollapse={props.onBack}
          />,
          props.barSlot,
        )}
    </div>
  );
}

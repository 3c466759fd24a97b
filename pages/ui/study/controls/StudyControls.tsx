/*
 * Draws the bar at the foot of the study page: progress, title, transport and tools, with a second
 * row for modes, pace and display unless one row is enough. StudyControls picks single parts of
 * the study state, has useAvailability work out what is possible, and hands that on to the star
 * and the display group. Sentence steps, auto pause and saving go out through `emit`, while
 * playback and full screen are toggled directly. The settings and the global subtitles arrive as
 * switches that the caller owns. Small components further down hold their own subscriptions, which
 * keeps frequent changes from redrawing the whole bar.
 */
import { useState, useSyncExternalStore } from 'react';
import { playLabel } from '../../../../src/i18n';
import { keysOf } from '../../../../src/keys/appKeys';
import { formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { usualKeysOf } from '../../../../src/keys/whatGlobalKeysDo';
import {
  DotsMenu,
  IconButton,
  type IconName,
  MenuItem,
  type PlayedMedia,
  preventButtonFocus,
  StudyText,
  toggleFullscreen,
  togglePlayback,
  useMediaTime,
  useUiLang,
} from '../../kit';
import { PlayQueueToggle } from '../../listening';
import { useStudy, useStudyState } from '../../session';
import { NO_CURRENT_LINE } from '../../stores/study';
import { EpisodeProgress } from '../progress/EpisodeProgress';
import { STUDY_BAR_HEIGHT } from '../studyLayout';
import type { VideoQuality } from '../studyPageSource';
import { BarButton } from './BarButton';
import type { BarSwitch } from './barSwitch';
import { ControlGroup } from './ControlGroup';
import { CoverButton } from './CoverButton';
import { DisplayGroup } from './DisplayGroup';
import { EpisodeTime } from './EpisodeTime';
import { ModeGroup } from './ModeGroup';
import { PaceControls } from './PaceControls';
import { PlayRing } from './PlayRing';
import { QualityItems } from './QualityItems';
import styles from './StudyControls.module.css';
import { useLineStar } from './useLineStar';
import { usePopup } from './usePopup';
import { useRoomForTexts } from './useRoomForTexts';
import { VolumeControl } from './VolumeControl';
import { useAvailability } from './whatControlsCanDo';

interface StudyControlsProps {
  readonly media: PlayedMedia;
  /** An article is read aloud; without a voice, `read` is false. */
  readonly article: { readonly read: boolean } | undefined;
  /** The sizes that the picture is there in, where the learner can choose. */
  readonly quality: VideoQuality | undefined;
  /** `narrow` has icons only. */
  readonly size: 'narrow' | 'compact' | 'full';
  /** The subtitles are not there yet. */
  readonly isLoading: boolean;
  /** Nor will they come: the learner does without them. */
  readonly isOff: boolean;
  /**
   * Like `isLoading`, this turns off the sentence buttons and the star, and takes the current
   * line's items out of the menu.
   */
  readonly hasNoSubtitles: boolean;
  /** How much later the subtitles show than they say. */
  readonly offsetMs: number | undefined;
  /** The progress line shows where casual speech and saved lines are. */
  readonly hasMarks: boolean;
  /** The subtitles are over the picture. */
  readonly isCinema: boolean;
  /** There is no picture. */
  readonly isAudio: boolean;
  /** Saved lines are heard in a row. */
  readonly isInRun: boolean;
  readonly title: string;
  readonly cover: string | null;
  readonly panel?: BarSwitch;
  /**
   * Left out, there is no settings button at all; a switch that is off still draws one.
   */
  readonly settings?: BarSwitch;
  /** The line over other applications. */
  readonly global?: BarSwitch;
  /** Makes a picture of the current line to share. */
  readonly onShare: (() => void) | undefined;
  /** Has the AI explain the current line. */
  readonly onAskAi: (() => void) | undefined;
  readonly onCollapse: () => void;
}

/** The bar at the foot while an episode is studied. */
export function StudyControls(props: StudyControlsProps) {
  const { emit } = useStudy();
  const { media, size, isLoading, hasNoSubtitles, isCinema, title, cover } = props;
  const { article, quality } = props;
  const isArticle = article !== undefined;
  /** Nothing is heard of it. */
  const isSilent = article?.read === false;
  // The result is dropped. The call subscribes the bar to the interface language, so that texts
  // fetched while drawing, such as `playLabel()`, are fetched again when it changes.
  useUiLang();
  // Not the whole state: it changes with every word that is said.
  const toggles = useStudyState((state) => state.toggles);
  const repeat = useStudyState((state) => state.repeat);
  // One hook serves all three names and holds a single open one, so opening the volume closes the
  // speed. PaceControls gets the whole object, VolumeControl only the props for its own name.
  const popup = usePopup<'repeat' | 'speed' | 'volume'>();
  const can = useAvailability(isLoading, hasNoSubtitles);
  const lineStar = useLineStar(can);
  // The toggle can be on while a gate is set or the subtitles are still loading. The play button
  // must not show a repeat then.
  const isRepeating = toggles.repeat === true && !can.noStudy;
  // State instead of a ref, because useRoomForTexts has to watch anew when the second row comes or
  // goes. In a solo bar that row is not mounted, `row` is null and nothing is measured.
  const [row, setRow] = useState<HTMLElement | null>(null);
  // Loading makes `noStudy` true as well, so without the last condition the second row would
  // vanish during each load and come back afterwards. Example: a film without subtitles in a
  // `full` bar has `noStudy` true and `isLoading` false, so `isSolo` is true and the display group
  // moves up into the first row. In a `narrow` bar the same film keeps two rows.
  const hasFewTools = props.isOff || ((can.noStudy || isSilent) && !isLoading);
  /** One row. In a narrow bar a film's tools would lie on one another. */
  const isSolo = hasFewTools && (isArticle || size !== 'narrow');
  // A single row has no room for them in most languages.
  const hasText = useRoomForTexts(row, !can.noStudy) && size !== 'narrow' && !isSolo;

  // The id serves three times: as the command, as the name of the shortcut and as the key of the
  // icon. These buttons depend on `noSentences` and not on `noStudy`, so a gate alone does not
  // turn them off.
  const sentence = (id: 'replay' | 'prev' | 'next', label: string) => (
    <IconButton
      label={label}
      shortcut={keysOf(id)}
      icon={SENTENCE_ICONS[id]}
      iconSize={id === 'replay' ? 19 : 20}
      isOff={can.noSentences}
      onClick={() => emit.control(id)}
    />
  );
  // There are lines, but none is current. The star is off then, and its title says why in place of
  // the shortcut. With no lines at all this is false and the star is off without that title.
  const hasNoLine = can.noLine && !can.noSentences;
  const star = (
    <IconButton
      {...lineStar}
      title={hasNoLine ? NO_CURRENT_LINE : undefined}
      shortcut={hasNoLine ? undefined : keysOf('saveLine')}
      iconSize={20}
      className={styles.star}
    />
  );

  // Built once and placed in one of two spots: among the tools in a solo bar, otherwise at the end
  // of the second row. There it has to be the third child, since useRoomForTexts reads the
  // children by position as left, middle and right. An empty span therefore holds the place of a
  // group that is not drawn.
  const displayGroup = (
    <DisplayGroup
      media={media}
      can={can}
      hasText={hasText}
      isArticle={isArticle}
      isCinema={isCinema}
      hasPicture={!props.isAudio}
      panel={props.panel}
      hasSettings={props.settings?.isOn === true}
    />
  );
  // A film gets the progress line, the time, the volume and auto pause; an article has none of
  // them. `isArticle || undefined` leaves the attribute out for a film instead of writing "false".
  return (
    <section
      aria-label="播放控制"
      data-size={size}
      data-keeps-queue=""
      data-article={isArticle || undefined}
      className={styles.bar}
      style={{ height: STUDY_BAR_HEIGHT }}
      // Whoever goes on typing shall not see a ring round the last button.
      onMouseDown={preventButtonFocus}
    >
      {!isArticle && <EpisodeProgress {...props} />}
      <div className={styles.row}>
        <div className={styles.episode}>
          <CoverButton
            src={cover}
            title={title}
            label="收起学习页"
            size={44}
            onClick={props.onCollapse}
          />
          <div className={styles.names}>
            <StudyText isCut className={styles.title}>
              {title}
            </StudyText>
            {!isArticle && <EpisodeTime media={media} />}
          </div>
        </div>
        <div className={styles.transport}>
          {!isSilent && sentence('replay', isArticle ? '重读这句' : '重听这句')}
          {sentence('prev', props.isInRun ? '上一条新收的' : '上一句')}
          {!isSilent && (
            <PlayToggle
              media={media}
              name={isArticle ? '朗读' : playLabel()}
              count={repeat.count}
              pass={repeat.pass}
              isRepeating={isRepeating}
            />
          )}
          {sentence('next', props.isInRun ? '下一条新收的' : '下一句')}
          {star}
          {props.global && (
            <IconButton
              label={props.global.isOn ? '关掉全局字幕' : '开全局字幕'}
              shortcut={formatShortcut(usualKeysOf('global'))}
              icon="subtitles"
              className={styles.aside}
              isOn={props.global.isOn}
              onClick={props.global.toggle}
            />
          )}
        </div>
        <div className={styles.tools}>
          {isSolo && displayGroup}
          {!isArticle && <VolumeControl media={media} {...popup.propsOf('volume')} />}
          {props.settings && (
            <IconButton
              label="设置"
              shortcut={keysOf('settings')}
              icon="settings"
              isOn={props.settings.isOn}
              onClick={props.settings.toggle}
            />
          )}
          <PlayQueueToggle />
          <DotsMenu
            label="更多"
            items={(close) => (
              <>
                {!can.noSentences && <LineItems {...props} onDone={close} />}
                {quality && <QualityItems quality={quality} onDone={close} />}
                <FullscreenItem onDone={close} />
              </>
            )}
          />
        </div>
      </div>
      {!isSolo && (
        <div ref={setRow} className={styles.row}>
          {can.noStudy || isArticle ? <span /> : <ModeGroup hasText={hasText} />}
          {can.noStudy ? (
            <span />
          ) : (
            <ControlGroup label="怎么播">
              <PaceControls
                popup={popup}
                hasText={hasText}
                speedName={isArticle ? '朗读速度' : '语速'}
              />
              {!isArticle && (
                <BarButton
                  label="自动暂停"
                  title="每句结束自动暂停"
                  shortcut={keysOf('autoPause')}
                  icon="autoPause"
                  text={hasText && '自动暂停'}
                  isOn={toggles.autoPause === true}
                  onClick={() => emit.control('autoPause')}
                />
              )}
            </ControlGroup>
          )}
          {displayGroup}
        </div>
      )}
    </section>
  );
}

/**
 * Stands below the component that uses it, which works because it is read only while drawing,
 * after the module has run to its end.
 */
const SENTENCE_ICONS = {
  replay: 'replay',
  prev: 'prev',
  next: 'next',
} as const satisfies Record<string, IconName>;

interface PlayToggleProps {
  readonly media: PlayedMedia;
  readonly name: string;
  /**
   * Taken from PlayRing's own props, so a change of the type there arrives here by itself.
   */
  readonly count: Parameters<typeof PlayRing>[0]['count'];
  readonly pass: number;
  readonly isRepeating: boolean;
}

/**
 * Separate from StudyControls so that news from `useMediaTime` redraws this button and not the
 * whole bar. The other props pass through to PlayRing untouched.
 */
function PlayToggle({ media, ...ring }: PlayToggleProps) {
  const { paused } = useMediaTime(media);
  return <PlayRing {...ring} isPaused={paused} onToggle={() => togglePlayback(media)} />;
}

interface LineItemsProps extends Pick<StudyControlsProps, 'onShare' | 'onAskAi'> {
  readonly onDone: () => void;
}

/** What can be done with the current line, as long as it may be read. */
function LineItems({ onShare, onAskAi, onDone }: LineItemsProps) {
  // Index 0 is a real line; below 0 there is no current one. The selector gives a boolean, so
  // moving from one readable line to the next changes nothing here.
  const hasLine = useStudyState(({ list }) => list.active >= 0 && !list.masked);
  if (!hasLine) return null;
  // The outer call binds the action, the inner function is the click handler. It closes the menu
  // first, so whatever the action opens does not meet an open menu.
  const item = (act: () => void) => () => {
    onDone();
    act();
  };
  return (
    <>
      {onShare && (
        <MenuItem icon="external" onClick={item(onShare)}>
          做成分享卡
        </MenuItem>
      )}
      {onAskAi && (
        <MenuItem icon="ai" onClick={item(onAskAi)}>
          让 AI 讲这句
        </MenuItem>
      )}
    </>
  );
}

/**
 * Defined outside the component so that useSyncExternalStore gets the same function at each
 * render. With a new one each time it would unsubscribe and subscribe again.
 */
const watchFullscreen = (listener: () => void) => {
  document.addEventListener('fullscreenchange', listener);
  return () => document.removeEventListener('fullscreenchange', listener);
};

function FullscreenItem({ onDone }: { readonly onDone: () => void }) {
  // Read from the document and not remembered from clicks, because full screen can also end
  // without this item, for instance with Esc.
  const isOn = useSyncExternalStore(watchFullscreen, () => document.fullscreenElement !== null);
  return (
    <MenuItem
      icon="fullscreen"
      shortcut={keysOf('fullscreen')}
      isOn={isOn}
      onClick={() => {
        // Started right in the click, since browsers grant full screen only in answer to a user's
        // action. The menu closes without waiting for the outcome; `isOn` follows with the event.
        void toggleFullscreen();
        onDone();
      }}
    >
      全屏
    </MenuItem>
  );
}

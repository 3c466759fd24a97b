/*
 * Joins the state of one film to the shared study frame. `FilmSource` is observed for what is
 * shown and also supplies the video element and the actions. From its state the page chooses
 * between a sound and a picture stage, and between subtitles and a notice that they are missing.
 * The frame works out the sizes and calls back with them to draw either one.
 */
import { StudyText, togglePlayback, useObservable } from '../kit';
import type { Transcriber } from '../transcription';
import type { FilmSource } from './filmSource';
import { ShowNotes } from './head/ShowNotes';
import { SubtitleMenu } from './head/SubtitleMenu';
import { NextEpisode } from './NextEpisode';
import { StudyFrame, type StudyPageParts, type StudyPagePlace } from './StudyFrame';
import styles from './StudyFrame.module.css';
import { AudioStage } from './stage/AudioStage';
import { VideoStage } from './stage/VideoStage';
import { areGarbled, MissingSubtitles } from './subtitles/MissingSubtitles';

interface FilmStudyPageProps extends StudyPageParts, StudyPagePlace {
  /**
   * `cancelNext` and `playNext` reach the countdown by spreading this object, so they must be its
   * own properties. Like `swapSub` and `dismissHint`, they are handed on unbound and have to work
   * without `this`.
   */
  readonly film: FilmSource;
  /** Writes subtitles where there are none. */
  readonly transcriber?: Transcriber;
}

/** The page where a film or a recording is studied, line by line. */
export function FilmStudyPage({ film, transcriber, ...props }: FilmStudyPageProps) {
  const { video } = film;
  const state = useObservable(film);
  const { title, cover, channel, notes, subs, error, audioOnly, nextUp } = state;
  // Null `subs` means they are still being looked for, so nothing is missing yet. The notice also
  // needs something to offer: a transcriber, or other subtitles to choose from.
  const isMissing =
    subs !== null &&
    subs.primary === null &&
    !areGarbled(subs) &&
    (transcriber !== undefined || subs.options.length > 0);
  // Spread into whichever stage is drawn, so sound and picture report errors and hints alike.
  const notices = {
    error,
    // A film that is back goes on where it was.
    onRetry: state.canRetry ? () => togglePlayback(video) : undefined,
    hint: state.hint,
    hintAction: state.hintAction,
    onDismissHint: film.dismissHint,
  };
  // An error ends the loading state even while `subs` is null, and quiets the subtitle area, since
  // the stage tells what happened.
  return (
    <StudyFrame
      {...props}
      title={title}
      cover={cover}
      media={video}
      offsetMs={state.offsetMs}
      notes={notes && <ShowNotes notes={notes} />}
      subtitle={
        channel ? (
          <StudyText isCut className={styles.channel}>
            {channel}
          </StudyText>
        ) : (
          <SubtitleMenu state={state} film={film} transcriber={transcriber} />
        )
      }
      isAudio={audioOnly}
      isLoading={subs === null && error === null}
      hasNoSubtitles={subs !== null && subs.primary === null}
      isQuiet={error !== null}
      renderStage={({ height, hasContext, caption }) =>
        audioOnly ? (
          <AudioStage
            height={height}
            hasContext={hasContext}
            title={title}
            cover={cover}
            media={video}
            {...notices}
          >
            {caption}
          </AudioStage>
        ) : (
          <VideoStage video={video} height={height} {...notices}>
            {caption}
          </VideoStage>
        )
      }
      renderNotice={
        isMissing
          ? (height) => (
              <MissingSubtitles
                subs={subs}
                transcriber={transcriber}
                height={height}
                path={state.path}
                onPickFile={film.swapSub}
              />
            )
          : undefined
      }
      onPickSubtitles={film.swapSub}
    >
      {nextUp && <NextEpisode next={nextUp} {...film} />}
    </StudyFrame>
  );
}

import { studyLangOfFile } from '../../../src/local/subtitles';
import type { StudyLang } from '../../../src/settings/langPacks';
import { StudyText, togglePlayback, useObservable } from '../kit';
import type { FilmSource, FilmState } from './filmSource';
import { ShowNotes } from './head/ShowNotes';
import { SubtitleMenu } from './head/SubtitleMenu';
import { NextEpisode } from './NextEpisode';
import { StudyFrame, type StudyPageParts, type StudyPagePlace } from './StudyFrame';
import styles from './StudyFrame.module.css';
import { AudioStage } from './stage/AudioStage';
import { VideoStage } from './stage/VideoStage';
import { SubtitleLangPicker } from './subtitles/SubtitleLangPicker';

interface FilmStudyPageProps extends StudyPageParts, StudyPagePlace {
  readonly film: FilmSource;
}

/** The languages of a film's subtitles, where none are in the studied one. */
function otherLanguagesOf({ subs }: FilmState): readonly StudyLang[] {
  if (!subs || subs.primary !== null) return [];
  const found = subs.options.flatMap(({ lang, variant }) => studyLangOfFile(lang, variant) ?? []);
  return [...new Set(found)].filter((lang) => lang !== subs.studyLang);
}

/** The page where a film or a recording is studied, line by line. */
export function FilmStudyPage({ film, ...props }: FilmStudyPageProps) {
  const { store, host } = props;
  const { video } = film;
  const state = useObservable(film);
  const { title, cover, channel, notes, subs, error, audioOnly, nextUp } = state;
  const otherLanguages = otherLanguagesOf(state);
  const notices = {
    error,
    // A film that is back goes on where it was.
    onRetry: state.canRetry ? () => togglePlayback(video) : undefined,
    hint: state.hint,
    onDismissHint: film.dismissHint,
  };
  return (
    <StudyFrame
      {...props}
      {...{ title, cover }}
      media={video}
      notes={notes && <ShowNotes notes={notes} />}
      subtitle={
        channel ? (
          <StudyText isCut className={styles.channel}>
            {channel}
          </StudyText>
        ) : (
          <SubtitleMenu state={state} film={film} />
        )
      }
      isAudio={audioOnly}
      isLoading={subs === null && error === null}
      hasNoSubtitles={subs !== null && subs.primary === null}
      isQuiet={error !== null}
      renderStage={({ height, hasContext, caption }) =>
        audioOnly ? (
          <AudioStage
            {...{ store, height, hasContext, title, cover }}
            emit={host.emit}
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
        otherLanguages.length > 0
          ? (height) => <SubtitleLangPicker languages={otherLanguages} height={height} />
          : undefined
      }
      onPickSubtitles={film.swapSub}
    >
      {nextUp && <NextEpisode next={nextUp} {...film} />}
    </StudyFrame>
  );
}

import { SUBTITLES_FOR_GROUP_AT_FIRST } from '../../../../src/settings/allDefaults';
import { normalizeLangCode, type StudyLang } from '../../../../src/settings/languagesToStudy';
import {
  currentStudyLang,
  onStudyLangSetting,
  studyLangSetting,
} from '../../../../src/settings/studyLang';
import type { WritableObservable } from '../../../../src/state/observable';
import type { CaptionChoice, TrackInfo } from '../../../../src/youtube/viewMessages';
import {
  forgetLangChoice,
  type LangChoice,
  readLangChoice,
  sortCaptionTracks,
  spokenLangOf,
  trackForChoice,
  videoLangScope,
  writeLangChoice,
} from '../../stores/chosenCaptions';
import { materialLangs } from '../../stores/materialLangs';
import { settingsOverlayLink } from '../../stores/study';
import type { ViewState } from './viewState';

/** Which subtitles of the video are studied, and with them the language. */
export interface CaptionChooser {
  /** Another video is shown. */
  reset(): void;
  takeTracks(tracks: readonly TrackInfo[], audioLang: string | undefined): void;
  /** The channel is known by now: a choice may have been made for it earlier. */
  takeChannel(): void;
  /** For this time only, unless others were chosen before: then these take their place. */
  switchTo(track: CaptionChoice): void;
  /** From now on, here or in the whole channel. */
  choose(pick: CaptionChoice | 'whisper', isForGroup: boolean): void;
  /** The settings decide again. */
  forget(): void;
  /** A saved line of a video is gone to: for this time it is shown in the line's own language. */
  lookAt(line: SavedLook): void;
  /** The language of the subtitles is studied while the study page shows the video. */
  setWatching(on: boolean): void;
  /** Lines are there, in this language. */
  takeLines(lang: string): void;
  chosenLang(): StudyLang | null;
  /** As far as the tracks tell. */
  spokenLang(): StudyLang | null;
  /** What the view is to look for, where the settings don't decide. */
  wantedLang(): StudyLang | null;
}

interface SavedLook {
  readonly videoId: string;
  /** Null where nobody knows. */
  readonly lang: StudyLang | null;
}

const isSameTrack = (a: ViewState['using'], b: CaptionChoice) =>
  a !== null && a !== 'whisper' && a.lang === b.lang && a.kind === b.kind;

export function createCaptionChooser({
  state,
  pin,
  studyTranscript,
}: {
  readonly state: WritableObservable<ViewState>;
  /** Has the view load this track; null lets it choose. */
  readonly pin: (track: CaptionChoice | null) => void;
  /** Studies the transcript, if there is one. */
  readonly studyTranscript: () => void;
}): CaptionChooser {
  let chosen: StudyLang | null = null;
  /** Of the lines that the view found by itself. */
  let found: StudyLang | null = null;
  let isWatching = false;
  /** What was chosen earlier is in force, or something newer. */
  let isApplied = false;
  let audioLang: string | undefined;
  let look: SavedLook | null = null;

  const spokenLang = () => spokenLangOf(state.get().tracks, audioLang);

  function tellLang() {
    materialLangs.youtube.set(isWatching ? (chosen ?? found) : null);
  }

  function study(lang: StudyLang | null) {
    // It was found in the lines that are replaced now.
    if (lang !== chosen) found = null;
    chosen = lang;
    tellLang();
  }

  /** The subtitles for a saved line. */
  function trackOfLook(): TrackInfo | null {
    const { watchId, tracks, remembered } = state.get();
    if (look?.videoId !== watchId) return null;
    const find = (lang: StudyLang | null) =>
      lang && trackForChoice({ lang, source: 'manual', at: 0 }, tracks);
    if (look.lang) return find(look.lang);
    return remembered || find(studyLangSetting()) ? null : find(spokenLang());
  }

  function applyRemembered() {
    const { remembered, tracks, using } = state.get();
    if (tracks.length === 0 || isApplied) return;
    const lookedAt = trackOfLook();
    if (lookedAt) {
      isApplied = true;
      if (!isSameTrack(using, lookedAt)) pin(lookedAt);
      study(normalizeLangCode(lookedAt.lang));
      return;
    }
    if (!remembered) return;
    isApplied = true;
    if (remembered.source === 'whisper') {
      study(normalizeLangCode(remembered.lang));
      studyTranscript();
      return;
    }
    const track = trackForChoice(remembered, tracks);
    if (track && !isSameTrack(using, track)) pin(track);
    study(track && normalizeLangCode(remembered.lang));
  }

  function remember(choice: Omit<LangChoice, 'at'>, isForGroup: boolean) {
    const { scope } = state.get();
    state.patch({ remembered: { ...choice, at: Date.now() } });
    if (!scope) return;
    writeLangChoice(scope, choice, isForGroup).catch((error) =>
      console.warn('[Tessaline] 选的字幕没记住：', error),
    );
  }

  function choose(pick: CaptionChoice | 'whisper', isForGroup: boolean) {
    isApplied = true;
    if (pick === 'whisper') {
      const lang = spokenLang() ?? currentStudyLang();
      study(lang);
      studyTranscript();
      remember({ lang, source: 'whisper' }, isForGroup);
      return;
    }
    pin(pick);
    const lang = normalizeLangCode(pick.lang);
    if (!lang) return;
    study(lang);
    remember({ lang, source: pick.kind }, isForGroup);
  }

  onStudyLangSetting(() => {
    // With no settings open, another machine has sent it: that shall not end a practice under way.
    if (isWatching && !settingsOverlayLink.open()) return;
    found = null;
    tellLang();
  });

  return {
    reset() {
      isApplied = false;
      audioLang = undefined;
      found = null;
      tellLang();
    },
    takeTracks(tracks, spoken) {
      audioLang = spoken;
      state.patch({ tracks: sortCaptionTracks(tracks, spoken) });
      applyRemembered();
    },
    async takeChannel() {
      const { watchId, channel, channelId, scope: before, remembered: earlier } = state.get();
      if (watchId === null || !(channel.trim() || channelId)) return;
      const scope = videoLangScope(watchId, channelId, channel);
      if (before?.item === scope.item && before.group === scope.group) return;
      // For a moment the site still names the channel of the video before.
      const isOther = earlier !== null && before?.groupName !== scope.groupName;
      isApplied = false;
      state.patch({ scope, remembered: null });
      const remembered = await readLangChoice(scope).catch(() => null);
      if (state.get().scope !== scope || isApplied) return;
      if (remembered) state.patch({ remembered });
      applyRemembered();
      if (remembered || isApplied) return;
      if (isOther) pin(null);
      study(null);
    },
    switchTo(track) {
      const { remembered, scope } = state.get();
      if (remembered) {
        choose(track, SUBTITLES_FOR_GROUP_AT_FIRST && Boolean(scope?.group));
        return;
      }
      pin(track);
      const lang = normalizeLangCode(track.lang);
      if (lang) study(lang);
    },
    choose,
    forget() {
      const { watchId, scope } = state.get();
      if (watchId !== null) pin(null);
      study(null);
      state.patch({ remembered: null });
      if (!scope) return;
      forgetLangChoice(scope).catch((error) =>
        console.warn('[Tessaline] 选过的字幕没忘掉：', error),
      );
    },
    lookAt(line) {
      look = line;
      isApplied = false;
      applyRemembered();
    },
    setWatching(on) {
      isWatching = on;
      if (!on) look = null;
      tellLang();
    },
    takeLines(code) {
      const lang = normalizeLangCode(code);
      // A choice that the lines don't follow helps nobody to understand them.
      if (lang !== chosen) chosen = null;
      found = lang;
      tellLang();
    },
    chosenLang: () => chosen,
    spokenLang,
    wantedLang: () => (isWatching ? chosen : null),
  };
}

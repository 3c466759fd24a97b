// Whether a line has the translation that came with its film, or an automatic one.
import { type Cue, cueSentence } from '../../../../src/core/cue';
import { lastCueBegunBy } from '../../../../src/core/cueAtTime';
import type { Episode } from '../../../../src/core/episode';
import type { SubtitleTime } from '../../../../src/core/times';
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import { studyLangOfTrack } from '../../../../src/settings/languagesToStudy';
import {
  effectiveNativeLang,
  matchesNativeLang,
  type NativeLang,
} from '../../../../src/settings/languagesToTranslateInto';
import type { Observable } from '../../../../src/state/observable';

/** Between which languages an episode is translated. */
export interface TranslationLanguages {
  readonly source: string;
  readonly target: NativeLang;
}

export function languagesOf(
  { primary }: Episode,
  studyLang: string,
  nativeLang: NativeLang,
): TranslationLanguages {
  const source = studyLangOfTrack(primary.lang) ?? studyLang;
  return { source, target: effectiveNativeLang(nativeLang, source) };
}

/** The episode's own translation of each line, where its second subtitles are in that language. */
export interface SecondLines {
  textAt(index: number): string | null;
}

/** A translation belongs to a line when they share this much time, or half of its own. */
const SHARED_MS = 200;

/** The cue that shares most time with a span: it pairs a translation with its line. */
export function overlappingCue(
  cues: readonly Cue[],
  begin: SubtitleTime,
  end: SubtitleTime,
): number {
  let [best, most] = [-1, 0];
  for (let index = lastCueBegunBy(cues, end - 1); index >= 0; index--) {
    const cue = cues[index] as Cue;
    const shared = Math.min(end, cue.end) - Math.max(begin, cue.begin);
    if (shared > most) [best, most] = [index, shared];
  }
  return most >= Math.min(SHARED_MS, (end - begin) / 2) ? best : -1;
}

export function createSecondLines(
  { primary, secondary }: Episode,
  { source, target }: TranslationLanguages,
): SecondLines {
  const isFitting = source !== target && secondary && matchesNativeLang(secondary.lang, target);
  const cues = isFitting ? secondary.cues : [];
  const longestMs = cues.reduce((most, { begin, end }) => Math.max(most, end - begin), 0);

  function find({ begin, end }: Cue): string | null {
    // Nothing that began earlier can still be shown.
    const first = Math.max(0, lastCueBegunBy(cues, begin - longestMs));
    const near = cues.slice(first, lastCueBegunBy(cues, end) + 1);
    const second = near[overlappingCue(near, begin, end)];
    return second ? cueSentence(second) : null;
  }

  return {
    textAt(index) {
      const cue = primary.cues[index];
      return cue && cues.length > 0 ? find(cue) : null;
    },
  };
}

/** Which translation of a line is shown: a machine's only where the episode has none of its own. */
export function chooseTranslation(line: {
  readonly ownTranslation: string | null;
  readonly machineTranslation: string | undefined;
}): { readonly text: string; readonly mt: boolean } | null {
  const { ownTranslation: own, machineTranslation: machine } = line;
  if (own !== null) return { text: own, mt: false };
  return machine === undefined ? null : { text: machine, mt: true };
}

interface EpisodeSource {
  onEpisode(listener: (episode: Episode) => void): unknown;
  onClear(listener: () => void): unknown;
  stop(): void;
}

/**
 * The same source of episodes, but without their second subtitles while the learner wants a
 * machine's translation in their place. After a change of mind the episode comes again.
 */
export function withChosenTranslation<Source extends EpisodeSource>(
  source: Source,
  appearance: Observable<Pick<AppearanceSettings, 'subZh'>>,
): Source {
  let hear = (_: Episode) => {};
  let latest: Episode | null = null;
  let subZh = appearance.get().subZh;
  function tell() {
    subZh = appearance.get().subZh;
    if (latest) hear(subZh === 'mt' ? { ...latest, secondary: null } : latest);
  }
  const unwatch = appearance.subscribe(() => {
    if (appearance.get().subZh !== subZh) tell();
  });
  return {
    ...source,
    onEpisode(listener: typeof hear) {
      hear = listener;
      source.onEpisode((episode) => {
        latest = episode;
        tell();
      });
    },
    onClear(listener: () => void) {
      source.onClear(() => {
        latest = null;
        listener();
      });
    },
    stop() {
      unwatch();
      source.stop();
    },
  };
}

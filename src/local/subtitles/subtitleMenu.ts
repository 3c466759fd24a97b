/*
 * Builds the state that the subtitle menu shows from the files that were read, the choice made
 * among them and the settings. Each file is reduced to what its entry needs, without the cues, and
 * most other values pass through unchanged. Nothing is kept between calls, so a change in any
 * input needs a new call.
 */
import type { StudyLang } from '../../settings/languagesToStudy';
import { effectiveNativeLang, type NativeLang } from '../../settings/languagesToTranslateInto';
import type { ChineseVariant } from './chineseVariant';
import type { ChosenSubtitles } from './chooseSubtitles';
import type { SubtitleEncoding } from './encodingMenu';
import type { FileLanguage } from './fileLanguage';
import type { SubtitleFile } from './subtitleFile';
import { languagesIn } from './tracksInFile';

interface ListedSubtitle {
  readonly path: string;
  readonly name: string;
}

export interface SubtitleOption extends ListedSubtitle {
  /**
   * This is "bilingual" for a file that was split; the next member names the languages.
   */
  readonly lang: FileLanguage;
  /** All that it has lines in. */
  readonly languages: readonly FileLanguage[];
  /** For files that hold Chinese. */
  readonly variant?: ChineseVariant;
  /** Its text looks garbled. */
  readonly suspicious?: boolean;
}

/** What the subtitle menu shows. */
export interface SubtitleMenuState {
  readonly studyLang: StudyLang;
  /**
   * Already fitted to the studied language, so it can differ from the setting.
   */
  readonly nativeLang: NativeLang;
  /** Paths of the chosen files. */
  readonly primary: string | null;
  /**
   * Equals the primary path when one file in two languages gives both lines.
   */
  readonly secondary: string | null;
  readonly options: readonly SubtitleOption[];
  /** Files that were not read for this episode. */
  readonly others: readonly ListedSubtitle[];
  readonly encoding: SubtitleEncoding | 'auto';
  /**
   * True as soon as one of the files read looks garbled, whether it is chosen or not.
   */
  readonly suspicious: boolean;
  /** The settings hide the second line. */
  readonly secondaryOff: boolean;
}

export function subtitleMenuStateOf({
  files,
  chosen,
  savedEncoding = 'auto',
  secondaryOff,
  others,
  studyLang,
  nativeLang,
}: {
  readonly files: readonly SubtitleFile[];
  readonly chosen: Pick<ChosenSubtitles, 'primaryPath' | 'secondaryPath'>;
  readonly savedEncoding?: SubtitleEncoding | 'auto';
  readonly secondaryOff: boolean;
  readonly others: readonly ListedSubtitle[];
  readonly studyLang: StudyLang;
  readonly nativeLang: NativeLang;
}): SubtitleMenuState {
  // Optional members of an entry are left out when they don't apply, not set to undefined or
  // false.
  return {
    studyLang,
    nativeLang: effectiveNativeLang(nativeLang, studyLang),
    primary: chosen.primaryPath,
    secondary: chosen.secondaryPath,
    options: files.map((file) => ({
      path: file.path,
      name: file.name,
      lang: file.lang,
      languages: languagesIn(file),
      ...(file.variant && { variant: file.variant }),
      ...(file.suspicious && { suspicious: true }),
    })),
    others,
    encoding: savedEncoding,
    suspicious: files.some(({ suspicious }) => suspicious),
    secondaryOff,
  };
}

import type { Settings } from '../../../src/settings/allDefaults';
import { isJapanese, type StudyLang } from '../../../src/settings/languagesToStudy';
import { loadSettings, watchSettings } from '../../../src/settings/settingsStore';
import { followValue } from '../../../src/state/followValue';
import { openDictionary } from './dictionaries';
import { tokenizerClient } from './tokenizing';

/** The application itself starts first. */
const WARM_UP_AFTER_MS = 2000;

/** Loads what a study language needs: the first film and the first word would wait for it. */
async function warmUp(lang: StudyLang): Promise<void> {
  try {
    if (isJapanese(lang)) await tokenizerClient().tokenize([]);
    await openDictionary(lang);
  } catch (error) {
    console.warn('[Tessaline] 词典没能预先打开，查词时再试：', error);
  }
}

/** Follows the study language: a new user chooses it after the start. */
export function warmUpText(): void {
  let warm: StudyLang | undefined;
  const follow = ({ studyLang }: Settings) => {
    if (studyLang !== warm) warmUp(studyLang);
    warm = studyLang;
  };
  setTimeout(
    () => followValue({ load: loadSettings, watch: watchSettings }, follow),
    WARM_UP_AFTER_MS,
  );
}

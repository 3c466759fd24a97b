import type { Cue } from '../../../../../src/core/cue';
import {
  effectiveNativeLang,
  type NativeLang,
} from '../../../../../src/settings/languagesToTranslateInto';
import { currentStudyLang } from '../../../../../src/settings/studyLang';
import type { StudyState } from '../../../stores/study';
import type { AiQuestion } from './aiExplainer';

const plainText = (cue: Cue | undefined) => cue?.text.replaceAll('\n', ' ').trim() ?? '';

/**
 * The question about a line of the episode, by its index; none where there is no such line. The server
 * puts it into words for the AI.
 */
export function questionAbout(
  { list, display }: Pick<StudyState, 'list' | 'display'>,
  index: number,
): AiQuestion | undefined {
  const { cues } = list;
  if (!cues[index]) return undefined;
  const lang = currentStudyLang();
  const nativeLang: NativeLang = display.settings?.nativeLang ?? 'zh-Hans';
  const [before, after] = [plainText(cues[index - 1]), plainText(cues[index + 1])];
  return {
    text: plainText(cues[index]),
    lang,
    target: effectiveNativeLang(nativeLang, lang),
    ...(before && { before }),
    ...(after && { after }),
  };
}

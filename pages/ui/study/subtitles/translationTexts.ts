import { mtFailureText } from '../../../../src/translation';
import { isLineTyped, isSecondaryOff, type StudyState } from '../../stores/study';

/** Why the current line has no translation, where one is expected. */
export function translationProblem(state: StudyState): string | null {
  const { gate, mono, view, toggles, mtFailed } = state;
  const isExpected =
    !gate && !mono && toggles.mt !== false && !isSecondaryOff(state) && !isLineTyped(state);
  return isExpected && !view?.secondary ? mtFailureText(mtFailed, view?.primary ?? null) : null;
}

/** Who translated a line that the film has no translation of. */
export const mtSourceLabel = (source: string): string => `机翻 · ${source}`;

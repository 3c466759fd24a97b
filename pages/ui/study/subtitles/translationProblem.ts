import { mtFailureText } from '../../../../src/translation';
import type { StudyState } from '../../stores/study';

export const isDrilled = ({ view, dictation }: StudyState): boolean =>
  dictation !== null || (view?.practice ?? null) !== null;

/** Why the current line has no translation, where one is expected. */
export function translationProblem(state: StudyState): string | null {
  const { gate, mono, view, toggles, mtFailed } = state;
  const isExpected = !gate && !mono && toggles.mt !== false && !isDrilled(state);
  return isExpected && !view?.secondary ? mtFailureText(mtFailed, view?.primary ?? null) : null;
}

/*
 * Decides from the study state alone whether a missing translation needs an explanation, and
 * which.
 */
import { mtFailureText } from '../../../../src/translation';
import { isSecondaryOff, type StudyState } from '../../stores/study';

/**
 * Without a view there is no practice, so only a dictation counts then.
 */
export const isDrilled = ({ view, dictation }: StudyState): boolean =>
  dictation !== null || (view?.practice ?? null) !== null;

/** Why the current line has no translation, where one is expected. */
export function translationProblem(state: StudyState): string | null {
  const { gate, mono, view, toggles, mtFailed } = state;
  // Only an explicit `false` switches this off; an undefined toggle still expects a translation.
  const isExpected =
    !gate && !mono && toggles.mt !== false && !isSecondaryOff(state) && !isDrilled(state);
  return isExpected && !view?.secondary ? mtFailureText(mtFailed, view?.primary ?? null) : null;
}

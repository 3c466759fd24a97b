import { type DrillKey, isForDrill } from './drillPresses';
import type { DrillSet } from './drillSet';

/** Ends typing, dictation or shadowing. Answers false where the press is for the page. */
export function escapeEndsDrill(
  { practice, dictation, shadowing, runner }: DrillSet,
  event: DrillKey,
): boolean {
  const typed = [practice, dictation].find((drill) => drill.isOn());
  if (typed && isForDrill(event)) {
    typed.stop();
    return true;
  }
  if (!shadowing.isOn() || runner.isOn()) return false;
  shadowing.stop();
  return true;
}

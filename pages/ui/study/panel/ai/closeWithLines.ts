import { currentStudyLang } from '../../../../../src/settings/studyLang';
import type { StudyStore } from '../../../stores/study';
import type { AiExplainer } from './aiExplainer';

/** Takes an explanation away with the film or text that it is about, and a failure with its line. */
export function closeWithLines(
  ai: Pick<AiExplainer, 'get' | 'close'>,
  store: Pick<StudyStore, 'get' | 'subscribe'>,
): void {
  let episode: string | null = null;
  let line = -1;
  store.subscribe(() => {
    const { ctx, active } = store.get().list;
    // There is none between two pages, and no line between two lines.
    const now = ctx?.current ? `${ctx.current} ${currentStudyLang()}` : episode;
    const isOther = now !== episode;
    const isOtherLine = active >= 0 && active !== line;
    episode = now;
    if (isOtherLine) line = active;
    if (isOther || (isOtherLine && ai.get().status === 'failed')) ai.close();
  });
}

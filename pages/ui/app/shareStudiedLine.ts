import { cueSentence } from '../../../src/core/cue';
import { refTimeOf } from '../../../src/core/referenceTime';
import { currentStudyLang } from '../../../src/settings/studyLang';
import type { ShareScreens } from '../stores/share';
import type { StudyStore } from '../stores/study';

/** Makes a picture of a line of what is studied, by its index. */
export function shareStudiedLine(
  store: Pick<StudyStore, 'get'>,
  share: Pick<ShareScreens, 'showLine'>,
  index: number,
): void {
  const { list, models, view } = store.get();
  const cue = list.cues[index];
  // Only the book has the episode's title.
  const episode = models?.book.store.get().episode;
  if (!cue || !episode) return;
  const { episodeId, title } = episode;
  const line = { episodeId, title, index, begin: refTimeOf(cue), text: cueSentence(cue) };
  const translation = index === list.active ? view?.secondary : undefined;
  void share.showLine(
    { ...line, lang: currentStudyLang() },
    list.analyses[index] ?? null,
    translation,
  );
}

// no-i18n: what a learner may have saved
import type { Cue } from '../../../../src/core/cue';
import { refTimeOf } from '../../../../src/core/referenceTime';
import type { SavedLine, SavedWord } from '../../../../src/saved';
import type { LearningSidebar } from '../../session';

const savedAt = '2026-03-01T12:00:00.000Z';
const OTHER = { platform: 'youtube', episodeId: 'y', title: '港の朝ごはん', savedAt } as const;

/** Saved words, saved lines and hard lines, of this episode and of another. */
export function showSaved(
  list: LearningSidebar,
  { episodeId, title }: { readonly episodeId: string; readonly title: string },
  cues: readonly Cue[],
): void {
  // The first three cues become saved lines, or fewer if there are fewer. Each id joins platform,
  // episode and reference time, so two lines of one episode differ in their ids only by that time.
  const lines = cues.slice(0, 3).map((cue): SavedLine => {
    const { index, text } = cue;
    const begin = refTimeOf(cue);
    const id = `local:${episodeId}|${begin}`;
    return { id, platform: 'local', episodeId, title, savedAt, index, begin, text };
  });
  const here = { platform: 'local', episodeId, episodeTitle: title, savedAt };
  // Without a second cue the quoted sentence is empty. With lines of 5,800 ms from 760,000 on, the
  // second begins at 765,800, the time the first word carries.
  const sentence = cues[1]?.text ?? '';
  const words: readonly SavedWord[] = [
    {
      ...here,
      id: 'a',
      lemma: '考える',
      reading: 'かんがえる',
      gloss: 'to think',
      sentence,
      ms: 765_800,
    },
    { ...here, id: 'b', lemma: '灯台', reading: 'とうだい', gloss: 'lighthouse', ms: 760_000 },
    { ...OTHER, episodeTitle: OTHER.title, id: 'c', lemma: 'めっちゃ', gloss: 'very' },
  ];
  const context = { current: `local:${episodeId}`, blocked: [], missing: [], missingWords: [] };
  list.setSaved(words);
  // The added line belongs to the other episode, so the list holds both lines that match
  // context.current and one that doesn't.
  list.setLines([...lines, { ...OTHER, id: 'y', index: 4, begin: 61_000 }], {
    ...context,
    synced: false,
  });
  const signs = { replay: 2, back: 0, lookup: 1, pause: 0 };
  // The first line is left out: three saved lines give two hard ones, both with the same counts.
  list.setStuck(
    lines.slice(1).map((line) => ({ ...line, ...signs })),
    false,
  );
  list.transcript.setSavedCues([1]);
}

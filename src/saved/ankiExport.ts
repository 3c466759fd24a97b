// Saved words as flash cards: one row each, front and back, in the text format that card programs
// read.

import { localDay } from '../core/days';
import { formatClock } from '../core/minutesAndSeconds';
import { localize } from '../i18n';
import { localizeEpisodeTitle } from '../text/annotation';
import { headOf, type SavedWord } from './savedWords';

/** Tells what stands on each side of a card. */
export const ANKI_EXPORT_HELP =
  '存成一个文本文件。在 Anki 里选「文件 → 导入」，每个词一张卡片：正面是词和例句，背面是读音、释义和出处。';

const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  // A field that begins with a quotation mark would take the rows after it along.
  '"': '&quot;',
  // A row that begins with it would be a remark.
  '#': '&#35;',
  // In square brackets a card names files and programs: a text from outside must not.
  '[': '&#91;',
};

const escapeField = (text: string) =>
  text
    .replace(/[&<>"#[]/g, (character) => ENTITIES[character] ?? character)
    .replaceAll('\t', ' ')
    .replace(/\r\n|\r|\n/g, '<br>');

function rowOf(word: SavedWord) {
  const { sentence = '', reading = '', gloss = '', episodeTitle, ms } = word;
  const hasTime = ms !== undefined && Number.isFinite(ms) && ms >= 0;
  const place = [
    ...(episodeTitle ? [localizeEpisodeTitle(episodeTitle)] : []),
    ...(hasTime ? [formatClock(ms)] : []),
  ].join(' ');
  const front = `${escapeField(headOf(word))}<br>${escapeField(sentence)}`;
  const back = [
    escapeField(reading),
    escapeField(gloss),
    place && `<small>${escapeField(place)}</small>`,
  ];
  return `${front}\t${back.filter(Boolean).join('<br>')}`;
}

export const ankiExportText = (words: readonly SavedWord[]): string => words.map(rowOf).join('\n');

const ankiFileText = (rows: string): string => `#separator:tab\n#html:true\n${rows}`;

/** Writes all saved words as flash cards, and answers what to tell the learner. */
export async function exportSavedWords({
  save,
  listWords,
  now,
}: {
  /** Answers false where the learner chose no file. */
  readonly save: (fileName: string, text: string) => Promise<boolean>;
  readonly listWords: () => Promise<readonly SavedWord[]>;
  readonly now: Date;
}): Promise<string> {
  const words = await listWords();
  if (words.length === 0) return '还没有收藏';
  const isSaved = await save(
    localize(`收藏-${localDay(now)}.txt`),
    ankiFileText(ankiExportText(words)),
  );
  return isSaved ? `已导出 ${words.length} 个收藏` : '';
}

import { localDay } from '../core/days';
import { localize } from '../i18n';
import { ankiExportText, ankiFileText } from './ankiExport';
import type { SavedWord } from './savedWords';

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

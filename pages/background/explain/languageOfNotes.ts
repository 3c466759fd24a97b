/*
 * Splits the notes by the language they are translated from, runs both parts at the same time and
 * joins them into one reply. A translator that skips or fails yields an empty list instead of an
 * error, so the call still gets an answer.
 */
import { isChinese } from '../../../src/settings/languagesToStudy';
import type { NativeLang } from '../../../src/settings/languagesToTranslateInto';
import type { ExplainReply } from '../../../src/text/requests';
import type { TranslateService } from '../translation';
import type { ChineseNotes } from './explainNotes';
import { translateNotes } from './translateNotes';

export type TranslateBatch = TranslateService['translateBatch'];

/** What was written in the learner's language, else a translation of the English, else of the Chinese. */
export async function notesFor(
  lang: NativeLang,
  { english = {}, ...reply }: ChineseNotes,
  translateBatch: TranslateBatch,
): Promise<ExplainReply> {
  if (isChinese(lang)) return reply;
  const onlyChinese = Object.entries(reply.notes).filter(([id]) => !Object.hasOwn(english, id));
  const translated = (notes: ExplainReply['notes'], sourceLang: 'en' | 'zh-Hans') =>
    translateNotes({ ...reply, notes }, (texts) =>
      translateBatch({ sourceLang, lang, episode: 'notes', texts }).then(
        (answer) => ('texts' in answer ? answer.texts : []),
        () => [],
      ),
    );
  const replies = await Promise.all([
    lang === 'en' ? { ...reply, notes: english } : translated(english, 'en'),
    translated(Object.fromEntries(onlyChinese), 'zh-Hans'),
  ]);
  // If a part comes back with another state, such as `rate` for texts not translated in time, that
  // state goes to the whole reply. Otherwise the page would take it for complete.
  const late = replies.find(({ state }) => state !== reply.state);
  return { ...(late ?? reply), notes: Object.assign({}, ...replies.map(({ notes }) => notes)) };
}

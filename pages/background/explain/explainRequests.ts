import { isTextList } from '../../../src/outsideData/checks';
import { isChinese } from '../../../src/settings/langPacks';
import { loadSettings } from '../../../src/settings/settingsStore';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';
import type { TranslateService } from '../translation';
import type { ExplainNotes, ExplainReply } from './explainNotes';
import { translateNotes } from './translateNotes';

const MOST_IDS = 300;
const LONGEST_ID = 80;

export type TranslateBatch = TranslateService['translateBatch'];

async function inOwnLanguage(reply: ExplainReply, translateBatch: TranslateBatch) {
  const { nativeLang: lang } = await loadSettings();
  if (isChinese(lang)) return reply;
  return translateNotes(reply, async (texts) => {
    const request = { sourceLang: 'zh-Hans', lang, episode: 'notes', texts } as const;
    const answer = await translateBatch(request);
    return 'texts' in answer ? answer.texts : [];
  });
}

export const explainRequests = (
  notes: ExplainNotes,
  translateBatch: TranslateBatch,
): RequestTable =>
  forPages({
    async EXPLAIN_NEED({ ids }) {
      const isFine =
        isTextList(ids) && ids.length <= MOST_IDS && ids.every((id) => id.length <= LONGEST_ID);
      if (!isFine) return BAD_REQUEST;
      const reply = await notes.need(ids);
      return inOwnLanguage(reply, translateBatch).catch(() => reply);
    },
  });

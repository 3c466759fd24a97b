/*
 * Translates through the translator of macOS and turns its failures into a `SystemMtError` with a
 * message for the user. `ask` decides by the state of the language pair whether to translate, give
 * up or offer a download; `translate` then cleans and checks the answer. Each translator remembers
 * the pairs it has offered, so a new instance would offer them again.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { langPackOf } from '../../../src/settings/languagesToStudy';
import { nativePackOf } from '../../../src/settings/languagesToTranslateInto';
import { type LanguagePair, providerName, SystemMtError } from '../../../src/translation';
import { cleanMtText } from './cleanMtText';

/** The host's way to the translator of macOS. */
export type SystemMt = Bridge['systemMt'];

/** `fallback`: another provider was asked first, and failed. */
export type SystemMtMode = 'preferred' | 'fallback';

export interface SystemTranslator {
  /** As many texts as were given. Fails with a `SystemMtError`. */
  translate(
    texts: readonly string[],
    pair: LanguagePair,
    mode: SystemMtMode,
  ): Promise<readonly string[]>;
}

const LABEL = providerName('apple');

/**
 * The wording depends on the mode: as a fallback there is no translation until the download is
 * done, otherwise Google serves meanwhile.
 */
function languagePackPrompt({ sourceLang, lang }: LanguagePair, mode: SystemMtMode) {
  const from = langPackOf(sourceLang).label;
  const to = nativePackOf(lang).promptName;
  const detail =
    mode === 'fallback'
      ? `Google 翻译现在用不了。在「系统设置 › 通用 › 语言与地区 › 翻译语言」里下载「${from}」和「${to}」，这台电脑就能自己翻，不用联网。下载好之前没有机翻。`
      : `在「系统设置 › 通用 › 语言与地区 › 翻译语言」里下载「${from}」和「${to}」，这台电脑就能自己翻，不用联网。下载好之前先用 Google 翻译。`;
  return { title: '下载 Apple 翻译的语言包？', detail, ok: '去下载', cancel: '不用' };
}

/**
 * Han characters mark a message as already worded for the user, and it is shown as it is.
 * "crashed" has none, so it is logged and replaced by a general text.
 */
const hasChinese = (text: string) => /[\u3400-\u9fff]/.test(text);

export function createSystemTranslator(systemMt: SystemMt): SystemTranslator {
  // Keys have a direction: "ja>en" and "en>ja" are offered separately.
  const guided = new Set<string>();

  async function ask(texts: readonly string[], pair: LanguagePair, mode: SystemMtMode) {
    const { sourceLang, lang } = pair;
    const translate = () => systemMt.translate(texts, sourceLang, lang);
    // A failed status request must not end the attempt; the translation itself is tried next.
    const status = await systemMt.status(sourceLang, lang).catch(() => undefined);
    // A failure here goes straight to the caller's catch, since a missing language pack can't
    // explain it.
    if (status === 'installed') return translate();
    // Without a clear status, or a language pack, it may work all the same.
    const answer = status === 'unsupported' ? undefined : await translate().catch(() => undefined);
    if (answer) return answer;
    if (status !== 'needsDownload') throw new SystemMtError('这对语言用不了 Apple 翻译');
    const key = `${sourceLang}>${lang}`;
    if (!guided.has(key)) {
      // Noted before the guide opens, so that lines asked for meanwhile don't open it again.
      guided.add(key);
      // Nobody waits for the user's choice: the download takes minutes anyway.
      void systemMt.guide(languagePackPrompt(pair, mode)).catch(() => undefined);
    }
    throw new SystemMtError('没有下载 Apple 翻译的语言包，这一句没有机翻');
  }

  return {
    async translate(texts, pair, mode) {
      let answer: unknown;
      try {
        answer = await ask(texts, pair, mode);
      } catch (error) {
        if (error instanceof SystemMtError) throw error;
        if (error instanceof Error && hasChinese(error.message)) {
          throw new SystemMtError(error.message);
        }
        console.warn(`[Tessaline] ${LABEL}出错：`, error);
        throw new SystemMtError(`${LABEL}没翻出来`);
      }
      // Whatever isn't a string becomes empty and so fails the check below.
      const lines = (Array.isArray(answer) ? answer : []).map((text) =>
        typeof text === 'string' ? cleanMtText(text) : '',
      );
      // Lines belong to texts by position, so one gap refuses them all: two texts answered by
      // ["猫"] fail.
      if (lines.length !== texts.length || !lines.every(Boolean)) {
        throw new SystemMtError(`${LABEL}没翻出来`);
      }
      return lines;
    },
  };
}

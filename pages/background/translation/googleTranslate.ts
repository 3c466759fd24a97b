import { isTextList } from '../../../src/outsideData/checks';
import { isNativeLang, nativePackOf } from '../../../src/settings/languagesToTranslateInto';
import { createPause } from '../../../src/state/pause';
import { type EndpointLine, type GoogleLines, readGoogleAnswer } from '../../../src/text/katakana';
import { badAnswer, MtHttpError } from '../../../src/translation';
import { cleanMtText } from './cleanMtText';
import { fetchJson } from './fetchJson';
import { GOOGLE_REST_MS } from './timeLimitsAndRetries';

/** The public translation endpoint. Its operations fail with an `MtHttpError`. */
export interface GoogleTranslate {
  text(text: string, from: string, to: string): Promise<string>;
  /** A word as that part of speech, where the endpoint knows it as one. */
  word(word: string, partOfSpeech: string, from: string, to: string): Promise<string>;
  /** Null when the answer does not have exactly one translation for each text. */
  lines(texts: readonly string[], from: string, to: string): Promise<readonly string[] | null>;
  /** No way to it worked lately. */
  isDown(): boolean;
}

const codeOf = (lang: string) => (isNativeLang(lang) ? nativePackOf(lang).google : lang);

/** Another way may work: this one is out of reach, refuses, or shows a page in place of answers. */
const isWorthAnotherWay = (status: number) => [0, 200, 403, 429].includes(status) || status >= 500;

function readText(body: unknown): string {
  const text = readGoogleAnswer(body);
  if (!text) throw badAnswer();
  return text;
}

const MOST_MEANINGS = 3;
/** An answer's own numbers: the names beside them can be in the browser's language. */
const PARTS_OF_SPEECH: Readonly<Record<string, number>> = {
  noun: 1,
  verb: 2,
  adjective: 3,
  adverb: 4,
};

/**
 * An answer with `dt=bd` lists a word's translations by part of speech, too. The plain one is that of
 * the commonest use: for "bear" the animal, also where somebody can't bear it.
 */
function readWord(body: unknown, partOfSpeech: string): string {
  const plain = readText(body);
  const listed: unknown = Array.isArray(body) ? body[1] : undefined;
  const entries: readonly unknown[] = Array.isArray(listed) ? listed : [];
  const entry = entries.find(
    (each) =>
      Array.isArray(each) &&
      (each[0] === partOfSpeech || each[4] === PARTS_OF_SPEECH[partOfSpeech]),
  );
  const meanings: unknown = Array.isArray(entry) ? entry[1] : undefined;
  if (!isTextList(meanings) || meanings.length === 0) return plain;
  const isFine = meanings.some((meaning) => meaning.toLowerCase() === plain.toLowerCase());
  return isFine ? plain : meanings.slice(0, MOST_MEANINGS).join(', ');
}

export function createGoogleTranslate(deps: {
  readonly googleLines: GoogleLines;
  readonly fetch: typeof fetch;
  readonly now?: () => number;
}): GoogleTranslate {
  const { googleLines, now = Date.now } = deps;
  const refused = createPause(GOOGLE_REST_MS, now);

  async function walk(ask: (line: EndpointLine) => Promise<string>): Promise<string> {
    const silentHosts = new Set<string>();
    let hasAnswered = false;
    let failure: unknown;
    const isRefused = refused.isOn();
    for (const line of googleLines.order().slice(0, isRefused ? 1 : undefined)) {
      const { host } = new URL(line);
      if (silentHosts.has(host)) continue;
      try {
        const text = await ask(line);
        googleLines.ok(line);
        refused.end();
        return text;
      } catch (error) {
        if (!(error instanceof MtHttpError) || !isWorthAnotherWay(error.status)) throw error;
        googleLines.fail(line);
        if (error.status === 0) silentHosts.add(host);
        else hasAnswered = true;
        failure = error;
      }
    }
    if (!hasAnswered) googleLines.unreachable();
    else if (!isRefused) refused.start();
    throw failure;
  }

  const request = (
    from: string,
    to: string,
    query: string,
    { init, read = readText }: { init?: RequestInit; read?: (body: unknown) => string } = {},
  ) =>
    walk(async (line) => {
      const address = `${line}&sl=${codeOf(from)}&tl=${codeOf(to)}&dt=t${query}`;
      return read(await fetchJson(deps.fetch, address, init));
    });

  const translate = (text: string, from: string, to: string) =>
    request(from, to, `&q=${encodeURIComponent(text)}`);

  return {
    text: translate,

    async word(word, partOfSpeech, from, to) {
      try {
        return await request(from, to, `&dt=bd&q=${encodeURIComponent(word)}`, {
          read: (body) => readWord(body, partOfSpeech),
        });
      } catch (error) {
        // Should the endpoint no longer list translations, the plain one still helps.
        if (!(error instanceof MtHttpError) || error.status !== 400) throw error;
        return translate(word, from, to);
      }
    },

    async lines(texts, from, to) {
      const init = {
        method: 'POST',
        headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' },
        body: `q=${encodeURIComponent(texts.join('\n'))}`,
      };
      const answer = await request(from, to, '', { init });
      const parts = answer.split('\n').map(cleanMtText);
      if (parts.at(-1) === '') parts.pop();
      return parts.length === texts.length && parts.every(Boolean) ? parts : null;
    },

    isDown: googleLines.isDown,
  };
}

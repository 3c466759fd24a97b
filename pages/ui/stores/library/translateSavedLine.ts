import { callBackground } from '../../../../src/platform/browser/callBackground';
import { effectiveNativeLang } from '../../../../src/settings/nativePacks';
import { loadSettings } from '../../../../src/settings/settingsStore';
import { isRecord } from '../../../../src/state/checks';

const answers = new Map<string, Promise<string | null>>();

async function translate(text: string, sourceLang: string): Promise<string | null> {
  const { nativeLang } = await loadSettings();
  const lang = effectiveNativeLang(nativeLang, sourceLang);
  const req = { task: 'translate', text, sourceLang, lang, episode: 'saved' };
  const reply = await callBackground({ type: 'TRANSLATE', req });
  return isRecord(reply) && typeof reply.text === 'string' ? reply.text : null;
}

/**
 * A text in the learner's own language; null when it can't be had now. Each text is asked for once
 * in the life of the page, unless that failed. `lang` is the language that it is written in.
 */
export function translateSavedLine(text: string, lang = 'ja'): Promise<string | null> {
  const key = `${lang}\n${text}`;
  const known = answers.get(key);
  if (known) return known;
  const answer = translate(text, lang).catch(() => null);
  answers.set(key, answer);
  void answer.then((translation) => translation === null && answers.delete(key));
  return answer;
}

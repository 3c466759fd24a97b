import { headOf, type SavedWord } from '../../../../src/saved';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import { loadSettings } from '../../../../src/settings/settingsStore';
import { hasKanji } from '../../../../src/text/kana';
import { createWordSpeaker } from '../../session';
import { soundOf } from '../words/wordOrder';

let voiceName = '';
let speaker: ReturnType<typeof createWordSpeaker>['speaker'] | undefined;

/** Reads a word aloud in its own language. */
export async function speakSavedWord(word: SavedWord): Promise<void> {
  const { lemma, lang = 'ja' } = word;
  ({ cvVoice: voiceName } = await loadSettings());
  speaker ??= createWordSpeaker({ voiceName: () => voiceName }).speaker;
  // Beside an expression stands what it is short for, and not how it sounds.
  const text = hasKanji(lemma) ? soundOf(word) : headOf(word);
  const words = [{ start: 0, end: text.length }];
  const spoken =
    lang === 'ja' ? { text, words } : { text, words, lang: langPackOf(lang).speechLang };
  await speaker.speak(spoken, () => {});
}

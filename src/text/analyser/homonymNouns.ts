// no-i18n: Japanese words
// は, き and て are grammar wherever nothing calls for teeth, a tree or a hand.
import { chooseHomonym, homonymNouns, NEAR } from '../homonyms';
import { isHiragana } from '../kana';
import { isPos } from '../token';
import { isWrittenForChildren } from '../writtenForChildren';
import type { Place } from './place';
import type { FindEntries, WordEntry } from './spokenWords';

const WORDS = ['連体詞', '接続詞', '副詞', '感動詞', '名詞-代名詞', '名詞-一般', '助詞', '助動詞'];
const SHORT = 4;
const [COST, ALONE_COST, ANYWHERE_COST] = [4500, 3000, 9000];
const WINDOW = 14;

/** はが いたい: a phrase of nothing but the noun and its particle. */
const ALONE = /^(?:[をがにはもでとへの]|から|まで|にも|には|では|とは)[、。！？!?…]*$/;
/** ちいさな いえ。 */
const LAST = /^[。！？!?…]*$/;
const DESCRIBED = /[のないたる]$/;
/** Of the shortest ones, those that no particle sounds like: かえる ひ, よい こ. */
const DESCRIBED_NOUNS = 'ひこめき';
const PARTICLES = 'をがにはもでとへのかま';
const PARTICLE = /^(?:[をがにはもでとへの]|から|まで)/;
/** What a noun may follow: there is no しろ in うしろ. */
const BOUNDARIES = 'をがはもでとのにへいなるただて';

/** The words by their first letter. */
export function createHomonymNouns(find: FindEntries): (letter: string) => readonly WordEntry[] {
  const [like] = find('弟');
  const sounds = Map.groupBy(
    [...homonymNouns()].filter(([kana]) => kana.length <= SHORT),
    ([kana]) => kana.charAt(0),
  );
  /** The last text that was asked about: each asks for many words. */
  let asked = { text: '', answer: true };
  const isForChildren = (text: string) => {
    if (text !== asked.text) asked = { text, answer: isWrittenForChildren(text) };
    return asked.answer;
  };
  /** なに and この are words of their own. */
  const isWord = (phrase: string) =>
    find(phrase.replace(/[、。！？!?…]+$/, '')).some(({ token }) => isPos(token, ...WORDS));
  /** そこに is there, and not at the bottom. */
  const isPronoun = (kana: string) =>
    find(kana).some(({ token }) => isPos(token, '名詞-代名詞', '連体詞', '接続詞'));
  /** こいで rows a boat, and まくと sows. */
  const isVerb = (kana: string, rest: string) =>
    find(kana).some(
      ({ token }) =>
        isPos(token, '動詞') && token.conj === (rest.startsWith('で') ? '連用タ接続' : '基本形'),
    ) && /^[でと]/.test(rest);
  return (letter) =>
    (sounds.get(letter) ?? []).flatMap(([kana, rows]) => {
      const homonyms = rows.map(([, each]) => each);
      const [first] = homonyms;
      if (!like || !first) return [];
      const token = { ...like.token, surface: kana, reading: kana, lemma: first.lemma };
      const entry = { token, context: like.context };
      const isCalledFor = ({ text, start, phrase }: Place) => {
        if (!isForChildren(text)) return false;
        // Nearly all of these sounds are grammar: what tells it soonest comes first.
        const end = start + kana.length;
        if (phrase === '' || !PARTICLES.includes(text.charAt(end) || ' ')) return false;
        if (!BOUNDARIES.includes(text.charAt(start - 1)) && isHiragana(text.charAt(start - 1)))
          return false;
        if (!PARTICLE.test(text.slice(end, end + 2))) return false;
        const before = text.slice(Math.max(0, start - WINDOW), start);
        const chosen = chooseHomonym(homonyms, before, text.slice(end, end + WINDOW));
        // こと and はは are words of their own.
        return (chosen?.score ?? 0) >= NEAR && find(text.slice(start, end + 1)).length === 0;
      };
      return [
        { ...entry, cost: COST, standsAt: isCalledFor },
        { ...entry, cost: ANYWHERE_COST, isForKana: true },
        {
          ...entry,
          cost: ALONE_COST,
          standsAt({ text, start, phrase }: Place) {
            if (!phrase) return false;
            const rest = phrase.slice(kana.length);
            if (LAST.test(rest)) {
              const isNoun = kana.length > 1 || DESCRIBED_NOUNS.includes(kana);
              return isNoun && DESCRIBED.test(text.slice(0, start));
            }
            // かには is about a crab, and nothing is done to a mosquito.
            const isLonger =
              rest.startsWith('に') &&
              find(`${kana}に`).some(({ token }) => isPos(token, '名詞-一般'));
            return (
              ALONE.test(rest) &&
              !isLonger &&
              !isWord(phrase) &&
              !isPronoun(kana) &&
              !isVerb(kana, rest)
            );
          },
        },
      ];
    });
}

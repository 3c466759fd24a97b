// no-i18n: Japanese words
// Writes homonyms.generated.json: words that sound alike, each with what stands beside it, in kana and in
// kanji, as the lines of children's books have it. japanese/nouns.txt and verbs.txt tell which.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { dictCandidates, tokenizeLine } from '../../src/text/analyser';
import { hasKanji } from '../../src/text/kana';
import { isPos } from '../../src/text/token';
import { nodeAnalyser } from '../nodeAnalyser';

const FILE = fileURLToPath(
  new URL('../../src/text/homonyms/homonyms.generated.json', import.meta.url),
);

const analyser = await nodeAnalyser();
const find = dictCandidates(analyser);

const STEM_ENDINGS =
  'るたてまなよっりれろらいくかけきぎぐがげごこしすさせそんむみまめもぶびばべぼつちとぬにねのうおえわ';

const IRREGULAR: Readonly<Record<string, string>> = {
  する: 'する して した しな しま しよ しち すれ',
  来る: 'くる きて きた きま こな こら 来',
};
/** So long a word is no part of another. */
const LONG = 4;

/** つま of つまない is none of つまる. */
function behind(ending: string): readonly string[] {
  if ('わらかがさたなばま'.includes(ending)) return [...'なれせさず'];
  return ['ろこごそとぼもお'.includes(ending) ? 'う' : ''];
}

/** What all forms of the word begin with: わた of 渡る, and きっ, きり … of 切る. A point ends a noun. */
function beginnings(word: string): readonly string[] {
  const tokens = tokenizeLine(analyser, word);
  const last = tokens.at(-1);
  const kana = tokens.map(({ reading, surface }) => reading || surface).join('');
  const inflects = isPos(last, '動詞', '形容詞') && last?.conj === '基本形';
  const forms = IRREGULAR[word];
  if (forms) return forms.split(' ');
  // かわ is a river, but no part of かわる.
  if (!last || !inflects) return [kana.length < LONG ? `${kana}.` : kana, word];
  const [stem, written] = [kana.slice(0, -1), word.slice(0, -1)];
  const inKanji = hasKanji(written) ? [written] : [];
  if (stem.length > 1) return [stem, ...inKanji];
  const endings = [...STEM_ENDINGS].filter((ending) =>
    find(written + ending).some(({ lemma }) => lemma === last.lemma),
  );
  // 出て and 出ます: the stem of such a verb is a form by itself.
  const isForm =
    isPos(last, '動詞') && !endings.some((ending) => 'っいしりきぎちにびみ'.includes(ending));
  const next = isForm
    ? [...'てたまなよら', ...endings]
    : endings.flatMap((ending) => behind(ending).map((letter) => ending + letter));
  return [...next.map((letters) => stem + letters), ...inKanji];
}

/** `犬`, `駅に`, `渡る`, and `もう~` for what stands right before the word. */
function readPartner(text: string, isOfVerb: boolean): readonly string[] {
  const isBefore = text.endsWith('~');
  const word = text.replace('~', '');
  const particle = /^[^ぁ-ん]+([をがにでとのはも])$/.exec(word)?.[1] ?? '';
  const found = beginnings(particle ? word.slice(0, -1) : word);
  // ひを たく: so short a noun tells something with its particle only.
  const [first = ''] = found;
  if (isOfVerb && !particle && !isBefore && /^[ぁ-ん]\.$/.test(first)) {
    return [...[...'をがにではも'].map((each) => first.charAt(0) + each), ...found.slice(1)];
  }
  return found
    .map((each) => (particle || isBefore ? each.replace('.', '') : each))
    .filter((each) => !/^[ぁ-ん]\.?$/.test(each) || particle || isBefore)
    .map((each) => `${each}${particle}${isBefore ? '~' : ''}`);
}

const [ENDS, ABLE] = ['うくぐすつぬぶむる', 'えけげせてねべめれ'];
const able = (word: string) => `${word.slice(0, -1)}${ABLE[ENDS.indexOf(word.at(-1) ?? '')]}る`;

/** Who wears shoes can wear them: はける is 履ける as はく is 履く. */
function potentialOf(row: string): readonly string[] {
  const [kana = '', lemma = '', ...partners] = row.split(' ');
  const isVerb = find(lemma).some(
    (token) => token.lemma === lemma && isPos(token, '動詞-自立') && hasKanji(lemma),
  );
  const isKnown = find(able(lemma)).some((token) => token.lemma === able(lemma));
  return isVerb && isKnown ? [[able(kana), able(lemma), ...partners].join(' ')] : [];
}

const read = (name: string) =>
  readFileSync(new URL(`japanese/${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n')
    .map((line) => {
      const [word = '', partners = ''] = line.split(':');
      const [kana = '', lemma = ''] = word.split(' ');
      return [
        kana,
        lemma,
        ...new Set(
          partners
            .split(/\s+/)
            .filter(Boolean)
            .flatMap((partner) => readPartner(partner, name === 'verbs')),
        ),
      ].join(' ');
    });

const [nouns, listed] = [read('nouns'), read('verbs')];
const potential = listed.flatMap(potentialOf);
// Where nothing tells, おくれる is late, and can send nothing.
const plain = potential.map((row) => row.split(' ')[0]).map((kana) => `${kana} ${kana}`);
const verbs = [...listed, ...new Set(plain), ...potential];
writeFileSync(FILE, `${JSON.stringify({ nouns, verbs }, null, 1)}\n`);
console.log(`homonyms.generated.json: ${nouns.length} nouns and ${verbs.length} verbs`);

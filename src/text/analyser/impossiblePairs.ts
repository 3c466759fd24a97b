// no-i18n: the analyser's parts of speech
// The dictionary prices two words side by side by their kinds: to it any form of a verb goes with です. So
// これはくるまです had the くるま of くるまない, where learners read of a car.
import type { LatticeDictionaries } from './latticeBuilder';

/** Forms that only go on with an ending of their own. */
const UNFINISHED = /^(?:未然|仮定|命令|ガル|連用(?!タ|形)|文語|体言接続特殊)/;
const INFLECTED = /^(?:動詞|形容詞|助動詞)$/;
const COPULA = /^(?:です|でし|でしょ|だ|だっ|だろ|じゃん)$/;
const END_OF_TEXT = 0;
const IMPOSSIBLE_COST = 9000;

/** What the dictionary keeps of each word: two contexts, a price and where its features stand. */
const [ENTRY_BYTES, COST_PLACE] = [10, 4];

/** A word of each context, by which the dictionary prices its neighbours. */
export function wordsByContext({ token_info_dictionary: words }: LatticeDictionaries) {
  const { dictionary } = words;
  const ids = new Map<number, number>();
  for (let id = 0; id + ENTRY_BYTES <= dictionary.buffer.length; id += ENTRY_BYTES) {
    const context = dictionary.getShort(id);
    if (!ids.has(context)) ids.set(context, id);
  }
  const found = Array.from(ids, ([context, id]) => {
    const features = words.getFeatures(String(id)).split(',');
    const [surface = '', pos = '', detail = '', , , type = '', form = ''] = features;
    return { context, surface, pos, detail, type, form };
  });
  return [...found, { context: END_OF_TEXT, surface: '', pos: '', detail: '', type: '', form: '' }];
}

export type ContextWord = ReturnType<typeof wordsByContext>[number];
type IsWord = (word: ContextWord) => boolean;

const IMPOSSIBLE: readonly (readonly [before: IsWord, after: IsWord])[] = [
  [
    ({ pos, form }) => INFLECTED.test(pos) && UNFINISHED.test(form),
    ({ pos, surface }) => pos === '助動詞' && COPULA.test(surface),
  ],
  // The やってく of やってくな: at the end of 一杯やってく？ it is やって and く.
  [
    ({ form }) => form === '体言接続特殊２',
    ({ pos, context }) => pos === '記号' || context === END_OF_TEXT,
  ],
  // あかりがにじむ: one such particle is enough.
  [
    ({ pos, detail, surface }) => pos === '助詞' && detail === '格助詞' && /^[がを]$/.test(surface),
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '格助詞' && /^[にでがへ]$/.test(surface),
  ],
  // まいにちないている cries: an adjective goes on with くて.
  [
    ({ pos, form }) => pos === '形容詞' && form === '基本形',
    ({ pos, detail, surface }) => pos === '助詞' && detail === '接続助詞' && surface === 'て',
  ],
  // くまさんは なんて いったかな: what somebody said, and no なん that is done.
  [
    ({ pos, detail }) => pos === '名詞' && detail === '代名詞',
    ({ pos, detail, surface }) => pos === '助詞' && detail === '接続助詞' && surface === 'て',
  ],
  // Nor does ないていました promise a job: ます follows verbs.
  [({ pos }) => pos === '名詞', ({ type }) => type === '特殊・マス'],
  // ひとりないた cried, too.
  [({ pos, form }) => pos === '形容詞' && form === '基本形', ({ type }) => type === '特殊・タ'],
  // そのはこのなか is in a box: その describes a noun.
  [
    ({ pos }) => pos === '連体詞' || pos === 'フィラー',
    ({ pos, surface }) => pos === '助詞' && /^[はがをにもへ]$/.test(surface),
  ],
  // あたらしいくつ are shoes, and not あたらし and いくつ.
  [
    ({ pos, form }) => pos === '形容詞' && /^(?:ガル接続|文語基本形)$/.test(form),
    ({ pos, detail }) => pos === '名詞' && /^(?:代名詞|一般|サ変接続|副詞可能)$/.test(detail),
  ],
  // はいて has no はい that answers.
  [
    ({ pos }) => pos === '感動詞',
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '接続助詞' && /^[てで]$/.test(surface),
  ],
  // きってをはる puts stamps on a letter: what is done needs no を.
  [
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '接続助詞' && /^[てで]$/.test(surface),
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '格助詞' && /^[をがに]$/.test(surface),
  ],
  // たかすぎる is too dear: nobody boils rice too much.
  [
    ({ pos, form }) => pos === '動詞' && form === '未然形',
    ({ pos, detail }) => pos === '動詞' && detail === '非自立',
  ],
  // すぐなくの speaks of crying: なく of ない goes on with なる.
  [
    ({ pos, form }) => pos === '形容詞' && form === '連用テ接続',
    ({ pos, surface }) => pos === '助詞' && surface === 'の',
  ],
  // ふるいおしろ is old.
  [({ pos, form }) => pos === '動詞' && form === '連用形', ({ pos }) => pos === '接頭詞'],
  // おさらにもる puts it on a dish.
  [({ pos, surface }) => pos === '接頭詞' && surface === 'お', ({ pos }) => pos === '副詞'],
  // うすがおちた: mortars fall, and nothing thin.
  [
    ({ pos, form }) => pos === '形容詞' && form === 'ガル接続',
    ({ pos, surface }) => pos === '助詞' && /^[はがをにもでとの]$/.test(surface),
  ],
  // でませんでした: nobody answered. And 血でた: it came out.
  [
    ({ pos, surface, form }) => pos === '助動詞' && surface === 'で' && form === '連用形',
    ({ type }) => /^特殊・(?:マス|タ)$/.test(type),
  ],
  // 血でた, でたよ: た follows verbs.
  [({ pos, detail }) => pos === '助詞' && detail !== '接続助詞', ({ type }) => type === '特殊・タ'],
  // だれか いませんか asks who is there: only forms of verbs have a helper behind them.
  [
    ({ pos, detail, surface }) =>
      pos === '助詞' && (detail === '格助詞' || surface === 'か' || surface === 'が'),
    ({ pos, detail }) => pos === '動詞' && detail === '非自立',
  ],
  // くまにであった met a bear.
  [
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '格助詞' && /^[をにが]$/.test(surface),
    ({ pos, surface }) => pos === '助動詞' && surface === 'で',
  ],
  // くすりをのんだ, みずがのみたい: nothing is owned by を or が.
  [
    ({ pos, detail, surface }) => pos === '助詞' && detail === '格助詞' && /^[をが]$/.test(surface),
    ({ pos, surface }) => pos === '助詞' && surface === 'の',
  ],
  // やすみのひって speaks of a day: what belongs to somebody is a noun.
  [
    ({ pos, detail, surface }) => pos === '助詞' && detail === '連体化' && surface === 'の',
    ({ pos }) => pos === '動詞' || pos === '助動詞' || pos === '接続詞',
  ],
  // おしろに行く: nobody is told to do anything.
  [
    ({ pos, form }) => pos === '動詞' && form.startsWith('命令'),
    ({ pos, detail, surface }) =>
      pos === '助詞' && detail === '格助詞' && /^[にをがでへ]$/.test(surface),
  ],
  // まちがいなんです: only た and て follow such a form.
  [({ form }) => form === '連用タ接続', ({ type }) => /^特殊・(?:デス|ダ)$/.test(type)],
  // 行かない has no ない of its own.
  [
    ({ pos, form }) => pos === '動詞' && form === '未然形',
    ({ pos, detail }) => pos === '形容詞' && detail === '自立',
  ],
  // さがりました goes down: only れる and せる follow the さ of する.
  [
    ({ form }) => form === '未然レル接続',
    ({ pos, detail, type }) => pos === '動詞' && detail === '接尾' && type.startsWith('五段'),
  ],
  // 風邪ひくから has no ひくい of ひくからず.
  [({ pos, form }) => pos === '形容詞' && form === '未然ヌ接続', ({ pos }) => pos !== '助動詞'],
  // 潰れちゃったらしい has no ったらしい of 嫌味ったらしい.
  [
    ({ pos, detail }) => pos === '助詞' && detail === '接続助詞',
    ({ pos, detail }) => pos === '形容詞' && detail === '接尾',
  ],
];

/** What only follows other words: particles and endings. */
export const isEnding: IsWord = ({ pos, detail }) =>
  pos === '助詞' || pos === '助動詞' || detail === '接尾';

/** What mostly opens a phrase of its own. */
export const isOpening: IsWord = ({ pos, detail }) =>
  /^(?:副詞|感動詞|接続詞|連体詞|フィラー)$/.test(pos) ||
  (/^(?:名詞|動詞|形容詞)$/.test(pos) && !/^(?:接尾|非自立|特殊)$/.test(detail));

/** The contexts of the words that are asked for. */
export const contextsOf = (dictionaries: LatticeDictionaries, isWanted: IsWord) =>
  new Set(
    wordsByContext(dictionaries)
      .filter(isWanted)
      .map(({ context }) => context),
  );

/** Words that hardly anybody writes in kana: 何でもうまい, 青くてきれい, 部下はいらん, 俺のせいやない. */
export const UNLIKELY_WORDS = `
  あったら いね きたん きどう しなん せいや でかた てきれい ておもい
  とうた はいか はいかん はいらん なんかい ばいいん まさかに もうい もうまい うい`
  .trim()
  .split(/\s+/);

function priceUnlikelyWords({ trie, token_info_dictionary: words }: LatticeDictionaries) {
  const { buffer } = words.dictionary;
  for (const word of UNLIKELY_WORDS) {
    for (const id of words.target_map.get(trie.lookup(word)) ?? []) {
      new DataView(buffer.buffer, buffer.byteOffset).setInt16(
        id + COST_PLACE,
        IMPOSSIBLE_COST + words.dictionary.getShort(id + COST_PLACE),
        true,
      );
    }
  }
}

/** Makes them dear in the dictionary's own prices, so that reading a text takes no longer. */
export function priceImpossiblePairs(dictionaries: LatticeDictionaries) {
  priceUnlikelyWords(dictionaries);
  const words = wordsByContext(dictionaries);
  const { connection_costs: costs } = dictionaries;
  for (const [isBefore, isAfter] of IMPOSSIBLE) {
    const following = words.filter(isAfter);
    for (const { context: before } of words.filter(isBefore)) {
      for (const { context: after } of following) costs.put(before, after, IMPOSSIBLE_COST);
    }
  }
}

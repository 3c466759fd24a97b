// What everyday speech needs beside the source dictionary.
import type { RawEntry } from './jmdict';

/**
 * Entries that are meant whenever their form is used, the likeliest first: they go to the front and
 * count as common. `為る/する` is the entry with both forms; a name in kana alone means the entry
 * that is never written in kanji.
 */
const PREFERRED = `
為る/する 成る/なる てる とく さん ちゃん 先/さっき 金/かね 後/あと 側/そば 儂/わし 上げる/あげる
噛む/かむ 付く/つく 作る/つくる 会う/あう 燃える/もえる 掛かる/かかる 玉/たま 度/たび 引く/ひく
変/へん 優しい/やさしい 直/じき 勝ち/がち 上/うえ 愛/あい 閉める/しめる 直す/なおす 方/かた
開ける/あける 開く/あく 下ろす/おろす 伸びる/のびる 回る/まわる 赤い/あかい 捕まる/つかまる
石/いし 貝/かい なんか 何時か/いつか 得る/える せる 止まる/とまる 懐く/なつく
潜る/もぐる 拘る/こだわる 破れる/やぶれる 栄える/さかえる 抱く/だく 捻る/ひねる 履く/はく 硬い/かたい 打つ/うつ 今日/きょう 昨日/きのう 覗く/のぞく やっぱ 滅茶/めっちゃ
`
  .trim()
  .split(/\s+/);

/** The sense that people mean first, where the source begins with another one. */
const FIRST_SENSES: readonly (readonly [name: string, gloss: string])[] = [
  ['矢っ張り', 'as expected'],
  ['矢張り', 'as expected'],
  ['やっぱ', 'as expected'],
  ['凄い', 'amazing'],
  ['為/ため', 'sake'],
  ['振り/ふり', 'pretence'],
  ['どんどん', 'rapidly'],
  ['そっくり', 'exactly like'],
  ['大体/だいたい', 'generally'],
  ['結構', 'quite'],
  ['まあ', 'well...'],
  ['一杯/いっぱい', 'a lot'],
  ['ん', 'not'],
  ['明ける', 'to dawn'],
  ['お休み', 'Good night'],
  ['お帰り', 'welcome home'],
  ['そろそろ', 'soon'],
  ['頂戴', 'please'],
  ['畜生', 'damn it'],
  ['余り/あまり', '(not) very'],
  ['偶々', 'casually'],
  ['すっごい', 'amazing'],
  ['丸で', 'as if'],
  ['お陰', 'assistance'],
  ['宜しく', 'best regards'],
];

/** Senses that the source tells too shortly to be understood. */
const OWN_GLOSSES: readonly (readonly [name: string, gloss: string, glosses: readonly string[]])[] =
  [['よ', 'hey', ['adds emphasis to something told', 'you know', 'I tell you']]];

/** How a particle stands in its sentence: the word card ranks its senses by this. */
const NOTES: readonly (readonly [name: string, gloss: string, note: string])[] = [
  ['か', 'yes?', 'at sentence end'],
  ['ね', 'right?', 'at sentence end'],
  ['よ', 'adds emphasis', 'at sentence end'],
  ['な', 'now, ...', 'at sentence end'],
  ['さ', 'indicates assertion', 'at sentence end'],
  ['わ', 'indicates emotion or admiration', 'at sentence end'],
  ['ぞ', 'adds force', 'at sentence end'],
  ['ぜ', 'I can tell you', 'at sentence end'],
  ['もん', 'indicates reason or excuse', 'at sentence end'],
];

/** Words that the source lacks. */
const ADDED: readonly RawEntry[] = [
  [[], ['さっさと'], ['adv'], [['quickly', 'promptly', 'without delay']], 1],
  [[], ['ワンチャン'], ['adv', 'n'], [['maybe', 'there is a chance that'], ['one chance']], 1],
  [['苛つく'], ['イラつく', 'いらつく'], ['v5k', 'vi'], [['to get irritated', 'to be on edge']], 1],
  [['意外と'], ['いがいと'], ['adv'], [['surprisingly', 'unexpectedly']], 1],
  [['移籍金'], ['いせききん'], ['n'], [['transfer fee (e.g. in football)']], 1],
  [['お待ち'], ['おまち'], ['n', 'vs'], [['waiting']], 1],
  [[], ['て', 'で'], ['prt'], [['and', 'and then', 'and so (joins a verb to what follows)']], 0],
  [['遠慮ない'], ['えんりょない'], ['adj-i'], [['unreserved', 'frank']], 0],
  [[], ['ござる'], ['aux-v'], [['to be (polite)']], 0],
  [[], ['く'], ['v5k-s'], [['to go on ...-ing (short for ていく)', 'to ... and go']], 0],
];

/**
 * A name of two forms never passes, because its slash is outside the range.
 */
const isKana = (text: string) => /^[ぁ-ヺー]+$/.test(text);

/**
 * Compares only the beginning of each gloss, so "sake" also finds a longer gloss that starts with
 * it. An empty text matches the first sense that has any gloss, and -1 means that no sense fits.
 */
const senseWith = ([, , , senses]: RawEntry, gloss: string) =>
  senses.findIndex((glosses) => glosses.some((text) => text.startsWith(gloss)));

/** The first entry of that name that has a sense beginning so. */
function indexOfEntry(entries: readonly RawEntry[], name: string, gloss = ''): number {
  // Each form may be among the kanji or the kana, but one entry must hold them all: 金/かね passes
  // over an entry that has 金 without かね. A bare さん matches only an entry whose list of kanji is
  // empty.
  const forms = name.split('/');
  const index = entries.findIndex(
    (entry) =>
      forms.every((form) => entry[0].includes(form) || entry[1].includes(form)) &&
      !(isKana(name) && entry[0].length > 0) &&
      senseWith(entry, gloss) >= 0,
  );
  // A correction that no longer matches the source stops the run here. The functions below rely on
  // this: they look the sense up again and use its index without a check.
  if (index < 0) throw new Error(`No entry ${name} ${gloss}`);
  return index;
}

/**
 * Moves one element and keeps the order of the others: index 2 of [a, b, c] gives [c, a, b]. The
 * index must be a real one, since -1 would repeat elements.
 */
const toFront = <T>(values: readonly T[], index: number): T[] => [
  ...values.slice(index, index + 1),
  ...values.slice(0, index),
  ...values.slice(index + 1),
];

/**
 * Tags and notes belong to the senses by position, so both lists, where present, have to make the
 * same move as the senses.
 */
function withFirstSense(entry: RawEntry, gloss: string): RawEntry {
  const index = senseWith(entry, gloss);
  const [kanji, kana, pos, senses, common, tags, notes] = entry;
  const moved: RawEntry = [kanji, kana, pos, toFront(senses, index), common];
  if (tags) moved.push(toFront(tags, index));
  if (notes) moved.push(toFront(notes, index));
  return moved;
}

/**
 * Replaces all glosses of the one sense. The number of senses stays the same, so tags and notes
 * still line up.
 */
function withGlosses(entry: RawEntry, gloss: string, glosses: readonly string[]): RawEntry {
  return entry.with(3, entry[3].with(senseWith(entry, gloss), [...glosses])) as RawEntry;
}

/**
 * Notes come after tags in the tuple, so an entry without tags gets them here: its parts of speech
 * joined by spaces, once for each sense. Senses without a note hold an empty string, which keeps
 * the positions equal.
 */
function withNote(entry: RawEntry, gloss: string, note: string): RawEntry {
  const [kanji, kana, pos, senses, common, tags, notes] = entry;
  const all = notes ?? senses.map(() => '');
  return [
    kanji,
    kana,
    pos,
    senses,
    common,
    tags ?? senses.map(() => pos.join(' ')),
    all.with(senseWith(entry, gloss), note),
  ];
}

/**
 * Works on a new array and puts new entries in place of changed ones, so the source stays as it
 * was. The added words stand before it, and a lookup that fits both finds the added one.
 */
export function correct(source: readonly RawEntry[]): RawEntry[] {
  const entries = [...ADDED, ...source];
  // Swaps the entry for its changed copy at the same place, so the order that later lookups depend
  // on is kept.
  const change = (name: string, gloss: string, to: (entry: RawEntry) => RawEntry) => {
    const index = indexOfEntry(entries, name, gloss);
    entries.splice(index, 1, ...entries.slice(index, index + 1).map(to));
  };
  for (const [name, gloss] of FIRST_SENSES)
    change(name, gloss, (entry) => withFirstSense(entry, gloss));
  // Has to run before the notes: the note for よ looks for "adds emphasis", the beginning of a
  // gloss that this step writes.
  for (const [name, gloss, glosses] of OWN_GLOSSES)
    change(name, gloss, (entry) => withGlosses(entry, gloss, glosses));
  for (const [name, gloss, note] of NOTES)
    change(name, gloss, (entry) => withNote(entry, gloss, note));
  // Each entry is put at the very front, so the last name has to go first: for a, b, c the moves
  // c, b, a leave a, b, c. This comes after the changes above, because their lookups take the
  // first match and another order could give them a different entry.
  const preferred = PREFERRED.toReversed();
  for (const name of preferred) {
    // The lookup has no gloss, so the name alone decides, and the first entry that fits is taken
    // out before it returns at the front.
    const [entry] = entries.splice(indexOfEntry(entries, name), 1);
    if (entry) entries.unshift(entry.with(4, 1) as RawEntry);
  }
  return entries;
}

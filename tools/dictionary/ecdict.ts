// The rows of the English-Chinese dictionary, without its notes and markup.
import { readFileSync } from 'node:fs';
import { dataFile } from '../dataPackages';

export interface EnglishRow {
  /** As it is written: names begin with a capital. */
  readonly word: string;
  readonly phonetic: string;
  /** Place among the commonest words of texts; infinite for the others. */
  readonly rank: number;
  /** Chinese glosses by the mark of their part of speech; '' where none is given. */
  readonly senses: ReadonlyMap<string, readonly string[]>;
  /** The Chinese of a person's name. */
  readonly name: string | undefined;
  /** Only a branch of knowledge uses it. */
  readonly isSpecial: boolean;
  /** What the word is an inflected form of. */
  readonly base: string | undefined;
}

const MARKS: Readonly<Record<string, string>> = {
  'a.': 'adj.',
  'adj.': 'adj.',
  'ad.': 'adv.',
  'v.': 'v.',
  'vt.': 'v.',
  'vi.': 'v.',
  'vbl.': 'v.',
  'aux.': 'aux.',
  'int.': 'int.',
  'interj.': 'int.',
  'pl.': 'n.',
};

/** [计], [医]: a branch of knowledge, where the word usually means something else. */
const BRANCH = /^\s*\[[^\]]*\]\s*/;
const MARK = /^\s*((?:[a-z]+\.\s*&?\s*)+)/;
/** "invent的过去式", "= between" and other notes about the word. */
const NOTE =
  /[a-z]{2,}\s*的|过去式|过去分词|现在分词|第三人称|的复数|复数形式|名词复数|比较级|最高级|动名词|三单形式|ing形式|人名|[子男女]名|姓|=|见下|同[a-z]/i;
const LONGEST_GLOSS = 12;

/** Cuts at commas and semicolons, but not between brackets. */
const glossesIn = (text: string) => text.match(/(?:（[^）]*）|[^,，;；])+/g) ?? [];

function cleanGloss(gloss: string): string {
  const clean = gloss
    .replace(/（([^）]*)）/g, (note, inside: string) =>
      /[a-z]{2}/i.test(inside) || inside.length > 8 ? '' : note,
    )
    .replace(/<[^>]*>|\[[^\]]*\]|〈[^〉]*〉|〔[^〕]*〕|【[^】]*】|\{[^}]*\}/g, '')
    .replace(/\.\.\.|…+/g, '…')
    .replace(/\s+|[:：。]$/g, '');
  // What is left of brackets that never closed.
  return /[（）()[\]<>{}]/.test(clean.replace(/（[^（）]*）/g, '')) ? '' : clean;
}

const isGloss = (gloss: string) =>
  /\p{Script=Han}/u.test(gloss) && !/[a-z]{4}/i.test(gloss) && gloss.length <= LONGEST_GLOSS;

function readSenses(translation: string): Map<string, string[]> {
  const lines = translation.replaceAll('(', '（').replaceAll(')', '）').split('\\n');
  const plain = lines.filter((line) => !BRANCH.test(line));
  const senses = new Map<string, string[]>();
  for (const line of plain.length > 0 ? plain : lines) {
    const text = line.replace(BRANCH, '');
    const marks = text.match(MARK)?.[1] ?? '';
    const [first = ''] = marks.split(/[\s&]+/);
    const pos = MARKS[first] ?? first;
    const glosses = senses.get(pos) ?? [];
    for (const each of glossesIn(text.replace(MARK, ''))) {
      if (NOTE.test(each)) continue;
      const gloss = cleanGloss(each);
      if (isGloss(gloss) && !glosses.includes(gloss)) glosses.push(gloss);
    }
    if (glosses.length > 0) senses.set(pos, glosses);
  }
  return senses;
}

/** "n. 凯利（男子名）" or "n. (Docherty)人名；(英)多彻蒂" */
const findName = (translation: string) =>
  translation.match(/([\p{Script=Han}·]{2,})\s*[（(][^）)]*(?:子名|人名|男名|女名|姓)/u)?.[1] ??
  translation.match(/人名[；;,，\s]*[（(][^）)]*[）)]\s*([\p{Script=Han}·]{2,})/u)?.[1];

/** Values may stand in quotes, where two mean one. */
const cellsOf = (line: string) =>
  Array.from(line.matchAll(/(?:^|,)(?:"((?:[^"]|"")*)"|([^,]*))/g), ([, quoted, bare]) =>
    quoted === undefined ? (bare ?? '') : quoted.replaceAll('""', '"'),
  );

export function readEnglishRows(): EnglishRow[] {
  const [head = '', ...lines] = readFileSync(dataFile('ecdict', 'assets/ecdict.csv'), 'utf8')
    .split(/\r?\n/)
    .filter(Boolean);
  const columns = head.split(',');
  const [word, phonetic, translation, bnc, frq, exchange] = [
    'word',
    'phonetic',
    'translation',
    'bnc',
    'frq',
    'exchange',
  ].map((name) => columns.indexOf(name)) as [number, number, number, number, number, number];
  return lines.map((line) => {
    const cells = cellsOf(line);
    const rankIn = (column: number) => Number(cells[column]) || Number.POSITIVE_INFINITY;
    return {
      word: cells[word] ?? '',
      phonetic: cells[phonetic] ?? '',
      rank: Math.min(rankIn(bnc), rankIn(frq)),
      senses: readSenses(cells[translation] ?? ''),
      name: findName(cells[translation] ?? ''),
      isSpecial: (cells[translation] ?? '').split('\\n').every((each) => BRANCH.test(each)),
      base: cells[exchange]?.match(/(?:^|\/)0:([^/]+)/)?.[1],
    };
  });
}

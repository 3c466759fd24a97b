// Writes how Chinese characters are read, for those who type them.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { importData } from '../dataPackages';

const [FIRST, LAST] = [0x4e00, 0x9fff];
const CHARACTERS = [
  '〇',
  ...Array.from({ length: LAST - FIRST + 1 }, (_, index) => String.fromCodePoint(FIRST + index)),
];

/** How people say and type these, besides what dictionaries give. */
const SPOKEN: Readonly<Record<string, readonly string[]>> = {
  嗯: ['en'],
  这: ['zhei'],
  這: ['zhei'],
  那: ['nei'],
  哪: ['nei'],
  谁: ['shei', 'shui'],
  誰: ['shei', 'shui'],
  噢: ['o', 'ao'],
  喔: ['o', 'wo'],
  哦: ['o', 'e'],
  咯: ['lo', 'ge'],
  嘞: ['lei', 'le'],
  血: ['xue', 'xie'],
  熟: ['shu', 'shou'],
  还: ['hai', 'huan'],
  還: ['hai', 'huan'],
  了: ['le', 'liao'],
  着: ['zhe', 'zhao', 'zhuo'],
  地: ['di', 'de'],
  得: ['de', 'dei'],
  露: ['lu', 'lou'],
  薄: ['bao', 'bo'],
  剥: ['bo', 'bao'],
  削: ['xue', 'xiao'],
};

const { pinyin } = (await importData('pinyin-pro', 'dist/index.mjs')) as {
  pinyin(character: string, options: object): readonly string[];
};

/** By rank: the main readings first, then those of characters that have more. */
const blocks: Map<string, string>[] = [];

for (const character of CHARACTERS) {
  const found = pinyin(character, { multiple: true, toneType: 'none', type: 'array', v: true });
  const readings = new Set([...found, ...(SPOKEN[character] ?? [])]);
  for (const [rank, reading] of [...readings].filter((each) => /^[a-z]+$/.test(each)).entries()) {
    blocks[rank] ??= new Map();
    blocks[rank].set(reading, (blocks[rank].get(reading) ?? '') + character);
  }
}

const table = blocks
  .map((block) =>
    [...block]
      .sort(([a], [b]) => (a < b ? -1 : 1))
      .map(([reading, characters]) => reading + characters)
      .join('\n'),
  )
  .join('\n\n');

writeFileSync(
  fileURLToPath(
    new URL('../../pages/ui/drills/typing/chinese/pinyinTable.generated.ts', import.meta.url),
  ),
  `// Written by tools/dictionary/pinyin.ts.\n// no-i18n: data\nexport const pinyinTable = \`${table}\`;\n`,
);

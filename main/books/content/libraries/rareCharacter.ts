import rows from './rareCharacters.generated.json';

const characterAt = (plane: string, row: string, cell: string): string | undefined => {
  const line: string | undefined = (rows as Readonly<Record<string, string>>)[`${plane}-${row}`];
  const character = line && [...line][Number(cell) - 1];
  if (character && character !== ' ') return character;
  if (plane !== '1') return undefined;
  const older = new TextDecoder('euc-jp').decode(
    Uint8Array.of(160 + Number(row), 160 + Number(cell)),
  );
  return /[\ufffd\ue000-\uf8ff]/.test(older) ? undefined : older;
};

/**
 * The character that a note of the Japanese library describes, such as "「目＋爭」、第3水準1-88-85":
 * by its place in JIS X 0213 or in Unicode, else the usual one that it is a form of.
 */
export function rareCharacter(description: string): string {
  const place = description.slice(description.lastIndexOf('」') + 1);
  const [, plane = '', row = '', cell = ''] = place.match(/([12])-(\d{1,2})-(\d{1,2})(?!\d)/) ?? [];
  const standard = plane && characterAt(plane, row, cell);
  if (standard) return standard;
  const unicode = place.match(/U\+([\dA-F]{4,5})/i)?.[1];
  if (unicode) return String.fromCodePoint(Number.parseInt(unicode, 16));
  return description.match(/^「(.)」の(?:正字|旧字|俗字|異体字)/u)?.[1] ?? '〓';
}

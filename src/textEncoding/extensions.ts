import big5Rows from './big5Extensions.generated.json';

/** Characters by their two bytes. */
export type Extensions = ReadonlyMap<number, string>;

const FIRST_TRAIL = 0x40;

function big5Extensions(): Extensions {
  const rows = Object.entries(big5Rows).flatMap(([lead, row]) =>
    [...row].map((character, at) => [Number(lead) * 256 + FIRST_TRAIL + at, character] as const),
  );
  return new Map(rows.filter(([, character]) => character !== ' '));
}

const isKoreanExtension = (lead: number, trail: number) =>
  (trail >= 0x41 && trail <= 0x5a) ||
  (trail >= 0x61 && trail <= 0x7a) ||
  (trail >= 0x81 && trail <= (lead <= 0xa0 ? 0xfe : 0xa0));

/** The syllables that the older standard left out follow one another in the gaps of its table. */
function koreanExtensions(): Extensions {
  const standard = Array.from({ length: 25 * 94 }, (_, at) => [
    0xb0 + Math.floor(at / 94),
    0xa1 + (at % 94),
  ]);
  const known = new Set(new TextDecoder('euc-kr').decode(Uint8Array.from(standard.flat())));
  const extensions = new Map<number, string>();
  let syllable = 0xac00;
  for (let code = 0x8141; syllable <= 0xd7a3; code++) {
    if (!isKoreanExtension(code >> 8, code & 0xff)) continue;
    while (known.has(String.fromCharCode(syllable))) syllable++;
    if (syllable <= 0xd7a3) extensions.set(code, String.fromCharCode(syllable++));
  }
  return extensions;
}

const MAKERS: ReadonlyMap<string, () => Extensions> = new Map([
  ['big5', big5Extensions],
  ['euc-kr', koreanExtensions],
]);

const made = new Map<string, Extensions | null>();

/** What this platform's decoder lacks of an encoding: Node's are older than those of browsers. */
export function missingFrom(encoding: string): Extensions | null {
  const known = made.get(encoding);
  if (known !== undefined) return known;
  const extensions = MAKERS.get(encoding)?.() ?? null;
  const [code, character] = extensions?.entries().next().value ?? [0, ''];
  const isKnown = new TextDecoder(encoding).decode(Uint8Array.of(code >> 8, code & 0xff));
  const missing = extensions && isKnown !== character ? extensions : null;
  made.set(encoding, missing);
  return missing;
}

/** Decodes with those characters, and has the platform's decoder do the stretches between them. */
export function decodeExtended(
  encoding: string,
  bytes: Uint8Array,
  extensions: Extensions,
): string {
  const decoder = new TextDecoder(encoding);
  let text = '';
  let from = 0;
  for (let at = 0; at < bytes.length - 1; at++) {
    const lead = bytes[at] ?? 0;
    if (lead < 0x81) continue;
    const character = extensions.get(lead * 256 + (bytes[at + 1] ?? 0));
    if (character) {
      text += decoder.decode(bytes.subarray(from, at)) + character;
      from = at + 2;
    }
    at++;
  }
  // As part of a stream, a character that was cut off at the end is left out.
  return text + decoder.decode(bytes.subarray(from), { stream: true });
}

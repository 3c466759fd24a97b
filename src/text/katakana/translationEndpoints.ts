import { deployment } from '../../settings/serversAndAddresses';
import { createPause } from '../../state/pause';

/** The start of a request address, up to the text to translate. */
export type EndpointLine = string;

const REST_MS = 600_000;

const [firstHost, secondHost] = deployment.translationHosts;
const LINES: readonly EndpointLine[] = [
  `${firstHost}/translate_a/single?client=gtx`,
  `${firstHost}/translate_a/single?client=dict-chrome-ex`,
  `${secondHost}/translate_a/single?client=dict-chrome-ex`,
  `${secondHost}/translate_a/single?client=gtx`,
];

/** Which ways to the public translation endpoint work at present. */
export interface GoogleLines {
  /** Rested lines first, then those that failed lately. */
  order(): readonly EndpointLine[];
  fail(line: EndpointLine): void;
  ok(line: EndpointLine): void;
  /** No line could be reached at all. */
  unreachable(): void;
  isDown(): boolean;
}

export function createGoogleLines(
  now: () => number = Date.now,
  lines: readonly EndpointLine[] = LINES,
): GoogleLines {
  const rests = new Map(lines.map((line) => [line, createPause(REST_MS, now)]));
  const down = createPause(REST_MS, now);
  const isResting = (line: EndpointLine) => rests.get(line)?.isOn() === true;
  return {
    order: () => [
      ...lines.filter((line) => !isResting(line)),
      ...lines.filter((line) => isResting(line)),
    ],
    fail: (line) => rests.get(line)?.start(),
    ok(line) {
      rests.get(line)?.end();
      down.end();
    },
    unreachable: down.start,
    isDown: down.isOn,
  };
}

/** The translation in an answer; empty without one. Its first element lists pieces, text first. */
export function readGoogleAnswer(body: unknown): string {
  const pieces: unknown = Array.isArray(body) ? body[0] : undefined;
  return (Array.isArray(pieces) ? pieces : [])
    .map((piece) => (Array.isArray(piece) && typeof piece[0] === 'string' ? piece[0] : ''))
    .join('');
}

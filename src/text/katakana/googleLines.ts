import { deployment } from '../../settings/deployment';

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
  const restsUntil = new Map<EndpointLine, number>();
  let downUntil = 0;
  const isResting = (line: EndpointLine) => (restsUntil.get(line) ?? 0) > now();
  return {
    order: () => [
      ...lines.filter((line) => !isResting(line)),
      ...lines.filter((line) => isResting(line)),
    ],
    fail: (line) => void restsUntil.set(line, now() + REST_MS),
    ok(line) {
      restsUntil.delete(line);
      downUntil = 0;
    },
    unreachable() {
      downUntil = now() + REST_MS;
    },
    isDown: () => downUntil > now(),
  };
}

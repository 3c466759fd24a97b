// Most languages can be typed in many ways. The ways of a line are edges between its units, and the
// matcher follows all of them at once. Which keys a letter takes is told in letterKeys.ts.

/** From one node to another by typing `keys`. Node k means that k units are typed. */
export interface KeyEdge {
  readonly to: number;
  readonly keys: string;
}

export interface MatchState {
  /** `dead`: no way to type the line begins like this. */
  readonly status: 'dead' | 'live' | 'done';
  /** Units that are surely typed. */
  readonly pos: number;
  /** The keys since. */
  readonly pending: string;
  /** Units typed in the most hopeful reading of the keys. */
  readonly ahead: number;
}

/** Takes all keys since the start of the line. */
export type KeyMatcher = (typed: readonly string[]) => MatchState;

/** Where a key is typed that leads nowhere. */
export interface KeyPlace {
  readonly node: number;
  /** How many such keys were typed here before. */
  readonly stayed: number;
  /** The key before it. */
  readonly previous: string | undefined;
}

export interface KeyMatcherOptions {
  /** Keys that may be typed at a node without getting anywhere, such as the digit of a tone. */
  readonly free?: (key: string, place: KeyPlace) => boolean;
}

/** Where ways lead that begin with the same keys: they are followed as one. */
interface Keys {
  readonly from: number;
  readonly to: number;
  /** How many keys the whole way has; told only where it passes several nodes. */
  readonly length: number;
  readonly matched: number;
  /** A way ends here. */
  isEnd: boolean;
  readonly next: Map<string, Keys>;
}

interface Path {
  readonly node: number;
  /** The keys that are typed of the way it is on. */
  readonly keys: Keys | null;
  /** Index of the first key that did not yet lead to a node. */
  readonly start: number;
  /** Keys that led nowhere since it came to the node. */
  readonly stayed: number;
}

interface Step {
  readonly key: string;
  readonly paths: readonly Path[];
}

const DEAD: MatchState = { status: 'dead', pos: 0, pending: '', ahead: 0 };

const atNode = (node: number, start: number, stayed = 0): Path => ({
  node,
  start,
  stayed,
  keys: null,
});

const positionOf = ({ node, keys }: Path): number =>
  keys ? keys.from + Math.floor(((keys.to - keys.from) * keys.matched) / keys.length) : node;

/** With Caps Lock on, lower-case letters can be typed too. */
function nextKeys({ next }: Keys, key: string): readonly Keys[] {
  const lower = key.toLowerCase();
  const found = [next.get(key), lower === key ? undefined : next.get(lower)];
  return found.filter((keys) => keys !== undefined);
}

/** The ways that leave one node, by their first keys. */
function joinWays(edges: readonly KeyEdge[], from: number): readonly Keys[] {
  const roots = new Map<string, Keys>();
  for (const { to, keys } of edges) {
    const isShort = to - from === 1;
    const letters = [...keys];
    // Only ways of one length are equally far after the same keys.
    const name = isShort ? `${to}` : `${to} ${letters.length}`;
    const length = isShort ? Number.POSITIVE_INFINITY : letters.length;
    const root = { from, to, length, matched: 0, isEnd: false, next: new Map() };
    let at = roots.get(name) ?? root;
    roots.set(name, at);
    for (const letter of letters) {
      const known = at.next.get(letter);
      const after = known ?? { ...root, matched: at.matched + 1, next: new Map() };
      at.next.set(letter, after);
      at = after;
    }
    at.isEnd = true;
  }
  return [...roots.values()];
}

/** `edges` are listed by the node they leave; at node `end` the line is typed. */
export function createKeyMatcher(
  edges: readonly (readonly KeyEdge[])[],
  end: number,
  { free }: KeyMatcherOptions = {},
): KeyMatcher {
  const waysFrom: (readonly Keys[] | undefined)[] = [];

  function follow(path: Path, key: string, at: number, previous?: string): readonly Path[] {
    const take = (ways: readonly Keys[], start: number): readonly Path[] =>
      ways
        .flatMap((keys) => nextKeys(keys, key))
        .flatMap((keys) => [
          ...(keys.isEnd ? [atNode(keys.to, at + 1)] : []),
          ...(keys.next.size > 0 ? [{ node: keys.from, keys, start, stayed: 0 }] : []),
        ]);
    if (path.keys) return take([path.keys], path.start);
    const { node, stayed } = path;
    const stay = free?.(key, { node, stayed, previous }) ? [atNode(node, at + 1, stayed + 1)] : [];
    waysFrom[node] ??= joinWays(edges[node] ?? [], node);
    return [...stay, ...take(waysFrom[node], at)];
  }

  /** The ways that are open after each key. */
  let steps: readonly Step[] = [];

  function nextPaths(before: readonly Path[], key: string, at: number, previous?: string) {
    const next = new Map<Keys | number, Path>();
    for (const path of before.flatMap((each) => follow(each, key, at, previous))) {
      const same = path.keys ?? path.node;
      const known = next.get(same);
      const isBetter =
        path.start === known?.start ? path.stayed < known.stayed : path.start < (known?.start ?? 0);
      if (!known || isBetter) next.set(same, path);
    }
    return [...next.values()];
  }

  return (typed) => {
    // Mostly one key was added, so what is known of those before is used again.
    const different = typed.findIndex((key, at) => key !== steps[at]?.key);
    const kept = steps.slice(0, different < 0 ? typed.length : different);
    for (const [at, key] of typed.entries()) {
      const before = kept[at - 1];
      const paths =
        kept[at]?.paths ?? nextPaths(before?.paths ?? [atNode(0, 0)], key, at, before?.key);
      kept[at] ??= { key, paths };
      if (paths.length === 0) return DEAD;
      if (paths.some(({ node, keys }) => !keys && node >= end)) {
        return { status: 'done', pos: end, pending: '', ahead: end };
      }
    }
    steps = kept;
    const paths = kept.at(-1)?.paths ?? [atNode(0, 0)];
    const positions = paths.map(positionOf);
    const pos = Math.min(...positions);
    const { start = 0 } = paths[positions.indexOf(pos)] ?? {};
    return {
      status: 'live',
      pos,
      pending: typed.slice(start).join(''),
      ahead: Math.max(...positions),
    };
  };
}

// Most languages can be typed in many ways. The ways of a line are edges between its units, and the
// matcher follows all of them at once.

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

interface Edge {
  /** The same for ways that cannot be told apart. */
  readonly name: string;
  readonly from: number;
  readonly to: number;
  readonly keys: readonly string[];
}

interface Path {
  readonly node: number;
  /** The way it is on, and how many of its keys are typed. */
  readonly edge: Edge | null;
  readonly matched: number;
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

/** With Caps Lock on, lower-case letters can be typed too. */
const keyMatches = (wanted: string | undefined, key: string) =>
  wanted === key || wanted === key.toLowerCase();

const atNode = (node: number, start: number, stayed = 0): Path => ({
  ...{ node, start, stayed },
  ...{ edge: null, matched: 0 },
});

const positionOf = ({ node, edge, matched }: Path): number =>
  edge ? edge.from + Math.floor(((edge.to - edge.from) * matched) / edge.keys.length) : node;

/** `edges` are listed by the node they leave; at node `end` the line is typed. */
export function createKeyMatcher(
  edges: readonly (readonly KeyEdge[])[],
  end: number,
  { free }: KeyMatcherOptions = {},
): KeyMatcher {
  const edgesFrom: readonly (readonly Edge[])[] = edges.map((list, from) =>
    list.map(({ to, keys }) => ({ name: `${from} ${to} ${keys}`, from, to, keys: [...keys] })),
  );

  function follow(path: Path, key: string, at: number, previous?: string): readonly Path[] {
    const take = (edge: Edge, matched: number): readonly Path[] => {
      if (!keyMatches(edge.keys[matched], key)) return [];
      if (matched + 1 === edge.keys.length) return [atNode(edge.to, at + 1)];
      const start = matched ? path.start : at;
      return [{ node: edge.from, edge, matched: matched + 1, start, stayed: 0 }];
    };
    if (path.edge) return take(path.edge, path.matched);
    const { node, stayed } = path;
    const stay = free?.(key, { node, stayed, previous }) ? [atNode(node, at + 1, stayed + 1)] : [];
    return [...stay, ...(edgesFrom[path.node] ?? []).flatMap((edge) => take(edge, 0))];
  }

  /** The ways that are open after each key. */
  let steps: readonly Step[] = [];

  function nextPaths(before: readonly Path[], key: string, at: number, previous?: string) {
    const next = new Map<string, Path>();
    for (const path of before.flatMap((each) => follow(each, key, at, previous))) {
      const { node, edge, matched } = path;
      const same = edge ? `${matched} ${edge.name}` : `${node}`;
      const known = next.get(same);
      const isBetter =
        path.start === known?.start ? path.stayed < known.stayed : path.start < (known?.start ?? 0);
      if (!known || isBetter) next.set(same, path);
    }
    return [...next.values()];
  }

  return (typed) => {
    // Mostly one key came to those of before, so only that one is followed.
    const different = typed.findIndex((key, at) => key !== steps[at]?.key);
    const kept = steps.slice(0, different < 0 ? typed.length : different);
    for (const [at, key] of typed.entries()) {
      const before = kept[at - 1];
      const paths =
        kept[at]?.paths ?? nextPaths(before?.paths ?? [atNode(0, 0)], key, at, before?.key);
      kept[at] ??= { key, paths };
      if (paths.length === 0) return DEAD;
      if (paths.some(({ node, edge }) => !edge && node >= end)) {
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

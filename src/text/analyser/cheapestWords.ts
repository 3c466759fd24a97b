import type { ViterbiLattice, ViterbiNode } from 'kuromoji';

/**
 * What two words cost side by side, by their contexts, as the package keeps it: the numbers of contexts before
 * and behind come first.
 */
export type NeighbourCosts = Int16Array;

const HEADER = 2;
export const placeOf = (costs: NeighbourCosts, before: number, after: number) =>
  before * (costs[1] ?? 0) + after + HEADER;

/** All words that a sentence may have, by where they end. */
export interface PricedLattice extends ViterbiLattice {
  readonly nodes_end_at: readonly (readonly ViterbiNode[] | undefined)[];
  readonly neighbourCosts: NeighbourCosts;
}

/** The likeliest words that a sentence is made of. */
export function findCheapest({ nodes_end_at: ending, neighbourCosts: costs }: PricedLattice) {
  const width = placeOf(costs, 1, 0) - HEADER;
  for (let end = 1; end < ending.length; end++) {
    for (const node of ending[end] ?? []) {
      const column = placeOf(costs, 0, node.left_id);
      let lowest = node.shortest_cost;
      let best: ViterbiNode | undefined;
      for (const before of ending[node.start_pos - 1] ?? []) {
        const cost = before.shortest_cost + (costs[before.right_id * width + column] as number);
        if (cost < lowest) {
          lowest = cost;
          best = before;
        }
      }
      if (!best) continue;
      node.prev = best;
      node.shortest_cost = lowest + node.cost;
    }
  }
  const words: ViterbiNode[] = [];
  for (let node = ending.at(-1)?.[0]?.prev; node?.prev; node = node.prev) words.push(node);
  return words.reverse();
}

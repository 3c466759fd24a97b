/**
 * The episodes that newer ones have replaced, for a show of which only the latest is kept. One that was
 * asked for later than those stays, and the last one that there is. `done` are the keys of what was
 * downloaded, in that order.
 */
export function replacedEpisodes(
  newestFirst: readonly { readonly key: string }[],
  done: readonly string[],
): string[] {
  const turns = new Map(done.map((key, turn) => [key, turn]));
  let latest = -1;
  return newestFirst.flatMap(({ key }) => {
    const turn = turns.get(key);
    if (turn === undefined) return [];
    if (turn < latest) return key;
    latest = turn;
    return [];
  });
}

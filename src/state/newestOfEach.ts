/**
 * Passes items on in their order, and of each kind no more than one in each gap: the first at once, and
 * then the newest. Whoever is told without end has time for other things.
 */
export function newestOfEach<Item>(
  gapMs: number,
  kindOf: (item: Item) => string,
  pass: (item: Item) => void,
): (item: Item) => void {
  const held = new Map<string, Item>();
  const passedAt = new Map<string, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function passOn() {
    timer = undefined;
    for (const [kind, item] of held) {
      const restMs = gapMs - (performance.now() - (passedAt.get(kind) ?? Number.NEGATIVE_INFINITY));
      if (restMs > 0) {
        timer = setTimeout(passOn, restMs);
        return;
      }
      held.delete(kind);
      passedAt.set(kind, performance.now());
      pass(item);
    }
  }

  return (item) => {
    const kind = kindOf(item);
    held.delete(kind);
    held.set(kind, item);
    if (timer === undefined) passOn();
  };
}

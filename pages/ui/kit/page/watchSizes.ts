/** Hears whenever one of the elements has another size. Returns its undo. */
export function watchSizes(
  elements: readonly (Element | null | undefined)[],
  listener: () => void,
): () => void {
  const present = elements.filter((element) => element != null);
  // An observer hears of other windows only when its own is drawn, and that may be hidden.
  const view = present[0]?.ownerDocument.defaultView ?? window;
  const observer = new view.ResizeObserver(listener);
  for (const element of present) observer.observe(element);
  return () => observer.disconnect();
}

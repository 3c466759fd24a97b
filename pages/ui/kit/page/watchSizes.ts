/** Hears whenever one of the elements has another size. Returns its undo. */
export function watchSizes(
  elements: readonly (Element | null | undefined)[],
  listener: () => void,
): () => void {
  const observer = new ResizeObserver(listener);
  for (const element of elements) if (element) observer.observe(element);
  return () => observer.disconnect();
}

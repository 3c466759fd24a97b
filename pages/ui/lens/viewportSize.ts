/** What can be seen of a window, without its scroll bars. */
export function viewportSize(
  { scrollingElement }: Document,
  { innerWidth, innerHeight }: Window,
): { readonly width: number; readonly height: number } {
  const { clientWidth = 0, clientHeight = 0 } = scrollingElement ?? {};
  return {
    width: Math.min(clientWidth || innerWidth, innerWidth),
    height: Math.min(clientHeight || innerHeight, innerHeight),
  };
}

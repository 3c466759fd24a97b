/**
 * To Traditional characters, in the words that were said or written: the interface's converter would
 * exchange them, too, and call a 对象 (partner, object) a 物件.
 */
export async function loadTraditional(): Promise<(text: string) => string> {
  const { Converter } = await import('opencc-js/cn2t');
  return Converter({ from: 'cn', to: 'tw' });
}

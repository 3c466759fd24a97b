/** Bar heights (0.18 to 1) of a drawn waveform, always the same for the same key. */
export function pseudoLevels(key: string, count: number): readonly number[] {
  let state = 7;
  for (const character of key) {
    state = (Math.imul(state, 31) + character.charCodeAt(0)) >>> 0;
  }
  return Array.from({ length: count }, (_, index) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    const envelope = Math.sin((Math.PI * (index + 0.5)) / count);
    const variation = 0.45 + (0.55 * (state >>> 8)) / 0x1000000;
    return 0.18 + 0.82 * envelope * variation;
  });
}

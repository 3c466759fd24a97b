const clampShare = (share: number) => Math.min(1, Math.max(0, share));

/** The time under the pointer of a bar that begins at `left`; `total` in any unit. */
export const timeAtPointer = (x: number, left: number, width: number, total: number): number =>
  width > 0 && total > 0 ? Math.round(clampShare((x - left) / width) * total) : 0;

export const fractionOf = (value: number, total: number): number =>
  total > 0 ? clampShare(value / total) : 0;

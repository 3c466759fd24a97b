/** The numbers of a version; a word is NaN. */
const partsOf = (version: string): number[] =>
  version.split(/[.+-]/).map((part) => Number.parseInt(part, 10));

/** Whether version `local` is older than `min`. The comparison ends at the first word. */
export function outdated(local: string, min: string): boolean {
  const [ours, theirs] = [partsOf(local), partsOf(min)];
  for (let index = 0; index < Math.max(ours.length, theirs.length); index++) {
    const [our, their] = [ours[index] ?? 0, theirs[index] ?? 0];
    if (Number.isNaN(our) || Number.isNaN(their)) return false;
    if (our !== their) return our < their;
  }
  return false;
}

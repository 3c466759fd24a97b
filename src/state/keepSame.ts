/**
 * The record of before where the new one has the same members: whoever compares records sees that
 * nothing has changed.
 */
export function keepSame<T extends object>(before: T, after: T): T {
  const names = Object.keys(after) as (keyof T)[];
  const isSame =
    names.length === Object.keys(before).length &&
    names.every((name) => Object.is(before[name], after[name]));
  return isSame ? before : after;
}

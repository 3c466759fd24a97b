/** The same record where it has none of the old keys. */
export function moveKeys<T>(
  record: Readonly<Record<string, T>>,
  newKeys: ReadonlyMap<string, string>,
): Readonly<Record<string, T>> {
  const [moved, others] = [true, false].map((isMoved) =>
    Object.entries(record).filter(([key]) => newKeys.has(key) === isMoved),
  ) as [[string, T][], [string, T][]];
  if (moved.length === 0) return record;
  const renamed = moved.map(([key, value]) => [newKeys.get(key) ?? key, value] as const);
  return Object.fromEntries([...others, ...renamed]);
}

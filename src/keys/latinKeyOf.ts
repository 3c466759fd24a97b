/**
 * The key, in lower case. Where a keyboard has no Latin letters, its place tells which one is meant.
 */
export function latinKeyOf({
  key,
  code = '',
}: {
  readonly key: string;
  readonly code?: string;
}): string {
  const letter = key > '~' ? /^Key([A-Z])$/.exec(code)?.[1] : undefined;
  return (letter ?? key).toLowerCase();
}

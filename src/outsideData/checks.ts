// Small checks for values that came from a file, a message or a stored record.

/** An object with members, neither null nor a list. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The members of a stored record that pass the check; none where it is no record. */
export const membersOf = <T>(
  stored: unknown,
  isMember: (value: unknown) => value is T,
): Record<string, T> =>
  Object.fromEntries(
    Object.entries(isRecord(stored) ? stored : {}).filter((member): member is [string, T] =>
      isMember(member[1]),
    ),
  );

export const isText = (value: unknown): value is string => typeof value === 'string';

export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';

export const isNumber = (value: unknown): value is number => Number.isFinite(value);

export const isTextList = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((item) => typeof item === 'string');

/** Lengths in UTF-16 code units. */
export const isTextWithin = (value: unknown, min: number, max: number): value is string =>
  typeof value === 'string' && value.length >= min && value.length <= max;

export const isNumberWithin = (value: unknown, min: number, max: number): value is number =>
  typeof value === 'number' && value >= min && value <= max;

export const isWholeWithin = (value: unknown, min: number, max: number): value is number =>
  Number.isInteger(value) && isNumberWithin(value, min, max);

export const isOneOf = <T extends string>(list: readonly T[], value: unknown): value is T =>
  typeof value === 'string' && (list as readonly string[]).includes(value);

export const optional =
  <T>(check: (value: unknown) => value is T) =>
  (value: unknown): value is T | undefined =>
    value === undefined || check(value);

/** One setting: what it is at first, and which stored values are any good. */
export interface Field<T> {
  readonly fallback: T;
  /** The value to keep of a stored one; undefined when it is no good. */
  readonly read: (stored: unknown) => T | undefined;
}

type Fields = Readonly<Record<string, Field<unknown>>>;

export type ValuesOf<Table extends Fields> = {
  readonly [Name in keyof Table]: Table[Name] extends Field<infer T> ? T : never;
};

export function field<T>(fallback: T, isValid: (stored: unknown) => boolean): Field<T> {
  return { fallback, read: (stored) => (isValid(stored) ? (stored as T) : undefined) };
}

export const flag = (fallback: boolean) => field(fallback, (stored) => typeof stored === 'boolean');

export const range = (
  fallback: number,
  least = Number.NEGATIVE_INFINITY,
  most = Number.POSITIVE_INFINITY,
) =>
  field<number>(
    fallback,
    (stored) => Number.isFinite(stored) && Number(stored) >= least && Number(stored) <= most,
  );

export const whole = (fallback: number, least: number, most: number) =>
  field<number>(
    fallback,
    (stored) => Number.isInteger(stored) && Number(stored) >= least && Number(stored) <= most,
  );

export const oneOf = <const T>(fallback: NoInfer<T>, choices: readonly T[]) =>
  field<T>(fallback, (stored) => choices.includes(stored as T));

export const firstValuesOf = <Table extends Fields>(table: Table): ValuesOf<Table> =>
  Object.fromEntries(
    Object.entries(table).map(([name, { fallback }]) => [name, fallback]),
  ) as unknown as ValuesOf<Table>;

/** How far a line is typed. */
export interface TypedSoFar {
  /** The units to type. */
  readonly target: readonly string[];
  /** What was typed so far, unit by unit. At most the last one is wrong. */
  readonly input: readonly string[];
  /** Keys that have not made a unit yet. */
  readonly pending: string;
}

/** Units that were typed right. */
export function typedPrefixLength({ input, target }: TypedSoFar): number {
  const wrong = input.findIndex((unit, index) => unit !== target[index]);
  return wrong < 0 ? input.length : wrong;
}

/** At most the last unit is. */
export const hasWrongUnit = (typed: TypedSoFar): boolean =>
  typedPrefixLength(typed) < typed.input.length;

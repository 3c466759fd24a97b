/** Forms by plural category; `other` also stands in for a missing one. */
export interface PluralValue {
  readonly one?: string;
  readonly few?: string;
  readonly many?: string;
  readonly other: string;
}

/**
 * From the Chinese text to its wording. `{n}`, `{n1}` … stand for numbers, `{s}`, `{s1}` … for
 * texts, which are converted in their turn.
 */
export type LocaleTable = Readonly<Record<string, string | PluralValue>>;

import type { TargetGroup } from '../../stores/study';
import type { KeyMatcher } from './keyMatcher';
import { typingVariantsOf } from './letterKeys';

interface LineToType {
  /** One for each display block with characters. */
  readonly groups: readonly TargetGroup[];
  /** What is typed, cut into the pieces that are judged right or wrong. */
  readonly units: readonly string[];
  /** All units as one text, also in languages without kana. */
  readonly kana: string;
}

/** Japanese: typed in romaji, compared in kana. */
export interface KanaTarget extends LineToType {
  readonly mode?: undefined;
  readonly matcher?: undefined;
  readonly gaps?: undefined;
  readonly hintOf?: undefined;
}

/** Every other language: whatever its matcher takes. */
export interface DirectTarget extends LineToType {
  readonly mode: 'direct';
  readonly matcher: KeyMatcher;
  /** Indexes of the units before which a blank may be typed. */
  readonly gaps?: ReadonlySet<number>;
  readonly hintOf?: (unit: number) => string | undefined;
}

export const directTarget = ({
  units,
  ...line
}: Omit<DirectTarget, 'kana' | 'mode' | 'gaps'>): DirectTarget => ({
  ...line,
  units,
  kana: units.join(''),
  mode: 'direct',
});

/** What the learner types for one line. */
export type TypingTarget = KanaTarget | DirectTarget;

/** A few ways to type a unit. */
export const spellingsHint = (spellings: readonly string[]): string | undefined =>
  spellings.slice(0, 3).join(' / ') || undefined;

/** How a unit may be typed, in plain Latin keys. */
export function typingHintOf({ units, hintOf }: TypingTarget, unit: number): string | undefined {
  if (hintOf) return hintOf(unit);
  const spellings = typingVariantsOf(units[unit] ?? '').filter((text) => /^[!-~]+$/.test(text));
  return spellingsHint(spellings);
}

import type { ReactNode } from 'react';
import { groupPunctuation, studyLangProps, textGapStyle, useStudyLang } from '../../kit';
import type { TargetChar, TargetGroup } from '../../stores/study';
import styles from './PracticeUnits.module.css';

/** The keys of a unit, written over it. */
export interface KeyLabel {
  readonly unit: number;
  readonly text: string;
  readonly tone: 'ok' | 'bad' | 'plain';
}

interface PracticeUnitsProps {
  readonly groups: readonly TargetGroup[];
  /** Index of the unit being typed. */
  readonly pos: number;
  readonly error?: boolean;
  readonly passed: boolean;
  readonly label?: KeyLabel | null;
  /** Nothing is to be typed any more. */
  readonly reveal?: boolean;
  readonly hints?: boolean;
}

type CharState = 'skip' | 'done' | 'now' | 'bad' | 'pending';

/** A line that is typed, with how far the learner has come. */
export function PracticeUnits({
  groups,
  pos,
  error = false,
  passed,
  label,
  reveal = false,
  hints = true,
}: PracticeUnitsProps) {
  const lang = useStudyLang();
  const isTwoRows = groups.some(({ hint }) => hint !== null);
  const blocks = groups.map(({ kind, chars, hint }) => ({
    kind,
    top: chars.map(({ ch }) => ch).join(''),
    bottom: hint,
  }));
  const { gap, rtl } = textGapStyle(blocks);

  function stateOf({ typable, unit }: TargetChar): CharState {
    if (!typable) return 'skip';
    if (reveal) return 'now';
    if (unit !== pos) return unit < pos ? 'done' : 'pending';
    return error ? 'bad' : 'now';
  }

  const elements = groups.map(({ chars, hint, underline, block, kind }): ReactNode => {
    const isFirstOf = (index: number) => chars[index - 1]?.unit !== chars[index]?.unit;
    return (
      <span key={block} data-punct={kind === 'punct' || undefined} className={styles.group}>
        <span className={styles.upper} data-ruled={underline || undefined}>
          {chars.map((char, index) => {
            const isStart = char.typable && isFirstOf(index);
            const hasCaret = isStart && char.unit === pos && !reveal && !passed;
            const keys = isStart && label?.unit === char.unit ? label : null;
            return (
              <span
                // biome-ignore lint/suspicious/noArrayIndexKey: a line's characters keep their places
                key={index}
                data-state={stateOf(char)}
                data-caret={hasCaret || undefined}
              >
                {char.ch}
                {keys && (
                  <b data-tone={keys.tone} className={styles.keys}>
                    {keys.text}
                  </b>
                )}
              </span>
            );
          })}
        </span>
        {isTwoRows && <span className={styles.hint}>{hints && hint}</span>}
      </span>
    );
  });
  return (
    <p
      {...studyLangProps(lang)}
      dir={rtl ? 'rtl' : undefined}
      data-gap={gap}
      data-rows={isTwoRows ? 2 : 1}
      data-passed={passed || undefined}
      className={styles.line}
    >
      {groupPunctuation(blocks, elements).map((unit, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same
        <span key={index} data-unit="" className={styles.unit}>
          {unit}
        </span>
      ))}
    </p>
  );
}

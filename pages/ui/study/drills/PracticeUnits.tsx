import { memo } from 'react';
import { blocksOfGroups, charStateOf, type KeyLabel } from '../../drills';
import { gapStyle, groupPunctuation, studyLangProps, textGapStyle, useStudyLang } from '../../kit';
import type { TargetChar, TargetGroup } from '../../stores/study';
import styles from './PracticeUnits.module.css';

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
  /** The language of the line; the one in force by default. */
  readonly lang?: string;
}

interface TypedGroupProps {
  readonly group: TargetGroup;
  /** The unit being typed; beyond the group's own units it tells only on which side. */
  readonly pos: number;
  readonly error: boolean;
  readonly reveal: boolean;
  readonly hasCaret: boolean;
  /** Undefined where no line has a second row. */
  readonly hint: string | null | undefined;
  /** Kept apart, so that a key changes only the groups that it is about. */
  readonly keysAt: number;
  readonly keys: string | undefined;
  readonly tone: KeyLabel['tone'] | undefined;
}

const TypedGroup = memo(function TypedGroup(props: TypedGroupProps) {
  const { group, pos, error, reveal, hasCaret, hint, keysAt, keys, tone } = props;
  const { chars, kind, underline } = group;

  const stateOf = (char: TargetChar) =>
    reveal && char.typable ? 'now' : charStateOf(char, { pos, error });

  return (
    <span data-punct={kind === 'punct' || undefined} className={styles.group}>
      <span className={styles.upper} data-ruled={underline || undefined}>
        {chars.map((char, index) => {
          const isStart = char.typable && chars[index - 1]?.unit !== char.unit;
          const hasKeys = isStart && char.unit === keysAt;
          return (
            <span
              // biome-ignore lint/suspicious/noArrayIndexKey: a line's characters keep their places
              key={index}
              data-state={stateOf(char)}
              data-caret={(hasCaret && isStart && char.unit === pos) || undefined}
              data-keys={hasKeys ? keys : undefined}
              data-tone={hasKeys ? tone : undefined}
            >
              {char.ch}
            </span>
          );
        })}
      </span>
      {hint !== undefined && <span className={styles.hint}>{hint}</span>}
    </span>
  );
});

/** A line that is typed, with how far the learner has come. */
export function PracticeUnits({
  groups,
  pos,
  error = false,
  passed,
  label,
  reveal = false,
  hints = true,
  lang,
}: PracticeUnitsProps) {
  const studyLang = useStudyLang();
  const isTwoRows = groups.some(({ hint }) => hint !== null);
  const blocks = blocksOfGroups(groups);
  const { gap, rtl } = textGapStyle(blocks);

  const elements = groups.map((group) => {
    const units = group.chars.flatMap(({ unit }) => (unit >= 0 ? [unit] : []));
    const [first = 0, last = 0] = [units[0], units.at(-1)];
    const isHere = pos >= first && pos <= last;
    const keys = label && label.unit >= first && label.unit <= last ? label : undefined;
    return (
      <TypedGroup
        key={group.block}
        group={group}
        pos={Math.min(last + 1, Math.max(first - 1, pos))}
        error={error && isHere}
        reveal={reveal}
        hasCaret={!reveal && !passed}
        hint={isTwoRows ? (hints && group.hint) || null : undefined}
        keysAt={keys?.unit ?? -1}
        keys={keys?.text}
        tone={keys?.tone}
      />
    );
  });
  return (
    <p
      {...studyLangProps(lang ?? studyLang)}
      dir={rtl ? 'rtl' : undefined}
      style={gapStyle(gap)}
      data-rows={isTwoRows ? 2 : 1}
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

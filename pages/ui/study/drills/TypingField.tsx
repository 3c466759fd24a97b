import { type ReactNode, useEffect, useId, useRef } from 'react';
import { blocksOfGroups } from '../../drills';
import { studyLangProps, useStudyLang } from '../../kit';
import type { TargetGroup } from '../../stores/study';

interface TypingFieldProps {
  readonly label: string;
  /** What is told: the line to be typed, or the answer. */
  readonly children: ReactNode;
}

/**
 * Lines are typed without a field. A screen reader keeps the letters for itself then, unless something
 * has the focus that wants them: this does, wherever the focus has gone astray.
 */
export function TypingField({ label, children }: TypingFieldProps) {
  const field = useRef<HTMLDivElement>(null);
  const told = useId();
  // Without dependencies: a button of the line before takes the focus with it.
  useEffect(() => {
    const page = field.current?.ownerDocument;
    if (page?.activeElement === page?.body) field.current?.focus({ preventScroll: true });
  });
  return (
    <div
      ref={field}
      role="application"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard comes back to it from the tools
      tabIndex={0}
      aria-label={label}
      aria-describedby={told}
      className="read-out"
    >
      <p id={told} role="status">
        {children}
      </p>
    </div>
  );
}

interface HeardLineProps {
  readonly groups: readonly TargetGroup[];
  /** The one in force by default. */
  readonly lang?: string;
}

export function HeardLine({ groups, lang }: HeardLineProps) {
  const studyLang = useStudyLang();
  const text = blocksOfGroups(groups).map(({ top }) => top);
  return <span {...studyLangProps(lang ?? studyLang)}>{text.join('')}</span>;
}

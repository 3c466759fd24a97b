import type { ReactNode } from 'react';
import { UNTITLED } from '../../../../src/reader/untitled';
import { studyLangProps, useMaterialLang } from '../languages/useStudyLang';
import styles from './StudyText.module.css';

interface StudyTextProps {
  readonly children: ReactNode;
  /** A study language's id; that of the material around it by default. */
  readonly lang?: string;
  /** `title` in lists and cards; `quote` and `line` for what is read and heard. */
  readonly look?: 'plain' | 'title' | 'quote' | 'line';
  /** On one line, cut at its end. */
  readonly isCut?: boolean;
  /** On so many lines at most. */
  readonly lines?: number;
  readonly className?: string;
}

/** Study material: in its script's own type, and never taken for a text of the interface. */
export function StudyText({
  children,
  lang,
  look = 'plain',
  isCut,
  lines,
  className = '',
}: StudyTextProps) {
  const around = useMaterialLang();
  return (
    <span
      dir="auto"
      {...(children !== UNTITLED && studyLangProps(lang ?? around))}
      className={`${styles[look]} ${isCut ? styles.cut : lines ? styles.lines : ''} ${className}`}
      style={lines ? { WebkitLineClamp: lines } : undefined}
    >
      {children}
    </span>
  );
}

import type { ReactNode } from 'react';
import { CoverThumb, StudyText } from '../kit';
import styles from './CardSource.module.css';

interface CardSourceProps {
  readonly image: string | null | undefined;
  readonly title: string;
  readonly lang: string | undefined;
  /** Channels have round covers. */
  readonly isRound: boolean;
  /** Counts, marks and buttons at its end. */
  readonly children: ReactNode;
}

/** The line of a card that says where it comes from. */
export const CardSource = ({ image, title, lang, isRound, children }: CardSourceProps) => (
  <>
    <CoverThumb key={image} src={image} title={title} size={18} isRound={isRound} />
    <StudyText isCut lang={lang} className={styles.title}>
      {title}
    </StudyText>
    {children}
  </>
);

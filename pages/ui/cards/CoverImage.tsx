import type { ReactNode } from 'react';
import { currentStudyLangProps, missingCoverColor, useBroken, WebImage } from '../kit';
import styles from './CoverImage.module.css';

interface CoverImageProps {
  readonly src: string | null | undefined;
  readonly title: string;
  readonly isRound: boolean;
  readonly className?: string;
  /** Shown on top of the picture, such as its length. */
  readonly children?: ReactNode;
}

/** A cover as wide as its place; without a picture, the first character of its title. */
export function CoverImage({ src, title, isRound, className = '', children }: CoverImageProps) {
  const [isBroken, noteBroken] = useBroken(src);
  return (
    <span className={`${styles.cover} ${className}`} data-round={isRound || undefined}>
      {src && !isBroken ? (
        <WebImage src={src} loading="lazy" onError={noteBroken} />
      ) : (
        <span
          aria-hidden="true"
          {...currentStudyLangProps()}
          className={styles.letter}
          style={{ background: missingCoverColor(title) }}
        >
          {[...title][0]}
        </span>
      )}
      {children}
    </span>
  );
}

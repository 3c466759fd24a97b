import { useState } from 'react';
import { currentStudyLangProps } from '../languages/studyLang';
import styles from './CoverThumb.module.css';

interface CoverThumbProps {
  readonly src?: string | null;
  readonly title: string;
  /** Pixels, as is `radius`. */
  readonly size: number;
  readonly radius?: number;
}

/** Corners grow with the picture. */
function radiusOf(size: number): number {
  if (size <= 28) return 4;
  if (size <= 56) return 8;
  return size <= 96 ? 12 : 16;
}

/** A square cover; without a picture, the first character of its title. */
export function CoverThumb({ src, title, size, radius = radiusOf(size) }: CoverThumbProps) {
  const [broken, setBroken] = useState(false);
  const box = { width: size, height: size, borderRadius: radius };
  if (src && !broken) {
    return (
      <img
        src={src}
        alt=""
        width={size}
        height={size}
        loading="lazy"
        decoding="async"
        draggable={false}
        onError={() => setBroken(true)}
        className={styles.cover}
        style={box}
      />
    );
  }
  return (
    <span
      aria-hidden="true"
      {...currentStudyLangProps()}
      className={`${styles.cover} ${styles.letter}`}
      style={{ ...box, fontSize: Math.round(size / 2) }}
    >
      {[...title][0]}
    </span>
  );
}

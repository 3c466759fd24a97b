/*
 * Lays a letter on coloured ground where a picture is awaited or missing. The picture is built
 * alongside the letter, and its load event puts its address into `shown`, which removes the
 * letter; an error removes the picture and leaves the letter.
 */
import { useState } from 'react';
import { studyLangProps, useMaterialLang } from '../languages/useStudyLang';
import styles from './CoverThumb.module.css';
import { missingCoverColor } from './missingCoverColor';
import { useBroken } from './useBroken';
import { WebImage } from './WebImage';

interface CoverThumbProps {
  readonly src?: string | null;
  readonly title: string;
  /** Pixels, as is `radius`. */
  readonly size: number;
  /**
   * Has no effect on a round cover.
   */
  readonly radius?: number;
  /** As the pictures of people and channels are. */
  readonly isRound?: boolean;
}

/**
 * Needs a space after the digits: "#12 Rain" gives R, but "#12" alone keeps its #.
 */
const EPISODE_NUMBER = /^#\d+\s+/;

/** Corners grow with the picture. */
function radiusOf(size: number): number {
  // Bounds belong to the smaller step: 56 gives 8, 57 gives 12.
  if (size <= 28) return 4;
  if (size <= 56) return 8;
  return size <= 96 ? 12 : 16;
}

/** A square cover; until its picture comes, or without one, the first character of its title. */
export function CoverThumb({
  src,
  title,
  size,
  isRound,
  radius = radiusOf(size),
}: CoverThumbProps) {
  const lang = useMaterialLang();
  // The address that has loaded, not a mere yes, so a new `src` counts as not shown at once, with
  // no reset.
  const [shown, setShown] = useState<string | null>(null);
  const [isBroken, noteBroken] = useBroken(src);
  // Without the first test, a null `src` would equal the initial null and hide the letter.
  const isShown = Boolean(src) && shown === src && !isBroken;
  return (
    <span
      className={styles.cover}
      style={{
        width: size,
        height: size,
        borderRadius: isRound ? size / 2 : radius,
        fontSize: Math.round(size * 0.46),
      }}
    >
      {!isShown && (
        <span
          aria-hidden="true"
          {...studyLangProps(lang)}
          className={styles.letter}
          data-waits={(src && !isBroken) || undefined}
          style={{ background: missingCoverColor(title) }}
        >
          {[...title.trim().replace(EPISODE_NUMBER, '')][0]}
        </span>
      )}
      {src && !isBroken && (
        <WebImage
          src={src}
          width={size}
          height={size}
          loading="lazy"
          onLoad={() => setShown(src)}
          onError={noteBroken}
        />
      )}
    </span>
  );
}

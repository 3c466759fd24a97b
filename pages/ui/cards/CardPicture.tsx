import { type ReactNode, useState } from 'react';
import styles from './CardPicture.module.css';

interface CardPictureProps {
  readonly src: string | null | undefined;
  /** `wide` for videos, `square` for episodes, `landscape` for articles. */
  readonly shape: 'wide' | 'square' | 'landscape';
  /** Stands for the picture until it comes, or where it never does. */
  readonly title: string;
  readonly lang?: string | undefined;
  /** The ground meanwhile. */
  readonly color?: string | undefined;
  readonly isEager?: boolean;
  /** What lies on it. */
  readonly children?: ReactNode;
}

/** A card's picture. Its place is there before it, so nothing moves when it comes. */
export function CardPicture(props: CardPictureProps) {
  const { src, shape, title, color, isEager, children } = props;
  const [broken, setBroken] = useState<string | null>(null);
  const [shown, setShown] = useState<string | null>(null);
  return (
    <div className={styles.picture} data-shape={shape} style={color ? { background: color } : {}}>
      <span aria-hidden="true" data-no-i18n="" lang={props.lang} className={styles.letter}>
        {[...title.trim()][0]}
      </span>
      {src && broken !== src && (
        <img
          src={src}
          alt=""
          loading={isEager ? 'eager' : 'lazy'}
          decoding="async"
          draggable={false}
          data-shown={shown === src || undefined}
          onLoad={() => setShown(src)}
          onError={() => setBroken(src)}
        />
      )}
      {children}
    </div>
  );
}

import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useBroken, WebImage } from '../kit';
import styles from './CardPicture.module.css';

interface CardPictureProps {
  readonly src: string | null | undefined;
  /** `wide` for videos, `square` for episodes, `landscape` for articles. */
  readonly shape: 'wide' | 'square' | 'landscape';
  /** Its first character stands for a picture that is late, or never comes. */
  readonly title: string;
  readonly lang: string | undefined;
  /** The ground meanwhile. */
  readonly color?: string;
  readonly isEager?: boolean;
  /** Shown on top of the picture, such as its length. */
  readonly children: ReactNode;
}

const LATE_MS = 600;

/** A card's picture. Its place is there before it, so nothing moves when it comes. */
export function CardPicture(props: CardPictureProps) {
  const { src, shape, title, color, isEager, children } = props;
  const image = useRef<HTMLImageElement>(null);
  /** The address whose picture is late, so that the letter stands in for it. */
  const [missed, setMissed] = useState<string | null>(null);
  const [isBroken, noteBroken] = useBroken(src);
  useEffect(() => {
    if (!src) return undefined;
    const isUnseen = () => image.current?.hasAttribute('data-unseen');
    const timer = setTimeout(() => isUnseen() && setMissed(src), LATE_MS);
    return () => clearTimeout(timer);
  }, [src]);
  const hasPicture = src && !isBroken;
  return (
    <div className={styles.picture} data-shape={shape} style={color ? { background: color } : {}}>
      {(!hasPicture || missed === src) && (
        <span aria-hidden="true" data-no-i18n="" lang={props.lang} className={styles.letter}>
          {[...title.trim()][0]}
        </span>
      )}
      {hasPicture && (
        <WebImage ref={image} src={src} loading={isEager ? 'eager' : 'lazy'} onError={noteBroken} />
      )}
      {children}
    </div>
  );
}

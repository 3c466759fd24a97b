import { useBroken, WebImage } from '../../kit';
import styles from './ArticlePicture.module.css';

interface ArticlePictureProps {
  readonly src: string;
  readonly alt: string;
  /** What it stands in. */
  readonly in?: 'figure' | 'li';
  /** Shown at once. */
  readonly isEager?: boolean;
  readonly className: string | undefined;
}

/** A picture of an article. One that can't be loaded leaves no gap. */
export function ArticlePicture({
  src,
  alt,
  in: Frame = 'figure',
  isEager,
  className,
}: ArticlePictureProps) {
  const [isBroken, noteBroken] = useBroken(src);
  if (isBroken) return null;
  return (
    <Frame className={className}>
      <WebImage
        src={src}
        alt={alt}
        className={styles.image}
        data-no-i18n=""
        loading={isEager ? 'eager' : 'lazy'}
        referrerPolicy="no-referrer"
        onError={noteBroken}
      />
    </Frame>
  );
}

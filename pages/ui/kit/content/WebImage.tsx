import type { ComponentProps } from 'react';

/** Unpacking a larger one holds up the page for seconds. */
const MOST_PIXELS = 50_000_000;

interface WebImageProps extends ComponentProps<'img'> {
  readonly src: string;
}

/**
 * A picture that strangers have published. A few kilobytes of it may unpack to gigabytes, so nothing is
 * painted before its size is known. One that is too large counts as broken.
 */
export function WebImage({ src, alt = '', onLoad, onError, ...rest }: WebImageProps) {
  return (
    <img
      decoding="async"
      draggable={false}
      {...rest}
      key={src}
      src={src}
      alt={alt}
      data-unseen=""
      onLoad={(event) => {
        const { currentTarget: image } = event;
        if (image.naturalWidth * image.naturalHeight > MOST_PIXELS) {
          onError?.(event);
          return;
        }
        image.removeAttribute('data-unseen');
        onLoad?.(event);
      }}
      onError={async (event) => {
        const { currentTarget: image } = event;
        // Drawings (SVG) come from the host, which looks at them first.
        const drawing =
          image.src.startsWith('http') && (await tessaline.reader.drawing(src).catch(() => null));
        if (drawing) image.src = drawing;
        else onError?.(event);
      }}
    />
  );
}

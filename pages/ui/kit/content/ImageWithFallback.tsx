import type { ComponentProps, ReactNode } from 'react';
import { useBroken } from './useBroken';
import { WebImage } from './WebImage';

interface ImageWithFallbackProps extends Omit<ComponentProps<'img'>, 'alt' | 'onError'> {
  readonly src: string;
  readonly fallback?: ReactNode;
}

/** A picture that only adorns; something else stands in its place where it can't be loaded. */
export function ImageWithFallback({ src, fallback = null, ...rest }: ImageWithFallbackProps) {
  const [isBroken, noteBroken] = useBroken(src);
  if (isBroken) return fallback;
  return <WebImage {...rest} src={src} onError={noteBroken} />;
}

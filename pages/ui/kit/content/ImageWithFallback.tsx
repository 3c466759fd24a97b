import { type ComponentProps, type ReactNode, useState } from 'react';
import { WebImage } from './WebImage';

interface ImageWithFallbackProps extends Omit<ComponentProps<'img'>, 'alt' | 'onError'> {
  readonly src: string;
  readonly fallback?: ReactNode;
}

/** A picture that only adorns; something else stands in its place where it can't be loaded. */
export function ImageWithFallback({ src, fallback = null, ...rest }: ImageWithFallbackProps) {
  const [broken, setBroken] = useState<string | null>(null);
  if (broken === src) return fallback;
  return <WebImage {...rest} src={src} onError={() => setBroken(src)} />;
}

import { useState } from 'react';
import { useWhenOnline } from '../useWhenOnline';

/** Whether a picture couldn't be loaded, and how to say so. It gets a new try when the connection is back. */
export function useBroken(src: string | null | undefined): readonly [boolean, () => void] {
  const [broken, setBroken] = useState<string | null>(null);
  const isBroken = Boolean(src) && broken === src;
  useWhenOnline(isBroken, () => setBroken(null));
  return [isBroken, () => setBroken(src ?? null)];
}

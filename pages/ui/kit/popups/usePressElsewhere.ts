import { useEffect, useEffectEvent } from 'react';

/** Hears presses anywhere but in its `own` elements, of which the first is always there. */
export function usePressElsewhere(
  own: () => readonly (Element | null | undefined)[],
  onPress: () => void,
): void {
  const press = useEffectEvent((event: Event) => {
    const path = event.composedPath();
    if (!own().some((element) => element && path.includes(element))) onPress();
  });
  const findDocument = useEffectEvent(() => own()[0]?.ownerDocument);
  useEffect(() => {
    const document = findDocument();
    document?.addEventListener('pointerdown', press, true);
    return () => document?.removeEventListener('pointerdown', press, true);
  }, []);
}

// The one study media element is moved between screens and never destroyed, so it plays on. Each
// move is a single step: an element that was taken out for a moment would pause.
import { type RefObject, useLayoutEffect, useRef } from 'react';

const PARK_ID = 'video-park';

/** A hidden place for the element while no screen shows it. */
export function videoPark(): HTMLElement {
  const known = document.getElementById(PARK_ID);
  if (known) return known;
  const park = document.createElement('div');
  park.id = PARK_ID;
  park.hidden = true;
  document.body.append(park);
  return park;
}

/** The container to render: the element stands in it for as long as the screen is shown. */
export function useParkedElement<Container extends HTMLElement>(
  element: HTMLElement | null,
): RefObject<Container | null> {
  const container = useRef<Container>(null);
  useLayoutEffect(() => {
    if (!element || !container.current) return;
    const place = container.current;
    place.append(element);
    return () => {
      if (element.parentNode === place) videoPark().append(element);
    };
  }, [element]);
  return container;
}

import type { MouseEvent } from 'react';

/** For what a second click would undo, or a double click does otherwise: only its first click acts. */
export const onFirstClick =
  (act: () => void) =>
  ({ detail }: MouseEvent): void => {
    if (detail < 2) act();
  };

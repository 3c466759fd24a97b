type KeyPress = Pick<KeyboardEvent, 'key' | 'repeat' | 'ctrlKey' | 'shiftKey' | 'metaKey'>;

export interface AltTap {
  keydown(event: KeyPress): void;
  keyup(event: KeyPress): void;
  /** Something else happened while the key was held. */
  cancel(): void;
}

/** Notices when Alt is pressed and let go with nothing in between. */
export function createAltTap(onTap: () => void): AltTap {
  let isArmed = false;
  const isAlone = ({ key, ctrlKey, shiftKey, metaKey }: KeyPress) =>
    key === 'Alt' && !ctrlKey && !shiftKey && !metaKey;
  return {
    keydown(event) {
      if (!isAlone(event)) isArmed = false;
      else if (!event.repeat) isArmed = true;
    },
    keyup(event) {
      if (event.key !== 'Alt' || !isArmed) return;
      isArmed = false;
      if (isAlone(event)) onTap();
    },
    cancel() {
      isArmed = false;
    },
  };
}

export interface SettingsOverlayLink {
  /** The application frame tells, at every render, whether settings cover the study. */
  report(isOpen: boolean, close: () => void): void;
  open(): boolean;
  /** Closes the settings where they are open. */
  close(): void;
}

function createSettingsOverlayLink(): SettingsOverlayLink {
  let isOpen = false;
  let closeOverlay = () => {};
  return {
    report(open, close) {
      isOpen = open;
      closeOverlay = close;
    },
    open: () => isOpen,
    close() {
      if (isOpen) closeOverlay();
    },
  };
}

/** Between the application frame and the learning panel. */
export const settingsOverlayLink = createSettingsOverlayLink();

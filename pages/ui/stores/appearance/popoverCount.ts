/** Opens the appearance popover of the study view or article that is shown. */
export const APPEARANCE_EVENT = 'tessaline:appearance';

export interface PopoverCount {
  /** A popover is there to be opened. Returns its undo. */
  add(): () => void;
  isAny(): boolean;
}

function createPopoverCount(): PopoverCount {
  let count = 0;
  return {
    add() {
      count += 1;
      return () => {
        count -= 1;
      };
    },
    isAny: () => count > 0,
  };
}

/** Tells the menu whether there is a popover to open; else it opens the settings. */
export const appearancePopovers = createPopoverCount();

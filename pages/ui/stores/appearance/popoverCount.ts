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

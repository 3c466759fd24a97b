import { useState } from 'react';

export interface PopupProps {
  readonly isOpen: boolean;
  readonly onToggle: () => void;
  readonly onClose: () => void;
}

export interface PopupChoice<Name extends string> {
  /** For the control that opens the popup of this name. */
  propsOf(name: Name): PopupProps;
  close(): void;
}

/** A bar shows one of its popups at most. */
export function usePopup<Name extends string>(): PopupChoice<Name> {
  const [open, setOpen] = useState<Name | null>(null);
  const close = () => setOpen(null);
  return {
    propsOf: (name) => ({
      isOpen: open === name,
      onToggle: () => setOpen(open === name ? null : name),
      onClose: close,
    }),
    close,
  };
}

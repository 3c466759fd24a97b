import { useState } from 'react';

export interface PopupChoice<Name extends string> {
  isOpen(name: Name): boolean;
  toggle(name: Name): void;
  close(): void;
}

/** A bar shows one of its popups at most. */
export function usePopup<Name extends string>(): PopupChoice<Name> {
  const [open, setOpen] = useState<Name | null>(null);
  return {
    isOpen: (name) => open === name,
    toggle: (name) => setOpen(open === name ? null : name),
    close: () => setOpen(null),
  };
}

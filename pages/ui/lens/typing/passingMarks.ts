/** Attributes that elements have for a moment, for short movements. */
export function createPassingMarks() {
  // One entry for each attribute name in use.
  const ends = new Map<string, () => void>();
  return {
    show(name: string, elements: readonly Element[], ms: number) {
      // Ends the running mark first, so its timer cannot cut the new one short.
      ends.get(name)?.();
      for (const element of elements) element.setAttribute(name, '');
      const timer = setTimeout(() => ends.get(name)?.(), ms);
      ends.set(name, () => {
        clearTimeout(timer);
        ends.delete(name);
        for (const element of elements) element.removeAttribute(name);
      });
    },
    clear() {
      // Each end deletes its own entry, which a `Map` allows during iteration.
      for (const end of ends.values()) end();
    },
  };
}

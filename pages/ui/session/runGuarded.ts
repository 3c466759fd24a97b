/** Runs every step, whatever the others do. `during` says in the log what was going on. */
export function runGuarded(during: string, steps: Readonly<Record<string, () => unknown>>): void {
  for (const [name, step] of Object.entries(steps)) {
    try {
      step();
    } catch (error) {
      console.warn(`[Tessaline] ${during}${name}出错：`, error);
    }
  }
}

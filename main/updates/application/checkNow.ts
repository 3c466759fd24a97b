const checks: (() => void)[] = [];

/** Adds a check to those that the user can ask for. */
export const alsoCheckOnDemand = (check: () => void): void => void checks.push(check);

/** The user wants to know now. */
export function checkForUpdatesNow(): void {
  for (const check of checks) check();
}

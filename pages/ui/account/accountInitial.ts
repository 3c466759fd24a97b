/** Stands for the account where there is no picture. */
export const accountInitial = (email: string): string => [...email.trim()][0]?.toUpperCase() ?? '?';

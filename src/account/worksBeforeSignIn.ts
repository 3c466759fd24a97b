// What can be done without an account, where there are accounts.

/** Whether the application can be looked around in: else a page to sign in covers it. */
export const OPENS_BEFORE_SIGN_IN = false;

const FREE = ['play', 'replay', 'prev', 'next'] as const;

/** Whether a command of the study needs no account. */
export const worksBeforeSignIn = (command: string): command is (typeof FREE)[number] =>
  (FREE as readonly string[]).includes(command);

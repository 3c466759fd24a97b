const FREE = ['play', 'replay', 'prev', 'next'] as const;

/** Whether a command of the study needs no account. */
export const worksBeforeSignIn = (command: string): command is (typeof FREE)[number] =>
  (FREE as readonly string[]).includes(command);

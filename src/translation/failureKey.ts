/** Names a line among those that the translator failed on, however its text is broken into rows. */
export const mtFailureKey = (text: string): string => text.replace(/\s+/g, ' ').trim();

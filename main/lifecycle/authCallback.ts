export const FEED_URL = /^(?:feed|podcast|pcast):/i;

export const authUrlsIn = (argv: readonly string[]) =>
  argv.filter((item) => item.startsWith('tessaline:'));

export const feedUrlsIn = (argv: readonly string[]) => argv.filter((item) => FEED_URL.test(item));

/** A drive such as "C:" has one letter and is a path. */
export const isUrlArg = (item: string) => /^[a-z][a-z\d+.-]+:/i.test(item);

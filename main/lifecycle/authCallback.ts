import { FEED_URL } from '../../src/reader/feedSchemes';

const AUTH_URL = /^tessaline:/i;

export const authUrlsIn = (argv: readonly string[]) => argv.filter((item) => AUTH_URL.test(item));

export const feedUrlsIn = (argv: readonly string[]) => argv.filter((item) => FEED_URL.test(item));

/** The system starts us with such a link for any web page that has one. */
export const isOwnLink = (item: string) => AUTH_URL.test(item) || FEED_URL.test(item);

/** A drive such as "C:" has one letter and is a path. */
export const isUrlArg = (item: string) => /^[a-z][a-z\d+.-]+:/i.test(item);

/*
 * Builds the addresses that shelves, recorded books and texts are fetched from. A shelf language
 * picks a row of spellings: the text catalogue gets the first, the archive's search gets the rest.
 * Search words are cleaned for the archive, whose query has a syntax of its own, and only trimmed
 * for the catalogue. Nothing here fetches; the last function merely reads a link out of a card
 * page that its caller already has.
 */
import { BOOKS_A_PAGE } from './booksAPage';
/** Where the shelves' books come from. */
export const SITES = {
  archive: 'https://archive.org',
  librivox: 'https://librivox.org',
  gutendex: 'https://gutendex.com',
  gutenberg: 'https://www.gutenberg.org',
  aozora: 'https://www.aozora.gr.jp',
} as const;

/**
 * The query is a list of pairs and not an object because a name such as `fl[]` has to appear
 * several times. `URLSearchParams` does the escaping, so callers pass plain text.
 */
const addressOf = (site: keyof typeof SITES, path: string, query: [string, string][]) =>
  `${SITES[site]}${path}?${new URLSearchParams(query)}`;

/** Each language's code in the text catalogue, and the spellings that uploads of recordings use. */
const LANGUAGES = {
  ja: ['ja', 'jpn', 'Japanese', 'ja'],
  en: ['en', 'eng', 'English', 'en'],
  ko: ['ko', 'kor', 'Korean', 'ko'],
  fr: ['fr', 'fre', 'fra', 'French', 'fr'],
  es: ['es', 'spa', 'Spanish', 'es'],
  de: ['de', 'ger', 'deu', 'German', 'de'],
  it: ['it', 'ita', 'Italian', 'it'],
  ru: ['ru', 'rus', 'Russian', 'ru'],
  th: ['th', 'tha', 'Thai', 'th'],
  vi: ['vi', 'vie', 'Vietnamese', 'vi'],
  ar: ['ar', 'ara', 'Arabic', 'ar'],
  pt: ['pt', 'por', 'Portuguese', 'pt'],
  nl: ['nl', 'dut', 'nld', 'Dutch', 'nl'],
  hi: ['hi', 'hin', 'Hindi', 'hi'],
  sv: ['sv', 'swe', 'Swedish', 'sv'],
  'zh-Hans': ['zh', 'chi', 'zho', 'cmn', 'Chinese', 'zh'],
  'zh-Hant': ['zh', 'chi', 'zho', 'cmn', 'Chinese', 'zh'],
} as const;

export type ShelfLanguage = keyof typeof LANGUAGES;

const shelfLanguages = Object.keys(LANGUAGES) as readonly ShelfLanguage[];

/**
 * Compares with the listed keys one by one, so inherited names such as "toString" don't pass as
 * they would with `in`.
 */
export const isShelfLanguage = (value: unknown): value is ShelfLanguage =>
  shelfLanguages.some((language) => language === value);

/** Signs that mean something in the archive's search. */
const withoutSyntax = (words: string) =>
  words
    .replace(/[+\-&|!(){}[\]^"~*?:\\/]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();

/** Recordings in a language, the most downloaded first. */
export function archiveShelfUrl(language: ShelfLanguage, page: number, words: string): string {
  // Skips the catalogue's code: "ja" leaves "jpn OR Japanese OR ja".
  const [, ...spellings] = LANGUAGES[language];
  // Words made up of signs alone, such as "?*", end up empty. The title clause is then left out,
  // as an empty pair of brackets would be no search.
  const term = withoutSyntax(words);
  const clauses = [
    'collection:librivoxaudio',
    `language:(${spellings.join(' OR ')})`,
    ...(term ? [`(title:(${term}) OR creator:(${term}))`] : []),
  ];
  return addressOf('archive', '/advancedsearch.php', [
    ['q', clauses.join(' AND ')],
    ['rows', String(BOOKS_A_PAGE)],
    ['page', String(page)],
    ['output', 'json'],
    ['fl[]', 'identifier'],
    ['fl[]', 'title'],
    ['fl[]', 'creator'],
    ['sort[]', 'downloads desc'],
  ]);
}

export function gutendexUrl(language: ShelfLanguage, page: number, words: string): string {
  const term = words.trim();
  return addressOf('gutendex', '/books/', [
    ['languages', LANGUAGES[language][0]],
    ['page', String(page)],
    ...(term ? [['search', term] satisfies [string, string]] : []),
  ]);
}

export const librivoxBookUrl = (id: number): string =>
  addressOf('librivox', '/api/feed/audiobooks/', [
    ['id', String(id)],
    ['extended', '1'],
    ['coverart', '1'],
    ['format', 'json'],
  ]);

export const librivoxRssUrl = (id: number): string => `${SITES.librivox}/rss/${id}`;

export const gutenbergTextUrl = (id: number): string => `${SITES.gutenberg}/ebooks/${id}.txt.utf-8`;

/** The text page that a work's card links to. Works under copyright have none. */
export function aozoraFileUrl(cardHtml: string, cardUrl: string): string | null {
  // Only a link that starts with `./files/` matches, so links to other sites are passed over.
  const file = cardHtml.match(/href="(\.\/files\/[\w.]+\.html)"/)?.[1];
  return file ? new URL(file, cardUrl).href : null;
}

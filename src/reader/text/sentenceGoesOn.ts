// Full stops that end no sentence, though a capital letter may follow.

// no-i18n: what is written short in the languages studied
const SHORT_WORDS = [
  String.raw`Mrs?|Ms|Messrs|Dr|Prof|St|Mt|Capt|Col|Gen|Lt|Maj|Sgt|Rev|Sen|Rep|Gov|vs|pp?|e\.g|i\.e`,
  'Jan|Feb|Mar|Apr|Aug|Sept?|Oct|Nov|Dec',
  String.raw`z|z\. ?[BT]|u\. ?a|d\. ?h|bzw|ca|ggf|evtl|inkl|Mio|Mrd|Nr|Hr`,
  String.raw`MM?|Mmes?|Mlles?|Sras?|Sr|Sres|Srta|Dña|Dra|Uds?|EE|Av|Sig|Dott|Avv|(?<!\.)S`,
  '[Dd]hr|[Mm]evr|[Dd]rs|[Kk]l|TP|P?GS|TS|ThS',
  String.raw`ул|им|проф|акад|(?<!\d\s?)г|[А-Я]`,
  'डॉ|प्रो|पं|श्री|मी|रु',
  // Arabic shortens to single letters, and Thai has no other full stops.
  String.raw`\p{Script=Arabic}|[\p{Script=Thai}.]+`,
  // A name's first letter, or the number of a heading
  String.raw`(?<=^\P{L}*)(?:\p{Lu}|\d{1,3})`,
  // "John F. Kennedy"
  String.raw`(?<=\p{Lu}[\p{L}’-]*\.? )\p{Lu}`,
];

/** "am 5. Januar", "im 19. Jahrhundert" */
const ORDINAL = String.raw`(?:(?<!I )[Aa]m|[Ii]m|[Vv]om|[Zz]u[mr]|[Bb]eim|[Bb]is|[Ss]eit|[Aa]b|[Dd](?:er|ie|as|en|em|es)) \d{1,2}`;

const UNFINISHED = new RegExp(
  `(?<![\\p{L}\\p{M}\\d])(?:${[...SHORT_WORDS, ORDINAL].join('|')})\\.$`,
  'u',
);
const GERMAN_MONTH =
  /^\s(?:Januar|Februar|März|April|Mai|Juni|Juli|August|September|Oktober|November|Dezember)\b/;

/** "the U.S. Senate" goes on, "the U.S. He left" doesn't. */
const OPENING =
  /^\s(?:The|An?|This|That|These|I|You|He|She|It|We|They|But|And|In|On|At|As|If|When|For)\b/;

/** "p.m. and", "5 янв. в": what goes on in small letters went on before. */
const SMALL_LETTER = /^\s*(?:[–—-]\s*)?\p{Ps}?\p{Ll}(?!\p{Lu})/u;

export const sentenceGoesOn = (before: string, after: string): boolean =>
  SMALL_LETTER.test(after) ||
  UNFINISHED.test(before) ||
  (/\.\p{Lu}\.$/u.test(before) && !OPENING.test(after)) ||
  (/(?<!\p{L})\p{Lu}\.$/u.test(before) && /^ \p{Lu}\./u.test(after)) ||
  (/\b\d{1,2}\.$/.test(before) && GERMAN_MONTH.test(after));

// Full stops that shorten a word and end no sentence, though a capital letter may follow.
import { lazy } from '../state/lazy';

/** Letters of all scripts take long to read. */
function lazyPattern(source: string): Pick<RegExp, 'test'> {
  const pattern = lazy(() => new RegExp(source, 'u'));
  return { test: (text) => pattern().test(text) };
}

// no-i18n: what is written short in the languages studied
const anyOf = (forms: readonly string[]) =>
  lazyPattern(`(?<![\\p{L}\\p{M}\\p{Nd}]\\.?)(?:${forms.join('|')})\\.$`);

/** A name or the thing itself follows: "Mr. Lee", "ca. Mitte", "dott. Rossi". */
const LEADING = anyOf([
  '[Mm]rs?|M[sx]|Messrs|[Dd]r[as]?|[Pp]rofa?|Capt|Cpt|Cmdr|Adm|[Cc]ol|[Gg]en|Lt|Maj|Sgt|Cpl|Pvt|Rev',
  'Fr|Sen|Rep|Gov|Pres|Supt|vs?|cf|approx',
  'Hrn?|med|jur|phil|geb|[Bb]zw|ca|ggf|evtl|inkl|exkl|sog|[Vv]gl|resp|Mio|Mrd',
  'MM?|Mmes?|Mlles?|Pr|Ste|av|bd|env',
  'Sras?|Sre?s|Srtas?|Dña|Lic|Gral|Excmo|Exm[oa]|Avd?a?|Sto|Sta|aprox|p\\. ?ej',
  '[Ss]igg?|[Dd]ott|[Aa]vv|[Ii]ng|Geom|Arch|(?<=[Pp]er )es',
  '[Dd]hr|[Mm]evr|[Mm]w|[Dd]rs|[Bb]ijv|TP|P?GS|TS|ThS|BS',
  'ул|им|просп|пл|пер|[Пп]роф|[Аа]кад|[Дд]оц|св|см|напр|(?<!\\d\\s?)г',
  'डॉ|डा|प्रो|पं|श्री|श्रीमती|कु|स्व|मी|रु',
  // Arabic shortens to single letters, Hindi to syllables, and Thai has no other full stops.
  '\\p{Script=Arabic}(?:\\.\\p{Script=Arabic})*|[\\p{Script=Thai}.]+',
  '\\p{Script=Devanagari}{1,4}(?:\\.\\p{Script=Devanagari}{1,4})+',
]);

/** "No. 5", "Jan. 5", "S. 12" */
const BEFORE_NUMBER = anyOf([
  '[Nn]os?|[Nn]rs?|[Nn][úu]ms?|[Ff]igs?|[Vv]ols?|[Cc]h(?:ap)?|[Cc]ap|[Ss]ec|[Aa]rts?|pp?|[Tt][eé]l|[Mm]ax|[Mm]in',
  'Abb|Abs|Kap|Bd|Tab|Ziff|S|\\p{L}*[Ss]tr|[Pp]á?gs?|blz|[Kk]l|стр|рис|гл|[сдт]|кв',
  'Jan|Feb|Mar|Apr|Ju[nl]|Aug|Sept?|O[ck]t|Nov|De[cz]|janv|févr|avr|juil|sept|oct|nov|déc',
  'янв|февр|апр|авг|сент|окт|нояб|дек',
]);

/** They may well end a sentence: "the U.S. Senate", "in the U.S. He left". */
const OFTEN_LAST = anyOf([
  'St|Mt|Ft|Ave|Inc|Corp|Ltd|Co|Bros|Jr|Sr|(?<=et )al|Chr|EE|UU|[UV]ds?|[vn](?= Chr)',
  // "U.S.", "a.C.", "J.-C."
  '\\p{L}{1,2}(?:\\.-?\\p{L}{1,2})*\\.-?\\p{Lu}\\p{L}?',
  '\\p{Lu}(?:\\. \\p{Lu})+|[zuo]\\. ?[BTÄ]',
]);

/** Whatever else is written with points goes on: "e.g.", "d. h.", "bl.a.", "т.е." */
const WITH_POINTS = anyOf(['\\p{L}{1,2}(?:\\.\\p{L}{1,2})+|\\p{L}(?:\\. \\p{Ll})+']);
/** But these end a list, an amount or a time: only small letters go on. */
const LIST_END = anyOf([
  'etc|usw|ecc|osv|enz|u\\. ?s\\. ?w|u\\. ?v\\. ?m|o\\.s\\.v|m\\.m|т\\. ?[дп]|др',
  'ft|lbs?|oz|Mon|Tues?|Wed|Thurs?|Fri|Sat|Sun|[гв]{1,2}|тыс|млн|млрд|руб',
]);
const TIME_OF_DAY = anyOf(['[ap]\\. ?m']);
const TIME_ZONE_OR_DAY =
  /^\s(?:[A-Z]{2,4}\b|(?:Eastern|Central|Mountain|Pacific|Greenwich)\b|(?:Mon|Tues|Wednes|Thurs|Fri|Satur|Sun)day)/;

/** A name's first letter or the number of a heading, at the beginning. */
const FIRST_LETTER = /^\P{L}*(?:(?:Chapter|CHAPTER) [IVXLC\d]+|\p{Lu}|\d{1,3})\.$/u;
/** "by J. Smith", but not "plan B." nor "so am I." */
const INITIAL =
  /(?<![\p{L}\p{M}\p{Nd}.’'-])(?<!\b(?:is|was|be|plan|vitamin\p{L}*|hepatitis|type|group|grade|option|point|part|size|class)\s)(?!I\.)\p{Lu}\.$/iu;
const CAPITAL = /\p{Lu}\.$/u;
/** "J. K. Rowling", "z. B.", "8 a. m." */
const ONE_LETTER = /(?<![\p{L}\p{M}\p{Nd}'’])\p{L}\.$/u;
const ANOTHER_LETTER = /^ \p{L}\./u;

/** "am 5. Januar", "im 19. Jahrhundert" */
const ORDINAL =
  /(?<![\p{L}\d])(?:(?<!I )[Aa]m|[Ii]m|[Vv]om|[Zz]u[mr]|[Bb]eim|[Bb]is|[Ss]eit|[Aa]b|[Dd](?:er|ie|as|en|em|es)) \d{1,2}\.$/u;
const GERMAN_MONTH =
  /^\s(?:Januar|Februar|März|April|Mai|Juni|Juli|August|September|Oktober|November|Dezember)\b/;

const SMALL_LETTER = /^\s*\p{Ps}?\p{Ll}/u;
const NUMBER = /^\s*\p{Nd}/u;
/** Words that begin a sentence far more often than they belong to a name. */
const OPENING = lazyPattern(
  `^\\s\\P{L}*(?:${[
    'The|An?|This|That|These|Those|I|You|He|She|It|We|They|But|And|So|In|On|At|As|If|When|For|To|Then|There',
    'Here|What|Who|Why|How|My|Your|His|Her|Hers|Our|Their|No|Yes|Not|Now|After|Before',
    'Der|Die|Das|Er|Sie|Es|Wir|Ich|Und|Aber|Dann|Danach|Da',
    'Les?|Il|Elle|Ils|Elles|Je|Nous|Et|Mais|Puis|Ensuite',
    'El|Los|Las|Un|Una|En|Y|Pero|Se|Yo|Os|As|Um|Uma|Eu|Ele|Ela|Gli|Poi|Ma|Era',
  ].join('|')})(?![\\p{L}.])`,
);

/** Whether the full stop that ends the first text, some words of a sentence, leaves it open. */
export function isShortForm(before: string, after: string): boolean {
  if (LEADING.test(before) || ORDINAL.test(before)) return true;
  if (/\b\d{1,2}\.$/.test(before) && GERMAN_MONTH.test(after)) return true;
  if (BEFORE_NUMBER.test(before) && NUMBER.test(after)) return true;
  if (ONE_LETTER.test(before) && ANOTHER_LETTER.test(after)) return true;
  const opens = OPENING.test(after);
  if (/^\P{L}*I\.$/u.test(before)) return !opens;
  if (FIRST_LETTER.test(before)) return true;
  if (LIST_END.test(before)) return SMALL_LETTER.test(after);
  if (TIME_OF_DAY.test(before)) return SMALL_LETTER.test(after) || TIME_ZONE_OR_DAY.test(after);
  if (OFTEN_LAST.test(before)) return !opens;
  return WITH_POINTS.test(before) || (CAPITAL.test(before) && INITIAL.test(before) && !opens);
}

// no-i18n: number words of many languages
// How chapters are counted: in digits, Roman numerals or words.

const CARDINALS = `
one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen
seventeen eighteen nineteen twenty thirty forty fifty sixty seventy eighty ninety
un deux trois quatre cinq six sept huit neuf dix onze douze treize quatorze quinze seize vingt
trente quarante cinquante et
uno dos tres cuatro cinco seis siete ocho nueve diez once doce trece catorce quince dieciseis
diecisiete dieciocho diecinueve veinte treinta cuarenta
um dois quatro sete oito nove dez onze doze treze catorze quinze dezesseis dezessete dezoito vinte
due tre quattro cinque sei sette otto nove dieci undici dodici tredici quattordici quindici sedici
diciassette diciotto diciannove venti
eins zwei drei vier funf sechs sieben acht neun zehn elf zwolf dreizehn vierzehn funfzehn sechzehn
siebzehn achtzehn neunzehn zwanzig dreißig
een twee drie vier vijf zes zeven acht negen tien elf twaalf dertien veertien vijftien zestien
zeventien achttien negentien twintig dertig
ett en tva tre fyra fem sex sju atta nio tio elva tolv tretton fjorton femton tjugo trettio
mot hai ba bon nam sau bay tam chin muoi`;

/**
 * Looked up in the form that bare() returns, small letters without accents: "Première" is found as
 * "premiere".
 */
const ORDINALS = `
first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth thirteenth
fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth twentieth thirtieth fortieth last
premier premiere deuxieme seconde troisieme quatrieme cinquieme sixieme septieme huitieme neuvieme
dixieme onzieme douzieme treizieme quatorzieme quinzieme seizieme vingtieme trentieme unieme
dernier derniere
primero primera primer segundo segunda tercero tercera tercer cuarto cuarta quinto quinta sexto
sexta septimo septima octavo octava noveno novena decimo decima undecimo duodecimo vigesimo ultimo
ultima
primeiro primeira terceiro terceira quarto quarta setimo setima oitavo oitava nono nona
primo prima secondo seconda terzo terza sesto sesta settimo settima ottavo ottava undicesimo
dodicesimo tredicesimo ventesimo
eerste tweede derde vierde vijfde zesde zevende achtste negende tiende elfde twaalfde laatste
forsta andra tredje fjarde femte sjatte sjunde attonde nionde tionde elfte tolfte sista
первая вторая третья четвертая пятая шестая седьмая восьмая девятая десятая одиннадцатая
двенадцатая тринадцатая четырнадцатая пятнадцатая двадцатая тридцатая последняя
первый второй третии четвертыи пятыи первое второе третье
الاول الثاني الثالث الرابع الخامس السادس السابع الثامن التاسع العاشر الاولى الثانية الثالثة`;

/** German builds them by rule: "einundzwanzigstes". */
const GERMAN_ORDINAL =
  /^(?:erst|zweit|dritt|viert|funft|sechst|sieb(?:en)?t|acht|neunt|zehnt|elft|zwolft|\p{L}+zehnt|\p{L}*zigst|letzt)e[rsnm]?$/u;

/**
 * Without trim(), the line break that opens each list would put an empty string into the set, and
 * isNumber('') would be true. Words shared by languages, such as "sept", collapse into one entry,
 * so a hit does not tell the language.
 */
const wordsOf = (list: string): ReadonlySet<string> => new Set(list.trim().split(/\s+/));
const cardinals = wordsOf(CARDINALS);
const ordinals = wordsOf(ORDINALS);

/** Capitals often go without their accents. */
const bare = (word: string) => word.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');

/**
 * Expects a part that has been through bare(): "fünfter" arrives as "funfter" and fits as "funft"
 * + "e" + "r". The German pattern demands that "e", so plain "acht" is no ordinal.
 */
const isOrdinalPart = (part: string) => ordinals.has(part) || GERMAN_ORDINAL.test(part);

/** "first", "twenty-first". */
export function isOrdinal(word: string): boolean {
  const parts = bare(word).split('-');
  // Only the last part has to be an ordinal; those before it must be cardinals. "vingt-et-unième"
  // passes as "vingt", "et", "unieme", which is why "et" stands among the cardinals. A single word
  // has nothing before it, and every() holds for an empty list.
  return (
    isOrdinalPart(parts.at(-1) ?? '') && parts.slice(0, -1).every((part) => cardinals.has(part))
  );
}

/**
 * Each group may match nothing, so the lookahead is what refuses an empty string. Four equal signs
 * in a row are allowed below M, as in "IIII" or "XXXX"; "IIX" fails. The highest value is 3999.
 */
const ROMAN = /^(?=.)M{0,3}(?:CM|CD|D?C{0,4})(?:XC|XL|L?X{0,4})(?:IX|IV|V?I{0,4})$/;

/** A numeral that could be meant as one: in capitals or in small letters. */
export const isRomanNumeral = (text: string): boolean =>
  /^(?:[IVXLCDM]+|[ivxlcdm]+)$/.test(text) && ROMAN.test(text.toUpperCase());

/**
 * Digits of any script count, and compounds such as "twenty-one" are checked part by part. Chinese
 * numerals are not accepted here, though numeralValue() reads them.
 */
export const isNumber = (text: string): boolean =>
  /^\p{Nd}+$/u.test(text) ||
  isRomanNumeral(text) ||
  isOrdinal(text) ||
  bare(text)
    .split('-')
    .every((part) => cardinals.has(part));

const ROMAN_VALUES: Readonly<Record<string, number>> = {
  I: 1,
  V: 5,
  X: 10,
  L: 50,
  C: 100,
  D: 500,
  M: 1000,
};
/**
 * The position gives the value, so the order must stay.
 */
const HAN_DIGITS = '一二三四五六七八九';

/** What a Roman or Chinese numeral counts. */
export function numeralValue(numeral: string): number {
  const roman = [...numeral.toUpperCase()].map((letter) => ROMAN_VALUES[letter]);
  // The first letter alone decides which system is read. An empty string takes the Chinese path
  // and gives 0.
  if (roman[0] !== undefined) {
    // A letter smaller than its right neighbour is subtracted: "XIV" gives 10 - 1 + 5 = 14.
    // Unknown letters after the first count as 0.
    return roman.reduce<number>((sum, value = 0, at) => {
      return value < (roman[at + 1] ?? 0) ? sum - value : sum + value;
    }, 0);
  }
  let [sum, digit] = [0, 0];
  for (const letter of numeral) {
    const unit = { 十: 10, 百: 100 }[letter];
    // A unit without a digit before it counts once: "十二" is 10 + 2.
    if (unit) sum += (digit || 1) * unit;
    // The digit is cleared after its unit, or "二十" would end as 22. Characters that are neither
    // unit nor digit give -1 + 1 = 0, so "一百零五" is 105.
    digit = unit ? 0 : HAN_DIGITS.indexOf(letter) + 1;
  }
  // A digit still waiting for a unit is the ones: "二十三" is 20 + 3.
  return sum + digit;
}

// Words and letters that tell languages in Latin script apart. Where two languages score the same,
// the earlier one wins.
interface LanguageMarks {
  /**
   * Entries must be lower-case runs of Latin letters, since the lookup compares them with text
   * that was lowered and cut in just that way.
   */
  readonly words: ReadonlySet<string>;
  /**
   * Needs the global flag: the hits are counted by the length of `match`, which without it would
   * stop at the first one. Null where accents are not counted, as for English, Italian and Dutch.
   */
  readonly diacritics: RegExp | null;
}

/**
 * Words are parted by one space each, and a word listed twice counts once, as they go into a set.
 */
const marks = (words: string, diacritics: RegExp | null = null): LanguageMarks => ({
  words: new Set(words.split(' ')),
  diacritics,
});

/**
 * Keys are bare language codes ("pt", not "pt-BR"), because the candidates they are matched with
 * have lost their region. Some words stand in several lists: "la" scores for French, Spanish and
 * Italian alike, and "die" for German and Dutch. Such a word alone decides nothing between them;
 * the lead has to come from words that only one of them has. The same holds for ä and ö, which
 * both German and Swedish count.
 */
export const LATIN_LANGUAGES: ReadonlyMap<string, LanguageMarks> = new Map([
  [
    'en',
    marks(
      'the of and to in is that for with as on are this from by be or have not but what all were when we how their will about which who your more into they has been was can our why most you his her its would could should there these those them than then also just only because while where some',
    ),
  ],
  [
    'fr',
    marks(
      'le la les des du un une est dans pour pas que qui sur avec plus par ce cette nous vous sont mais comme tout aux ont être fait aussi très où ces leurs sans entre sous chez dont peut tous votre notre comment pourquoi',
      /[éèêëàâçùûîïœ]/gi,
    ),
  ],
  [
    'es',
    marks(
      'el la los las del una uno por para con que como más pero sus sobre este esta esto son ser todo también muy sin entre cuando donde porque desde hasta está están fue tiene hacer qué cómo quién todos nuestro nuestra',
      /[ñ¡¿]/gi,
    ),
  ],
  [
    'de',
    marks(
      'der die das und ist ein eine einem einen einer nicht mit auf für von dem den des sich auch als wie oder nach bei sind wird über aus noch nur durch aber wir sie man vor wenn warum was werden kann sein ihre uns',
      /[äöüß]/gi,
    ),
  ],
  [
    'it',
    marks(
      'il lo la gli le del della delle dei degli che non per con una sono come più anche questo questa questi queste nel nella sul sulla dal dalla tra fra essere tutto tutti suo sua siamo perché cosa dove quando ogni alla alle',
    ),
  ],
  [
    'pt',
    marks(
      'os as um uma dos das que não para com por como mais mas foi são tem seu sua seus suas sobre entre muito também quando onde isso este esta esse essa pelo pela nos nas ser está estão você porque tudo todos até sem',
      /[ãõç]/gi,
    ),
  ],
  [
    'nl',
    marks(
      'de het een van en in op te dat die voor met zijn niet aan om ook maar uit bij naar als nog wel door over tot hoe wat deze dit worden wordt heeft hebben kunnen hun ons wij zij waarom meer alle onder',
    ),
  ],
  [
    'sv',
    marks(
      'och att det som är för med till den inte på av har om ett från kan men vid var ska eller hur vad när här där alla bara efter under över mycket mer sina sitt deras oss vår varför blir blev ut',
      /[åäö]/gi,
    ),
  ],
]);

type IsCode = (code: string) => boolean;

const oneOf =
  (...codes: readonly string[]): IsCode =>
  (code) =>
    codes.includes(code);
const isVerb: IsCode = (code) => code.startsWith('v') && code !== 'vs';
const isAuxiliary: IsCode = (code) => code.startsWith('aux');

/** The dictionary's codes for the analyser's parts of speech. Nouns may be anything. */
const CODES: Readonly<Record<string, { fitting: IsCode; fallback?: IsCode }>> = {
  動詞: { fitting: isVerb },
  形容詞: { fitting: oneOf('adj-i', 'adj-ix') },
  副詞: { fitting: oneOf('adv', 'adv-to', 'n-adv') },
  連体詞: { fitting: oneOf('adj-pn') },
  感動詞: { fitting: oneOf('int') },
  接続詞: { fitting: oneOf('conj') },
  助詞: {
    fitting: oneOf('prt'),
    fallback: (code) => code === 'exp' || code === 'conj' || isAuxiliary(code),
  },
  助動詞: { fitting: isAuxiliary, fallback: oneOf('exp') },
  フィラー: { fitting: oneOf('int'), fallback: oneOf('exp') },
  接頭詞: { fitting: oneOf('pref', 'n-pref') },
};

export const fittingCodes = (pos: string) => CODES[pos]?.fitting;
/** Codes that will do when no entry has a fitting one. */
export const fallbackCodes = (pos: string) => CODES[pos]?.fallback;

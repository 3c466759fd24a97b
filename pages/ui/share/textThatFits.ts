import { langPackOf } from '../../../src/settings/languagesToStudy';
import { isDense } from '../../../src/text/isDense';

/** Letters say less than the signs of other scripts, such as those of a language's own name. */
export const mostCharacters = (lang: string): number =>
  isDense(langPackOf(lang).nativeName) ? 80 : 200;

export const cutText = (text: string, lang: string): string =>
  [...text].slice(0, mostCharacters(lang)).join('');

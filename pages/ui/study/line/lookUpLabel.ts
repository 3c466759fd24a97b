import { localizeWith } from '../../../../src/i18n';

/**
 * The spoken name of a word that can be looked up. It stands in the line's own language, where the
 * page leaves all texts alone; its caller renders again when the interface language changes.
 */
export const lookUpLabel = (word: string): string => localizeWith('查词：{s}', { s: word });

import { PLAY_VERB, uiLang } from '../../../../src/i18n';

/** The command to play, in the interface language: its Chinese word also names a settings group. */
export const playLabel = (): string => PLAY_VERB[uiLang()];

import { SUBSCRIBE_VERB, uiLang } from '../../../../src/i18n';

/** The command to subscribe, in the interface language: its Chinese word also names the list. */
export const subscribeLabel = (): string => SUBSCRIBE_VERB[uiLang()];

// What only the browser extension asks. It has nothing to do here.
import { floatItem } from '../../src/account/accountStatus';
import {
  fromAnyone,
  fromOwnInterface,
  fromPages,
  OWN_INTERFACE_ONLY,
} from '../../src/background/request';
import { type Answers, answersTo, BAD_REQUEST } from './routeMessages';

/**
 * For scripts inside web pages alone. This application puts none of those anywhere, so everybody is
 * refused: that refusal of a PING tells the host that this page lives.
 */
const SCRIPTS_ONLY = ['EN_TABLE', 'HANT_TABLE', 'LOCALE_TABLE', 'PING', 'UPDATE_RECHECK'];

const requests = {
  fetchText: fromAnyone('FETCH_TEXT'),
  installUpdate: fromOwnInterface('UPDATE_APPLY'),
  showFloat: fromPages('FLOAT_ON'),
  hideFloat: fromPages('FLOAT_OFF'),
  record: fromPages('SHADOW_RECORD'),
  playTake: fromPages('SHADOW_PLAY'),
  listTakes: fromPages('SHADOW_LIST'),
  stopRecording: fromPages('SHADOW_STOP'),
  haltRecording: fromPages('SHADOW_HALT'),
  showLevel: fromPages('OFFSCREEN_SHADOW_LEVEL'),
};

export const extensionAnswers: Answers = {
  ...Object.fromEntries(SCRIPTS_ONLY.map((type) => [type, () => ({ error: OWN_INTERFACE_ONLY })])),
  ...answersTo(requests, {
    // An address that somebody names is never fetched for them.
    fetchText: () => BAD_REQUEST,
    installUpdate: () => ({ error: '现在没有可以安装的新版本' }),
    showFloat: () => floatItem.setValue({ on: true }),
    hideFloat: () => floatItem.setValue({ on: false }),
    record: () => ({ error: 'unsupported' }),
    playTake: () => ({ ok: false }),
    listTakes: () => ({ takes: [] }),
    stopRecording: () => ({ ok: true }),
    haltRecording: () => ({ ok: true }),
    showLevel: () => ({ ok: true }),
  }),
};

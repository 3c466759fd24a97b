import { floatItem } from '../../src/account/accountState';
import {
  BAD_REQUEST,
  forOwnInterface,
  forPages,
  OWN_UI_ERROR,
  type RequestTable,
} from './routeMessages';

const refuse = () => OWN_UI_ERROR;

/** What only scripts inside web pages may ask. This application puts none of those anywhere. */
export const refusedRequests: RequestTable = {
  EN_TABLE: refuse,
  HANT_TABLE: refuse,
  LOCALE_TABLE: refuse,
  PING: refuse,
  UPDATE_RECHECK: refuse,
  // An address that somebody names is never fetched for them.
  FETCH_TEXT: () => BAD_REQUEST,

  // Pieces of the browser extension that have nothing to do here.
  ...forOwnInterface({ UPDATE_APPLY: () => ({ error: '现在没有可以安装的新版本' }) }),
  ...forPages({
    FLOAT_ON: () => floatItem.setValue({ on: true }),
    FLOAT_OFF: () => floatItem.setValue({ on: false }),
    SHADOW_RECORD: () => ({ error: 'unsupported' }),
    SHADOW_PLAY: () => ({ ok: false }),
    SHADOW_LIST: () => ({ takes: [] }),
    SHADOW_STOP: () => ({ ok: true }),
    SHADOW_HALT: () => ({ ok: true }),
    OFFSCREEN_SHADOW_LEVEL: () => ({ ok: true }),
  }),
};

import { BAD_REQUEST, OWN_UI_ERROR, type RequestTable } from './routeMessages';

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
};

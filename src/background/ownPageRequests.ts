import { fromAnyone, unchecked } from './request';

/** What pages ask about the application's own pages. */
export const ownPageRequests = {
  open: fromAnyone('OPEN_PAGE', {
    page: unchecked<'account' | 'player'>(),
    hash: unchecked<string | undefined>(),
  }),
};

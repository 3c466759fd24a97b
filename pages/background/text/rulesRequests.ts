/*
 * Answers requests to check for newer text rules, and on creation resumes a check whose stored
 * status still says it is running.
 */
import { deployment } from '../../../src/settings/deployment';
import {
  BUILTIN_RULES_INFO,
  createRulesUpdater,
  RULES_PUBLIC_KEYS,
  rulesStatus,
} from '../../../src/text/rules';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';

const FIELDS = new Set(['type', 'force']);

export function rulesRequests(): RequestTable {
  const updater = createRulesUpdater({
    url: deployment.apiUrl,
    keys: RULES_PUBLIC_KEYS,
    bundled: BUILTIN_RULES_INFO,
  });
  // A check that ended with the application would seem to go on for ever.
  rulesStatus.getValue().then(
    async (status) => {
      // Forced, since this check takes the place of one that was cut off.
      if (status?.state === 'checking') await updater.check({ force: true });
    },
    () => undefined,
  );
  return forPages({
    RULES_CHECK(request) {
      const { force = false } = request;
      // One unknown field refuses the whole request. 'type' is allowed because it arrives with the
      // other fields; a missing `force` counts as false.
      const isKnown = Object.keys(request).every((field) => FIELDS.has(field));
      return isKnown && typeof force === 'boolean' ? updater.check({ force }) : BAD_REQUEST;
    },
  });
}

import { deployment } from '../../../src/settings/serversAndAddresses';
import {
  BUILTIN_RULES_INFO,
  createRulesUpdater,
  RULES_PUBLIC_KEYS,
  rulesStatus,
} from '../../../src/text/rules';

/** Looks for newer colloquial rules. */
export function startRulesUpdater() {
  const updater = createRulesUpdater({
    url: deployment.apiUrl,
    keys: RULES_PUBLIC_KEYS,
    bundled: BUILTIN_RULES_INFO,
  });
  // A check that ended with the application would seem to go on for ever.
  rulesStatus.getValue().then(
    async (status) => {
      if (status?.state === 'checking') await updater.check({ force: true });
    },
    () => undefined,
  );
  return updater;
}

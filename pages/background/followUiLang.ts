import { resolveUiLang, setUiLang, shownUiLang } from '../../src/i18n';
import { syncShimUiLang } from '../../src/i18n/dom';
import type { Settings } from '../../src/settings/allDefaults';
import { loadSettings, watchSettings } from '../../src/settings/settingsStore';
import { followValue } from '../../src/state/followValue';

/** This page shows nothing, but mails, documents and addresses come in the user's language. */
export function followUiLang(): void {
  syncShimUiLang({ loadSettings, watchSettings });
  const apply = ({ uiLang }: Settings) => setUiLang(shownUiLang(resolveUiLang(uiLang)));
  followValue({ load: loadSettings, watch: watchSettings }, apply);
}

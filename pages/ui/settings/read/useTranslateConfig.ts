/*
 * Keeps the page's copy of the translator's configuration in step with the stored one. `load`
 * reads it at the start and again when the status item changes; `save` shows a patch at once, then
 * sends it. Both share `changes`, the number of saves under way, and take over a stored answer
 * only when it is zero. Both also reset the vault before a request, so that `vault.failed()`
 * afterwards speaks of that request when the message is chosen.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { secureStorageMessage } from '../../../../src/platform/systemWords';
import {
  type TranslateConfigView,
  type TranslatePatch,
  translateStatusItem,
  translationRequests,
} from '../../../../src/translation';
import { TRANSLATION_NOT_READ, TRANSLATION_NOT_SAVED } from '../settingsErrors';
import { useSettingsTools } from '../settingsTools';

/** The translator's configuration, which the background page keeps, and what went wrong with it. */
export function useTranslateConfig() {
  const { vault } = useSettingsTools().account;
  const [config, setConfig] = useState<TranslateConfigView | null>(null);
  const [loadProblem, setLoadProblem] = useState('');
  const [saveProblem, setSaveProblem] = useState('');
  /** While some are under way, what is read is older than what the learner sees. */
  const changes = useRef(0);

  const load = useCallback(async () => {
    vault.reset();
    try {
      const stored = await translationRequests.configuration();
      // An answer that arrives during a save may lack its patch and would flip the control back
      // for a moment.
      if (changes.current === 0) setConfig(stored);
      setLoadProblem('');
    } catch (error) {
      console.warn('[Tessaline] 翻译设置读不到：', error);
      setLoadProblem(vault.failed() ? secureStorageMessage('translate') : TRANSLATION_NOT_READ);
    }
  }, [vault]);
  useEffect(() => {
    void load();
    // The study page has a switch for it, too.
    return translateStatusItem.watch(() => void load());
  }, [load]);

  async function save(patch: TranslatePatch) {
    setSaveProblem('');
    vault.reset();
    // The key is sent with the patch but left out of what is merged into the shown state.
    const { apiKey: _, ...shown } = patch;
    setConfig((now) => now && { ...now, ...shown });
    changes.current += 1;
    try {
      const stored = await translationRequests.configure({ patch });
      // Counted down before the check, so the last save to finish sets the state: with two under
      // way, the first answer finds 1 left and is passed over.
      changes.current -= 1;
      if (changes.current === 0) setConfig(stored);
    } catch (error) {
      console.warn('[Tessaline] 翻译设置没存上：', error);
      const reason = error instanceof Error && error.message;
      setSaveProblem(
        vault.failed()
          ? secureStorageMessage('translate')
          : reason
            ? `翻译设置没存上：${reason}`
            : TRANSLATION_NOT_SAVED,
      );
      changes.current -= 1;
      // The patch is on show already although it was not stored; reading again takes it back,
      // unless another save is still under way.
      void load();
    }
  }

  return { config, loadProblem, saveProblem, load, save };
}

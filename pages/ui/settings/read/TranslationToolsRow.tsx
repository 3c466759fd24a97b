/*
 * One row with two tools, a connection test and a cache clear, whose label doubles as the place
 * for their results. Both tools go through run, which blocks the buttons, shows the outcome and
 * frees them again.
 */
import { useState } from 'react';
import { translateUsageItem, translationRequests } from '../../../../src/translation';
import { Button, IconButton } from '../../kit';
import { SettingsRow } from '../rows';
import { TRANSLATIONS_NOT_CLEARED, TRANSLATOR_SILENT } from '../settingsErrors';
import { useStorageItem } from '../useStorageItem';
import { translationUsageText } from './translationUsageText';

/** What the translator did lately, and ways to try it out and to start afresh. */
export function TranslationToolsRow() {
  const usage = useStorageItem(translateUsageItem);
  const [message, setMessage] = useState('');
  const [isBusy, setIsBusy] = useState(false);

  // The work answers the text to show; if it throws, the error is logged and the given problem
  // text appears instead. Either way the buttons come back.
  async function run(work: () => Promise<string>, problem: string) {
    setIsBusy(true);
    try {
      setMessage(await work());
    } catch (error) {
      console.warn('[Tessaline] 翻译工具没做成：', error);
      setMessage(problem);
    } finally {
      setIsBusy(false);
    }
  }

  function test() {
    // Set before the request so that the wait is visible; run replaces it with the answer.
    setMessage('正在测试…');
    void run(async () => (await translationRequests.test()).message, TRANSLATOR_SILENT);
  }
  const clear = () =>
    run(async () => {
      await translationRequests.clearCache();
      return '翻译缓存已清除';
    }, TRANSLATIONS_NOT_CLEARED);

  // Usage figures fill the label while message is empty. After a tool has run, its result takes
  // their place.
  return (
    <SettingsRow mark="mtTools" isSub isNews label={message || translationUsageText(usage)}>
      <Button size="small" isOff={isBusy} onClick={test}>
        测试连接
      </Button>
      <IconButton
        size="small"
        icon="delete"
        label="清除翻译缓存"
        isOff={isBusy}
        onClick={() => void clear()}
      />
    </SettingsRow>
  );
}

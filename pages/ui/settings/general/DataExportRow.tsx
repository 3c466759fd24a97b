import { useState } from 'react';
import { listSavedLines, listSavedWords } from '../../../../src/saved';
import { SettingsButtonRow } from '../rows';
import { useSettingsTools } from '../settingsTools';

/** One file with everything that only this machine has. */
export function DataExportRow() {
  const { exportData } = useSettingsTools().bridge.reader;
  const [result, setResult] = useState('');
  const [isBusy, setIsBusy] = useState(false);

  async function run() {
    // An older success would make a failure look like one.
    setResult('');
    setIsBusy(true);
    try {
      const [lines, words] = await Promise.all([listSavedLines(), listSavedWords()]);
      if (await exportData(JSON.stringify({ lines, words }))) setResult('导出好了');
    } catch (error) {
      console.error('[Tessaline] 本机数据没导出成：', error);
      setResult('没导出成功，再试一次');
    } finally {
      setIsBusy(false);
    }
  }

  return (
    <SettingsButtonRow
      icon="file"
      label="导出本机数据"
      mark="exportData"
      title="这台电脑上收藏的句子和单词、订阅、听到哪"
      value={<span role="status">{result}</span>}
      isBusy={isBusy}
      onClick={() => void run()}
    />
  );
}

/*
 * Gathers the saved lines and words, hands them to the reader as one JSON text and shows the
 * outcome in the row.
 */
import { listSavedLines, listSavedWords } from '../../../../src/saved';
import { SettingsButtonRow } from '../rows';
import { useSettingsTools } from '../settingsTools';
import { useExport } from '../useExport';

/** One file with everything that only this machine has. */
export function DataExportRow() {
  const { exportData } = useSettingsTools().bridge.reader;
  const { result, isBusy, run } = useExport(async () => {
    // Both lists are read side by side, and if either fails nothing is exported.
    const [lines, words] = await Promise.all([listSavedLines(), listSavedWords()]);
    // A falsy answer gives an empty text instead of a success message.
    return (await exportData(JSON.stringify({ lines, words }))) ? '导出好了' : '';
  });
  return (
    <SettingsButtonRow
      icon="file"
      label="导出本机数据"
      mark="exportData"
      title="这台电脑上收藏的句子和单词、订阅、听到哪"
      value={<span role="status">{result}</span>}
      isBusy={isBusy}
      onClick={run}
    />
  );
}

/*
 * Shows the row that exports the saved words for Anki. A click starts the export through
 * `useExport`, whose result stands in the row as a status and whose `isBusy` turns the button off
 * meanwhile.
 */
import { ANKI_EXPORT_HELP, exportSavedWords } from '../../../../src/saved';
import { IconButton } from '../../kit';
import { listExplainedWords } from '../../stores/saved';
import { SettingsRow } from '../rows';
import { useSettingsTools } from '../settingsTools';
import { useExport } from '../useExport';

/** Saved words as flash cards for another program. */
export function AnkiExportRow() {
  const { saveText } = useSettingsTools().bridge.fs;
  // The date is made inside the callback, so it is the time of the export and not of the render.
  const { result, isBusy, run } = useExport(() =>
    exportSavedWords({ save: saveText, listWords: listExplainedWords, now: new Date() }),
  );
  return (
    <SettingsRow
      icon="words"
      label="导出到 Anki"
      mark="ankiExport"
      help={{
        question: '怎么导入 Anki',
        text: ANKI_EXPORT_HELP,
      }}
      value={<span role="status">{result}</span>}
    >
      <IconButton
        size="small"
        icon="download"
        label="收藏导出到 Anki"
        isOff={isBusy}
        onClick={run}
      />
    </SettingsRow>
  );
}

import { SettingsBlock } from '../rows';
import { ShortcutsSection } from '../shortcuts/ShortcutsSection';
import { AnkiExportRow } from './AnkiExportRow';

export const SaveGroup = () => (
  <>
    <ShortcutsSection />
    <SettingsBlock>
      <AnkiExportRow />
    </SettingsBlock>
  </>
);

import { SettingsBlock } from '../rows';
import { AnkiExportRow } from './AnkiExportRow';

export const SaveGroup = () => (
  <SettingsBlock>
    <AnkiExportRow />
  </SettingsBlock>
);

/*
 * Puts the chime and the shortcuts first, then the export in its own block.
 */
import { SettingsBlock } from '../rows';
import { ChimeAndShortcuts } from '../shortcuts/ChimeAndShortcuts';
import { AnkiExportRow } from './AnkiExportRow';

export const SaveGroup = () => (
  <>
    <ChimeAndShortcuts />
    <SettingsBlock>
      <AnkiExportRow />
    </SettingsBlock>
  </>
);

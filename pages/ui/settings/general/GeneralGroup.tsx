/*
 * Sets the order of the general settings, from the main switch down to the reset; only the export
 * row gets its block here.
 */
import { ResetAllRow } from '../resets/ResetAllRow';
import { SettingsBlock } from '../rows';
import { DataExportRow } from './DataExportRow';
import { OnOffAndLanguages } from './OnOffAndLanguages';
import { PanelTabsSection } from './PanelTabsSection';
import { RulesAndCachesSection } from './RulesAndCachesSection';

export const GeneralGroup = () => (
  <>
    <OnOffAndLanguages />
    <RulesAndCachesSection />
    <SettingsBlock>
      <DataExportRow />
    </SettingsBlock>
    <PanelTabsSection />
    <ResetAllRow />
  </>
);

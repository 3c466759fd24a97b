import { ResetAllRow } from '../resets/ResetAllRow';
import { SettingsBlock } from '../rows';
import { DataExportRow } from './DataExportRow';
import { GeneralSection } from './GeneralSection';
import { PanelTabsSection } from './PanelTabsSection';
import { RulesAndCachesSection } from './RulesAndCachesSection';

export const GeneralGroup = () => (
  <>
    <GeneralSection />
    <RulesAndCachesSection />
    <SettingsBlock>
      <DataExportRow />
    </SettingsBlock>
    <PanelTabsSection />
    <ResetAllRow />
  </>
);

import { ResetAllRow } from '../resets/ResetAllRow';
import { SettingsBlock } from '../rows';
import { DataExportRow } from './DataExportRow';
import { GeneralSection } from './GeneralSection';
import { PanelTabsSection } from './PanelTabsSection';
import { UpkeepSection } from './UpkeepSection';

export const GeneralGroup = () => (
  <>
    <GeneralSection />
    <UpkeepSection />
    <SettingsBlock>
      <DataExportRow />
    </SettingsBlock>
    <PanelTabsSection />
    <ResetAllRow />
  </>
);

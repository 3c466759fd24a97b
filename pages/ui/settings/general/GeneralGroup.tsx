import { GeneralSection } from './GeneralSection';
import { PanelTabsSection } from './PanelTabsSection';

export const GeneralGroup = () => (
  <>
    <GeneralSection />
    <PanelTabsSection />
  </>
);

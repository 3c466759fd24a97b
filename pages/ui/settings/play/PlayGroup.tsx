import { FlowEditor } from './FlowEditor';
import { PlaybackSection } from './PlaybackSection';

export const PlayGroup = () => (
  <>
    <PlaybackSection />
    <FlowEditor />
  </>
);

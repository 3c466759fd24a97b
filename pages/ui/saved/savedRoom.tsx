import { isOneOf } from '../../../src/outsideData/checks';
import { savedLineSourceUrl } from '../../../src/saved';
import type { AppFrame, Page, Room } from '../frame';
import { savedItems } from '../stores/saved';
import { SavedPage } from './SavedPage';
import { type SavedTools, SavedToolsProvider } from './savedTools';

/** What the learner keeps: to find it again, and to go back to it. */
export function savedRoom(frame: AppFrame): Room {
  const { bridge, opener, appearance, known, sync, tell, lineRun, share } = frame;
  const tools: SavedTools = {
    reader: bridge.reader,
    saveText: bridge.fs.saveText,
    appearance,
    known,
    sync,
    share,
    tell,
    listen: lineRun.listen,
    open(place) {
      const { platform, episodeId, ms, url } = place;
      if (opener.openLine(place)) return;
      const isVideo = isOneOf(['youtube', 'netflix'] as const, platform);
      const address = isVideo ? savedLineSourceUrl(platform, episodeId, ms) : url;
      if (address) bridge.openPage(address);
    },
  };
  // The lists can be long: they are read while nobody waits for them.
  requestIdleCallback(() => savedItems.subscribe(() => undefined));
  const page: Page<'saved'> = {
    name: 'saved',
    render: (_route, { lights, sidebar }) => (
      <SavedToolsProvider value={tools}>
        <SavedPage lights={lights} sidebar={sidebar} />
      </SavedToolsProvider>
    ),
  };
  return { pages: [page] };
}

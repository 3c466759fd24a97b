import type { SourcesOptions } from 'electron';
import { nativeImage } from './nativeImage';
import { record } from './records';
import { screen } from './screen';
import { askFor } from './systemPreferences';

/** Names the displays. Their pictures are empty: no page of a browser sees the desktop. */
export const desktopCapturer = {
  async getSources(options: SourcesOptions) {
    record('desktopCapturer.getSources', options);
    if (!askFor('screen')) throw new Error('Failed to get sources.');
    if (!options.types.includes('screen')) return [];
    return screen.getAllDisplays().map(({ id }, index) => ({
      id: `screen:${id}:0`,
      name: `Screen ${index + 1}`,
      display_id: String(id),
      thumbnail: nativeImage.createEmpty(),
      appIcon: null,
    }));
  },
};

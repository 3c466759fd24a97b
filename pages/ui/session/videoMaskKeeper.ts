/*
 * Passes the settings to the bar on refresh, and the bar's moves back into the settings. It does
 * not watch the settings itself, so its owner has to call refresh after a change. Where the host
 * offers no bar, refresh and close do nothing.
 */
import type { VideoMaskBox } from '../../../src/settings/videoMaskBox';
import type { SessionSettings } from './sessionSettings';
import type { Study } from './study';

/** Keeps the bar over burnt-in subtitles as the settings want it, and the settings as it is moved. */
export interface VideoMaskKeeper {
  refresh(): void;
  close(): void;
}

const asSettings = ({ x, y, width, height }: VideoMaskBox) => ({
  videoMaskX: x,
  videoMaskY: y,
  videoMaskWidth: width,
  videoMaskHeight: height,
});

export function createVideoMaskKeeper(
  { config, flash }: Pick<Study, 'config' | 'flash'>,
  settings: SessionSettings,
): VideoMaskKeeper {
  const mask = config.host.createVideoMask?.({
    onChange(box, isFinal) {
      // While the bar is being moved its box is only previewed; the final position is what gets
      // saved.
      if (isFinal) void settings.save(asSettings(box));
      else settings.preview(asSettings(box));
    },
    onClose() {
      flash('视频遮挡条：关');
      void settings.save({ videoMask: false });
    },
  });
  return {
    refresh() {
      const now = settings.get();
      // The box is passed even when the bar is off, so on and position change in one update.
      mask?.update({
        on: now.enabled && now.videoMask && config.isWatchPage(),
        x: now.videoMaskX,
        y: now.videoMaskY,
        width: now.videoMaskWidth,
        height: now.videoMaskHeight,
      });
    },
    close: () => mask?.destroy(),
  };
}

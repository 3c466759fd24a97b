/*
 * Lists the available picture qualities as menu items, marks the current one, and passes a choice
 * on before it tells the caller to finish.
 */
import { MenuDivider, MenuItem } from '../../kit';
import type { VideoQuality } from '../studyPageSource';

/**
 * Names for known level ids. An id that is not here is shown as it stands and kept out of
 * translation, so a new level still gets a usable item.
 */
const LABELS: Readonly<Record<string, string>> = {
  auto: '自动',
  tiny: '144p',
  small: '240p',
  medium: '360p',
  large: '480p',
  hd720: '720p',
  hd1080: '1080p',
  hd1440: '1440p',
  hd2160: '4K',
  highres: '8K',
};

interface QualityItemsProps {
  readonly quality: VideoQuality;
  readonly onDone: () => void;
}

/** The sizes of the picture, in a menu. */
export const QualityItems = ({ quality, onDone }: QualityItemsProps) => (
  // biome-ignore lint/a11y/useSemanticElements: no fields
  <div role="group" aria-label="清晰度">
    {quality.levels.map((level) => (
      <MenuItem
        key={level}
        isOn={level === quality.current}
        onClick={() => {
          // The choice goes first, since `onDone` may take this menu away.
          quality.pick(level);
          onDone();
        }}
      >
        {LABELS[level] ?? <span data-no-i18n="">{level}</span>}
      </MenuItem>
    ))}
    <MenuDivider />
  </div>
);

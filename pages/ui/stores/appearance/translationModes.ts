/*
 * Translates between the three stored flags for the native-language line and the one mode that a
 * choice list can offer, in both directions.
 */
import type { Settings } from '../../../../src/settings/allDefaults';
import type { Choice } from '../../kit';

export type SecondaryLineMode = 'off' | 'mask' | 'onPause' | 'always';

/** When the line in the native language shows, in the order of the choices. */
export const secondaryLineModes: readonly Choice<SecondaryLineMode>[] = [
  { value: 'off', label: '关' },
  { value: 'mask', label: '遮住' },
  {
    value: 'onPause',
    label: '仅暂停时显示',
    title: '播放时只显示原文字幕，暂停时显示当前对白的译文，继续播放后收起。',
  },
  { value: 'always', label: '一直显示' },
];

type SecondarySettings = Pick<Settings, 'showSecondary' | 'maskSecondary' | 'zhOnPause'>;

/**
 * The order of the checks decides: a hidden line is 'off' whatever the other flags say, and
 * masking wins over pausing.
 */
export function secondaryModeOf(settings: SecondarySettings): SecondaryLineMode {
  if (!settings.showSecondary) return 'off';
  if (settings.maskSecondary) return 'mask';
  return settings.zhOnPause ? 'onPause' : 'always';
}

/**
 * Sets all three flags, so none is left over from the mode before: 'onPause' gives true, false,
 * true, which secondaryModeOf reads back as 'onPause'.
 */
export const secondaryModePatch = (mode: SecondaryLineMode): SecondarySettings => ({
  showSecondary: mode !== 'off',
  maskSecondary: mode === 'mask',
  zhOnPause: mode === 'onPause',
});

/*
 * Maps three stored flags to one mode and back, so that they can be offered as a single choice.
 */
import type { Settings } from '../../../../src/settings/settings';

/** When the line in the native language shows, in the order of the choices. */
export const secondaryLineModes = [
  { id: 'off', label: '关' },
  { id: 'mask', label: '遮住' },
  {
    id: 'onPause',
    label: '仅暂停时显示',
    help: '播放时只显示原文字幕，暂停时显示当前对白的译文，继续播放后收起。',
  },
  { id: 'always', label: '一直显示' },
] as const;

export type SecondaryLineMode = (typeof secondaryLineModes)[number]['id'];

type SecondarySettings = Pick<Settings, 'showSecondary' | 'maskSecondary' | 'zhOnPause'>;

/**
 * The order decides where several flags are set: hidden beats masked, and masked beats
 * `zhOnPause`.
 */
export function secondaryModeOf(settings: SecondarySettings): SecondaryLineMode {
  if (!settings.showSecondary) return 'off';
  if (settings.maskSecondary) return 'mask';
  return settings.zhOnPause ? 'onPause' : 'always';
}

/**
 * Sets all three flags, so none is left over from the mode before.
 */
export const secondaryModePatch = (mode: SecondaryLineMode): SecondarySettings => ({
  showSecondary: mode !== 'off',
  maskSecondary: mode === 'mask',
  zhOnPause: mode === 'onPause',
});

/*
 * Draws the rows for subtitles on and below the picture: text size, height of the bar, strength of
 * the background and the switch for the mask. Most values go to the settings record, but the
 * background belongs to floatSettings, which FloatingBackgrounds edits too. Its slider therefore
 * reads that record and writes to both.
 */
import { BACKGROUND_OPACITY } from '../../../../src/settings/choices/brightnessAndOpacityRanges';
import {
  BAR_PERCENTS,
  barPercentOf,
  fontVwOfFraction,
} from '../../../../src/settings/choices/subtitleBarHeight';
import { PICTURE_SUBTITLE_SIZES } from '../../../../src/settings/choices/textSizeRanges';
import { useObservable } from '../../kit';
import type { FloatBackground } from '../../stores/appearance';
import { SettingsBlock, SettingsSliderRow, SettingsSwitchRow } from '../rows';
import { useSetting, useSettingsTools } from '../settingsTools';

/**
 * Keeps kind and alpha in step, so that a background at 0 is "none" and one above 0 is visible.
 */
function withOpacity(bg: FloatBackground, alpha: number): FloatBackground {
  if (alpha === 0) return { ...bg, alpha, kind: 'none' };
  // From none, 0.3 gives a solid background, while glass stays glass. Glass that was slid down to
  // 0 has become none, so sliding up again gives solid.
  return { ...bg, alpha, kind: bg.kind === 'none' ? 'solid' : bg.kind };
}

/** The line inside the picture, the height of its place below, and what hides burnt-in lines. */
export function OverPictureRows() {
  const { settings, floatSettings } = useSettingsTools();
  const insideScale = useSetting('insideScale');
  const videoMask = useSetting('videoMask');
  const bg = useObservable(floatSettings, (float) => float.bg);
  // The setting isn't stored as a percentage. It is converted for the slider here and back on a
  // change, where 20 is passed on as the fraction 0.2.
  const barHeight = barPercentOf(useSetting('fontVw'));
  return (
    <SettingsBlock>
      <SettingsSliderRow
        label="画面内字幕大小"
        mark="insideScale"
        help="影院里叠在画面上的字幕大小：画面高 × 4% 再乘这个数"
        value={insideScale}
        {...PICTURE_SUBTITLE_SIZES}
        onChange={(value) => settings.save({ insideScale: value })}
      />
      <SettingsSliderRow
        label="字幕栏高度"
        mark="fontVw"
        help="画面外那条字幕栏占窗口高度的比例；拉高时字号也跟着大一点"
        value={barHeight}
        {...BAR_PERCENTS}
        step={1}
        text={`${barHeight}%`}
        onChange={(percent) => settings.save({ fontVw: fontVwOfFraction(percent / 100) })}
      />
      <SettingsSliderRow
        label="画面内底色"
        mark="insideBg"
        help="影院里每行字幕底下那块底色的深浅：0% 全透明，100% 不透明；颜色、磨砂在下面「悬浮字幕」里换"
        value={bg.kind === 'none' ? 0 : bg.alpha}
        {...BACKGROUND_OPACITY}
        onChange={(alpha) => {
          // This is the value the slider shows, so it has to be written for the handle to follow.
          // Color is kept.
          floatSettings.set({ bg: withOpacity(bg, alpha) });
          // The settings record gets the bare number, without kind or color.
          settings.save({ insideBg: alpha });
        }}
      />
      <SettingsSwitchRow
        label="视频遮挡条"
        mark="videoMask"
        help="在画面上盖一条模糊的横条，挡住视频里烧进去的硬字幕；只挡画面，不动字幕区。打开后直接在画面上拖：按住中间拖位置，拖边缘调宽高，右上角的 ✕ 随时关掉"
        isOn={videoMask}
        onFlip={() => settings.save({ videoMask: !videoMask })}
      />
    </SettingsBlock>
  );
}

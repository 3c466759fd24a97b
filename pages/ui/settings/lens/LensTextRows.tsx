/*
 * Draws the controls for font, sizes, kanji tone and translation in the lens. Values come from the
 * settings and each control saves only its own field. A slider may call `save` many times in one
 * drag: the value shows at once, while the writes behind it are throttled.
 */
import { LENS_KANJI_BRIGHTNESS } from '../../../../src/settings/choices/brightnessAndOpacityRanges';
import { LENS_KANA_PX, LENS_KANJI_SIZES } from '../../../../src/settings/choices/textSizeRanges';
import { Segmented } from '../../kit';
import { SettingsRow, SettingsSliderRow, SettingsSwitchRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';

/**
 * `as const` keeps the values as literal types, so a chosen font can be saved without a guard.
 */
const FONTS = [
  { value: 'mincho', label: '明朝体' },
  { value: 'gothic', label: '黑体' },
] as const;

/**
 * Offered only while the translation is on. Switching that off saves just its own flag, so the
 * chosen layout is still there afterwards.
 */
const LAYOUTS = [
  { value: 'block', label: '整段在下' },
  { value: 'sentence', label: '逐句穿插' },
] as const;

/** How text in the lens reads. */
export function LensTextRows() {
  const { save } = useSettingsTools().settings;
  const settings = useSettings();
  // `cvKanaPx` may be a fraction: 11.6 reads as 12px, but the slider still gets 11.6.
  const { cvFont, cvKanaPx, cvKanjiScale, cvKanjiTone, cvTranslate, cvTranslateLayout } = settings;
  return (
    <>
      <SettingsRow isSub label="字体" mark="cvFont">
        <Segmented
          label="字体"
          choices={FONTS}
          value={cvFont}
          onChoose={(font) => save({ cvFont: font })}
        />
      </SettingsRow>
      <SettingsSliderRow
        isSub
        label="读音字号"
        mark="cvKanaPx"
        value={cvKanaPx}
        {...LENS_KANA_PX}
        text={`${Math.round(cvKanaPx)}px`}
        onChange={(px) => save({ cvKanaPx: px })}
      />
      <SettingsSliderRow
        isSub
        label="汉字大小"
        mark="cvKanjiScale"
        value={cvKanjiScale}
        {...LENS_KANJI_SIZES}
        onChange={(scale) => save({ cvKanjiScale: scale })}
      />
      <SettingsSliderRow
        isSub
        label="汉字深浅"
        mark="cvKanjiTone"
        value={cvKanjiTone}
        {...LENS_KANJI_BRIGHTNESS}
        onChange={(tone) => save({ cvKanjiTone: tone })}
      />
      <SettingsSwitchRow
        isSub
        label="显示机翻"
        mark="cvTranslate"
        isOn={cvTranslate}
        onFlip={() => save({ cvTranslate: !cvTranslate })}
      />
      {cvTranslate && (
        <SettingsRow isSub isStacked label="机翻排法" mark="cvTranslateLayout">
          <Segmented
            label="机翻排法"
            choices={LAYOUTS}
            value={cvTranslateLayout}
            onChoose={(layout) => save({ cvTranslateLayout: layout })}
          />
        </SettingsRow>
      )}
    </>
  );
}

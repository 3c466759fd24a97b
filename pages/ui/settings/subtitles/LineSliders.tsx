/*
 * Draws one slider for each size or brightness of a subtitle line, from one of two lists picked by
 * the language studied. An entry's id is the key of the setting, so LineSlider can read, save and
 * mark any row without knowing which it is.
 */
import {
  LOWER_ROW_BRIGHTNESS,
  TRANSLATION_BRIGHTNESS,
  UPPER_ROW_BRIGHTNESS,
} from '../../../../src/settings/choices/brightnessAndOpacityRanges';
import { ROWS_ABOVE, ROWS_BELOW } from '../../../../src/settings/choices/textSizeRanges';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { useStudyLang } from '../../kit';
import { SettingsBlock, SettingsSliderRow } from '../rows';
import { useSetting, useSettingsTools } from '../settingsTools';

/**
 * Shared by both lists, as a translation is shown whatever the language.
 */
const TRANSLATION = {
  id: 'toneSecondary',
  label: '译文亮度',
  ...TRANSLATION_BRIGHTNESS,
  help: '中文那行有多亮',
} as const;

/**
 * Drawn in this order. The id toneTop is in the other list too, so both languages change the same
 * stored value under different labels.
 */
const JAPANESE = [
  {
    id: 'kanaScale',
    label: '日文上行大小',
    ...ROWS_ABOVE,
    help: '字幕上面那行（假名）的大小；注音关掉时这行是原文，也跟它走',
  },
  {
    id: 'bottomScale',
    label: '日文下行大小',
    ...ROWS_BELOW,
    help: '字幕下面那行（汉字、片假名词的英文）的大小；练习、听写里也跟着变',
  },
  {
    id: 'toneTop',
    label: '日文上行亮度',
    ...UPPER_ROW_BRIGHTNESS,
    help: '字幕上面那行有多亮；100% 是白字，往下越来越淡',
  },
  {
    id: 'toneBottom',
    label: '日文下行亮度',
    ...LOWER_ROW_BRIGHTNESS,
    help: '字幕下面那行有多亮；调到 0 平时看不见，念到的词照样亮',
  },
  TRANSLATION,
] as const;

/** Other languages have one row. */
const GENERIC = [
  { id: 'toneTop', label: '原文亮度', ...UPPER_ROW_BRIGHTNESS },
  TRANSLATION,
] as const;

/** Size and strength of the rows of a line. */
export const LineSliders = () => (
  <SettingsBlock>
    {(isJapanese(useStudyLang()) ? JAPANESE : GENERIC).map((slider) => (
      <LineSlider key={slider.id} {...slider} />
    ))}
  </SettingsBlock>
);

/**
 * A component of its own, so that each slider calls its hooks a fixed number of times although the
 * lists have five and two entries. The step of 0.05 comes after the spread and wins over a step in
 * the range.
 */
function LineSlider({ id, ...row }: (typeof JAPANESE | typeof GENERIC)[number]) {
  const { save } = useSettingsTools().settings;
  return (
    <SettingsSliderRow
      {...row}
      mark={id}
      step={0.05}
      value={useSetting(id)}
      onChange={(value) => save({ [id]: value })}
    />
  );
}

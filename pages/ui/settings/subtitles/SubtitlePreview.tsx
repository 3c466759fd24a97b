import { memo, useMemo } from 'react';
import { localize } from '../../../../src/i18n';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import { categoryColors, currentRules } from '../../../../src/text/rules';
import { useUiLang } from '../../kit';
import { displayOf } from '../../session';
import type { LineDisplay } from '../../stores/study';
import { StudiedLine, sampleLine, subtitleBarStyle, Translation } from '../../study';
import { Sample } from '../sample/Sample';
import { useSettings } from '../settingsTools';

const BASE_SIZE = 30;

// no-i18n: study material to look at
const LINE = sampleLine('きょう/今日 は いい/良い てんき/天気 です/です ね', {
  groups: [0, 0, 1, 2, 2, 2],
  marked: { text: '良い', cat: 'shukuyaku' },
});
const TRANSLATION = '今天天气真好';

/** Its tones and sizes come from around it, so that it need not be drawn anew for them. */
const SampleLine = memo(function SampleLine({
  twoRows,
  ...sentence
}: LineDisplay['sentence'] & { readonly twoRows: boolean }) {
  const colors = useMemo(() => categoryColors(currentRules()), []);
  const display = { sentence, reserve: { twoRows, secondary: true }, colors };
  return <StudiedLine analysis={LINE} display={display} lit={sentence.sense === false ? -1 : 0} />;
});

/** A line as the study page would draw it now. */
export function SubtitlePreview() {
  const settings = useSettings();
  const display = displayOf(settings, langPackOf('ja'), { isSignedIn: true, isTyping: false });
  const { kanaScale, bottomScale, ...sentence } = display.sentence;
  useUiLang();
  return (
    <Sample label="字幕预览" style={subtitleBarStyle(display, BASE_SIZE)}>
      {settings.showPrimary && <SampleLine {...sentence} twoRows={display.reserve.twoRows} />}
      <Translation text={localize(TRANSLATION)} />
    </Sample>
  );
}

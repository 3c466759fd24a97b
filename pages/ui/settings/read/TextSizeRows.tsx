/*
 * Shows the text size row and, for Japanese only, the row for kanji brightness. The rows read the
 * store for the values beside their labels, while the sliders are handed the same store and no
 * values or handlers, so both sides meet in the store alone.
 */
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { useObservable, useStudyLang } from '../../kit';
import type { AppearanceStore } from '../../stores/appearance';
import { KanjiSlider, TextSizeSlider, textSizeName } from '../../study';
import { SettingsRow } from '../rows';

interface ReadingLookRowsProps {
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe' | 'set'>;
}

/** How large study texts are, and how bright their written forms. */
export function TextSizeRows({ appearance }: ReadingLookRowsProps) {
  const level = useObservable(appearance, (value) => value.level);
  // Read even when the row is hidden, since hooks must run in the same order at each render.
  const kanji = useObservable(appearance, (value) => value.kanji);
  // Picks the wording of the size label as well as the second row.
  const hasKanji = isJapanese(useStudyLang());
  const sizeLabel = hasKanji ? '日文字号' : '原文字号';
  // One text for the row and its slider, so both carry the same name.
  const kanjiLabel = '读过的汉字亮度';
  return (
    <>
      <SettingsRow
        isStacked
        icon="letterCase"
        label={sizeLabel}
        mark="readSize"
        value={textSizeName(level)}
      >
        <TextSizeSlider label={sizeLabel} appearance={appearance} />
      </SettingsRow>
      {hasKanji && (
        <SettingsRow isStacked icon="kana" label={kanjiLabel} mark="readKanji" value={`${kanji}%`}>
          <KanjiSlider label={kanjiLabel} appearance={appearance} />
        </SettingsRow>
      )}
    </>
  );
}

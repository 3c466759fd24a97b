/*
 * Draws the switches for what a subtitle line shows, each bound to one key of the settings record.
 * Learners of other languages get the first switch alone; those of Japanese also get the ones for
 * readings, English words and colloquial marks. Some of these depend on another switch and name it
 * through "needs". Turning that one off saves only its own key, so the dependent settings keep
 * their values.
 */
import { SettingsBlock, SettingsSwitchRow } from '../rows';
import { useSetting, useSettingsTools } from '../settingsTools';

/**
 * This label and the next also serve as the text of "needs", so a row names the switch exactly as
 * the learner sees it.
 */
const SECOND_ROW = '显示第二行的汉字和英文';
const ENGLISH = '片假名配英文';

/** What there is to see of a line. */
export function RowsAndMarksShown({ isJapanese }: { readonly isJapanese: boolean }) {
  const { save } = useSettingsTools().settings;
  const showPrimary = useSetting('showPrimary');
  // The Japanese settings are read for other languages too, because hooks can't be called
  // conditionally.
  const kanji = useSetting('kanji');
  const furigana = useSetting('furigana');
  const katakanaEnglish = useSetting('katakanaEnglish');
  const katakanaGoogle = useSetting('katakanaGoogle');
  const colloquial = useSetting('colloquial');
  // The label of the switch to turn on first, or undefined when the second row is shown. Furigana
  // and the English words use it as it is. The Google row checks it first and its parent second:
  // with kanji off it names the second row, and with kanji on but katakanaEnglish off it names the
  // English switch. The colloquial line needs neither.
  const secondRow = kanji ? undefined : SECOND_ROW;
  return (
    <SettingsBlock>
      <SettingsSwitchRow
        label={isJapanese ? '显示日文' : '显示原文'}
        mark="showPrimary"
        help={
          isJapanese
            ? '关掉后字幕只留译文；没登录时日文照样显示'
            : '关掉后字幕只留译文；没登录时原文照样显示'
        }
        isOn={showPrimary}
        onFlip={() => save({ showPrimary: !showPrimary })}
      />
      {isJapanese && (
        <>
          <SettingsSwitchRow
            label={SECOND_ROW}
            mark="kanjiLine"
            help="关掉后日文只留一行：汉字词显示读音、片假名词显示原文，片假名的英文也不再显示；这时「注音」不起作用"
            isOn={kanji}
            onFlip={() => save({ kanji: !kanji })}
          />
          <SettingsSwitchRow
            label="注音"
            mark="furigana"
            help="词块上面那行假名。关掉后汉字词只留原文一行"
            needs={secondRow}
            isOn={furigana}
            onFlip={() => save({ furigana: !furigana })}
          />
          <SettingsSwitchRow
            label={ENGLISH}
            mark="katakanaEnglish"
            help="片假名词下面写它的英文原词"
            needs={secondRow}
            isOn={katakanaEnglish}
            onFlip={() => save({ katakanaEnglish: !katakanaEnglish })}
          />
          <SettingsSwitchRow
            isSub
            label="查不到的片假名问 Google"
            mark="katakanaGoogle"
            help="词表里没有的片假名词（新造词、外国人名），把这个词发给 Google 翻译查英文，不带句子；结果存在本机，同一个词不再发送。关掉后这些词只显示片假名"
            needs={secondRow ?? (katakanaEnglish ? undefined : ENGLISH)}
            isOn={katakanaGoogle}
            onFlip={() => save({ katakanaGoogle: !katakanaGoogle })}
          />
          <SettingsSwitchRow
            label="口语点线"
            mark="colloquial"
            help="口语点在词块下面画一条类别色的点线；关掉后字幕不再标口语点"
            isOn={colloquial}
            onFlip={() => save({ colloquial: !colloquial })}
          />
        </>
      )}
    </SettingsBlock>
  );
}

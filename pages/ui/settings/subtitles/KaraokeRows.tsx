/*
 * Draws the karaoke switch and, under it, the choice of how words light up. Both are read from the
 * settings record and saved there one key at a time. With karaoke off, the second row is told
 * which switch it needs, and the stored mode is left as it is.
 */
import { Segmented } from '../../kit';
import { SettingsBlock, SettingsRow, SettingsSwitchRow } from '../rows';
import { useSetting, useSettingsTools } from '../settingsTools';

/**
 * The values offered and saved. A stored mode other than "word" is shown as "focus" and stays
 * stored until the learner chooses.
 */
const MODES = [
  { value: 'focus', label: '意群 · 只亮当前组' },
  { value: 'word', label: '逐词' },
] as const;

/**
 * Used twice: as the label of the switch and as the name the mode row gives for what it needs.
 */
const KARAOKE = '卡拉OK 高亮';
const MODE = '高亮方式';

/** What lights up while it is said. */
export function KaraokeRows() {
  const { save } = useSettingsTools().settings;
  const karaoke = useSetting('karaoke');
  const karaokeMode = useSetting('karaokeMode');
  return (
    <SettingsBlock>
      <SettingsSwitchRow
        label={KARAOKE}
        mark="karaoke"
        help="念到的词盖一块浅白；关掉后不标当前词"
        isOn={karaoke}
        onFlip={() => save({ karaoke: !karaoke })}
      />
      <SettingsRow
        isSub
        isStacked
        label={MODE}
        mark="karaokeMode"
        needs={karaoke ? undefined : KARAOKE}
        help={{
          question: `${MODE}是什么`,
          text: '意群：念到的一组词一起亮，一块浅白从一组滑到下一组。逐词：一个词一个词亮',
        }}
      >
        <Segmented<(typeof MODES)[number]['value']>
          label={MODE}
          choices={MODES}
          // `group`, an older mode in green, lights the same groups of words.
          value={karaokeMode === 'word' ? 'word' : 'focus'}
          onChoose={(mode) => save({ karaokeMode: mode })}
        />
      </SettingsRow>
    </SettingsBlock>
  );
}

/*
 * Shows the playback settings in three blocks and stores each choice as soon as it is made. Values
 * come from two places: repeat, pause, speed and the days to keep recordings from the settings,
 * the progress bar and context lines from the appearance store. The rows keep no copies; they show
 * what these stores report and write the next value back. Changing how long recordings stay is the
 * one choice with a follow-up step, a clean-up through the bridge.
 */
import type { Settings } from '../../../../src/settings/allDefaults';
import { TAKE_DAYS, TAKE_DAYS_LABELS } from '../../../../src/settings/choices/recordingsKept';
import { type RepeatCount, speedLabel } from '../../../../src/settings/choices/speedAndRepeat';
import { saveSettings } from '../../../../src/settings/settingsStore';
import { Segmented, useObservable } from '../../kit';
import { RepeatChoice, SpeedChoice } from '../../study';
import { SettingsBlock, SettingsPickerRow, SettingsRow, SettingsSwitchRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';

/**
 * Marked as const so that each value keeps its literal type and can be passed to appearance.set as
 * it is.
 */
const PROGRESS = [
  { value: 'bar', label: '普通' },
  { value: 'ticks', label: '整集刻度' },
] as const;

/**
 * Follows the order of TAKE_DAYS; the labels are looked up by the number of days.
 */
const KEPT_DAYS = TAKE_DAYS.map((days) => ({ value: days, label: TAKE_DAYS_LABELS[days] }));

/**
 * The count is either the word loop or a number: loop reads 一直, while 3 would read 3 遍.
 */
const countText = (count: RepeatCount) => (count === 'loop' ? '一直' : `${count} 遍`);

/** How lines repeat, pause and play. */
export function RepeatPauseAndSpeed() {
  const { bridge, settings, appearance } = useSettingsTools();
  const { save } = settings;
  const { repeat, repeatCount, autoPause, speed, shadowKeepDays } = useSettings();
  // Read through useObservable, so the switch and the choice below are drawn again when the
  // appearance changes elsewhere.
  const { progress, context } = useObservable(appearance);

  // Uses saveSettings rather than save from the tools, because the clean-up has to wait until the
  // new number of days is stored.
  async function keepTakes(days: Settings['shadowKeepDays']) {
    // Choosing the current value again neither writes nor starts a clean-up.
    if (days === shadowKeepDays) return;
    try {
      // Must come before the clean-up, which is given no number of days. If storing fails, the
      // jump to catch skips the clean-up, so no recordings are removed for a choice that was not
      // kept.
      await saveSettings({ shadowKeepDays: days });
      // Those that are too old by now go at once.
      await bridge.shadow.clean();
    } catch (error) {
      // Failures of either call end here, so the promise given to onChoose does not reject.
      console.error('[Tessaline] 跟读录音的保留天数没改成：', error);
    }
  }

  // Switches write the opposite of the value they were drawn with. Pickers get a close function
  // and decide themselves when the popup goes away.
  return (
    <>
      <SettingsBlock>
        <SettingsSwitchRow
          icon="repeat"
          label="复读"
          mark="repeat"
          isOn={repeat}
          onFlip={() => save({ repeat: !repeat })}
        />
        <SettingsPickerRow
          icon="count"
          label="复读遍数"
          mark="repeatCount"
          value={countText(repeatCount)}
          popup={(close) => (
            <RepeatChoice
              selected={repeatCount}
              isAutoPaused={autoPause}
              onPick={(count) => {
                save({ repeatCount: count });
                // A picked count is final, so the popup closes at once.
                close();
              }}
            />
          )}
        />
        <SettingsSwitchRow
          icon="pause"
          label="自动暂停"
          mark="autoPause"
          isOn={autoPause}
          onFlip={() => save({ autoPause: !autoPause })}
        />
        <SettingsPickerRow
          isMono
          icon="speed"
          label="速度"
          mark="speed"
          value={speedLabel(speed)}
          popup={(close) => (
            <SpeedChoice
              selected={speed}
              name="速度"
              onSlide={(value) => save({ speed: value })}
              onPick={(value) => {
                // A pick both saves and closes. onSlide above saves without closing, so the popup
                // stays open while the slider is being moved.
                save({ speed: value });
                close();
              }}
            />
          )}
        />
      </SettingsBlock>
      <SettingsBlock>
        <SettingsRow icon="options" label="进度条" mark="progress">
          <Segmented
            label="进度条"
            choices={PROGRESS}
            value={progress}
            onChoose={(value) => appearance.set({ progress: value })}
          />
        </SettingsRow>
        <SettingsSwitchRow
          icon="cues"
          label="前后文"
          mark="context"
          isOn={context}
          onFlip={() => appearance.set({ context: !context })}
        />
      </SettingsBlock>
      <SettingsBlock>
        <SettingsRow
          isStacked
          icon="mic"
          label="跟读录音保留"
          mark="shadowKeep"
          help={{
            question: '录音存在哪',
            text: '只存在这台电脑上，不上传、不同步；按录的时间算，到期自动删',
          }}
        >
          <Segmented
            label="跟读录音保留"
            choices={KEPT_DAYS}
            value={shadowKeepDays}
            onChoose={keepTakes}
          />
        </SettingsRow>
      </SettingsBlock>
    </>
  );
}

/*
 * Shows two settings for videos, both read from the appearance store and written back to it at
 * once. Each handler passes only the field it changes, and the row components get their values
 * from the store, with no state kept here.
 */
import { Segmented, Switch, useObservable } from '../../kit';
import { SettingsBlock, SettingsRow } from '../rows';
import { useSettingsTools } from '../settingsTools';

/**
 * The constant assertion keeps the values as the literals sub and mt rather than plain strings.
 */
const SOURCES = [
  { value: 'sub', label: '先用字幕的' },
  { value: 'mt', label: '都用机翻' },
] as const;

/** Videos of the video site. */
export function VideoGroup() {
  const { appearance } = useSettingsTools();
  const { subZh, hideMembers } = useObservable(appearance);
  const label = '字幕里的中文';
  return (
    <SettingsBlock>
      <SettingsRow
        isStacked
        icon="translate"
        label={label}
        mark="subZh"
        help={{
          question: '先用字幕的是什么意思',
          text: '字幕里带中文就直接用，没有才机翻。',
        }}
      >
        <Segmented
          label={label}
          choices={SOURCES}
          value={subZh}
          onChoose={(source) => appearance.set({ subZh: source })}
        />
      </SettingsRow>
      <SettingsRow
        icon="video"
        label="隐藏会员限定的视频"
        mark="hideMembers"
        help={{
          question: '会员限定是什么',
          text: '只有这个频道的会员能看，没加入会员放不了',
        }}
      >
        <Switch
          label="隐藏会员限定的视频"
          isOn={hideMembers}
          onFlip={() => appearance.set({ hideMembers: !hideMembers })}
        />
      </SettingsRow>
    </SettingsBlock>
  );
}

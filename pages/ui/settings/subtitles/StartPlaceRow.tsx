/*
 * Lets the user choose where subtitles stand at the start, and tells when that choice could not be
 * stored. The value shown comes only from useStorageItem, while a choice goes straight to the
 * stored item, so the control has no copy of its own to keep in step.
 */
import { useState } from 'react';
import type { CinemaDefault } from '../../../../src/settings/allDefaults';
import { Segmented } from '../../kit';
import { cinemaDefault } from '../../stores/subtitlePlace';
import { SettingsBlock, SettingsNote, SettingsRow } from '../rows';
import { NOT_SAVED } from '../settingsErrors';
import { useStorageItem } from '../useStorageItem';

const PLACES = [
  { value: 'last', label: '上次的' },
  { value: 'below', label: '画面外' },
  { value: 'overlay', label: '画面内' },
] as const satisfies readonly { value: CinemaDefault; label: string }[];

/** Where subtitles stand when the application starts. */
export function StartPlaceRow() {
  const place = useStorageItem(cinemaDefault);
  const [hasFailed, setHasFailed] = useState(false);
  async function choose(next: CinemaDefault) {
    try {
      // The note goes away only after a write that succeeded, so a second failure in a row leaves
      // it standing.
      await cinemaDefault.setValue(next);
      setHasFailed(false);
    } catch (error) {
      console.error('[Tessaline] 默认字幕位置没存上：', error);
      setHasFailed(true);
    }
  }
  const label = '默认字幕位置';
  return (
    <SettingsBlock>
      <SettingsRow
        isStacked
        label={label}
        mark="cinemaDefault"
        help={{
          question: `${label}是什么`,
          text: '下次打开 App 时字幕从哪里开始：画面外是画面下面那条字幕区，画面内是影院。播放时按 U 随时切换',
        }}
      >
        <Segmented label={label} choices={PLACES} value={place} onChoose={choose} />
      </SettingsRow>
      {hasFailed && <SettingsNote isProblem>{NOT_SAVED}</SettingsNote>}
    </SettingsBlock>
  );
}

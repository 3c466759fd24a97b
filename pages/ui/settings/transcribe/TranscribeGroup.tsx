/*
 * Shows the settings for transcription and holds the measured use of the disk. Settings are read
 * from transcribing and saved back one field at a time, while usage is asked of the bridge when
 * the group appears, when the sheet is opened and after a new limit was applied there. The sheet
 * gets both usage and the function that renews it, so the row and the sheet show the same numbers.
 */
import { useCallback, useEffect, useState } from 'react';
import type { StorageUse } from '../../../../src/reader/records';
import { TRANSCRIBE_DEFAULTS } from '../../../../src/settings/allDefaults';
import { LANG_PACKS } from '../../../../src/settings/languagesToStudy';
import { PREPARED_HELP } from '../../../../src/transcription/automaticDownloadsAndTranscripts';
import { formatBytes, Select, type SelectOption, useObservable } from '../../kit';
import {
  SettingsBlock,
  SettingsButtonRow,
  SettingsNote,
  SettingsRow,
  SettingsSwitchRow,
} from '../rows';
import { useSettingsTools } from '../settingsTools';
import { StorageSheet } from './StorageSheet';

const LANGUAGES: readonly SelectOption[] = [
  { value: 'auto', label: '自动' },
  ...LANG_PACKS.map(({ id, label }) => ({ value: id, label })),
];

/** How recordings get their subtitles, and how much room that may take. */
export function TranscribeGroup() {
  const { bridge, transcribing } = useSettingsTools();
  // The defaults stand in as long as the store has no value to give.
  const settings = useObservable(transcribing) ?? TRANSCRIBE_DEFAULTS;
  const { transcribeLanguage, autoPrep, powerOnly } = settings;
  // Null until a first measurement succeeds: the row then shows no size and the sheet stays away.
  // A later failure leaves the last numbers in place.
  const [usage, setUsage] = useState<StorageUse | null>(null);
  const [isStorageOpen, setIsStorageOpen] = useState(false);
  // Passes a failure on, which the sheet needs to show its note. It must stay the same function
  // between renders: a new one would run the effect below again, and each usage it set would start
  // the next measurement.
  const measure = useCallback(async () => setUsage(await bridge.reader.storage()), [bridge]);
  // For callers that do not wait: a failure is logged and goes no further.
  const tryToMeasure = useCallback(
    () => void measure().catch((error) => console.warn('[Tessaline] 存储用量读不到：', error)),
    [measure],
  );
  useEffect(tryToMeasure, [tryToMeasure]);

  // A known usage opens the sheet at once, with numbers that are then renewed. If the first
  // measurement failed, the click tries again and the sheet appears when that succeeds.
  function openStorage() {
    setIsStorageOpen(true); // as soon as its use is known
    tryToMeasure(); // episodes may have come and gone meanwhile
  }

  return (
    <>
      <SettingsBlock>
        <SettingsRow
          icon="mic"
          label="转写方式"
          mark="transcribeEngine"
          value={<span title="用这台电脑的算力，免费，音频不上传">本地模型</span>}
        />
        <SettingsRow
          icon="computer"
          label="本地模型"
          mark="transcribeModel"
          isStacked
          help={{
            question: '本地模型是什么',
            text: '在这台电脑上转写，免费、不限次数，音频不上传。第一次转某种语言时下载它用的模型，只下一次。泰语、越南语、阿拉伯语、印地语暂不支持本地转写',
          }}
        >
          <SettingsNote>免费。转写时会占用电脑性能。</SettingsNote>
        </SettingsRow>
        <SettingsRow
          icon="web"
          label="转写语言"
          mark="transcribeLanguage"
          help={{
            question: '自动按什么转',
            text: '播客按节目自己写的语言转，本地文件和 YouTube 按目标语言转',
          }}
        >
          <Select
            label="转写语言"
            options={LANGUAGES}
            value={transcribeLanguage}
            onChoose={(id) => transcribing.save({ transcribeLanguage: id })}
          />
        </SettingsRow>
      </SettingsBlock>
      <SettingsBlock>
        <SettingsSwitchRow
          icon="download"
          label="自动准备新内容"
          mark="autoPrep"
          help={PREPARED_HELP}
          isOn={autoPrep}
          onFlip={() => transcribing.save({ autoPrep: !autoPrep })}
        />
        <SettingsSwitchRow
          icon="power"
          label="只在接上电源时转写"
          mark="powerOnly"
          isOn={powerOnly}
          onFlip={() => transcribing.save({ powerOnly: !powerOnly })}
        />
      </SettingsBlock>
      <SettingsBlock>
        <SettingsButtonRow
          icon="data"
          label="存储"
          mark="storage"
          value={usage && formatBytes(usage.audio + usage.text)}
          end="chev"
          hasDialog
          onClick={openStorage}
        />
      </SettingsBlock>
      {isStorageOpen && usage && (
        <StorageSheet usage={usage} measure={measure} onClose={() => setIsStorageOpen(false)} />
      )}
    </>
  );
}

/*
 * Shows how much audio and text take of the disk, and changes the limit for the audio. A chosen
 * limit that the audio already fits is applied at once; a smaller one waits in asked, which turns
 * the sheet's buttons into a question. Applying saves, trims and then measures through the parent,
 * whose new usage comes back as a prop and moves the control. The switch for finished episodes
 * saves on its own, apart from this path.
 */
import { useState } from 'react';
import { GIGABYTE } from '../../../../src/bytes/gigabyte';
import { revealInFolderLabel } from '../../../../src/platform/systemWords';
import type { StorageUse } from '../../../../src/reader/records';
import { TRANSCRIBE_DEFAULTS } from '../../../../src/settings/allDefaults';
import { ROOM_CHOICES } from '../../../../src/settings/choices/roomForDownloads';
import { Button, formatBytes, Segmented, Sheet, useObservable } from '../../kit';
import { SettingsBlock, SettingsNote, SettingsRow, SettingsSwitchRow } from '../rows';
import { ROOM_NOT_CHANGED } from '../settingsErrors';
import { useSettingsTools } from '../settingsTools';
import styles from './StorageSheet.module.css';

/**
 * In bytes, to be compared with usage.audio; apply divides by GIGABYTE again, since the setting is
 * kept in gigabytes.
 */
const LIMITS = ROOM_CHOICES.map((gigabytes) => gigabytes * GIGABYTE);

interface StorageSheetProps {
  /** Bytes. */
  readonly usage: StorageUse;
  /**
   * Has to renew usage and to reject on failure, since apply waits for it and reports the error.
   */
  readonly measure: () => Promise<void>;
  readonly onClose: () => void;
}

/** What prepared episodes take of the disk, and the most that they may take. */
export function StorageSheet({ usage, measure, onClose }: StorageSheetProps) {
  const { bridge, transcribing } = useSettingsTools();
  const { deleteFinished } = useObservable(transcribing) ?? TRANSCRIBE_DEFAULTS;
  /** A limit that would delete something waits for an answer. */
  const [asked, setAsked] = useState<number | null>(null);
  const [problem, setProblem] = useState('');
  // Zero when nothing is stored; the bar then gives both parts a width of 0% instead of dividing
  // by zero.
  const total = usage.audio + usage.text;
  const parts = [
    { name: '音频', bytes: usage.audio, className: styles.audio },
    { name: '文稿', bytes: usage.text, className: styles.text },
  ];

  // Runs straight from the control, or after the question was answered with 删掉. Clearing asked
  // first closes the question before the work is done, and the control goes back to usage.limit
  // until measure brings the new one.
  async function apply(limit: number) {
    setAsked(null);
    setProblem('');
    try {
      // trimCache is given no limit, so the new one has to be stored before it runs.
      await bridge.reader.saveSetting('desktop', { cacheGB: limit / GIGABYTE });
      await bridge.reader.trimCache();
      await measure();
    } catch (error) {
      console.error('[Tessaline] 存储上限没改成：', error);
      setProblem(ROOM_NOT_CHANGED);
    }
  }
  // Only audio counts against the limit: with 12 GB of audio, 3 GB of text and a limit of 10 GB,
  // the question names 2.0 GB. Audio below the limit gives 0, not a negative size.
  const overBy = (limit: number) => formatBytes(Math.max(0, usage.audio - limit));

  return (
    <Sheet
      title="存储"
      tools={<span className={styles.total}>{formatBytes(total)}</span>}
      className={styles.sheet}
      onClose={onClose}
      actions={
        asked === null ? (
          <>
            <Button onClick={() => void bridge.reader.revealStorage()}>
              {revealInFolderLabel()}
            </Button>
            <Button kind="primary" data-autofocus="" onClick={onClose}>
              完成
            </Button>
          </>
        ) : (
          <>
            <p role="alert" className={styles.question}>
              {`删掉最久没打开的 ${overBy(asked)} 音频？`}
            </p>
            <Button onClick={() => setAsked(null)}>取消</Button>
            <Button kind="danger" onClick={() => void apply(asked)}>
              删掉
            </Button>
          </>
        )
      }
    >
      <div aria-hidden="true" className={styles.bar}>
        {parts.map(({ name, bytes, className }) => (
          <span
            key={name}
            className={className}
            style={{ width: `${total ? (bytes / total) * 100 : 0}%` }}
          />
        ))}
      </div>
      <ul className={styles.parts}>
        {parts.map(({ name, bytes, className }) => (
          <li key={name}>
            <i className={className} />
            {name}
            <span className={styles.total}>{formatBytes(bytes)}</span>
          </li>
        ))}
      </ul>
      <SettingsBlock>
        <SettingsSwitchRow
          label="听完删音频"
          help="听完的集删音频，文稿和收藏的句子都留着，再进学习页时重新下载。"
          isOn={deleteFinished}
          onFlip={() => transcribing.save({ deleteFinished: !deleteFinished })}
        />
        <SettingsRow label="存储上限" isStacked>
          <Segmented
            label="存储上限"
            choices={LIMITS.map((value) => ({ value, label: formatBytes(value, 0) }))}
            value={asked ?? usage.limit}
            onChoose={(limit) => (usage.audio > limit ? setAsked(limit) : void apply(limit))}
          />
          {asked !== null && (
            <SettingsNote>
              {`超出的 ${overBy(asked)} 会先删最久没打开的音频，文稿和收藏不动`}
            </SettingsNote>
          )}
          {problem && <SettingsNote isProblem>{problem}</SettingsNote>}
        </SettingsRow>
      </SettingsBlock>
    </Sheet>
  );
}

/*
 * Shows one button for each subtitle option and, where a group is named, a checkbox that extends
 * the choice to that group. An option's kind looks up its icon and spoken name in one table. The
 * checkbox is the only state kept here; a click passes the option's key and that state to the
 * caller, and nothing is stored.
 */
import { useState } from 'react';
import { SUBTITLES_FOR_GROUP_AT_FIRST } from '../../../src/settings/allDefaults';
import { Button, type IconName } from '../kit';
import { InsteadOfSubtitles } from './InsteadOfSubtitles';
import styles from './InsteadOfSubtitles.module.css';

/**
 * The keys of this table are also the type of SubtitleOption.kind, so a new kind begins with an
 * entry here.
 */
const KINDS = {
  manual: { name: '作者上传的字幕', icon: 'subtitles' },
  asr: { name: '自动字幕', icon: 'robot' },
  whisper: { name: '转写', icon: 'headphones' },
} as const satisfies Record<string, { name: string; icon: IconName }>;

/** Subtitles that could be studied: by people, by a machine, or still to be written down. */
export interface SubtitleOption {
  /**
   * Goes back through onPick and is the React key too, so it has to be unique within one list.
   */
  readonly key: string;
  readonly label: string;
  readonly kind: keyof typeof KINDS;
}

interface SubtitleChoiceProps {
  readonly title: string;
  readonly options: readonly SubtitleOption[];
  /** A channel, a show or a folder for which the choice can hold; null for none. */
  readonly groupName: string | null;
  readonly onPick: (key: string, isForGroup: boolean) => void;
  /** Pixels. */
  readonly height: number;
}

export function SubtitleChoice({ title, options, groupName, onPick, height }: SubtitleChoiceProps) {
  const [isForGroup, setIsForGroup] = useState<boolean>(SUBTITLES_FOR_GROUP_AT_FIRST);
  return (
    <InsteadOfSubtitles icon="subtitles" title={title} height={height}>
      {/* biome-ignore lint/a11y/useSemanticElements: no fields */}
      <div role="group" aria-label="选一份字幕" className={styles.buttons}>
        {options.map(({ key, label, kind }, index) => {
          // The list's order matters: index 0 becomes the primary button. Without a group name the
          // click reports false, even if isForGroup began as true.
          const { name, icon } = KINDS[kind];
          return (
            <Button
              key={key}
              kind={index === 0 ? 'primary' : 'plain'}
              icon={icon}
              title={name}
              aria-label={kind === 'whisper' ? name : `${label}（${name}）`}
              onClick={() => onPick(key, groupName !== null && isForGroup)}
            >
              {kind === 'whisper' ? label : <span data-no-i18n="">{label}</span>}
            </Button>
          );
        })}
      </div>
      {groupName !== null && (
        <label className={styles.group}>
          <input
            type="checkbox"
            checked={isForGroup}
            onChange={({ target }) => setIsForGroup(target.checked)}
          />
          {`${groupName}以后都这样`}
        </label>
      )}
    </InsteadOfSubtitles>
  );
}

/*
 * Frames a typing drill. A field for screen readers comes first, then a head with the mode switch,
 * a flash or tick, the tools and the help, and last the line itself as `children`. The sheet holds
 * no state of its own: mode, tone and flash are handed in by the card around it.
 */
import type { ReactNode } from 'react';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { HOW_TO_TYPE } from '../../drills';
import { HelpMark, Icon, preventButtonFocus, useStudyLang } from '../../kit';
import { DrillModeSwitch } from './DrillModeSwitch';
import styles from './DrillSheet.module.css';
import { TypingField } from './TypingField';
import { TypingGuideButton } from './TypingGuide';

interface DrillSheetProps {
  readonly mode: 'practice' | 'dictation';
  readonly label: string;
  /**
   * Goes out as `data-tone` for the whole sheet; 'ok' also draws the tick, unless a flash has its
   * place. 'bad' adds no icon.
   */
  readonly tone: 'ok' | 'bad' | undefined;
  /** A flow leads, so the learner has nothing to choose. */
  readonly isInFlow: boolean;
  /**
   * Null and the empty string both count as no flash.
   */
  readonly flashText: string | null;
  readonly tools: ReactNode;
  /** What people hear who don't see the line. */
  readonly heard: ReactNode;
  readonly children: ReactNode;
}

/**
 * Two texts per mode: `kana` is shown while Japanese is studied, `letters` for other languages.
 */
const HELP = {
  practice: {
    name: '练习',
    label: '练习怎么做',
    kana: '照着亮出来的读音打，打对变绿；汉字只在下面提示，不用打。Esc 退出',
    letters: HOW_TO_TYPE.practice,
  },
  dictation: {
    name: '听写',
    label: '听写怎么做',
    kana: '听到什么，就照着读音打假名，不用打汉字。偷看一眼：亮出下一个音；看答案：放出这句原文和中文。Esc 退出',
    letters: HOW_TO_TYPE.dictation,
  },
};

/** The sheet on which a line is typed. */
export function DrillSheet({ mode, tone, isInFlow, flashText, ...props }: DrillSheetProps) {
  // Decides two things together: which help text is shown, and whether the guide to typing kana is
  // offered.
  const isKana = isJapanese(useStudyLang());
  const help = HELP[mode];
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div
      role="group"
      aria-label={props.label}
      data-drill={mode}
      data-tone={tone}
      className={styles.sheet}
      onMouseDown={preventButtonFocus}
    >
      <TypingField label={help.name}>{props.heard}</TypingField>
      <div className={styles.head}>
        {!isInFlow && <DrillModeSwitch on={mode} />}
        <span className={styles.middle}>
          {flashText ? (
            <span role="status" className={styles.flash}>
              {flashText}
            </span>
          ) : (
            tone === 'ok' && <Icon name="check" size={20} />
          )}
        </span>
        <span className={styles.tools}>
          {props.tools}
          {isKana && <TypingGuideButton />}
          <HelpMark label={help.label} text={isKana ? help.kana : help.letters} />
        </span>
      </div>
      {props.children}
    </div>
  );
}

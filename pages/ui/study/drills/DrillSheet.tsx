import type { ReactNode } from 'react';
import { isJapanese } from '../../../../src/settings/langPacks';
import { HelpMark, Icon, preventButtonFocus, useStudyLang } from '../../kit';
import type { StudyCommands } from '../../session';
import { DrillModeSwitch } from './DrillModeSwitch';
import styles from './DrillSheet.module.css';
import { TypingGuideButton } from './TypingGuide';

interface DrillSheetProps {
  readonly mode: 'practice' | 'dictation';
  readonly label: string;
  readonly help: string;
  readonly tone: 'ok' | 'bad' | undefined;
  /** A flow leads, so the learner has nothing to choose. */
  readonly isInFlow: boolean;
  readonly flashText: string | null;
  readonly emit: Pick<StudyCommands, 'mode'>;
  readonly tools?: ReactNode;
  readonly children: ReactNode;
}

/** The sheet on which a line is typed. */
export function DrillSheet({ mode, tone, isInFlow, flashText, emit, ...props }: DrillSheetProps) {
  const hasGuide = isJapanese(useStudyLang());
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
      <div className={styles.head}>
        {!isInFlow && <DrillModeSwitch on={mode} emit={emit} />}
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
          {hasGuide && <TypingGuideButton />}
          <HelpMark label={mode === 'practice' ? '练习怎么做' : '听写怎么做'} text={props.help} />
        </span>
      </div>
      {props.children}
    </div>
  );
}

import type { ComponentProps } from 'react';
import { langPackOf, type StudyLang } from '../../../src/settings/languagesToStudy';
import { Button } from '../kit';
import styles from './RememberedLang.module.css';

interface RememberedLangProps extends Pick<ComponentProps<typeof Button>, 'role'> {
  readonly lang: StudyLang;
  /** The channel or folder that the choice can hold for; empty for none. */
  readonly groupName: string;
  readonly onForget: () => void;
}

/** The language that was chosen for what is studied, and the way back to the one of the settings. */
export const RememberedLang = ({ lang, groupName, onForget, role }: RememberedLangProps) => (
  <div className={styles.remembered}>
    <span>
      {groupName ? <span data-no-i18n="">{groupName}</span> : <span>这个视频</span>}
      {' · '}
      <span data-no-i18n="">{langPackOf(lang).nativeName}</span>
    </span>
    <Button size="small" role={role} title="不再记住，回到设置里的目标语言" onClick={onForget}>
      不再记住
    </Button>
  </div>
);

import { HelpMark } from '../../kit';
import { WHY_SIGN_IN_TIP } from '../syncTexts';
import styles from './LoginSheet.module.css';

/** Why to sign in at all. */
export const SameAccount = () => (
  <div className={styles.line}>
    <p>插件、手机、电脑用同一个账号</p>
    <HelpMark label="同步哪些" text={WHY_SIGN_IN_TIP} />
  </div>
);

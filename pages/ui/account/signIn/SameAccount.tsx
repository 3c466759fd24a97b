import { HelpMark } from '../../kit';
import styles from './LoginSheet.module.css';

/** Why to sign in at all. */
export const SameAccount = () => (
  <div className={styles.line}>
    <p>插件、手机、电脑用同一个账号</p>
    <HelpMark
      label="同步哪些"
      text="收藏的单词、订阅、每集进度在手机和电脑之间同步；收藏的句子默认只存在这台电脑上。订阅要登录，不登录只能听示范。没有账号时，登录一次就注册好了。"
    />
  </div>
);

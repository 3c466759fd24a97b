import { Icon } from '../kit';
import styles from './account.module.css';

/** What went wrong, in the user's words. Assistive technology hears it as it appears. */
export const Alert = ({ text }: { readonly text: string | null }) =>
  text && (
    <p role="alert" className={styles.alert}>
      <Icon name="failed" />
      <span>{text}</span>
    </p>
  );

import styles from './Sidebar.module.css';

/** How many items nobody has opened yet; nothing where there are none. */
export const UnreadCount = ({ count }: { readonly count: number }) =>
  count > 0 && (
    <span role="img" aria-label={`未读：${count}`} className={styles.count}>
      {count}
    </span>
  );

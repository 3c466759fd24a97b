/*
 * Lists every icon of the kit beside its name, straight from the icon table.
 */
import { ICONS, Icon, type IconName } from '../kit';
import styles from './Gallery.module.css';

export const Icons = () => (
  <ul className={styles.icons}>
    {(Object.keys(ICONS) as IconName[]).map((name) => (
      <li key={name} data-no-i18n="">
        <Icon name={name} size={18} />
        {name}
      </li>
    ))}
  </ul>
);

/*
 * Lists the settings that a query finds, each with its group's icon, its name and its place.
 * `searchSettings` does the matching, and a click hands the whole item to `onPick`, which gets the
 * target and fallback with it.
 */
import { namingPlatform } from '../../../../src/platform/desktopPlatform';
import { Icon, useStudyLang } from '../../kit';
import { settingsGroups } from '../settingsGroups';
import styles from './SettingsSearchHits.module.css';
import { searchSettings } from './searchSettings';
import { type SettingsIndexItem, settingsItemLabel } from './settingsIndex';

/**
 * More than names for the search: an item whose group has no title in this map is not found at
 * all.
 */
const TITLES = new Map<string, string>(settingsGroups.map(({ id, title }) => [id, title]));

interface SettingsSearchHitsProps {
  readonly query: string;
  readonly onPick: (item: SettingsIndexItem) => void;
}

export function SettingsSearchHits({ query, onPick }: SettingsSearchHitsProps) {
  const studyLang = useStudyLang();
  const hits = searchSettings(query, { studyLang, titles: TITLES });
  // A blank query has no hits either and ends in the same text.
  if (hits.length === 0) {
    return (
      <p role="status" className={styles.none}>
        没有找到
      </p>
    );
  }
  return (
    <ul className={styles.hits}>
      {hits.map((item) => {
        const group = settingsGroups.find(({ id }) => id === item.group);
        // The target alone is no key, since two rows share `mtTools`; the label tells them apart.
        return (
          <li key={`${item.target} ${item.label}`}>
            <button type="button" className={styles.hit} onClick={() => onPick(item)}>
              {group && <Icon name={group.icon} size={18} />}
              <span className={styles.name}>
                {settingsItemLabel(item, studyLang, namingPlatform())}
              </span>
              <span className={styles.place}>
                <span>{group?.title}</span>
                {item.section && (
                  <>
                    {' · '}
                    <span>{item.section}</span>
                  </>
                )}
              </span>
            </button>
          </li>
        );
      })}
    </ul>
  );
}

import { AccountGroup, accountInitial, SyncChip } from '../account';
import { Icon, IconButton, useEscape, useObservable } from '../kit';
import { settingsGroups } from './groups';
import styles from './SettingsPage.module.css';
import type { SettingsPanel } from './settingsPanel';
import { useSettingsTools } from './settingsTools';

/** Pixels. */
export const SETTINGS_WIDTH = 380;

interface SettingsPageProps {
  readonly panel: SettingsPanel;
  readonly onLogin: () => void;
}

/** The settings, in a column beside the page that they change. */
export function SettingsPage({ panel, onLogin }: SettingsPageProps) {
  const { bridge, account, settings } = useSettingsTools();
  const isRead = useObservable(settings, (value) => value !== null);
  const { place } = useObservable(panel);
  useEscape(true, panel.close);
  const group =
    place === 'account'
      ? null
      : (settingsGroups.find(({ id }) => id === place) ?? settingsGroups[0]);

  return (
    <aside aria-label="设置" className={styles.page} style={{ width: SETTINGS_WIDTH }}>
      <header className={styles.head}>
        <b>设置</b>
        <IconButton label="关上设置" icon="close" onClick={panel.close} />
      </header>
      <div className={styles.top}>
        {!bridge.noAccount && (
          <AccountEntry
            isCurrent={place === 'account'}
            onOpen={() => panel.open('account')}
            onLogin={onLogin}
          />
        )}
      </div>
      <div key={place} className={styles.body}>
        {place === 'account' && <AccountGroup account={account} onLogin={onLogin} />}
        {group && (
          <section>
            <h2 className={styles.title}>{group.title}</h2>
            {isRead && <group.Body />}
          </section>
        )}
      </div>
      <nav aria-label="设置分组" className={styles.rail}>
        {settingsGroups.map(({ id, icon, title, shortTitle = title }) => (
          <button
            key={id}
            type="button"
            title={title}
            aria-label={title}
            aria-current={id === group?.id || undefined}
            onClick={() => panel.open(id)}
          >
            <Icon name={icon} size={18} />
            {shortTitle}
          </button>
        ))}
      </nav>
    </aside>
  );
}

interface AccountEntryProps {
  readonly isCurrent: boolean;
  readonly onOpen: () => void;
  readonly onLogin: () => void;
}

/** Who is signed in, or the way to it. */
function AccountEntry({ isCurrent, onOpen, onLogin }: AccountEntryProps) {
  const { view, sync } = useObservable(useSettingsTools().account);
  if (view?.state !== 'signed-in' && view?.state !== 'unverified') {
    return (
      <button type="button" aria-haspopup="dialog" className={styles.account} onClick={onLogin}>
        <span className={styles.initial}>
          <Icon name="account" size={18} />
        </span>
        登录
        <Icon name="chev" size={16} />
      </button>
    );
  }
  const email = view.email ?? '';
  return (
    <button
      type="button"
      aria-current={isCurrent || undefined}
      className={styles.account}
      onClick={onOpen}
    >
      <span aria-hidden="true" data-no-i18n="" className={styles.initial}>
        {accountInitial(email)}
      </span>
      <span data-no-i18n="" title={email} className={styles.email}>
        {email}
      </span>
      <SyncChip sync={sync} />
    </button>
  );
}

import type { Settings } from '../../../src/settings/settings';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import type { Observable } from '../../../src/state/observable';
import { AppMark, useObservable } from '../kit';
import styles from './App.module.css';
import { LanguageChoice } from './LanguageChoice';

interface AppProps {
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: SettingsStore['saveSettings'];
}

export function App({ settings, saveSettings }: AppProps) {
  const current = useObservable(settings);
  return (
    <div className={styles.page}>
      <div className={styles.titleBar} />
      <main className={styles.panel}>
        <p className={styles.brand} data-no-i18n="">
          <AppMark size={36} />
          <b>tessaline</b>
          <span>澄汐</span>
        </p>
        <h1 className={styles.question}>你在学什么？</h1>
        {current && <LanguageChoice settings={current} saveSettings={saveSettings} />}
      </main>
    </div>
  );
}

import type { ReactNode } from 'react';
import { hasUiLang, isUiLangSetting, UI_LANGS } from '../../../src/i18n';
import { isStudyLang, LANG_PACKS } from '../../../src/settings/langPacks';
import { OWN_LANGUAGE_NAMES } from '../../../src/settings/languageNames';
import { isNativeLang, NATIVE_PACKS } from '../../../src/settings/nativePacks';
import type { Settings } from '../../../src/settings/settings';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import styles from './LanguageChoice.module.css';

interface LanguageChoiceProps {
  readonly settings: Settings;
  readonly saveSettings: SettingsStore['saveSettings'];
}

/** Each language stands under its own name, whatever the interface speaks. */
const ownName = (id: string, name: string) => (
  <option key={id} value={id} data-no-i18n="">
    {name}
  </option>
);

export function LanguageChoice({ settings, saveSettings }: LanguageChoiceProps) {
  const save = (patch: Partial<Settings>) =>
    saveSettings(patch).catch((error) => console.error('[Tessaline] 语言没存上：', error));
  return (
    <div className={styles.block}>
      <Row
        label="目标语言"
        value={settings.studyLang}
        onChoose={(id) => isStudyLang(id) && save({ studyLang: id })}
      >
        {LANG_PACKS.map(({ id, nativeName }) => ownName(id, nativeName))}
      </Row>
      <Row
        label="母语"
        value={settings.nativeLang}
        onChoose={(id) => isNativeLang(id) && save({ nativeLang: id })}
      >
        {NATIVE_PACKS.map(({ id, label }) => ownName(id, label))}
      </Row>
      <Row
        label="界面语言"
        value={settings.uiLang}
        onChoose={(id) => isUiLangSetting(id) && save({ uiLang: id })}
      >
        <option value="auto">跟随系统</option>
        {UI_LANGS.filter(hasUiLang).map((id) => ownName(id, OWN_LANGUAGE_NAMES[id]))}
      </Row>
    </div>
  );
}

interface RowProps {
  readonly label: string;
  readonly value: string;
  readonly onChoose: (id: string) => void;
  readonly children: ReactNode;
}

function Row({ label, value, onChoose, children }: RowProps) {
  return (
    <label className={styles.row}>
      <span>{label}</span>
      <select value={value} onChange={(event) => onChoose(event.target.value)}>
        {children}
      </select>
    </label>
  );
}

/*
 * Draws three rows of selects, for the language studied, the mother tongue and the interface, from
 * the settings it observes. The option lists are built once when the module loads. A choice goes
 * through a check that narrows the plain string to a known id, then to the store; the component
 * keeps no copy, so what a row shows comes back through the observable.
 */
import { hasUiLang, isUiLangSetting, UI_LANGS } from '../../../src/i18n';
import { isStudyLang, LANG_PACKS } from '../../../src/settings/langPacks';
import { OWN_LANGUAGE_NAMES } from '../../../src/settings/languageNames';
import { isNativeLang, NATIVE_PACKS } from '../../../src/settings/nativePacks';
import type { Settings } from '../../../src/settings/settings';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import type { Observable } from '../../../src/state/observable';
import { Select, type SelectOption, useObservable } from '../kit';
import styles from './LanguageChoice.module.css';

interface LanguageChoiceProps {
  /** Null until they were read. */
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: SettingsStore['saveSettings'];
  readonly resetUiLang: SettingsStore['resetUiLang'];
}

/** Each language stands under its own name, whatever the interface speaks. */
const ownName = (value: string, label: string): SelectOption => ({
  value,
  label,
  isOwnName: true,
});

const STUDY_LANGS = LANG_PACKS.map(({ id, nativeName }) => ownName(id, nativeName));
const NATIVE_LANGS = NATIVE_PACKS.map(({ id, label }) => ownName(id, label));
/**
 * 'auto' is not the name of a language, so it goes without `isOwnName`, unlike the entries after
 * it.
 */
const UI_LANG_SETTINGS: readonly SelectOption[] = [
  { value: 'auto', label: '跟随系统' },
  ...UI_LANGS.filter(hasUiLang).map((id) => ownName(id, OWN_LANGUAGE_NAMES[id])),
];

export function LanguageChoice({ saveSettings, resetUiLang, ...props }: LanguageChoiceProps) {
  const settings = useObservable(props.settings);
  // Has to stay below the hook, which must run on every render.
  if (!settings) return null;
  // Both ways of saving end here, so a failed save is logged and never becomes an unhandled
  // rejection.
  const report = (error: unknown) => console.error('[Tessaline] 语言没存上：', error);
  const save = (patch: Partial<Settings>) => saveSettings(patch).catch(report);

  // 'auto' is not saved as a value like the others but goes through the reset. An id that is
  // neither 'auto' nor a known setting is dropped.
  function chooseUiLang(id: string) {
    // Whoever kept the Chinese of the old build has a mark to lose, too.
    if (id === 'auto') resetUiLang().catch(report);
    else if (isUiLangSetting(id)) save({ uiLang: id });
  }

  return (
    <div className={styles.languages}>
      <Row
        label="目标语言"
        options={STUDY_LANGS}
        value={settings.studyLang}
        onChoose={(id) => isStudyLang(id) && save({ studyLang: id })}
      />
      <Row
        label="母语"
        options={NATIVE_LANGS}
        value={settings.nativeLang}
        onChoose={(id) => isNativeLang(id) && save({ nativeLang: id })}
      />
      <Row
        label="界面语言"
        options={UI_LANG_SETTINGS}
        value={settings.uiLang}
        onChoose={chooseUiLang}
      />
    </div>
  );
}

interface RowProps {
  readonly label: string;
  readonly options: readonly SelectOption[];
  readonly value: string;
  readonly onChoose: (id: string) => void;
}

/**
 * Select receives the label too, with the other props, so the span is for the eye alone.
 */
const Row = (props: RowProps) => (
  <div className={styles.language}>
    <span aria-hidden="true">{props.label}</span>
    <Select {...props} />
  </div>
);

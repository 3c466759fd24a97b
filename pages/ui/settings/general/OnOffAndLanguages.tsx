/*
 * Shows the main switch and three language selects, all drawn from the current settings and saved
 * one field at a time. The selects hand back plain strings, so a guard checks each id first: an
 * unknown study or native language is ignored, while the interface language falls back to 'auto'.
 * Choosing an interface language also starts loading its texts.
 */
import { ensureUiLang, isUiLang, resolveUiLang, shownUiLang } from '../../../../src/i18n';
import { isStudyLang } from '../../../../src/settings/languagesToStudy';
import { isNativeLang } from '../../../../src/settings/languagesToTranslateInto';
import { currentDefaults, resetUiLang } from '../../../../src/settings/settingsStore';
import { SettingsBlock, SettingsSwitchRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';
import { LanguageSelectRow } from './LanguageSelectRow';
import { nativeLanguageOptions, studyLanguageOptions, uiLanguageOptions } from './languageOptions';

/** Whether the application works at all, and in which languages. */
export function OnOffAndLanguages() {
  const { save } = useSettingsTools().settings;
  const { enabled, studyLang, nativeLang, uiLang } = useSettings();

  function chooseUiLang(id: string) {
    // The option 'auto' takes the fallback branch, as would an id that the guard doesn't know.
    save({ uiLang: isUiLang(id) ? id : 'auto' });
    // Its texts come while the choice is stored. Whoever shows them tells of a failure.
    if (isUiLang(id)) ensureUiLang(shownUiLang(id)).catch(() => undefined);
    // Goes on only for a choice of 'auto' while the default is something else. A real language
    // ends here, and so does 'auto' where it is the default already; in both cases the save above
    // is enough.
    if (isUiLang(id) || currentDefaults().uiLang === 'auto') return;
    // Whoever kept the Chinese of the old build has a mark to lose, too.
    resetUiLang().catch((error) => console.warn('[Tessaline] 没切成跟随系统：', error));
  }

  return (
    <>
      <SettingsBlock>
        <SettingsSwitchRow
          icon="plug"
          label="启用 Tessaline"
          mark="enabled"
          isOn={enabled}
          onFlip={() => save({ enabled: !enabled })}
        />
      </SettingsBlock>
      <SettingsBlock>
        <LanguageSelectRow
          icon="web"
          label="目标语言"
          mark="studyLang"
          value={studyLang}
          options={studyLanguageOptions}
          onPick={(id) => isStudyLang(id) && save({ studyLang: id })}
        />
        <LanguageSelectRow
          icon="translate"
          label="母语"
          mark="nativeLang"
          value={nativeLang}
          options={nativeLanguageOptions}
          onPick={(id) => isNativeLang(id) && save({ nativeLang: id })}
        />
        <LanguageSelectRow
          icon="language"
          label="界面语言"
          mark="uiLang"
          value={uiLang}
          badge={resolveUiLang(uiLang)}
          options={uiLanguageOptions}
          onPick={chooseUiLang}
        />
      </SettingsBlock>
    </>
  );
}

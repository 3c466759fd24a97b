/*
 * Lays out the reading settings: a live preview, text size, article style, when the translation
 * line appears, machine translation and, for Japanese, the voice. The chosen mode is worked out
 * once from the settings and drives the preview, the selected choice and the note under it, so the
 * three agree. The translation rows load and save a configuration of their own through
 * useTranslateConfig, apart from the settings and the appearance store.
 */
import { isMacos } from '../../../../src/platform/desktopPlatform';
import type { ProviderId } from '../../../../src/translation';
import { Problem, Segmented, useObservable, useStudyLang } from '../../kit';
import { secondaryLineModes, secondaryModeOf, secondaryModePatch } from '../../stores/appearance';
import { SettingsBlock, SettingsNote, SettingsRow, SettingsSwitchRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';
import { ReadingPreview } from './ReadingPreview';
import { TextSizeRows } from './TextSizeRows';
import { TranslationToolsRow } from './TranslationToolsRow';
import { useTranslateConfig } from './useTranslateConfig';
import { VoiceRow } from './VoiceRow';

/** How study texts read, and where their translations come from. */
export function ReadGroup() {
  const { settings, appearance } = useSettingsTools();
  const current = useSettings();
  // Decides two things: the labels that also mention 「其实」, and whether the voice block is there.
  const isJapanese = useStudyLang() === 'ja';
  // The mode is derived from the settings, and secondaryModePatch turns a chosen mode back into
  // the settings to save. The two have to match, or a choice would not show as selected after it
  // is saved.
  const mode = secondaryModeOf(current);
  // Undefined when no choice matches or it has no title; the note is then left out.
  const modeHelp = secondaryLineModes.find(({ value }) => value === mode)?.title;
  return (
    <>
      <ReadingPreview mode={mode} />
      <SettingsBlock>
        <TextSizeRows appearance={appearance} />
        <ArticleStyleRow />
      </SettingsBlock>
      <SettingsBlock>
        <SettingsRow
          icon="translate"
          label={isJapanese ? '中文行和「其实」' : '中文行'}
          mark="zhMode"
          isStacked
          help={{
            question: '中文从哪来',
            text: '字幕自带中文就用它；没有的句子，开着机翻时用机翻补。',
          }}
        >
          <Segmented
            label={isJapanese ? '中文行和「其实」什么时候出' : '中文什么时候出'}
            choices={secondaryLineModes}
            value={mode}
            onChoose={(chosen) => settings.save(secondaryModePatch(chosen))}
          />
          {modeHelp && <SettingsNote>{modeHelp}</SettingsNote>}
        </SettingsRow>
        <TranslationRows />
      </SettingsBlock>
      {isJapanese && (
        <SettingsBlock>
          <VoiceRow />
        </SettingsBlock>
      )}
    </>
  );
}

function ArticleStyleRow() {
  const { appearance } = useSettingsTools();
  // Selects the one field this row needs from the appearance.
  const isOn = useObservable(appearance, ({ articleStyle }) => articleStyle);
  return (
    <SettingsSwitchRow
      icon="subtitles"
      label="文章自动用澄汐体"
      mark="articleStyle"
      help={{
        question: '澄汐体是什么',
        text: '关着：文章先显示原文，页面上点「澄汐体」才逐词带读音。开着：一打开就是澄汐体。',
      }}
      isOn={isOn}
      onFlip={() => appearance.set({ articleStyle: !isOn })}
    />
  );
}

/**
 * Shown off macOS, where the choice of provider is hidden too, so it speaks of Google alone.
 */
const ABOUT_GOOGLE =
  '没有中文的句子用机翻补，关着不发。Google 要联网，句子会发到 Google 的服务器。';
const ABOUT_BOTH_PROVIDERS =
  '没有中文的句子用机翻补，关着不发。Google 要联网，句子会发到 Google 的服务器；Apple 翻译在这台电脑上翻，要 macOS 26 以上并下载语言包。两家互为备用：一家用不了自动换另一家。';

/**
 * Used both as the visible label of the row and as the name of the choice inside it.
 */
const PROVIDER = '机翻用哪家';
const PROVIDERS = [
  { value: 'google', label: 'Google' },
  { value: 'apple', label: 'Apple 翻译' },
] as const;

/**
 * Handles three states of the configuration: not loaded yet, failed to load, and ready. Saving has
 * a problem text of its own.
 */
function TranslationRows() {
  const { config, loadProblem, saveProblem, load, save } = useTranslateConfig();
  // A failed load replaces all the rows, the tools included, with the problem and a way to try
  // again. A failed save only adds a note at the end, so the switch stays usable.
  if (loadProblem) return <Problem text={loadProblem} onRetry={() => void load()} />;
  // While config is null the switch shows off and waiting. The provider row needs an enabled
  // configuration as well as macOS, so turning translation off hides it and leaves the stored
  // provider as it is.
  return (
    <>
      <SettingsSwitchRow
        icon="robot"
        label="机翻"
        mark="mt"
        help={{
          question: '机翻用哪家、有什么不同',
          text: isMacos() ? ABOUT_BOTH_PROVIDERS : ABOUT_GOOGLE,
        }}
        isOn={config?.enabled === true}
        isWaiting={config === null}
        onFlip={() => void save({ enabled: !config?.enabled })}
      />
      {config?.enabled && isMacos() && (
        <SettingsRow isSub isStacked label={PROVIDER}>
          <Segmented<ProviderId>
            label={PROVIDER}
            choices={PROVIDERS}
            value={config.provider}
            onChoose={(provider) => void save({ provider })}
          />
        </SettingsRow>
      )}
      <TranslationToolsRow />
      {saveProblem && <SettingsNote isProblem>{saveProblem}</SettingsNote>}
    </>
  );
}

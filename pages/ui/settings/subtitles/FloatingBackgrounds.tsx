/*
 * Lets the learner change the backgrounds of the floating subtitle and of its row of tools, and
 * the width of the subtitle on the desktop. Values come from the floatSettings record, and each
 * control writes one field of that record back. The two backgrounds share BackgroundRows, which
 * knows nothing of the store: it gets a whole background and hands a whole new one to onChange.
 */
import { localize, localizeWith } from '../../../../src/i18n';
import { BACKGROUND_OPACITY } from '../../../../src/settings/choices/brightnessAndOpacityRanges';
import { GLOBAL_SUBTITLE_WIDTHS } from '../../../../src/settings/choices/textSizeRanges';
import { Segmented, useObservable, useUiLang } from '../../kit';
import type { FloatBackground } from '../../stores/appearance';
import { SettingsBlock, SettingsRow, SettingsSliderRow } from '../rows';
import { useSettingsTools } from '../settingsTools';
import styles from './SubtitlesGroup.module.css';

/** What the line over the picture and the one over other applications lie on. */
export function FloatingBackgrounds() {
  // The bridge is needed only to see whether it has a "global" member. Without one, the width row
  // isn't drawn.
  const { bridge, floatSettings } = useSettingsTools();
  const { bg, toolsBg, globalWidth } = useObservable(floatSettings);
  const width = '全局字幕宽度';
  return (
    <>
      <BackgroundRows
        title="悬浮字幕"
        note="影院里叠在画面上的那条字幕：能拖、能点词，底色在这里改；桌面上的全局字幕和它同一份。"
        label="字幕背景"
        mark="floatBg"
        value={bg}
        onChange={(value) => floatSettings.set({ bg: value })}
      />
      <BackgroundRows
        label="工具行背景"
        mark="floatToolsBg"
        value={toolsBg}
        onChange={(value) => floatSettings.set({ toolsBg: value })}
      />
      {'global' in bridge && (
        <SettingsBlock>
          <SettingsSliderRow
            label={width}
            mark="globalWidth"
            help="只影响桌面上的全局字幕"
            value={globalWidth}
            {...GLOBAL_SUBTITLE_WIDTHS}
            onChange={(value) => floatSettings.set({ globalWidth: value })}
          />
        </SettingsBlock>
      )}
    </>
  );
}

/**
 * The "satisfies" check refuses a value that isn't a kind of background, while "as const" keeps
 * the literal types that onChoose passes on. It doesn't notice a kind that is absent from this
 * list.
 */
const KINDS = [
  { value: 'none', label: '无' },
  { value: 'solid', label: '半透明' },
  { value: 'glass', label: '毛玻璃' },
] as const satisfies readonly { value: FloatBackground['kind']; label: string }[];

/** A background that faded away comes back to be seen. */
const withKind = (bg: FloatBackground, kind: FloatBackground['kind']): FloatBackground => ({
  ...bg,
  kind,
  alpha: bg.kind === 'none' && bg.alpha === 0 ? 1 : bg.alpha,
});

/**
 * Title and note are optional, since the second block of rows has neither.
 */
interface BackgroundRowsProps {
  readonly title?: string;
  readonly note?: string;
  readonly label: string;
  readonly mark: string;
  readonly value: FloatBackground;
  readonly onChange: (value: FloatBackground) => void;
}

/**
 * Color and opacity are shown only for a visible kind, but choosing "none" keeps both in the
 * value, so they return with the next kind. The exception is an alpha of 0, which withKind raises
 * to 1: from none at 0, glass starts at 1; from none at 0.4, it starts at 0.4. A color input has
 * no alpha of its own, hence the separate slider.
 */
function BackgroundRows({ label, mark, value, onChange, ...block }: BackgroundRowsProps) {
  useUiLang();
  // The label is translated before it goes into the two templates below, which put it in place of
  // {s}.
  const name = { s: localize(label) };
  const colorLabel = localizeWith('{s}颜色', name);
  return (
    <SettingsBlock {...block}>
      <SettingsRow isStacked label={label} mark={mark}>
        <Segmented
          label={label}
          choices={KINDS}
          value={value.kind}
          onChoose={(kind) => onChange(withKind(value, kind))}
        />
      </SettingsRow>
      {value.kind !== 'none' && (
        <>
          <SettingsRow isSub label={colorLabel}>
            <input
              type="color"
              aria-label={colorLabel}
              value={value.color}
              className={styles.color}
              onChange={(event) => onChange({ ...value, color: event.target.value })}
            />
          </SettingsRow>
          <SettingsSliderRow
            isSub
            label={localizeWith('{s}不透明度', name)}
            value={value.alpha}
            {...BACKGROUND_OPACITY}
            onChange={(alpha) => onChange({ ...value, alpha })}
          />
        </>
      )}
    </SettingsBlock>
  );
}

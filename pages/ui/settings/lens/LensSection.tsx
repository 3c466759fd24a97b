/*
 * Puts together the settings of the reading aid: two system permissions, the highlight colour for
 * saved words and the text rows. The permission status comes from `useLensStatus`, which asks
 * again whenever the window gets the focus, so a permission given in the system's settings shows
 * on return.
 */
import {
  HIGHLIGHT_COLORS,
  type HighlightColor,
} from '../../../../src/settings/choices/savedWordColors';
import { Segmented } from '../../kit';
import { SettingsBlock, SettingsRow } from '../rows';
import { useSetting, useSettingsTools } from '../settingsTools';
import styles from './LensSection.module.css';
import { LensTextRows } from './LensTextRows';
import { PermissionRow } from './PermissionRow';
import { useLensStatus } from './useLensStatus';

/**
 * The order of these keys is also the order of the swatches.
 */
const COLOR_NAMES: Readonly<Record<HighlightColor, string>> = {
  yellow: '黄',
  green: '绿',
  blue: '蓝',
  pink: '粉',
  orange: '橙',
};

/**
 * `Object.keys` returns plain strings, hence the cast. A swatch has no text, so its label carries
 * the colour's name for screen readers, and 'off' comes last with words instead.
 */
const HIGHLIGHTS = [
  ...(Object.keys(COLOR_NAMES) as HighlightColor[]).map((color) => ({
    value: color,
    title: COLOR_NAMES[color],
    label: (
      <span
        role="img"
        aria-label={COLOR_NAMES[color]}
        className={styles.swatch}
        style={{ background: HIGHLIGHT_COLORS[color] }}
      />
    ),
  })),
  { value: 'off' as const, label: '不高亮' },
];

/** The reading aid for text in other programs. */
export function LensSection() {
  const { bridge, settings } = useSettingsTools();
  const { lens } = bridge;
  // Null before the first answer and after a failed one. Both permission rows are then left out,
  // not shown as refused.
  const status = useLensStatus(lens);
  const highlight = useSetting('cvHighlight');
  return (
    <SettingsBlock>
      <SettingsRow icon="shield" label="选中日语转澄汐体" mark="lens" />
      {status && (
        <>
          <PermissionRow
            label="辅助功能"
            help="读别的 App 里选中的文字"
            isGranted={status.accessibility}
            onAllow={() => void lens.openPrivacy('accessibility')}
          />
          <PermissionRow
            label="屏幕录制"
            help="框选屏幕一块认字（允许后要重开 Tessaline）"
            isGranted={status.screen === 'granted'}
            onAllow={() => void lens.openPrivacy('screen')}
          />
        </>
      )}
      <SettingsRow isSub isStacked label="收藏词高亮" mark="cvHighlight">
        <Segmented
          label="收藏词高亮"
          choices={HIGHLIGHTS}
          value={highlight}
          onChoose={(color) => settings.save({ cvHighlight: color })}
        />
      </SettingsRow>
      <LensTextRows />
    </SettingsBlock>
  );
}

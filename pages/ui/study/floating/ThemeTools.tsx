/*
 * Offers two buttons for the text size and a palette button that opens a popover with the themes.
 * Each choice is written straight to `look`, and the values shown are read back from it, so
 * whatever else observes `look` follows at once. Only whether the popover is open is kept here.
 */
import { type CSSProperties, useRef, useState } from 'react';
import { floatThemeOf, floatThemes } from '../../../../src/settings/choices/subtitleColors';
import { GLOBAL_SUBTITLE_SIZES } from '../../../../src/settings/choices/textSizeRanges';
import { IconButton, Popover, useObservable } from '../../kit';
import { solidTint } from './globalCaptionStyle';
import styles from './ThemeTools.module.css';
import type { CaptionLook } from './useCaptionDrag';

/** Size and colours of the line over other applications. */
export function ThemeTools({ look }: { readonly look: CaptionLook }) {
  const scale = useObservable(look, ({ globalScale }) => globalScale);
  // Resolved to a whole theme here, since both the palette button's label and the checked radio
  // need it.
  const theme = useObservable(look, ({ globalTheme }) => floatThemeOf(globalTheme));
  const opener = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  // The buttons keep the scale in its range: each is disabled once the scale has reached its end,
  // and `resize` itself checks nothing.
  const { min, max, step } = GLOBAL_SUBTITLE_SIZES;
  // Rounding hides what adding fractions leaves behind: 1.2 less 0.1 is 1.0999999999999999 in
  // floating point, and still reads 110 %.
  const percent = Math.round(scale * 100);
  // Counts from the scale of the current render and stores the sum unrounded. With a step of 0.1,
  // a scale of 1 goes to 1.1 or 0.9.
  const resize = (by: number) => look.set({ globalScale: scale + by });
  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: no fields */}
      <span role="group" aria-label={`字号 ${percent}%`} className={styles.sizes}>
        <IconButton
          size="small"
          icon="fontSmaller"
          label="字幕缩小"
          title={`字幕缩小（${percent}%）`}
          disabled={scale <= min}
          onClick={() => resize(-step)}
        />
        <IconButton
          size="small"
          icon="fontLarger"
          label="字幕放大"
          title={`字幕放大（${percent}%）`}
          disabled={scale >= max}
          onClick={() => resize(step)}
        />
      </span>
      <IconButton
        ref={opener}
        size="small"
        icon="palette"
        label={`配色：${theme.label}，点开换`}
        title="配色"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <Popover
          opener={opener}
          label="全局字幕配色"
          side="above"
          align="right"
          onClose={() => setIsOpen(false)}
        >
          <p className={styles.head}>配色</p>
          <div role="radiogroup" aria-label="全局字幕配色" className={styles.themes}>
            {floatThemes.map(({ id, label, tint, top, second }) => (
              <label
                key={id}
                className={styles.theme}
                style={
                  { '--ground': solidTint(tint), '--top': top, '--second': second } as CSSProperties
                }
              >
                <input
                  type="radio"
                  name="global-theme"
                  checked={id === theme.id}
                  onChange={() => look.set({ globalTheme: id })}
                />
                <b lang="ja">あ</b>
                <span>{label}</span>
              </label>
            ))}
          </div>
        </Popover>
      )}
    </>
  );
}

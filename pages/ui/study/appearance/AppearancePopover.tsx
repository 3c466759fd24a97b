/*
 * Shows a button that opens a popover with a sample line and one row per setting of how the text
 * looks. Whether it is open is local state, while the values live in the two observables of
 * `look`: rows read them through useObservable and write changes straight back, so there is no
 * draft and no confirm step. The study language and `isArticle` decide which rows, labels and
 * choices appear. The row for the Chinese line is the odd one, since a choice there can both save
 * settings and switch the translation.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import { HelpMark, IconButton, Popover, Segmented, useObservable, useStudyLang } from '../../kit';
import {
  appearancePopovers,
  type SecondaryLineMode,
  secondaryLineModes,
  secondaryModeOf,
  secondaryModePatch,
} from '../../stores/appearance';
import { APPEARANCE_EVENT, usePageEvent } from '../studyEvents';
import styles from './Appearance.module.css';
import { LookSample } from './LookSample';
import { KanjiSlider, TextSizeSlider, textSizeName } from './TextSliders';
import type { TextLook } from './textLook';

interface AppearancePopoverProps {
  readonly look: TextLook;
  readonly isArticle: boolean;
}

/** How the text looks, changed beside it. */
export function AppearancePopover({ look, isArticle }: AppearancePopoverProps) {
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // The function is handed to React as the effect itself, so it runs on mount and whatever it
  // returns is used as the cleanup. The empty list keeps a rerender from adding this popover
  // again.
  useEffect(appearancePopovers.add, []);
  // The event opens and does not toggle, so one that arrives while the popover is open leaves it
  // open.
  usePageEvent(APPEARANCE_EVENT, () => setIsOpen(true));
  return (
    <>
      <IconButton
        ref={button}
        label="外观"
        icon="options"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <Popover opener={button} label="外观" align="right" onClose={close}>
          <div className={styles.panel}>
            <header className={styles.head}>
              <b>外观</b>
              <IconButton size="small" label="关闭" shortcut="Esc" icon="close" onClick={close} />
            </header>
            <Rows look={look} isArticle={isArticle} />
          </div>
        </Popover>
      )}
    </>
  );
}

const COLORS = [
  { value: 'system', label: '跟随系统' },
  { value: 'dark', label: '一直深色' },
] as const satisfies readonly { value: AppearanceSettings['color']; label: string }[];

function Rows({ look, isArticle }: Required<AppearancePopoverProps>) {
  const { appearance } = look;
  // Observes the whole appearance, because the rows below show all three values; the sliders
  // subscribe to their own value themselves.
  const { level, kanji, color } = useObservable(appearance);
  const isJapanese = useStudyLang() === 'ja';
  const sizeLabel = isJapanese ? '日文字号' : '原文字号';
  const kanjiLabel = isArticle ? '汉字亮度' : '读过的汉字亮度';
  const colorLabel = isArticle ? '阅读页颜色' : '播放页颜色';
  return (
    <>
      <LookSample isArticle={isArticle} />
      <Row label={sizeLabel} value={textSizeName(level)}>
        <TextSizeSlider label={sizeLabel} appearance={appearance} />
      </Row>
      {isJapanese && (
        <Row label={kanjiLabel} value={`${kanji}%`}>
          <KanjiSlider label={kanjiLabel} appearance={appearance} />
        </Row>
      )}
      <SecondaryLineRow look={look} isArticle={isArticle} />
      <Row label={colorLabel}>
        <Segmented
          label={colorLabel}
          choices={COLORS}
          value={color}
          onChoose={(next) => appearance.set({ color: next })}
        />
      </Row>
    </>
  );
}

/** An article has no pauses. */
const ARTICLE_MODES = secondaryLineModes.filter(({ value }) => value !== 'onPause');

function SecondaryLineRow({ look, isArticle }: Required<AppearancePopoverProps>) {
  // Both hooks of this row must run before the early return below. The language hook also stands
  // left of the `||`, as an article would otherwise skip it and change the order of hooks.
  const settings = useObservable(look.settings);
  // Only Japanese lines have a real meaning beside the translation.
  const isTranslation = useStudyLang() !== 'ja' || isArticle;
  // Until the settings are read there is no mode to show, so the whole row is left out instead of
  // showing a default that may be wrong.
  if (!settings) return null;
  // An article has no 'onPause' among its choices, so a stored `zhOnPause` is read as false here;
  // the mode then comes from the other settings.
  const mode = secondaryModeOf({
    ...settings,
    zhOnPause: settings.zhOnPause && !isArticle,
  });

  function choose(next: SecondaryLineMode) {
    // In an article `zhOnPause` is taken out of the patch and not saved, so what was chosen for
    // videos outlives a choice made while reading.
    const { zhOnPause, ...shared } = secondaryModePatch(next);
    look.settings.save(isArticle ? shared : { ...shared, zhOnPause });
    // 'off' switches the translation off and the other modes switch it on, but 'onPause' leaves it
    // as it was.
    if (next !== 'onPause') look.switchTranslation(next !== 'off');
  }
  return (
    <Row
      label={isTranslation ? '中文行' : '中文行和「其实」'}
      help={
        <HelpMark label="遮住怎么用" text="遮住：点一下看这一句，下一句再遮上。中文行是机翻。" />
      }
    >
      <Segmented
        label={isTranslation ? '中文什么时候出' : '中文行和「其实」什么时候出'}
        choices={isArticle ? ARTICLE_MODES : secondaryLineModes}
        value={mode}
        onChoose={choose}
      />
    </Row>
  );
}

interface RowProps {
  readonly label: string;
  /**
   * Left out when absent or empty, as with the size name of an unknown level; '0%' is a non-empty
   * string and still shows.
   */
  readonly value?: string;
  readonly help?: ReactNode;
  readonly children: ReactNode;
}

const Row = ({ label, value, help, children }: RowProps) => (
  <div className={styles.row}>
    <p className={styles.label}>
      {label}
      {help}
      {value && <span className={styles.value}>{value}</span>}
    </p>
    {children}
  </div>
);

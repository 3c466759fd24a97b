/*
 * Draws the tools of a floating line, over the picture or over other applications. `FloatToolbar`
 * reads toggles and availability from the study state, and presses go back as `emit` commands or
 * to callbacks from the props, so most buttons change only when the state does. `where` decides on
 * shortcuts and some wording. `ModeTools` and `CopyButton` subscribe to what they need by
 * themselves; the copy button alone keeps a state of its own, the short sign that copying worked.
 */
import {
  type ComponentProps,
  type CSSProperties,
  type DOMAttributes,
  type ReactNode,
  useEffect,
  useState,
} from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import { IconButton, useStudyLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { activeStudyMode, NO_CURRENT_LINE } from '../../stores/study';
import type { BarSwitch } from '../controls/barSwitch';
import { PaceControls } from '../controls/PaceControls';
import { useLineStar } from '../controls/useLineStar';
import { usePopup } from '../controls/usePopup';
import { STUDY_MODES } from '../controls/waysToStudy';
import { useAvailability } from '../controls/whatControlsCanDo';
import { COPIED_MS, copiedText, copyLabel } from '../line/copiedText';
import { mtSourceLabel } from '../subtitles/translationTexts';
import styles from './FloatToolbar.module.css';
import { toolsFade } from './howSoonItFades';

/** What the line over the picture and the line over other applications both need. */
export interface FloatTools {
  /** The learning panel, where it can stand beside the picture. */
  readonly panel?: BarSwitch;
  /**
   * Must reject when copying fails: the button takes a fulfilled promise as success, whatever its
   * value.
   */
  readonly copyText: (text: string) => Promise<unknown>;
  /** Has the line float over other applications, or brings it back from there. */
  readonly onGlobal?: () => void;
  /** Shows how the line can look. */
  readonly onSettings?: () => void;
}

interface FloatToolbarProps extends FloatTools {
  /** Over the picture, or over other applications: there the page's keys work only once it was pressed. */
  readonly where: 'stage' | 'global';
  /** What a press on the handle does. */
  readonly handle: DOMAttributes<HTMLElement>;
  /**
   * Spread after `toolsFade`, so a property set in both takes its value from here.
   */
  readonly style?: CSSProperties;
  /** Tools of one place alone. */
  readonly children?: ReactNode;
}

/** The tools of a line that floats. */
export function FloatToolbar(props: FloatToolbarProps) {
  const { emit } = useStudy();
  const { panel, where, handle, onGlobal, onSettings } = props;
  // Unset toggles are read in two ways below: automatic pause and the masking of translations need
  // `true` to be lit, while machine translation is lit unless it is `false`.
  const toggles = useStudyState((state) => state.toggles);
  const mtSource = useStudyState((state) => state.mtSource);
  // Selects a boolean, not the cues: going from 120 lines to 121 leaves it true.
  const hasLines = useStudyState(({ list }) => list.cues.length > 0);
  // One state for both popups, named by 'repeat' or 'speed', and handed to `PaceControls`.
  const popup = usePopup<'repeat' | 'speed'>();
  const can = useAvailability(false, !hasLines);
  // Built from `can`, so it has to come after it. The result is spread into a button further down,
  // where shortcut and title are then replaced.
  const lineStar = useLineStar(can);
  const isGlobal = where === 'global';

  // Each button made here is small unless it says otherwise. The shortcut stands after the spread
  // on purpose: over other applications it must override the button's own with undefined, since
  // the page's keys may not work there.
  const tool = (button: ComponentProps<typeof IconButton>) => (
    <IconButton size="small" {...button} shortcut={isGlobal ? undefined : button.shortcut} />
  );
  return (
    <div
      role="toolbar"
      aria-label="悬浮字幕工具"
      data-where={where}
      className={styles.tools}
      style={{ ...toolsFade, ...props.style }}
    >
      <span className={styles.group}>
        {tool({
          icon: 'reorderDots',
          label: '拖动字幕',
          title: isGlobal ? '拖动字幕窗口，双击复原' : '拖动字幕，双击复原',
          className: styles.handle,
          ...handle,
        })}
        <CopyButton copyText={props.copyText} />
      </span>
      <span className={styles.group}>
        {tool({
          shortcut: keysOf('prev'),
          icon: 'prev',
          label: '上一句',
          isOff: can.noSentences,
          onClick: () => emit.control('prev'),
        })}
        {tool({
          shortcut: keysOf('replay'),
          icon: 'replay',
          label: '重听',
          isOff: can.noSentences,
          onClick: () => emit.control('replay'),
        })}
        {tool({
          shortcut: keysOf('next'),
          icon: 'next',
          label: '下一句',
          isOff: can.noSentences,
          onClick: () => emit.control('next'),
        })}
        {tool({
          ...lineStar,
          shortcut: can.noLine ? undefined : keysOf('saveLine'),
          title: can.noLine ? NO_CURRENT_LINE : undefined,
        })}
      </span>
      <ModeTools isGlobal={isGlobal} isOff={can.noStudy} />
      <span className={styles.group}>
        {tool({
          shortcut: keysOf('autoPause'),
          icon: 'autoPause',
          label: '自动暂停',
          isOn: toggles.autoPause === true,
          isOff: can.noStudy,
          onClick: () => emit.control('autoPause'),
        })}
        <PaceControls popup={popup} hasText={false} hasKeys={!isGlobal} />
      </span>
      <span className={styles.group}>
        {tool({
          shortcut: keysOf('maskSecondary'),
          icon: 'maskSecondary',
          label: '遮挡翻译',
          isOn: toggles.maskSecondary === true && !can.isSecondaryOff,
          isOff: can.isSecondaryOff,
          // Without a second line the button is off and also unlit, even if the toggle is still
          // true.
          onClick: () => emit.control('maskSecondary'),
        })}
        {tool({
          icon: 'translate',
          label: '机翻',
          title: mtSourceLabel(mtSource),
          isOn: toggles.mt !== false,
          isOff: can.noStudy,
          // Sends the same command whether translation is on or off; the button's look follows
          // from `toggles.mt`.
          onClick: () => emit.control('mt'),
        })}
        {panel &&
          tool({
            icon: 'sidebar',
            label: '列表',
            isOn: panel.isOn,
            onClick: panel.toggle,
          })}
      </span>
      <span className={styles.group}>
        {onGlobal &&
          tool({
            icon: isGlobal ? 'fullscreenExit' : 'subtitles',
            label: isGlobal ? '回到 App 里显示' : '全局字幕',
            isOn: isGlobal || undefined,
            onClick: onGlobal,
          })}
        {props.children}
        {onSettings && tool({ icon: 'settings', label: '悬浮字幕设置', onClick: onSettings })}
      </span>
    </div>
  );
}

interface ModeToolsProps {
  readonly isGlobal: boolean;
  /**
   * Greys the buttons but leaves them in place; a mode that the language lacks is not drawn at
   * all.
   */
  readonly isOff: boolean;
}

/** Other ways to study the line. The study language may not have them all. */
function ModeTools({ isGlobal, isOff }: ModeToolsProps) {
  const { emit } = useStudy();
  // The mode itself isn't kept here: it is worked out from the study state, so a change made
  // elsewhere lights the right button too.
  const active = useStudyState(activeStudyMode);
  const caps = useStudyState((state) => state.caps);
  // Shadowing is left out whatever `caps` says. While `caps` is missing no mode passes, and the
  // whole group disappears instead of leaving an empty one. The order is that of `STUDY_MODES`.
  const modes = STUDY_MODES.filter(({ id }) => id !== 'shadow' && caps?.[id]);
  return (
    modes.length > 0 && (
      <span className={styles.group}>
        {modes.map(({ id, label, icon }) => (
          <IconButton
            key={id}
            size="small"
            icon={icon}
            label={label}
            isOff={isOff}
            shortcut={isGlobal ? undefined : keysOf(id)}
            isOn={active === id}
            onClick={() => emit.mode(id)}
          />
        ))}
      </span>
    )
  );
}

/**
 * Copies the current line and shows a tick for a while. Text and language are read here, so the
 * toolbar needn't follow the current line for this.
 */
function CopyButton({ copyText }: Pick<FloatTools, 'copyText'>) {
  // Empty without a current line, which turns the button off.
  const text = useStudyState(({ view }) => view?.primary ?? '');
  const lang = useStudyLang();
  const [isCopied, setIsCopied] = useState(false);
  // Runs when `isCopied` changes. Copying again while the tick shows sets true once more, which is
  // no change, so the first timer runs on and the tick isn't prolonged.
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), COPIED_MS);
    // Stops the timer if the toolbar goes away before it has run out.
    return () => clearTimeout(timer);
  }, [isCopied]);

  async function copy() {
    try {
      // Awaited, so that the tick appears only after the text has really been handed over.
      await copyText(copiedText(text));
      setIsCopied(true);
    } catch (error) {
      // A failure ends here: it is logged, nothing is thrown to the click handler, and `isCopied`
      // isn't set.
      console.warn('[Tessaline] 字幕没复制上：', error);
    }
  }
  return (
    <IconButton
      size="small"
      icon={isCopied ? 'check' : 'copy'}
      label={isCopied ? '已复制' : copyLabel(lang)}
      isOff={text === ''}
      onClick={copy}
    />
  );
}

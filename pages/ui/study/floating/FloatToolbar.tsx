import { type CSSProperties, type DOMAttributes, useEffect, useState } from 'react';
import { IconButton, mtSourceLabel, useObservable, useStudyLang } from '../../kit';
import type { StudyHost } from '../../session';
import { isSecondaryOff, NO_CURRENT_LINE, type StudyStore } from '../../stores/study';
import { PaceControls } from '../controls/PaceControls';
import type { BarSwitch } from '../controls/StudyControls';
import { usePopup } from '../controls/usePopup';
import styles from './FloatingCaption.module.css';

interface FloatToolbarProps {
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  /** What a press on the handle does. */
  readonly handle: DOMAttributes<HTMLElement>;
  readonly panel: BarSwitch | undefined;
  readonly style: CSSProperties;
}

/** The tools for the line over the picture. There is always one to work with. */
export function FloatToolbar({ store, host: { emit }, handle, panel, style }: FloatToolbarProps) {
  const toggles = useObservable(store, (state) => state.toggles);
  const lineSaved = useObservable(store, (state) => state.lineSaved);
  const mtSource = useObservable(store, (state) => state.mtSource);
  const hasNoSecondary = useObservable(store, isSecondaryOff);
  const popup = usePopup<'repeat' | 'speed'>();
  return (
    <div role="toolbar" aria-label="悬浮字幕工具" className={styles.tools} style={style}>
      <IconButton
        size="small"
        icon="reorderDots"
        label="拖动字幕"
        title="拖动字幕，双击复原"
        className={styles.handle}
        {...handle}
      />
      <CopyButton store={store} />
      <IconButton
        size="small"
        icon="prev"
        label="上一句"
        shortcut="A"
        onClick={() => emit.control('prev')}
      />
      <IconButton
        size="small"
        icon="replay"
        label="重听"
        shortcut="S"
        onClick={() => emit.control('replay')}
      />
      <IconButton
        size="small"
        icon="next"
        label="下一句"
        shortcut="D"
        onClick={() => emit.control('next')}
      />
      <IconButton
        size="small"
        icon={lineSaved ? 'saved' : 'unsaved'}
        label={lineSaved ? '取消收藏' : '收藏这句'}
        {...(lineSaved === null ? { title: NO_CURRENT_LINE } : { shortcut: 'B' })}
        isOn={lineSaved === true}
        isOff={lineSaved === null}
        onClick={() => emit.control('saveLine')}
      />
      <IconButton
        size="small"
        icon="autoPause"
        label="自动暂停"
        shortcut="E"
        isOn={toggles.autoPause === true}
        onClick={() => emit.control('autoPause')}
      />
      <PaceControls store={store} emit={emit} popup={popup} hasText={false} />
      <IconButton
        size="small"
        icon="maskSecondary"
        label="遮挡翻译"
        shortcut="R"
        isOn={toggles.maskSecondary === true && !hasNoSecondary}
        isOff={hasNoSecondary}
        onClick={() => emit.control('maskSecondary')}
      />
      <IconButton
        size="small"
        icon="translate"
        label="机翻"
        title={mtSourceLabel(mtSource)}
        isOn={toggles.mt !== false}
        onClick={() => emit.control('mt')}
      />
      {panel && (
        <IconButton
          size="small"
          icon="sidebar"
          label="列表"
          isOn={panel.isOn}
          onClick={panel.toggle}
        />
      )}
    </div>
  );
}

const COPIED_MS = 1500;

function CopyButton({ store }: Pick<FloatToolbarProps, 'store'>) {
  const text = useObservable(store, ({ view }) => view?.primary ?? '');
  const isJapanese = useStudyLang() === 'ja';
  const [isCopied, setIsCopied] = useState(false);
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [isCopied]);

  async function copy() {
    try {
      await navigator.clipboard.writeText(text.replace(/\r?\n/g, ' '));
      setIsCopied(true);
    } catch (error) {
      console.warn('[Tessaline] 字幕没复制上：', error);
    }
  }
  const label = isJapanese ? '复制日文' : '复制原文';
  return (
    <IconButton
      size="small"
      icon={isCopied ? 'check' : 'copy'}
      label={isCopied ? '已复制' : label}
      isOff={text === ''}
      onClick={copy}
    />
  );
}

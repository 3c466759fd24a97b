import type { ReactNode } from 'react';
import { PANEL_WINDOW_SIZE } from '../../../../../src/platform/windowSizes';
import { Button, PopoutWindow, StudyText } from '../../../kit';
import styles from './PanelWindow.module.css';

interface PanelWindowProps {
  /** What is studied. */
  readonly title: string;
  readonly onClose: () => void;
  /** Returns its undo. */
  readonly onOpen?: (child: Window) => () => void;
  readonly children: ReactNode;
}

/** The panel in a window of its own, under a row that the window is moved by. */
export const PanelWindow = ({ title, children, ...events }: PanelWindowProps) => (
  <PopoutWindow {...events} title="学习面板" frame="tessaline-panel" size={PANEL_WINDOW_SIZE}>
    <div className={styles.window}>
      <header className={styles.head}>
        <h1>学习面板</h1>
        <StudyText isCut>{title}</StudyText>
      </header>
      <div className={styles.panel}>{children}</div>
    </div>
  </PopoutWindow>
);

/** In place of the panel, while it is there. */
export const PanelAway = ({ onDock }: { readonly onDock: () => void }) => (
  <span className={styles.away}>
    <span>学习面板在独立窗口</span>
    <Button size="small" kind="quiet" title="把学习面板放回主窗口" onClick={onDock}>
      放回
    </Button>
  </span>
);

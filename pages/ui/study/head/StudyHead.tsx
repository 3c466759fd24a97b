/*
 * Lays out the top bar of the study page: the way back on the left, the title with its notes and
 * caption in the centre, the tools on the right. It keeps no state and hands every action to its
 * props.
 */
import type { ReactNode } from 'react';
import { IconButton, PageBar, SidebarToggle, StudyText } from '../../kit';
import type { BarSwitch } from '../controls/barSwitch';
import styles from './StudyHead.module.css';

/**
 * The sidebar's toggle appears only when `sidebar` is given and is off; while the sidebar is on,
 * this bar has no button for it.
 */
interface StudyHeadProps {
  readonly title: string;
  /** Beside the title. */
  readonly notes?: ReactNode;
  /** Below the title. */
  readonly caption: ReactNode;
  readonly tools: ReactNode;
  readonly lights: boolean;
  /** The frame's sidebar, while it can be shown. */
  readonly sidebar: BarSwitch | undefined;
  readonly onBack: () => void;
}

/** What is studied, and the way back. */
export const StudyHead = (props: StudyHeadProps) => (
  <PageBar
    even
    lights={props.lights}
    left={
      <>
        {props.sidebar && !props.sidebar.isOn && <SidebarToggle onToggle={props.sidebar.toggle} />}
        <IconButton label="回到列表" shortcut="Esc" icon="back" onClick={props.onBack} />
      </>
    }
    centre={
      <div className={styles.names}>
        <div className={styles.title}>
          <h1>
            <StudyText isCut>{props.title}</StudyText>
          </h1>
          {props.notes}
        </div>
        {props.caption}
      </div>
    }
    right={props.tools}
  />
);

/*
 * Lists the other ways in as buttons and hands each click straight to the caller; it keeps no
 * state.
 */
import { Button, Icon, type IconName } from '../../kit';
import styles from './add.module.css';

/** The ways to bring along what the learner has. Those that are missing aren't offered. */
export interface ElsewhereProps {
  readonly onImport: () => void;
  /**
   * May be undefined but not left out, so that a caller has to decide whether there is such a way.
   */
  readonly onImportApple: (() => void) | undefined;
  readonly onOpenFolder: () => void;
  readonly onLocal: () => void;
  readonly onYoutube: (() => void) | undefined;
}

/**
 * The dialog spreads all its props into this, so more can arrive than is read here.
 */
export const Elsewhere = (props: ElsewhereProps) => (
  <section>
    <header className={styles.head}>
      <h3 className={styles.heading}>从别处搬过来</h3>
      <Button kind="link" onClick={props.onLocal}>
        本地文件
      </Button>
      {props.onYoutube && (
        <Button kind="link" onClick={props.onYoutube}>
          YouTube
        </Button>
      )}
    </header>
    {props.onImportApple && <Way icon="apple" text="从苹果播客搬" onClick={props.onImportApple} />}
    <Way icon="file" text="从小宇宙、Pocket Casts 等导入" onClick={props.onImport} />
    <Way icon="folder" text="打开本地视频文件夹" onClick={props.onOpenFolder} />
  </section>
);

interface WayProps {
  readonly icon: IconName;
  readonly text: string;
  readonly onClick: () => void;
}

/**
 * Being a `const`, it may stand below `Elsewhere` only because it is first read when that renders.
 */
const Way = ({ icon, text, onClick }: WayProps) => (
  <button type="button" className={styles.way} onClick={onClick}>
    <Icon name={icon} size={18} />
    <span className={styles.texts}>{text}</span>
    <Icon name="chev" />
  </button>
);

/*
 * Shows a gate from the study state: a title, a body and one button that calls `onSignIn`. A body
 * of `null` asks for the fixed list of perks; any other, even an empty string, is put into a
 * paragraph.
 */
import { Button, Icon, type IconName } from '../../../kit';
import type { StudyListState } from '../../../stores/study';
import styles from './GatePane.module.css';

interface GatePaneProps {
  /**
   * The state may have no gate, so the parent has to check for one before it renders this pane.
   */
  readonly gate: NonNullable<StudyListState['gate']>;
  readonly onSignIn: () => void;
}

interface Perk {
  readonly icon: IconName;
  readonly title: string;
  readonly line: string;
}

/**
 * The titles are also the React keys, so no two may be the same.
 */
const PERKS: readonly Perk[] = [
  { icon: 'subtitles', title: '读音优先', line: '字幕先给读音，说到才亮汉字' },
  { icon: 'colloquial', title: '口语知识点', line: '缩约、语气和言外之意，一眼看懂' },
  { icon: 'repeat', title: '复读精听', line: '没听清就逐句复读' },
  {
    icon: 'unsaved',
    title: '查词收藏',
    line: '点词就能查；收藏和看到哪跟着账号走，换电脑也在',
  },
];

/** What an account is good for, until there is one. */
export const GatePane = ({ gate: { title, body, action }, onSignIn }: GatePaneProps) => (
  <section className={styles.gate}>
    <h2>{title}</h2>
    {body === null ? (
      <ul className={styles.perks}>
        {PERKS.map((perk) => (
          <li key={perk.title}>
            <Icon name={perk.icon} size={18} />
            <span>
              <b>{perk.title}</b>
              <span>{perk.line}</span>
            </span>
          </li>
        ))}
      </ul>
    ) : (
      <p>{body}</p>
    )}
    <Button kind="primary" size="large" onClick={onSignIn}>
      {action}
    </Button>
  </section>
);

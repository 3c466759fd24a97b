import { Button, numberOfLine } from '../kit';
import type { LineRun, LineRunControl } from '../stores/study';
import styles from './LineRunBar.module.css';
import { LINE_RUN_HEIGHT } from './studyLayout';

/** Says that saved lines are heard one after the other, and leads out of it. */
export const LineRunBar = ({
  run: { at, count, backTo },
  onEnd,
}: {
  readonly run: LineRun;
  readonly onEnd: LineRunControl['end'];
}) => (
  <div className={styles.bar} style={{ height: LINE_RUN_HEIGHT }}>
    <span>新收的</span>
    <span className={styles.place} data-no-i18n="">{`${at + 1} / ${count}`}</span>
    <Button size="small" onClick={onEnd}>
      {backTo === null ? '结束精听' : `回到 ${numberOfLine(backTo)} 接着听`}
    </Button>
  </div>
);

/*
 * Shows the lines that were hard for the learner: an offer to hear those of the current episode in
 * a row, a hint while there are none, and the grouped list. It keeps no state and sends every
 * action through emit. The offer's button sends stuckPlay whether it reads play or stop, so
 * isRunning decides only how it looks.
 */
import type { StuckLine } from '../../../../../src/saved';
import { Button } from '../../../kit';
import { useStudy } from '../../../session';
import { LineGroups } from './LineGroups';
import { isSavedFrom } from './linesByEpisode';
import styles from './SavedTab.module.css';

interface StuckLinesProps {
  readonly lines: readonly StuckLine[];
  readonly current: string | null;
  /** They are being played in a row. */
  readonly isRunning: boolean;
}

/** The lines that gave the learner trouble. */
export function StuckLines({ lines, current, isRunning }: StuckLinesProps) {
  const { emit } = useStudy();
  // With current null nothing matches, as the key of a saved line is a string, so the offer stays
  // hidden while the groups are still listed.
  const here = lines.filter((line) => isSavedFrom(current, line));
  return (
    <>
      {here.length > 0 && (
        <p className={styles.offer}>
          <span>{`这一集卡过 ${here.length} 句`}</span>
          <Button
            size="small"
            icon={isRunning ? 'stop' : 'play'}
            aria-pressed={isRunning}
            onClick={emit.stuckPlay}
          >
            {isRunning ? '停止' : '连起来听'}
          </Button>
        </p>
      )}
      {lines.length === 0 && (
        <p className={styles.empty}>
          还没有卡过的句子。看的时候重听、倒回、查过词的句子会记在这里。
        </p>
      )}
      <LineGroups
        lines={lines}
        current={current}
        hintOf={() => '打开视频后显示原文'}
        removeLabel="不算卡过"
        onOpen={emit.stuckOpen}
        onRemove={emit.stuckRemove}
      />
    </>
  );
}

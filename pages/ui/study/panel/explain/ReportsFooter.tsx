/*
 * Counts the stored reports and offers to export or clear them, with a hint from the store beside
 * the count. Clearing goes through a dialog first, and whether that is open is the only state
 * here.
 */
import { useState } from 'react';
import { Button, ConfirmDialog } from '../../../kit';
import { CLEAR_REPORTS_QUESTION } from '../../../stores/annotationReports';
import type { ExplainModel, ExplainModelState } from '../../../stores/study';
import styles from './ReportsFooter.module.css';

interface ReportsFooterProps {
  readonly reports: ExplainModelState['reports'];
  readonly actions: Pick<ExplainModel['actions'], 'exportReports' | 'clearReports'>;
}

/** What the learner has said about the marks so far. */
export function ReportsFooter({ reports: { count, hint }, actions }: ReportsFooterProps) {
  const [isClearing, setIsClearing] = useState(false);
  // Comes after useState, because React needs the same hooks on each render. The hint disappears
  // together with the count.
  if (count === 0) return null;
  return (
    <footer className={styles.footer}>
      <span>{`已记下 ${count} 条标注反馈`}</span>
      {hint && <span role="status">{hint}</span>}
      <span className={styles.tools}>
        <Button kind="link" onClick={actions.exportReports}>
          导出
        </Button>
        <Button kind="link" onClick={() => setIsClearing(true)}>
          清空
        </Button>
      </span>
      {isClearing && (
        <ConfirmDialog
          title={CLEAR_REPORTS_QUESTION}
          confirmLabel="清空"
          isDanger
          onCancel={() => setIsClearing(false)}
          onConfirm={() => {
            // The dialog has to be closed as well: the component stays mounted at a count of 0, so
            // an open one would come back with the next report.
            actions.clearReports();
            setIsClearing(false);
          }}
        />
      )}
    </footer>
  );
}

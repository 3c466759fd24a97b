import { Button, IconButton, type IconName } from '../../../kit';

export type ReportState = 'idle' | 'pending' | 'done' | 'failed';

interface ReportButtonProps {
  readonly state: ReportState;
  readonly label: string;
  readonly title: string;
  /** In place of the label, where there is little room. */
  readonly icon?: IconName;
  readonly onReport: () => void;
}

/** Tells the makers of the rules that something is wrong; once is enough. */
export function ReportButton({ state, label, title, icon, onReport }: ReportButtonProps) {
  const isOver = state === 'pending' || state === 'done';
  if (state === 'failed') {
    return (
      <Button kind="link" icon="failed" onClick={onReport}>
        没记上，请重试
      </Button>
    );
  }
  if (state === 'done' || icon) {
    const isDone = state === 'done';
    return (
      <IconButton
        size="small"
        iconSize={14}
        icon={isDone ? 'check' : icon}
        label={isDone ? '已记下' : label}
        title={isDone ? '已记下' : title}
        isOff={isOver}
        onClick={onReport}
      />
    );
  }
  return (
    <Button kind="link" title={title} isOff={isOver} onClick={onReport}>
      {label}
    </Button>
  );
}

import { ConfirmDialog } from '../../kit';

interface ForgetDialogProps {
  readonly title: string;
  readonly confirmLabel: string;
  readonly onCancel: () => void;
  readonly onConfirm: () => void | Promise<void>;
}

/** Asks before everything that is known about a source's episodes goes. */
export const ForgetDialog = (props: ForgetDialogProps) => (
  <ConfirmDialog {...props} isDanger>
    各集看到哪、字幕选择、时间偏移都会清掉，找不回来。视频文件不会删。
  </ConfirmDialog>
);

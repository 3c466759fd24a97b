import { ConfirmDialog } from '../kit';

interface ModelDownloadConfirmProps {
  readonly onCancel: () => void;
  readonly onConfirm: () => void;
}

/** Asks before the speech model is loaded for the first transcription. */
export const ModelDownloadConfirm = (props: ModelDownloadConfirmProps) => (
  <ConfirmDialog title="下载语音模型？" confirmLabel="下载并转写" {...props}>
    <p>第一次转写要先下载语音模型，只下一次。</p>
    <p>用本机模型转写，音频不上传。</p>
  </ConfirmDialog>
);

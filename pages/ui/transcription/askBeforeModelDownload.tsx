import { type ReactNode, useState } from 'react';
import { ConfirmDialog } from '../kit';
import type { Transcriber } from './transcriber';

type Model = Pick<Transcriber, 'modelBytes'>;

/** The first transcription has the speech model downloaded, which the learner is asked about. */
export const asksBeforeModelDownload = async ({ modelBytes }: Model): Promise<boolean> =>
  (await modelBytes()) > 0;

/** Begins transcriptions, with the question where it has to be asked. */
export function useAskBeforeModelDownload(model: Model): {
  /** Fails where nobody can tell whether the model is there. */
  readonly begin: (start: () => void) => Promise<void>;
  /** Draw it anywhere. */
  readonly question: ReactNode;
} {
  const [asked, setAsked] = useState<{ readonly start: () => void } | null>(null);
  const close = () => setAsked(null);
  return {
    async begin(start) {
      if (await asksBeforeModelDownload(model)) setAsked({ start });
      else start();
    },
    question: asked && (
      <ModelDownloadConfirm
        onCancel={close}
        onConfirm={() => {
          close();
          asked.start();
        }}
      />
    ),
  };
}

interface ModelDownloadConfirmProps {
  readonly onCancel: () => void;
  readonly onConfirm: () => void;
}

export const ModelDownloadConfirm = (props: ModelDownloadConfirmProps) => (
  <ConfirmDialog title="下载语音模型？" confirmLabel="下载并转写" {...props}>
    <p>第一次转写要先下载语音模型，只下一次。</p>
    <p>用本机模型转写，音频不上传。</p>
  </ConfirmDialog>
);

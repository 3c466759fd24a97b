/** How far the machine is with writing down what is said in a file. */
export type TranscribeJobStatus =
  | { readonly state: 'none' }
  | {
      readonly state: 'queued' | 'running';
      readonly step: 'audio' | 'model' | 'transcribe';
      readonly percent: number;
      /** Seconds that are left, once that can be told. */
      readonly etaSec: number | null;
      /** Epoch milliseconds of the first words. */
      readonly startedAt?: number;
    }
  /** The paths of the transcript. */
  | ({ readonly state: 'done'; readonly srt: string; readonly vtt?: string } & Remakable)
  | { readonly state: 'stopped' | 'failed'; readonly percent: number; readonly reason: string };

export interface Remakable {
  /** The transcript is in another language than is wanted now, or nobody knows in which. */
  readonly canBeRemade?: true;
}

export const isTranscribing = ({ state }: Pick<TranscribeJobStatus, 'state'>): boolean =>
  state === 'running' || state === 'queued';

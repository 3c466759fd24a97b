/*
 * Draws the button that begins a transcription, primary unless told otherwise; its wording and
 * what a click does come from the caller.
 */
import type { ComponentProps } from 'react';
import { Button } from '../kit';

interface TranscribeButtonProps extends Pick<ComponentProps<typeof Button>, 'kind' | 'size'> {
  readonly label: string;
  readonly onStart: () => void;
}

/** Has what is said written down. */
export const TranscribeButton = ({
  label,
  kind = 'primary',
  size,
  onStart,
}: TranscribeButtonProps) => (
  <Button kind={kind} size={size} icon="cues" title="把这一集的语音转成字幕" onClick={onStart}>
    {label}
  </Button>
);

import type { ComponentProps } from 'react';
import { Button } from '../kit';

const TITLE = '把这一集的语音转成字幕';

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
  <Button {...{ kind, ...(size && { size }) }} icon="cues" title={TITLE} onClick={onStart}>
    {label}
  </Button>
);

/** The same in a row of a list, which `name` tells from the others. */
export const TranscribeRowButton = ({
  label,
  name,
  kind = 'plain',
  onStart,
}: TranscribeButtonProps & { readonly name?: string }) => (
  <Button
    kind={kind}
    size="small"
    title={TITLE}
    aria-label={name ? `${label}：${name}` : label}
    onClick={onStart}
  >
    {label}
  </Button>
);

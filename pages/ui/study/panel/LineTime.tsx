import { createContext, useContext } from 'react';
import { isTextEpisode } from '../../../../src/core/episode';
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';

/** What is studied is read, and has no sound. */
export const TextContext = createContext(false);

interface LineTimeProps {
  readonly ms: number;
  /** Where the line is from; what is studied when absent. */
  readonly episodeId?: string;
  readonly className?: string;
}

/** When a line is said. For sentences of a text that would mean nothing. */
export function LineTime({ ms, episodeId, className }: LineTimeProps) {
  const isStudiedText = useContext(TextContext);
  const isText = episodeId === undefined ? isStudiedText : isTextEpisode(episodeId);
  return isText ? null : <span className={className}>{formatClockSafe(ms)}</span>;
}

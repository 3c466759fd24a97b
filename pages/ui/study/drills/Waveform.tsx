import { type CSSProperties, useState } from 'react';
import { originalBars, recordedBars, type ShadowPlaying, shadowPlayElapsed } from '../../drills';
import styles from './Waveform.module.css';

interface Wave {
  /** Where the row has room for the longest sound. */
  readonly width: number;
  /** Percent of the height. */
  readonly heights: readonly number[];
}

/** The speaker's voice is drawn from what is said. Widths are pixels. */
export const originalWave = (text: string, width: number): Wave => ({
  width,
  heights: originalBars(text, width),
});

export const recordedWave = (levels: readonly number[], width: number): Wave => ({
  width,
  heights: recordedBars(levels, width),
});

interface WaveformProps {
  readonly bars: Wave;
  readonly playing?: ShadowPlaying | null;
}

/** Loudness over time. What was heard of it is coloured. */
export const Waveform = ({ bars, playing }: WaveformProps) => (
  <span
    aria-hidden="true"
    className={styles.wave}
    style={{ '--width': bars.width } as CSSProperties}
  >
    <Bars heights={bars.heights} />
    {playing && <Heard key={playing.at} heights={bars.heights} playing={playing} />}
  </span>
);

const Bars = ({ heights }: Pick<Wave, 'heights'>) =>
  heights.map((height, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: bars have only their place
    <i key={index} style={{ height: `${height}%` }} />
  ));

function Heard({ heights, playing }: Pick<Wave, 'heights'> & { readonly playing: ShadowPlaying }) {
  // A row that is drawn anew goes on where the sound is.
  const [elapsed] = useState(() => shadowPlayElapsed({ playing }, playing.key, Date.now()) ?? 0);
  return (
    <span
      className={styles.heard}
      style={{
        animationDuration: `${Math.max(1, playing.ms)}ms`,
        animationDelay: `${-elapsed}ms`,
      }}
    >
      <Bars heights={heights} />
    </span>
  );
}

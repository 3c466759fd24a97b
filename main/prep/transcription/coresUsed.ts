// How many of the processor's cores write speech down.

export const whisperThreads = (cores: number): number =>
  Math.min(12, Math.max(4, Math.floor(cores * 0.75)));

export const SHERPA_THREADS = 4;

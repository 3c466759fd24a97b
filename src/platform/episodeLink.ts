export interface EpisodePosition {
  readonly episodeId: string;
  readonly seconds: number;
}

/** The address fragment that opens an episode at a position. */
export function episodeHash(episodeId: string, positionMs: number): string {
  return `#ep=${episodeId}&t=${Math.max(0, Math.floor(positionMs / 1000))}`;
}

export function parseEpisodeHash(text: string): EpisodePosition | null {
  const [, episodeId, seconds] = text.match(/^#ep=([0-9a-f]{16})&t=(\d{1,7})$/) ?? [];
  return episodeId ? { episodeId, seconds: Number(seconds) } : null;
}

/*
 * Runs the sources with a feed that fails on the first request and answers once the local
 * transcription has begun, and expects the feed's text to win over the one made here.
 */
import { expect, test } from 'vitest';
import type { StoredItem, TranscriptRef } from '../../../src/reader/records';
import type { PrepSettings } from '../prepSettings';
import type { EpisodeFiles } from './episodeFiles';
import { createTranscriptSources } from './transcriptSources';

test("takes the feed's transcript also when it was out of reach for a moment", async () => {
  let isReachable = false;
  const { transcriptFor } = createTranscriptSources({
    store: { source: () => null },
    // The rejection counts as no transcript, and without share and aligner nothing is asked of
    // others, so transcribing is next.
    async fetchTranscript({ url }: TranscriptRef) {
      if (!isReachable) throw new Error('net::ERR_CONNECTION_RESET');
      return `From ${url}`;
    },
    settings: () => ({ language: 'ja' }) as PrepSettings,
  });
  const item = { transcript: JSON.stringify({ url: 'https://show.example/1.srt', type: 'srt' }) };
  const found = await transcriptFor(item as StoredItem, {} as EpisodeFiles, async () => {
    // Transcribing brings the feed back, so the second request succeeds.
    isReachable = true;
    return {
      srt: 'Heard here',
      vtt: 'Heard here',
      engine: 'local',
      model: 'large-v3',
      durationMs: 1000,
    };
  });
  expect(found).toEqual({ srt: 'From https://show.example/1.srt', from: 'feed' });
});

/*
 * Runs the transcript store against a stubbed host, whose answers the first test settles by hand
 * to control which news comes first. `calls` records what reaches the host and in which order. The
 * second test covers a start that the host rejects.
 */
import { expect, test } from 'vitest';
import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import { createLocalTranscripts, type LocalTranscriber } from './localTranscripts';

type Change = Parameters<Parameters<LocalTranscriber['onLocalTranscript']>[0]>[0];

test('follows the files on the screen', async () => {
  const calls: string[] = [];
  let tell = (_: Change): void => undefined;
  const answers = new Map<string, PromiseWithResolvers<TranscribeJobStatus>>();
  const transcripts = createLocalTranscripts({
    localTranscript(path) {
      calls.push(`ask ${path}`);
      const answer = Promise.withResolvers<TranscribeJobStatus>();
      answers.set(path, answer);
      return answer.promise;
    },
    onLocalTranscript(listener) {
      calls.push('follow');
      tell = listener;
      return () => undefined;
    },
    transcribeLocal: async (path) => void calls.push(`start ${path}`),
    stopLocal: async (path) => void calls.push(`stop ${path}`),
  });
  const done: string[] = [];
  transcripts.onTranscriptDone((path) => done.push(path));

  transcripts.want(['a', 'b']);
  answers.get('a')?.resolve({ state: 'stopped', percent: 40, reason: '' });
  answers.get('b')?.reject(new Error('busy'));
  // A timer runs after the pending promise callbacks. By then the failed question about b is
  // forgotten, so the next `want` asks for b again but not for a.
  await new Promise((resolve) => setTimeout(resolve));
  transcripts.want(['a', 'b']);
  tell({ path: 'b', status: { state: 'done', srt: '/b.srt' } });
  answers.get('b')?.resolve({ state: 'none' }); // older than what was told meanwhile
  await transcripts.start('a');

  // The new job for a takes over the 40 percent at which it had stopped.
  expect(Object.fromEntries(transcripts.get())).toEqual({
    a: { state: 'queued', step: 'transcribe', percent: 40, etaSec: null },
    b: { state: 'done', srt: '/b.srt' },
  });
  expect(done).toEqual(['b']);
  // Subscribing to the host happens once, at `onTranscriptDone`, although `want` and `start` need
  // it too.
  expect(calls).toEqual(['follow', 'ask a', 'ask b', 'ask b', 'start a']);
});

test('what the host refuses to transcribe waits for nothing', async () => {
  const transcripts = createLocalTranscripts({
    localTranscript: async () => ({ state: 'none' }),
    onLocalTranscript: () => () => undefined,
    transcribeLocal: () => Promise.reject(new Error('moved away')),
    stopLocal: async () => undefined,
  });
  await expect(transcripts.start('a')).rejects.toThrow('moved away');
  // With no earlier status the percentage starts at 0. The queued status must not remain, since
  // the host will report nothing about this job.
  expect(transcripts.get().get('a')).toEqual({ state: 'failed', percent: 0, reason: '' });
});

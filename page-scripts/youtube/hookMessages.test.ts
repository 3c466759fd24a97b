/*
 * Checks which messages each side of the window channel accepts. Most cases take a valid message
 * and spoil one field, so a refusal points at that field's check. Only null or not null is
 * compared, not the parsed content.
 */
import { expect, test } from 'vitest';
import { parseCsCommand, parseHookMessage } from './hookMessages';

const track = { lang: 'ja', label: '日本語', kind: 'asr', format: 'json3', url: 'https://' };
const tracks = { type: 'TRACKS', platform: 'youtube', videoId: 'a', title: 'A', tracks: [track] };
const caption = { type: 'CAPTION', requestId: 1, status: 200, text: '{}', error: null };
/**
 * `UC` and 22 more characters; the case that cuts off the first letter must fail.
 */
const channelId = `UC${'x'.repeat(22)}`;
const info = { spoken: null, manual: ['ja'], auto: [] };
const caps = { type: 'PLAYER_CAPS', videoId: 'abcdefghijk', channelId, info };

// The list limit is tried from both sides: 200 keywords pass, 201 languages don't. `english` fails
// because a code begins with two or three letters.
test.each([
  { message: tracks, isHeard: true },
  { message: { ...tracks, tracks: [] }, isHeard: true },
  { message: { ...tracks, tracks: [{ ...track, kind: 'subtitle' }] }, isHeard: false },
  { message: caption, isHeard: true },
  { message: { ...caption, error: undefined }, isHeard: false },
  { message: { ...caption, status: 1.5 }, isHeard: false },
  { message: { ...caps, info: { ...info, kw: Array(200).fill('x') } }, isHeard: true },
  { message: { ...caps, info: { ...info, manual: Array(201).fill('ja') } }, isHeard: false },
  { message: { ...caps, info: { ...info, auto: ['english'] } }, isHeard: false },
  { message: { type: 'YT_SUBSCRIBE', channelId: channelId.slice(1) }, isHeard: false },
  { message: { ...tracks, source: 'kiv-cs' }, isHeard: false },
])('of the hook, $message is heard: $isHeard', ({ message, isHeard }) => {
  // `source` comes before the spread, so the case with `kiv-cs` can override it.
  expect(parseHookMessage({ source: 'kiv-hook', ...message }) !== null).toBe(isHeard);
});

/**
 * Lacks `tlang` on purpose: null is accepted there, a missing field is not.
 */
const fetchCaption = { type: 'FETCH_CAPTION', requestId: 1, videoId: 'a', lang: 'ja', asr: true };

test.each([
  { command: { type: 'SET_RATE', rate: 0.5 }, isObeyed: true },
  { command: { type: 'SET_RATE', rate: 2.51 }, isObeyed: false },
  { command: { type: 'SET_RATE', rate: '1' }, isObeyed: false },
  { command: { type: 'SEEK', ms: Number.NaN }, isObeyed: false },
  { command: { ...fetchCaption, tlang: null }, isObeyed: true },
  { command: fetchCaption, isObeyed: false },
])('the hook obeys $command: $isObeyed', ({ command, isObeyed }) => {
  expect(parseCsCommand({ source: 'kiv-cs', ...command }) !== null).toBe(isObeyed);
});

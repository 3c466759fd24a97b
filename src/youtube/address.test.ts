/*
 * Checks how addresses, handles and page text lead to a video or channel, and how language codes
 * and audio tags are brought to one form. The address cases are a table of input and expected
 * target, where null means refused.
 */
import { expect, test } from 'vitest';
import {
  mergeAudioInfo,
  normLang,
  xtagsAcont,
} from '../../page-scripts/youtube/tracks/audioTracks';
import { channelHandleUrl, channelIdInPage, parseYoutubeUrl } from './address';

const video = 'abcDEF_-123';
/**
 * "UC" and 22 more characters, the full length of a channel id.
 */
const channel = `UC${'x'.repeat(22)}`;

test.each([
  { address: `https://youtu.be/${video}?t=3`, target: { videoId: video } },
  { address: `https://m.youtube.com/watch?v=${video}`, target: { videoId: video } },
  { address: `https://youtube.com/shorts/${video}`, target: { videoId: video } },
  { address: `https://music.youtube.com/channel/${channel}`, target: { channelId: channel } },
  {
    address: `https://www.youtube.com/feeds/videos.xml?channel_id=${channel}`,
    target: { channelId: channel },
  },
  { address: 'https://www.youtube.com/%40name/videos', target: { path: '/@name' } },
  { address: 'https://www.youtube.com/c/name', target: { path: '/c/name' } },
  { address: 'https://www.youtube.com/user/', target: null },
  { address: 'https://www.youtube.com/@', target: null },
  { address: 'https://www.youtube.com/%E0%A4%A', target: null },
  { address: 'https://www.youtube.com/watch?v=tooshort12', target: null },
  { address: `ftp://youtube.com/watch?v=${video}`, target: null },
  { address: `https://youtube.com.example/watch?v=${video}`, target: null },
  { address: 'no address', target: null },
])('$address leads to $target', ({ address, target }) => {
  expect(parseYoutubeUrl(address)).toEqual(target);
});

test('finds channels by handle and in their page', () => {
  expect(channelHandleUrl(' @na·me ')).toBe('https://www.youtube.com/@na·me');
  // Two characters after the "@" are one short of the three a handle needs.
  expect(channelHandleUrl('@no')).toBeNull();
  const other = `UC${'y'.repeat(22)}`;
  const link = `<link rel="canonical" href="https://www.youtube.com/channel/${other}">`;
  // The canonical link stands first in the text, yet `externalId` wins: the patterns are tried in
  // order of trust, not of position.
  expect(channelIdInPage(`${link}{"externalId":"${channel}"}`)).toBe(channel);
  // The inner braces stop the `videoDetails` pattern, so an id outside that object isn't taken for
  // the video's channel.
  expect(channelIdInPage(`{"videoDetails":{"a":{}},"channelId":"${channel}"}`)).toBeNull();
});

test('names languages and original sound in one way', () => {
  const codes = 'zh-Hant-TW zh-HK zh-Hans-HK zh JA-JP en-US zh_TW'.split(' ').map(normLang);
  // A written script outweighs the region: zh-HK becomes Hant, but zh-Hans-HK stays Hans. With an
  // underscore the code is left as it is.
  expect(codes.join(' ')).toBe('zh-Hant zh-Hant zh-Hans zh-Hans ja en-US zh_TW');
  const [first, second] = [
    { original: 'en-US', others: ['ja', 'en'] },
    { original: 'ja', others: ['ja', 'fr'] },
  ];
  expect(mergeAudioInfo(first, second)).toEqual({ original: 'en-US', others: ['ja', 'fr'] });
  // The second tag has lost its base64 padding and must still be read; the last two are no base64
  // and no string.
  const tags = [btoa('acont=dubbed-auto'), btoa('acont=original').replace(/=+$/, ''), '***', 5];
  expect(tags.map(xtagsAcont)).toEqual(['dubbed', 'original', null, null]);
});

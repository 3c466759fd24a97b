/*
 * Feeds messages in the style of yt-dlp to downloadFailure and checks which of three texts the
 * learner gets.
 */
import { expect, test } from 'vitest';
import { downloadFailure } from './ytdlp';

/**
 * Puts over 400 characters behind each reason, and its talk of authentication must not sway the
 * choice.
 */
const ADVICE = ` Use --cookies-from-browser or --cookies for the authentication. ${'See the wiki. '.repeat(30)}`;
/**
 * Two reasons begin with "Sign in to confirm"; the words "your age" move the second from VERIFY to
 * CLOSED.
 */
const [VERIFY, CLOSED, OTHER] = [/先验证一次/, /看不了/, /没下下来/];

test.each([
  ['Sign in to confirm you’re not a bot.', VERIFY],
  ['Sign in to confirm your age. This video may be inappropriate for some users.', CLOSED],
  ["Private video. Sign in if you've been granted access to this video.", CLOSED],
  ['Video unavailable. This video has been removed by the uploader', CLOSED],
  ['This video is not available', CLOSED],
  ['Join this channel to get access to members-only content like this video', CLOSED],
  ['Requested format is not available.', OTHER],
  ['Unable to download API page: Temporary failure in name resolution', OTHER],
])('tells what "%s" means', (reason, text) => {
  const message = `ERROR: [youtube] abcdefghijk: ${reason}${ADVICE}`;
  expect(downloadFailure(new Error(message))).toMatch(text);
});

// Runs among the site's own scripts, where its player and its requests are. It is built into one function
// without imports, since that is all that crosses into the page.

import { isRecord } from '../../../src/outsideData/checks';
import { messageOf } from '../../../src/outsideData/messageOf';
import { parseJson } from '../../../src/outsideData/parseJson';
import { type CsCommand, parseCsCommand, postToCs } from '../hookMessages';
import { createTrackAnnouncer } from './announceTracks';
import {
  type CaptionWanted,
  createCaptionFiles,
  type Download,
  looksLikeJson3,
} from './captionFiles';
import { createRateKeeper } from './keepRate';
import { moviePlayer } from './moviePlayer';
import { listenToFetch, listenToRequestObjects, type RequestListener } from './pageRequests';
import { subscribeListener } from './subscribes';

const CHANNEL_MARK = 'data-wq-channel';
const CHANNEL_CHECK_MS = 5000;

// As it was before anybody changed it.
const pageFetch = window.fetch.bind(window);
/**
 * It gets the fetch that was bound above, before `listenToFetch` replaces `window.fetch`, so
 * downloads made through it don't come back to the listeners below.
 */
const files = createCaptionFiles(pageFetch);
/**
 * Off until a `PLAYER_CAPS_ON` command arrives. `isWanted` reads it anew for each request, so
 * switching needs no second patching.
 */
let isHearingPlayer = false;

const captionListener: RequestListener = {
  isWanted: (address) => address.includes('/api/timedtext'),
  hear: async ({ address, status, text }) => {
    if (status === 200) files.keep(address, await text());
  },
};
/**
 * Takes the player call itself, with or without a query, but not the longer paths beneath it.
 * `tracks` is declared further down, which works because `hear` runs only after an answer has
 * come.
 */
const playerListener: RequestListener = {
  isWanted: (address) =>
    isHearingPlayer &&
    address.includes('/youtubei/v1/player') &&
    !address.includes('/youtubei/v1/player/'),
  hear: async ({ text }) => tracks.report(parseJson(await text())),
};
listenToFetch([playerListener, subscribeListener]);
listenToRequestObjects([captionListener, playerListener, subscribeListener], files.remember);

function markChannel(): void {
  const response = moviePlayer()?.getPlayerResponse?.();
  const details = isRecord(response) ? response.videoDetails : undefined;
  // Without a channel the mark becomes empty, so that the last video's channel doesn't stay on the
  // page.
  const id = isRecord(details) && typeof details.channelId === 'string' ? details.channelId : '';
  const root = document.documentElement;
  if (root && root.getAttribute(CHANNEL_MARK) !== id) root.setAttribute(CHANNEL_MARK, id);
}
markChannel();
setInterval(markChannel, CHANNEL_CHECK_MS);
for (const event of ['yt-navigate-finish', 'yt-page-data-updated']) {
  document.addEventListener(event, markChannel);
}

const tracks = createTrackAnnouncer();
const setRate = createRateKeeper();

const isGood = ({ status, text }: Download) =>
  status >= 200 && status < 300 && looksLikeJson3(text);

/**
 * Each path posts one `CAPTION` with the request's own id, so the asker isn't left waiting. A 200
 * whose body doesn't look like json3 goes out as status 200 with null text; a thrown error goes
 * out as status 0 with its message.
 */
async function answerCaption(requestId: number, wanted: CaptionWanted): Promise<void> {
  const answer = { type: 'CAPTION', requestId } as const;
  try {
    const result = await files.fetch(wanted, tracks.tracksOf(wanted.videoId));
    const { status } = result;
    if (isGood(result)) postToCs({ ...answer, status, text: result.text, error: null });
    else postToCs({ ...answer, status, text: null, error: null });
  } catch (error) {
    const message = messageOf(error);
    postToCs({ ...answer, status: 0, text: null, error: message });
  }
}

function obey(command: CsCommand): void {
  switch (command.type) {
    case 'SEEK':
      try {
        // The command counts milliseconds and the player seconds: 90500 becomes 90.5.
        moviePlayer()?.seekTo?.(command.ms / 1000, true);
      } catch (error) {
        console.warn('[Tessaline] 跳转失败：', error);
      }
      return;
    case 'REQUEST_TRACKS':
      tracks.announce();
      return;
    case 'SET_RATE':
      setRate(command.rate);
      return;
    case 'PLAYER_CAPS_ON':
      isHearingPlayer = command.on;
      return;
    case 'FETCH_CAPTION':
      // Not awaited, so several downloads may overlap and finish in another order; `requestId`
      // tells them apart.
      void answerCaption(command.requestId, command);
      return;
    case 'LOAD_TEXT_TRACK': // only other sites have these
      return;
  }
}

addEventListener('message', ({ source, data }) => {
  // Messages from frames and other windows have another `source` and are dropped before parsing.
  const command = source === window ? parseCsCommand(data) : null;
  if (command) obey(command);
});

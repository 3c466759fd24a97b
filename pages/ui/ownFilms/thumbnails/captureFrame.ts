import { createSerialQueue } from '../../../../src/state/serialQueue';
import { withTimeout } from '../../../../src/state/withTimeout';

const JPEG_QUALITY = 0.7;
const LIMIT_MS = 20_000;

/** Waits for a media element's event, or fails with its error or the signal's reason. */
function once(video: HTMLVideoElement, event: string, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const end = new AbortController();
    const settle = (run: () => void) => () => {
      end.abort();
      run();
    };
    const options = { signal: end.signal };
    signal.addEventListener(
      'abort',
      settle(() => reject(signal.reason)),
      options,
    );
    video.addEventListener(event, settle(resolve), options);
    video.addEventListener(
      'error',
      settle(() => reject(video.error)),
      options,
    );
  });
}

const TRY_AGAIN_MS = 50;
const MOST_TRIES = 40;

/** The browser may say that it has found a frame a little before the frame can be drawn. */
async function draw(video: HTMLVideoElement, canvas: HTMLCanvasElement, signal: AbortSignal) {
  const context = canvas.getContext('2d', { willReadFrequently: true });
  for (let tries = 0; tries < MOST_TRIES; tries++) {
    context?.drawImage(video, 0, 0, canvas.width, canvas.height);
    const isDrawn = context?.getImageData(0, 0, 1, 1).data[3] !== 0;
    if (isDrawn) return;
    await new Promise((done) => setTimeout(done, TRY_AGAIN_MS));
    signal.throwIfAborted();
  }
  throw new Error('没有画面');
}

/** A picture from a fifth of the way into a film, as the address of a small JPEG. */
export async function captureFrame(
  mediaUrl: string,
  width: number,
  signal: AbortSignal,
): Promise<string> {
  signal.throwIfAborted();
  const video = document.createElement('video');
  video.muted = true;
  video.crossOrigin = 'anonymous';
  try {
    video.src = mediaUrl;
    await once(video, 'loadedmetadata', signal);
    if (video.videoWidth === 0) throw new Error('没有画面');
    video.currentTime = Number.isFinite(video.duration) ? video.duration / 5 : 0;
    await once(video, 'seeked', signal);
    const canvas = document.createElement('canvas');
    canvas.width = width;
    canvas.height = Math.round((width * video.videoHeight) / video.videoWidth);
    await draw(video, canvas, signal);
    return canvas.toDataURL('image/jpeg', JPEG_QUALITY);
  } finally {
    video.removeAttribute('src');
    video.load();
  }
}

/** One film at a time: each takes a decoder. */
const queue = createSerialQueue();

export const captureInTurn = (
  getUrl: () => Promise<string>,
  width: number,
  signal: AbortSignal,
): Promise<string> =>
  queue(async () => {
    signal.throwIfAborted();
    // A disk in the network may not answer at all. (no-i18n: only logged)
    const url = await withTimeout(getUrl(), LIMIT_MS, '截帧');
    const limit = AbortSignal.any([signal, AbortSignal.timeout(LIMIT_MS)]);
    return captureFrame(url, width, limit);
  });

import { type Rect, videoContentRect } from '../settings/videoMaskBox';

const LEAST_VIDEO = { width: 80, height: 45 };
/** The class of a site's player while it shows an advertisement. */
const AD = '.ad-showing';

interface Picture {
  readonly video: HTMLVideoElement;
  readonly rect: Rect;
}

function isSeen(video: HTMLVideoElement, { width, height }: Rect): boolean {
  if (width < LEAST_VIDEO.width || height < LEAST_VIDEO.height) return false;
  const { visibility, display, opacity } = getComputedStyle(video);
  return visibility !== 'hidden' && display !== 'none' && opacity !== '0';
}

/** The picture that the learner looks at: the largest one. During advertisements there is none. */
export function findPicture(document: Document): Picture | null {
  if (document.querySelector(AD)) return null;
  let largest: Picture | undefined;
  const area = ({ width, height }: Rect) => width * height;
  for (const video of document.querySelectorAll('video')) {
    const rect = video.getBoundingClientRect();
    if (isSeen(video, rect) && (!largest || area(rect) > area(largest.rect))) {
      largest = { video, rect };
    }
  }
  if (!largest) return null;
  const { video, rect } = largest;
  const shown = videoContentRect(
    rect,
    { width: video.videoWidth, height: video.videoHeight },
    getComputedStyle(video).objectFit,
  );
  return area(shown) > 0 ? { video, rect: shown } : null;
}

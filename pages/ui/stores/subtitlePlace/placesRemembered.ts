import { isRecord } from '../../../../src/outsideData/checks';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import type { SubtitlePlace } from './belowOrOverPicture';

/** Where the learner put the subtitles, by `<platform>:<episode id>`, the last one at the end. */
export type VideoLayouts = Readonly<Record<string, SubtitlePlace>>;

/** For so many videos it is remembered. */
const MOST_VIDEOS = 200;

const item = storageItem<unknown>('local:videoLayout', { fallback: {} });
const queue = createSerialQueue('videoLayout');

const isPlaced = (entry: [string, unknown]): entry is [string, SubtitlePlace] =>
  entry[1] === 'below' || entry[1] === 'overlay';

const layoutsOf = (stored: unknown): VideoLayouts =>
  Object.fromEntries(Object.entries(isRecord(stored) ? stored : {}).filter(isPlaced));

export async function readVideoLayouts(): Promise<VideoLayouts> {
  try {
    return layoutsOf(await item.getValue());
  } catch (error) {
    console.warn('[Tessaline] 读不到视频记住的字幕位置，先按默认：', error);
    return {};
  }
}

/** Remembers a video's place; null forgets it. */
export async function writeVideoLayout(key: string, place: SubtitlePlace | null): Promise<void> {
  try {
    await queue(async () => {
      const { [key]: _, ...others } = layoutsOf(await item.getValue());
      const all = [...Object.entries(others), ...(place ? [[key, place] as const] : [])];
      await item.setValue(Object.fromEntries(all.slice(-MOST_VIDEOS)));
    });
  } catch (error) {
    console.warn('[Tessaline] 视频的字幕位置没记上：', error);
  }
}

/** Hears every change. Returns its undo. */
export const watchVideoLayouts = (listener: (layouts: VideoLayouts) => void): (() => void) =>
  item.watch((stored) => listener(layoutsOf(stored)));

// Two hints that point at the switch between the places of subtitles, until they are known.
import { storageItem } from '../../../../src/storage/storageItem';

export const INSIDE_HINT = '只想看剧？点这里把字幕收进画面';
export const EXPAND_HINT = '想学这句？点这里展开';
export const MOST_EXPAND_HINTS = 3;
export const EXPAND_HINT_MS = 8000;

const insideSeen = storageItem<unknown>('local:insideHint', { fallback: false });
const expandCount = storageItem<unknown>('local:expandHint', { fallback: 0 });

/** How often the expand hint was shown. */
export async function readExpandHintCount(): Promise<number> {
  try {
    // A stored value that does not convert to a number gives NaN, which becomes 0 here.
    return Number(await expandCount.getValue()) || 0;
  } catch (error) {
    console.warn('[Tessaline] 展开引导的次数读不到，这次不出：', error);
    // The limit rather than 0, so that a count nobody could read passes for used up.
    return MOST_EXPAND_HINTS;
  }
}

export async function writeExpandHintCount(count: number): Promise<void> {
  try {
    await expandCount.setValue(count);
  } catch (error) {
    console.warn('[Tessaline] 展开引导的次数没写上：', error);
  }
}

export async function readInsideHintSeen(): Promise<boolean> {
  try {
    // Only a stored `true` counts; the fallback and other values, such as 1, read as not seen.
    return (await insideSeen.getValue()) === true;
  } catch (error) {
    console.warn('[Tessaline] 画面内引导气泡的「看过」标记读不到，先当没看过：', error);
    // Unlike the expand count, a failed read leans towards showing the hint once more.
    return false;
  }
}

export async function markInsideHintSeen(): Promise<void> {
  try {
    await insideSeen.setValue(true);
  } catch (error) {
    console.warn('[Tessaline] 画面内引导气泡的「看过」标记没有写上，下次还会出现：', error);
  }
}

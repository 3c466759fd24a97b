// Two hints point at the switch between the places of subtitles, until the learner knows both.
import { useEffect, useState } from 'react';
import { storageItem } from '../../../../src/storage/storageItem';
import { type PlayedMedia, usePausedState } from '../../kit';
import { useStudyState } from '../../session';
import { isDrilling } from '../../stores/study';

/** The one over the picture: so often, and for so long each time. */
const MOST_EXPAND_HINTS = 3;
const EXPAND_HINT_MS = 8000;

interface Hint {
  readonly isShown: boolean;
  /** The learner has read it, and doesn't want it again. */
  close(): void;
}

/** While subtitles are below the picture: until it was closed, or they were over the picture once. */
export function useInsideHint(): Hint {
  const [isSeen, setIsSeen] = useState(true);
  const isBusy = useStudyState((state) => isDrilling(state) || state.gate !== null);
  useEffect(() => {
    let isHere = true;
    void readInsideHintSeen().then((seen) => isHere && setIsSeen(seen));
    // Whoever sees the line below the picture has found the way to it.
    void readExpandHintCount().then((count) => {
      if (count < MOST_EXPAND_HINTS) void writeExpandHintCount(MOST_EXPAND_HINTS);
    });
    return () => {
      isHere = false;
    };
  }, []);
  return {
    isShown: !isSeen && !isBusy,
    close() {
      setIsSeen(true);
      void markInsideHintSeen();
    },
  };
}

/** While subtitles are over the picture: when the film is paused, once in each episode. */
export function useExpandHint(media: PlayedMedia): Hint {
  const isPaused = usePausedState(media);
  const canShow = useStudyState(
    (state) => !isDrilling(state) && state.ad === null && state.gate === null,
  );
  const episode = useStudyState(({ list }) => list.ctx?.current ?? null);
  const [shownFor, setShownFor] = useState<string | null>(null);
  const [isShown, setIsShown] = useState(false);
  useEffect(() => void markInsideHintSeen(), []);
  useEffect(() => {
    if (!isPaused || !canShow || episode === shownFor) return;
    let isHere = true;
    void readExpandHintCount().then((count) => {
      if (!isHere || count >= MOST_EXPAND_HINTS) return;
      setShownFor(episode);
      setIsShown(true);
      void writeExpandHintCount(count + 1);
    });
    return () => {
      isHere = false;
    };
  }, [isPaused, canShow, episode, shownFor]);
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setIsShown(false), EXPAND_HINT_MS);
    return () => clearTimeout(timer);
  }, [isShown]);
  return {
    isShown: isShown && isPaused && canShow,
    close() {
      setIsShown(false);
      void writeExpandHintCount(MOST_EXPAND_HINTS);
    },
  };
}

const insideSeen = storageItem<unknown>('local:insideHint', { fallback: false });
const expandCount = storageItem<unknown>('local:expandHint', { fallback: 0 });

/** How often the expand hint was shown. */
async function readExpandHintCount(): Promise<number> {
  try {
    return Number(await expandCount.getValue()) || 0;
  } catch (error) {
    console.warn('[Tessaline] 展开引导的次数读不到，这次不出：', error);
    return MOST_EXPAND_HINTS;
  }
}

async function writeExpandHintCount(count: number): Promise<void> {
  try {
    await expandCount.setValue(count);
  } catch (error) {
    console.warn('[Tessaline] 展开引导的次数没写上：', error);
  }
}

async function readInsideHintSeen(): Promise<boolean> {
  try {
    return (await insideSeen.getValue()) === true;
  } catch (error) {
    console.warn('[Tessaline] 画面内引导气泡的「看过」标记读不到，先当没看过：', error);
    return false;
  }
}

async function markInsideHintSeen(): Promise<void> {
  try {
    await insideSeen.setValue(true);
  } catch (error) {
    console.warn('[Tessaline] 画面内引导气泡的「看过」标记没有写上，下次还会出现：', error);
  }
}

import { useEffect, useState } from 'react';
import { IconButton, type PlayedMedia, usePausedState } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { isDrilling } from '../../stores/study';
import {
  EXPAND_HINT,
  EXPAND_HINT_MS,
  INSIDE_HINT,
  MOST_EXPAND_HINTS,
  markInsideHintSeen,
  readExpandHintCount,
  readInsideHintSeen,
  writeExpandHintCount,
} from '../../stores/subtitlePlace';
import styles from './PlaceHint.module.css';

interface PlaceHintProps {
  readonly media: PlayedMedia;
  /** The subtitles are over the picture. */
  readonly isCinema: boolean;
  /** Something else stands where it would be. */
  readonly isCovered: boolean;
}

/** Points at the switch beside it, until the learner knows both places of the subtitles. */
export const PlaceHint = (props: PlaceHintProps) =>
  props.isCinema ? <ExpandHint {...props} /> : <InsideHint {...props} />;

function Bubble({ text, onClose }: { readonly text: string; readonly onClose: () => void }) {
  const { emit } = useStudy();
  return (
    <span role="note" data-over-panel="" className={styles.bubble}>
      {/* "Here" is the switch. Many press these words instead. */}
      <button type="button" onClick={() => emit.mode('cinema')}>
        {text}
      </button>
      <IconButton label="知道了" icon="close" size="small" iconSize={14} onClick={onClose} />
    </span>
  );
}

function InsideHint({ isCovered }: PlaceHintProps) {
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
  if (isSeen || isBusy || isCovered) return null;
  return (
    <Bubble
      text={INSIDE_HINT}
      onClose={() => {
        setIsSeen(true);
        void markInsideHintSeen();
      }}
    />
  );
}

function ExpandHint({ media, isCovered }: PlaceHintProps) {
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
  if (!isShown || !isPaused || !canShow || isCovered) return null;
  return (
    <Bubble
      text={EXPAND_HINT}
      onClose={() => {
        setIsShown(false);
        void writeExpandHintCount(MOST_EXPAND_HINTS);
      }}
    />
  );
}

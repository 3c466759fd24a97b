import { IconButton, type PlayedMedia } from '../../kit';
import { useStudy } from '../../session';
import styles from './PlaceHint.module.css';
import { useExpandHint, useInsideHint } from './whenPlaceHintsShow';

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
  const { isShown, close } = useInsideHint();
  return isShown && !isCovered && <Bubble text="只想看剧？点这里把字幕收进画面" onClose={close} />;
}

function ExpandHint({ media, isCovered }: PlaceHintProps) {
  const { isShown, close } = useExpandHint(media);
  return isShown && !isCovered && <Bubble text="想学这句？点这里展开" onClose={close} />;
}

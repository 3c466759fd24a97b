import { localize } from '../../../../src/i18n';
import type { ReaderItem } from '../../../../src/reader/records';
import { episodeState, hasLines, prepActionLabel } from '../../items';
import { Button, onFirstClick, useUiLang } from '../../kit';
import { useReaderTools } from '../readerTools';

/**
 * Begins an episode's preparation, stops it, or goes on with it. Nothing where there is no need:
 * it is prepared, or brings its lines along.
 */
export function PrepButton({ item }: { readonly item: ReaderItem }) {
  const { prepare, stopPrep } = useReaderTools();
  useUiLang();
  const button = (label: string, act: () => void) => (
    <Button
      size="small"
      aria-label={`${localize(label)} ${item.title}`}
      title={label}
      onClick={onFirstClick(act)}
    >
      {label}
    </Button>
  );
  const state = episodeState(item);
  if (state === 'busy') return button('停止', () => stopPrep(item.key));
  const begin = () => prepare(item);
  if (state === 'failed') return button(prepActionLabel(item), begin);
  if (hasLines(item)) return null;
  return button('下载', begin);
}

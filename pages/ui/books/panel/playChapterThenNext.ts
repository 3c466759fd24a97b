import type { AudioChapter, ShelfBook } from '../../../../src/reader/records';
import type { PlayedItem, PodcastPlayer } from '../../listening';
import { previewKey } from '../../stores/reader';

/**
 * Plays a chapter of an audio book. At its end the next one begins by itself; only after the last does
 * the queue go on.
 */
export function playChapterThenNext(
  player: Pick<PodcastPlayer, 'play'>,
  book: ShelfBook,
  chapters: readonly AudioChapter[],
  first: AudioChapter,
): void {
  const asItem = ({ audioUrl, title, secs }: AudioChapter): PlayedItem => ({
    key: previewKey(audioUrl),
    title,
    audioUrl,
    imageUrl: null,
    bookId: book.id,
    sourceTitle: book.title,
    sourceImage: book.cover,
    durationSec: secs,
    positionSec: 0,
  });
  player.play(asItem(first), ({ key }) => {
    const at = chapters.findIndex(({ audioUrl }) => key === previewKey(audioUrl));
    const next = at < 0 ? undefined : chapters[at + 1];
    return next ? asItem(next) : null;
  });
}

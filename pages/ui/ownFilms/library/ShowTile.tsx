/*
 * Draws one show as a button with its picture, title and caption. A picture is looked for once the
 * tile comes near the visible part of the scroll area, so a big library doesn't load all of them
 * at once. Until there is one, or when it fails to load, a sign or an icon takes its place. Shows
 * and recent cards use the same tile, and a card that the library doesn't know simply has no
 * `show`.
 */
import { type ReactNode, useEffect, useId, useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { localizeWith } from '../../../../src/i18n';
import { kindOf, type LibraryShow } from '../../../../src/local/films';
import { DottedTexts, Icon, PictureBadge, PictureProgress, StudyText } from '../../kit';
import type { ShowThumbs } from '../thumbnails/showThumbs';
import styles from './MediaLibrary.module.css';
import { useNearView } from './useNearView';

export interface PictureSource {
  readonly thumbs: ShowThumbs;
  readonly mediaUrl: Bridge['fs']['mediaUrl'];
}

/** The area in which the tiles scroll. */
const SCROLL_AREA = '[data-scroll]';

/** The cover in the show's folder, else a frame of its first film; null until there is one. */
function usePicture(show: LibraryShow | undefined, isNear: boolean, from: PictureSource) {
  const { thumbs, mediaUrl } = from;
  const [cover, setCover] = useState<string | null>(null);
  // Found frames are kept by `thumbs`, outside React's state, so counting up is what makes the
  // tile ask `known` again.
  const [, redraw] = useState(0);
  const again = () => redraw((count) => count + 1);
  const path = show?.cover ?? null;

  useEffect(() => {
    // Nothing is asked for while the tile is far away; `isNear` is a dependency, so coming near
    // runs this again.
    if (!show || !isNear) return;
    const end = new AbortController();
    if (path !== null) {
      void mediaUrl(path).then((found) => {
        if (!end.signal.aborted) setCover(found.ok ? found.value : null);
      });
    } else if (thumbs.known(show) === undefined) {
      // Searched for just when `known` gives undefined; another answer counts as settled.
      void thumbs.find(show, end.signal).then((thumb) => {
        if (thumb !== null && !end.signal.aborted) redraw((count) => count + 1);
      });
    }
    // Ends the search when the tile goes or its show changes. The checks of `aborted` keep a late
    // answer from landing on another show's tile.
    return () => end.abort();
  }, [show, path, isNear, thumbs, mediaUrl]);

  // A cover that fails to load gives way to the sign, not to a frame of the film.
  if (path !== null) return { url: cover, onError: () => setCover(null) };
  return {
    url: (show && thumbs.known(show)) ?? null,
    onError() {
      // Forgetting the broken frame has to come before drawing again, or `known` would return the
      // same one. The effect's dependencies don't change by this, so no new search starts right
      // away.
      if (show) thumbs.drop(show);
      again();
    },
  };
}

/**
 * Covers the Hiragana and Katakana blocks. Kanji don't count, as they could be Chinese just as
 * well.
 */
const isKana = (sign: string) => /[\u3040-\u30ff]/.test(sign);

/** Stands where a show has no picture. */
function Stand({ show, title }: { readonly show?: LibraryShow; readonly title: string }) {
  if (show && kindOf(show.first) === 'audio') return <Icon name="headphones" size={32} />;
  // Destructuring takes a whole character even where it needs two UTF-16 units; `title[0]` would
  // cut it in half. An empty title gives an empty sign.
  const [sign = ''] = title;
  return (
    <span lang={isKana(sign) ? 'ja' : undefined} className={styles.sign} data-no-i18n="">
      {sign}
    </span>
  );
}

/** What stands under a show of the library. */
export function captionOf({ count, year }: LibraryShow, progress: string | undefined) {
  // A show of 12 with the progress "3/12" gets both texts. A single film shows its year instead,
  // and its progress isn't used.
  if (count > 1) return <DottedTexts texts={[`${count} 集`, ...(progress ? [progress] : [])]} />;
  return year ?? '单片';
}

interface TileProps {
  /** What the library knows of it; what was opened from elsewhere has no picture. */
  readonly show: LibraryShow | undefined;
  readonly title: string;
  readonly path?: string;
  readonly caption: ReactNode;
  /** How much of it was watched, from 0 to 1. */
  readonly share?: number;
  readonly from: PictureSource;
  readonly onOpen: () => void;
  readonly onMenu?: (x: number, y: number) => void;
}

export function Tile({ show, title, path, caption, share, from, onOpen, onMenu }: TileProps) {
  const tile = useRef<HTMLLIElement>(null);
  // The selector has to match the `data-scroll` attribute of the area in `MediaLibrary`.
  const { url, onError } = usePicture(show, useNearView(tile, SCROLL_AREA), from);
  const captionId = useId();
  return (
    <li ref={tile} className={styles.tile}>
      <button
        type="button"
        aria-label={localizeWith('打开 {s}', { s: title })}
        aria-describedby={captionId}
        title={path}
        data-no-i18n-attrs=""
        onClick={onOpen}
        onContextMenu={(event) => {
          // Tiles without a menu of their own, such as those to go on with, leave the event to its
          // default.
          if (!onMenu) return;
          event.preventDefault();
          onMenu(event.clientX, event.clientY);
        }}
      >
        <span className={styles.picture}>
          {url === null ? (
            <Stand show={show} title={title} />
          ) : (
            <img src={url} alt="" draggable={false} decoding="async" onError={onError} />
          )}
          {show && show.seasons > 1 && <PictureBadge>{`${show.seasons} 季`}</PictureBadge>}
          {share !== undefined && <PictureProgress share={share} />}
        </span>
        <span className={styles.title}>
          <StudyText isCut>{title}</StudyText>
        </span>
        <span id={captionId} className={styles.caption}>
          {caption}
        </span>
      </button>
    </li>
  );
}

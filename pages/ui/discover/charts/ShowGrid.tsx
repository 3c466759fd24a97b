/*
 * Draws shows as a grid of tiles, each with one button that opens the show and another that
 * subscribes to it. The grid holds no state: the caller passes in the open show and learns of
 * clicks through onOpen. The feed address identifies a show, both as React key and for marking the
 * open one.
 */
import { useId } from 'react';
import { localizeWith } from '../../../../src/i18n';
import { podcastPlatformOf } from '../../../../src/reader/podcastPlatforms';
import type { ListedShow } from '../../../../src/reader/records';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { CoverThumb, DottedTexts, StudyText } from '../../kit';
import { SubscribeButton } from '../../shows';
import styles from './ShowGrid.module.css';

interface ShowGridProps {
  readonly shows: readonly ListedShow[];
  readonly lang: StudyLang;
  /** Shown beside them. */
  readonly open: ListedShow | null;
  /**
   * Called for the show that is already open as well; the caller decides whether this closes it,
   * as PodcastCharts does.
   */
  readonly onOpen: (show: ListedShow) => void;
}

export function ShowGrid({ shows, lang, open, onOpen }: ShowGridProps) {
  // Addresses are compared, not objects, so the mark survives a reload that brings new objects for
  // the same shows. With nothing open this is undefined and marks no tile.
  const openUrl = open?.feedUrl;
  return (
    <ul className={styles.grid}>
      {shows.map((show) => (
        <li key={show.feedUrl} data-open={show.feedUrl === openUrl || undefined}>
          <ShowTile show={show} lang={lang} onOpen={onOpen} isOpen={show.feedUrl === openUrl} />
        </li>
      ))}
    </ul>
  );
}

interface ShowTileProps extends Pick<ShowGridProps, 'lang' | 'onOpen'> {
  readonly show: ListedShow;
  readonly isOpen: boolean;
}

/**
 * The subscribe button is a sibling of the opening button, since buttons must not be nested in
 * HTML. The aria-label replaces the button's content as its name, so platform, author and genre
 * are tied to it as a description through the id.
 */
function ShowTile({ show, lang, isOpen, onOpen }: ShowTileProps) {
  const { title, author, genre, feedUrl, imageUrl, subscribedKey } = show;
  const facts = useId();
  return (
    <article className={styles.tile}>
      <button
        type="button"
        aria-label={localizeWith('打开：{s}', { s: title })}
        aria-describedby={facts}
        aria-expanded={isOpen}
        className={styles.open}
        onClick={() => onOpen(show)}
      >
        <CoverThumb src={imageUrl} title={title} size={160} radius={12} />
        <StudyText look="title" lang={lang} lines={2} className={styles.title}>
          {title}
        </StudyText>
        <span id={facts} className={styles.facts}>
          <DottedTexts
            texts={[
              podcastPlatformOf(feedUrl)?.name,
              author && <StudyText lang={lang}>{author}</StudyText>,
              genre && <StudyText lang={lang}>{genre}</StudyText>,
            ]}
          />
        </span>
      </button>
      <SubscribeButton url={feedUrl} size="small" title={title} subscribedKey={subscribedKey} />
    </article>
  );
}

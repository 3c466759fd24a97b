/*
 * Shows an entry of the directory in a side panel, with a button to subscribe and its episodes to
 * listen to. Title, author and cover come from the entry at once, while `useShowBrowse` fetches
 * the description and the items. The section below moves from a waiting text either to the list or
 * to a text that says why there is none. The list gets a handler for listening only, so items
 * without sound stand there as plain rows.
 */
import { useRef } from 'react';
import type { ListedShow } from '../../../../src/reader/records';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { showAllLabel } from '../../items';
import { Button, CoverThumb, Icon, Problem, SidePanel, StudyText } from '../../kit';
import { useNowPlaying } from '../../listening';
import { BLOCKED_HOST_TEXT, isBlockedFeedHost } from '../../subscriptions';
import { SubscribeButton } from '../SubscribeButton';
import { KIND_TEXTS } from '../showTexts';
import { useShowTools } from '../showTools';
import { useShowBrowse } from '../useShowBrowse';
import { useTryListen } from '../useTryListen';
import { FoldedDescription } from './FoldedDescription';
import panel from './Panel.module.css';
import { EpisodeList } from './ShowEpisodes';

interface ShowSheetProps {
  readonly show: ListedShow;
  /**
   * Goes along with the title, the author, the description and the rows, and with the show when it
   * is opened in full.
   */
  readonly lang: StudyLang;
  readonly onClose: () => void;
}

/** A show of the directory: what it has can be heard at once. */
export function ShowSheet({ show, lang, onClose }: ShowSheetProps) {
  const { player, open } = useShowTools();
  const { feedUrl, title, author, imageUrl, subscribedKey } = show;
  const scroller = useRef<HTMLDivElement>(null);
  // `done` without `found` means that the attempt ended with nothing, which is when `retry` is
  // offered.
  const { found, done, items, more, retry } = useShowBrowse(feedUrl, scroller);
  const { item: heard, playing } = useNowPlaying(player);
  const listen = useTryListen({ url: found?.url, title, image: imageUrl });
  // Until the feed is read, and if it can't be, the show counts as a podcast; the headings and the
  // text for a failure are chosen by that.
  const kind = found?.kind ?? 'podcast';
  const texts = KIND_TEXTS[kind];
  // Judged from the address alone, but it matters only after a failed attempt: a blocked host gets
  // an explanation without a retry button, any other failure gets the button.
  const isBlocked = isBlockedFeedHost(feedUrl);
  // `||` rather than `??`, so an empty author in the directory also gives way to the one from the
  // feed.
  const by = author || found?.author;
  // The conditions in the section exclude each other by `done`, `found` and the number of items,
  // so a new state has to be fitted into all of them. A feed that was read but has no items gets
  // the same text as a failure, without a retry. The link names a count only when nothing more is
  // to come: with 20 items loaded and more waiting it gets undefined.
  return (
    <SidePanel label={title} scroller={scroller} onClose={onClose}>
      <header className={panel.top}>
        <CoverThumb src={imageUrl} title={title} size={120} radius={12} />
        <div>
          <h2 className={panel.title}>
            <StudyText look="title" lang={lang}>
              {title}
            </StudyText>
          </h2>
          {by && (
            <StudyText lang={lang} className={panel.author}>
              {by}
            </StudyText>
          )}
          <div className={panel.buttons}>
            <SubscribeButton url={feedUrl} isPrimary title={title} subscribedKey={subscribedKey} />
          </div>
        </div>
      </header>
      {found?.description && (
        <FoldedDescription title={title} text={found.description} lang={lang} />
      )}
      <section className={panel.section}>
        <header className={panel.sectionHead}>
          <h3>{showAllLabel(kind)}</h3>
          <Button kind="link" onClick={() => open({ feedUrl, kind, title, imageUrl, lang })}>
            {showAllLabel(kind, found && !more ? items.length : undefined)}
            <Icon name="chev" size={14} />
          </Button>
        </header>
        {!done && (
          <p role="status" className={panel.status}>
            正在取…
          </p>
        )}
        {done && !found && isBlocked && <p className={panel.status}>{BLOCKED_HOST_TEXT}</p>}
        {done && !found && !isBlocked && <Problem text={texts.unreachable} onRetry={retry} />}
        {found && items.length === 0 && <p className={panel.status}>{texts.unreachable}</p>}
        {items.length > 0 && (
          <EpisodeList
            label={showAllLabel(kind)}
            scroller={scroller}
            kind={kind}
            items={items}
            lang={lang}
            playingUrl={playing ? (heard?.audioUrl ?? null) : null}
            onListen={listen}
          />
        )}
      </section>
    </SidePanel>
  );
}

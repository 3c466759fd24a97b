/*
 * Shows a recommendation in a side panel, to be tried, subscribed to or opened in full. What the
 * recommendation itself says is drawn at once, and what `useShowBrowse` finds at its feed then
 * refines the kind, the total and the description and fills the list. If the recommendation names
 * an episode, the heading, the text and the main button are about that episode, which is looked up
 * among the loaded items. The button and the list share the same handlers and the same playing
 * address, so they agree about what is playing.
 */
import { useRef } from 'react';
import { minutesLabel, showAllLabel } from '../../items';
import { Button, CoverThumb, Icon, SidePanel, StudyText } from '../../kit';
import { useNowPlaying } from '../../listening';
import { SubscribeChip, type SubscribeState } from '../../subscriptions';
import { episodeAction } from '../episodeAction';
import { showMetaLabel, whyLabel } from '../recommended/recommendedTexts';
import type { RecShow } from '../recommended/recShow';
import { KIND_TEXTS } from '../showTexts';
import { useShowTools } from '../showTools';
import { useShowBrowse } from '../useShowBrowse';
import { useTryListen } from '../useTryListen';
import { FoldedDescription } from './FoldedDescription';
import panel from './Panel.module.css';
import { EpisodeList } from './ShowEpisodes';

interface RecShowPanelProps {
  readonly show: RecShow;
  readonly sub: SubscribeState | undefined;
  readonly onSubscribe: () => void;
  readonly onClose: () => void;
}

/** A recommended show beside the cards, to be tried before anything else. */
export const RecShowPanel = (props: RecShowPanelProps) => (
  <Panel key={`${props.show.feedUrl}\n${props.show.episode?.title}`} {...props} />
);

/**
 * The wrapper above keys it by feed address and episode title, so another recommendation mounts a
 * new panel and no state of the last one is carried over.
 */
function Panel({ show, sub, onSubscribe, onClose }: RecShowPanelProps) {
  const { player, open, openUrl, watcher } = useShowTools();
  const { feedUrl, episode, title, imageUrl } = show;
  const scroller = useRef<HTMLDivElement>(null);
  // The same ref goes to the browsing hook, the side panel and the list, as all three have to mean
  // one scrolling element.
  const { found, items, more } = useShowBrowse(feedUrl, scroller);
  // The kind found at the feed wins over the recommended one, and the texts and the action below
  // follow it.
  const kind = found?.kind ?? show.kind;
  const texts = KIND_TEXTS[kind];
  const { item: heard, playing } = useNowPlaying(player);
  // Null while paused, so a paused episode shows the play icon again.
  const playingUrl = playing ? (heard?.audioUrl ?? null) : null;
  const listen = useTryListen({ url: found?.url, title, image: imageUrl });
  const watch = watcher();

  // Matched by exact title, and the first of several equal ones is taken. It stays undefined until
  // the episode is among the loaded items, and for a recommendation without an episode.
  const matched = episode && items.find((item) => item.title === episode.title);
  // Without a matched item this is null and the main button isn't drawn, so a show without a named
  // episode is tried from the list.
  const act = episodeAction(kind, matched, { listen, watch, open: openUrl });
  // The first test is needed because an item without sound has a null address, which would equal
  // the null of `playingUrl` and look as if it were playing.
  const isPlaying = Boolean(matched?.audioUrl) && matched?.audioUrl === playingUrl;
  // The loaded items are the total only once there are no more to come. With 30 loaded, more to
  // come and a recommended total of 120, it is 120; if neither is known, it is 0.
  const total = (found && !more ? items.length : show.total) ?? 0;
  // `||` lets an empty summary from the feed give way to the one in the recommendation. The show's
  // own description is used only when no episode is named.
  const about = episode ? matched?.summary || episode.summary : (found?.description ?? '');
  const showAll = showAllLabel(kind, total);
  // Prefers the address found for the feed, and falls back to the recommended one before loading
  // or if the found one is empty.
  const openShow = () => open({ feedUrl: found?.url || feedUrl, kind, title, imageUrl });
  return (
    <SidePanel
      label={title}
      closeLabel="关闭详情"
      closeTip="关闭"
      scroller={scroller}
      onClose={onClose}
    >
      <header className={panel.top}>
        <CoverThumb src={episode?.imageUrl ?? imageUrl} title={title} size={96} />
        <div>
          <h2 className={panel.title}>
            <StudyText look="title">{episode?.title ?? title}</StudyText>
          </h2>
          {episode ? (
            <button type="button" className={panel.lead} onClick={openShow}>
              <StudyText isCut>{title}</StudyText>
              <Icon name="chev" size={16} />
            </button>
          ) : (
            found?.author && <StudyText className={panel.author}>{found.author}</StudyText>
          )}
          <p className={panel.facts}>
            {episode
              ? episode.durationSec && minutesLabel(episode.durationSec)
              : showMetaLabel({ total, kind, ...(show.genre && { genre: show.genre }) })}
          </p>
        </div>
      </header>
      {show.why && (
        <p className={panel.why}>{whyLabel({ why: show.why, where: show.where ?? '' })}</p>
      )}
      <div className={panel.buttons}>
        {act && (
          <Button
            kind="primary"
            icon={isPlaying ? 'pause' : kind === 'site' ? 'external' : 'play'}
            onClick={act}
          >
            {isPlaying ? '暂停' : texts.openOne}
          </Button>
        )}
        <SubscribeChip title={title} sub={sub} onSubscribe={onSubscribe} />
        {!episode && (
          <Button icon="cues" onClick={openShow}>
            {showAll}
            <Icon name="chev" size={16} />
          </Button>
        )}
      </div>
      {about && <FoldedDescription title={episode?.title ?? title} text={about} />}
      {items.length > 0 && (
        <section className={panel.section}>
          <header className={panel.sectionHead}>
            <h3>{showAllLabel(kind)}</h3>
            <Button kind="link" onClick={openShow}>
              {showAll}
              <Icon name="chev" size={14} />
            </Button>
          </header>
          <EpisodeList
            label={showAllLabel(kind)}
            scroller={scroller}
            kind={kind}
            items={items}
            playingUrl={playingUrl}
            current={matched}
            onListen={listen}
            onWatch={watch}
            onOpenUrl={openUrl}
          />
        </section>
      )}
    </SidePanel>
  );
}

/*
 * Draws the head of a subscription: cover, title, facts, description, and the buttons to go on,
 * change preferences or leave. `GoButton` picks one item through `itemToGoOnWith` and sends a
 * press to the player, video, article or study, depending on the item. Both ways to unsubscribe,
 * in the popover and in the menu, only raise `isLeaving`; the work happens once the dialog is
 * confirmed. Writes go through `attempt`, which takes the promise of each.
 */
import { useState } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { cadenceOf } from '../../../../src/reader/howOften';
import type { ReaderItem, ReaderSource, SourceKind } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import {
  canBeStudied,
  countLabel,
  TranslationSwitch,
  UnfoldDescription,
  useDescriptionTranslation,
  useFeedLang,
} from '../../items';
import {
  Button,
  CoverThumb,
  DotsMenu,
  MenuDivider,
  MenuItem,
  onFirstClick,
  StudyText,
  useObservable,
  usePausedState,
} from '../../kit';
import { queueEntryOf, usePlayerSecond, usePlayQueue } from '../../listening';
import { KIND_TEXTS } from '../../shows';
import { useReaderTools } from '../readerTools';
import { type ItemToGoOnWith, itemToGoOnWith } from './itemToGoOnWith';
import { SubscribedButton, UnsubscribeConfirm } from './SubscribedButton';
import styles from './Subscription.module.css';

/**
 * `items` is the whole list and decides what to go on with and what is lost on leaving. `shown` is
 * used only for adding to the play queue, which therefore follows the filter.
 */
interface SubscriptionHeaderProps {
  readonly source: ReaderSource;
  readonly items: readonly ReaderItem[];
  /** Those that the filter leaves. */
  readonly shown: readonly ReaderItem[];
}

export function SubscriptionHeader({ source, items, shown }: SubscriptionHeaderProps) {
  const { subscriptions, player, parked, attempt } = useReaderTools();
  const [isLeaving, setIsLeaving] = useState(false);
  const { kind, title, author } = source;
  const lang = useFeedLang(source.language);
  const texts = KIND_TEXTS[kind];
  // Worked out from the publish dates of all items, not of the filtered ones, so that changing the
  // filter does not change the stated rhythm.
  const cadence = cadenceOf(
    items.map(({ publishedAt }) => publishedAt),
    kind,
  );
  // Empty parts are dropped, so no blank span is drawn. The texts also serve as React keys and
  // must differ from each other.
  const facts = [texts.kind, cadence, countLabel(kind, source.total)].filter(Boolean);
  // What counts as kept depends on the kind: an article whose text was fetched, so its character
  // count is neither missing nor 0, or an episode whose preparation is done. With three episodes
  // of which two are done, the dialog is told 2.
  const kept = items.filter(({ prepState, articleChars }) =>
    kind === 'site' ? articleChars : prepState === 'done',
  ).length;
  // The source's own image comes before its icon. The result is also the key of the cover, so a
  // changed address mounts a fresh one instead of reusing the state of the old.
  const image = source.imageUrl ?? source.iconUrl;

  // Runs only after confirmation. The player and the parked study are closed before the
  // subscription is removed, while `items` can still tell whether what they hold belongs to this
  // source.
  function unsubscribe() {
    setIsLeaving(false);
    // What another show plays goes on.
    const isOurs = (itemKey?: string) => items.some(({ key }) => key === itemKey);
    // With nothing loaded the key is undefined, which matches no item, so the player is left
    // alone.
    if (isOurs(player.status.get().item?.key)) player.close();
    // A parked study is held apart from the player and needs its own check; closing one does not
    // stand in for closing the other.
    const study = parked.get();
    if (isOurs(study?.item.key)) study?.close();
    attempt(subscriptions.unsubscribe(source.key));
  }
  return (
    <header className={styles.header}>
      <div className={styles.cover}>
        <CoverThumb
          key={image}
          src={image}
          title={title}
          size={kind === 'site' ? 56 : 96}
          isRound={kind === 'youtube'}
          radius={6}
        />
      </div>
      <div className={styles.about}>
        <h1 className={styles.title}>
          <StudyText lang={lang}>{title}</StudyText>
        </h1>
        <p className={styles.facts}>
          {author && (
            <StudyText isCut lang={lang} className={styles.author}>
              {author}
            </StudyText>
          )}
          {facts.map((fact) => (
            <span key={fact}>{fact}</span>
          ))}
        </p>
        {source.description && <Description source={source} />}
        <div className={styles.buttons}>
          <GoButton items={items} source={source} />
          <span className={styles.pair}>
            <SubscribedButton source={source} onUnsubscribe={() => setIsLeaving(true)} />
            <MoreMenu source={source} shown={shown} onUnsubscribe={() => setIsLeaving(true)} />
          </span>
        </div>
      </div>
      {isLeaving && (
        <UnsubscribeConfirm
          source={source}
          kept={kept}
          onCancel={() => setIsLeaving(false)}
          onConfirm={unsubscribe}
        />
      )}
    </header>
  );
}

function Description({ source }: { readonly source: ReaderSource }) {
  const { openUrl } = useReaderTools();
  // An unrecognized language becomes undefined, so the text carries no wrong language and the
  // translation hook is given none.
  const lang = normalizeLangCode(source.language) ?? undefined;
  const translation = useDescriptionTranslation(source.description, lang);
  const { shown, isTranslated } = translation;
  // A translation is shown in a plain span without `lang`, because it is no longer in the language
  // of the source. Only the original is set as study text.
  return (
    <div className={styles.description}>
      {isTranslated ? (
        <span className={styles.descriptionText}>{shown}</span>
      ) : (
        <StudyText isCut lang={lang} className={styles.descriptionText}>
          {shown}
        </StudyText>
      )}
      <UnfoldDescription title={source.title} translation={translation} onOpenUrl={openUrl} />
      <TranslationSwitch translation={translation} />
    </div>
  );
}

/**
 * An item that was not begun gets the text for the latest one, whatever its number. A begun
 * episode 12 of a podcast reads 继续 #12 and of a channel 接着看 #12; without a number, or for a site,
 * the plain resume text is used.
 */
function goLabel(kind: SourceKind, { item: { episode }, isResumed }: ItemToGoOnWith): string {
  const { resume, latest } = KIND_TEXTS[kind];
  if (!isResumed) return latest;
  if (episode === null || kind === 'site') return resume;
  return kind === 'podcast' ? `继续 #${episode}` : `接着看 #${episode}`;
}

/** Goes on with what was begun last, or opens the latest. */
function GoButton({ items, source: { kind } }: Pick<SubscriptionHeaderProps, 'items' | 'source'>) {
  const { subscriptions, player, parked, opener, watch, study, attempt, toggle } = useReaderTools();
  // Each observer selects just the value needed here, not the whole player status.
  const heardKey = useObservable(player.status, ({ item }) => item?.key);
  const isAudible = useObservable(player.status, ({ playing }) => playing);
  const hasSheet = useObservable(subscriptions, ({ selected }) => selected !== null);
  const studied = useObservable(parked);
  const isStudyPaused = usePausedState(studied?.media ?? null);
  // A parked study takes precedence over the player, for the key and for the playing state alike.
  // Both must come from the same place, or the button could offer to pause an item that is not the
  // one playing.
  const inPlayer = {
    key: studied?.item.key ?? heardKey,
    isPlaying: studied ? !isStudyPaused : isAudible,
  };
  // The item in hand wins if it is playing or unfinished, then the first begun one in list order,
  // then the first of the list. An empty list gives null and no button.
  const lead = itemToGoOnWith(items, inPlayer);
  // The hooks above have to run on every render, so this return must stay below them. A video that
  // cannot be opened here hides the button; no other item is tried in its place.
  if (!lead || (lead.item.kind === 'video' && !opener.canOpen('video'))) return null;
  const { item, isResumed } = lead;
  // Something may be playing that belongs to another subscription, so the keys are compared as
  // well.
  const isPlaying = inPlayer.isPlaying && inPlayer.key === item.key;

  // The playing case has to come first: the button then reads 暂停, and the press must reach
  // `toggle` instead of opening the video, article or study again. An episode that cannot be
  // studied yet is simply played.
  function go() {
    if (isPlaying) toggle(item);
    else if (item.kind === 'video') watch(item);
    else if (item.kind === 'article') attempt(subscriptions.select(item.key));
    else if (canBeStudied(item)) study(item.key);
    else toggle(item);
  }
  return (
    // The sheet beside it has the ink button, while it is open.
    <Button
      kind={hasSheet ? 'plain' : 'primary'}
      icon={isPlaying ? 'pause' : 'play'}
      onClick={onFirstClick(go)}
    >
      {isPlaying ? (
        '暂停'
      ) : (
        <>
          <span>{goLabel(kind, lead)}</span>
          {isResumed && <Reached {...lead} isHeard={heardKey === item.key} />}
        </>
      )}
    </Button>
  );
}

/**
 * Articles use the same two fields as a count, not as time: a position of 3.6 with a length of 12
 * shows 4/12. Other items show a clock time.
 */
function Reached({ item, isHeard }: ItemToGoOnWith & { readonly isHeard: boolean }) {
  const { player } = useReaderTools();
  // The running second is asked for only when the player holds this item. Otherwise, or while
  // there is none, the stored position is shown.
  const second = usePlayerSecond(player, isHeard);
  const { kind, positionSec, durationSec } = item;
  return (
    <span className={styles.reached}>
      {kind === 'article'
        ? `${Math.round(positionSec)}/${durationSec ?? 0}`
        : formatDuration(second ?? positionSec)}
    </span>
  );
}

interface MoreMenuProps extends Pick<SubscriptionHeaderProps, 'source' | 'shown'> {
  readonly onUnsubscribe: () => void;
}

/**
 * Entries depend on the source: queueing needs a play queue, a kind other than site and a
 * non-empty filtered list; marking as read needs something unread. Items without a queue entry are
 * skipped when all are added.
 */
function MoreMenu({ source, shown, onUnsubscribe }: MoreMenuProps) {
  const { subscriptions, reader, copy, attempt } = useReaderTools();
  const queue = usePlayQueue();
  const { key, kind, url, keep1, unread } = source;
  return (
    <DotsMenu
      label="更多"
      title="复制订阅链接、退订"
      items={(close) => {
        // Wraps each action so that the menu closes before the work starts. Actions that open
        // something, such as the unsubscribe dialog, then do not compete with an open menu.
        const act = (work: () => void) => () => {
          close();
          work();
        };
        return (
          <>
            {queue && kind !== 'site' && shown.length > 0 && (
              <MenuItem
                icon="queueAdd"
                onClick={act(() =>
                  queue.store.addAll(shown.flatMap((item) => queueEntryOf(item) ?? [])),
                )}
              >
                全部加入播放列表
              </MenuItem>
            )}
            <MenuItem icon="copy" onClick={act(() => copy(url))}>
              复制订阅链接
            </MenuItem>
            {kind === 'podcast' && (
              <MenuItem
                icon="keepOne"
                onClick={act(() => attempt(reader.saveSourcePref(key, { keep1: !keep1 })))}
              >
                {keep1 ? '留着旧的单集' : '只留最新一集'}
              </MenuItem>
            )}
            {unread > 0 && (
              <MenuItem icon="done" onClick={act(() => attempt(subscriptions.markAllRead()))}>
                全部标为已读
              </MenuItem>
            )}
            <MenuItem icon="reload" onClick={act(() => attempt(subscriptions.refresh()))}>
              刷新
            </MenuItem>
            <MenuDivider />
            <MenuItem icon="delete" onClick={act(onUnsubscribe)}>
              退订
            </MenuItem>
          </>
        );
      }}
    />
  );
}

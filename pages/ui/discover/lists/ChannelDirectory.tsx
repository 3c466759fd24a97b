/*
 * Lists recommended channels for one language at a time and shows which are subscribed to. The
 * subscriptions are observed, so the buttons follow changes made elsewhere. Each card gets its
 * subscription key from a map by channel id, and opens or subscribes to the channel by a feed
 * address made from that id.
 */
import { useState } from 'react';
import { localizeWith } from '../../../../src/i18n';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { channelFeedUrl, channelIdOf } from '../../../../src/youtube/address';
import { CoverThumb, LangTabs, PageHead, pickStudyLang, StudyText, useObservable } from '../../kit';
import { channelsOf, type RecommendedChannel, SubscribeButton, useShowTools } from '../../shows';
import styles from './lists.module.css';

/**
 * The tuple type promises at least one language, so there is always one to start with.
 */
const LANGS: readonly [StudyLang, ...StudyLang[]] = ['ja', 'en'];

/** Channels of the video site that suit learners. */
export function ChannelDirectory() {
  const { subscriptions } = useShowTools();
  const [lang, setLang] = useState(() => pickStudyLang(LANGS));
  const sources = useObservable(subscriptions, (state) => state.sources);
  // From channel id to the key of its subscription. Sources of other kinds are dropped before
  // channelIdOf reads their address. A channel missing here gets null, which marks it as not
  // subscribed to.
  const keys = new Map(
    sources
      .filter(({ kind }) => kind === 'youtube')
      .map(({ url, key }) => [channelIdOf(url), key] as const),
  );
  return (
    <main aria-label="YouTube" className={styles.page}>
      <PageHead title="YouTube">
        <LangTabs langs={LANGS} value={lang} onPick={setLang} />
      </PageHead>
      <ul className={styles.grid}>
        {channelsOf(lang).map((channel) => (
          <li key={channel.id}>
            <ChannelCard
              channel={channel}
              lang={lang}
              subscribedKey={keys.get(channel.id) ?? null}
            />
          </li>
        ))}
      </ul>
    </main>
  );
}

interface ChannelCardProps {
  readonly channel: RecommendedChannel;
  readonly lang: StudyLang;
  readonly subscribedKey: string | null;
}

/**
 * One feed address serves both buttons, so the show that opens and the one subscribed to are the
 * same. Opening passes on the list's language, as the page that opens takes its material language
 * from there.
 */
function ChannelCard({ channel: { id, name }, lang, subscribedKey }: ChannelCardProps) {
  const { open } = useShowTools();
  const feedUrl = channelFeedUrl(id);
  return (
    <article className={styles.channel}>
      <button
        type="button"
        aria-label={localizeWith('打开频道：{s}', { s: name })}
        className={styles.open}
        onClick={() => open({ feedUrl, kind: 'youtube', title: name, imageUrl: null, lang })}
      >
        <CoverThumb title={name} size={48} isRound />
        <StudyText look="title" lang={lang} lines={2} className={styles.name}>
          {name}
        </StudyText>
      </button>
      <SubscribeButton url={feedUrl} title={name} size="small" subscribedKey={subscribedKey} />
    </article>
  );
}

/*
 * Lists the shows found in the podcast directory, with tabs to narrow them down to one platform.
 * The platform is derived from each show's feed address, in the same way for the tabs and for the
 * filter.
 */
import { useState } from 'react';
import { podcastPlatformOf } from '../../../src/reader/podcastPlatforms';
import type { ListedShow } from '../../../src/reader/records';
import { PillTabs } from '../kit';
import { ShowResult } from '../subscriptions';
import styles from './Search.module.css';
import type { SearchTools } from './SearchPage';

interface ResultsInDirectoryProps {
  readonly shows: readonly ListedShow[];
  readonly isSignedIn: boolean;
  readonly tools: SearchTools;
}

/** All platforms. */
const ALL = '';

/** Shows of the podcast directory, subscribed to or not. */
export function ResultsInDirectory({ shows, isSignedIn, tools }: ResultsInDirectoryProps) {
  const { reader, signIn, openSource, openShow } = tools;
  // `SearchPage` passes the query as this component's `key`, so the choice falls back to all
  // platforms whenever the query changes.
  const [platform, setPlatform] = useState(ALL);
  const platformOf = ({ feedUrl }: ListedShow) => podcastPlatformOf(feedUrl)?.name;
  // Each name once, in the order of first appearance. Feeds of A, of no known platform, of B and
  // of A again give A and B; the unknown one is listed only under all. Tabs need at least two
  // names.
  const platforms = [...new Set(shows.map(platformOf))].filter((name) => name !== undefined);
  const shown = platform === ALL ? shows : shows.filter((show) => platformOf(show) === platform);
  return (
    <section>
      <h2>能订的新节目</h2>
      {platforms.length > 1 && (
        <PillTabs
          role="group"
          isSmall
          label="按平台"
          className={styles.platforms}
          items={[
            { id: ALL, label: '全部' },
            ...platforms.map((name) => ({ id: name, label: name })),
          ]}
          value={platform}
          onSelect={setPlatform}
        />
      )}
      <ul className={styles.shows}>
        {shown.map((show) => {
          // A null key means that the show is not subscribed to, so its own page opens instead of
          // the subscription.
          const { feedUrl, subscribedKey } = show;
          return (
            <ShowResult
              key={feedUrl}
              show={show}
              reader={reader}
              isSignedIn={isSignedIn}
              onLogin={signIn}
              onDone={openSource}
              onOpen={() => (subscribedKey === null ? openShow(show) : openSource(subscribedKey))}
            />
          );
        })}
      </ul>
    </section>
  );
}

/*
 * Draws the small badge on a cover. Podcasts and YouTube sources get a fixed label and icon; a
 * site is named by its host and shows its own picture while that can be loaded.
 */
import type { ReaderSource } from '../../../src/reader/records';
import { COVER_BADGES } from '../items';
import { Icon, useBroken, WebImage } from '../kit';
import styles from './Subscriptions.module.css';

const LABELS: Readonly<Record<ReaderSource['kind'], string>> = {
  podcast: '播客',
  youtube: 'YouTube',
  site: '网站',
};

const hostOf = (address: string): string | undefined =>
  URL.parse(address)?.hostname.replace(/^www\./, '') || undefined;

interface SubscriptionIconProps {
  readonly source: Pick<ReaderSource, 'kind' | 'iconUrl' | 'siteUrl' | 'url'>;
}

/** The badge on a cover: what kind of source it is, and a site's own sign. */
export function SubscriptionIcon({ source }: SubscriptionIconProps) {
  const { kind, iconUrl, siteUrl, url } = source;
  const [isBroken, noteBroken] = useBroken(iconUrl);
  const label = LABELS[kind];
  // An empty `siteUrl` also gives way to the feed's `url`.
  const name = kind === 'site' ? (hostOf(siteUrl || url) ?? label) : label;
  const hasPicture = kind === 'site' && iconUrl && !isBroken;
  return (
    <span role="img" aria-label={name} title={name} className={styles.badge}>
      {hasPicture ? (
        <WebImage src={iconUrl} referrerPolicy="no-referrer" onError={noteBroken} />
      ) : (
        <Icon name={COVER_BADGES[kind]} size={10} />
      )}
    </span>
  );
}

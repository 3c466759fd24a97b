import pLimit from 'p-limit';
import type { Bridge } from '../../../../src/bridge/channels';
import { storefrontOf } from '../../../../src/reader/podcastCountries';
import type { ListedShow, SourceKind } from '../../../../src/reader/records';
import { sellsTranscripts } from '../../../../src/reader/sellsTranscripts';
import { withTimeout } from '../../../../src/state/withTimeout';
import { type RecommendedSource, recommendedSourcesOf } from './lists/recommendedLists';
import { normalizeFeedUrl } from './recommendationCache';

/** A show that nobody subscribed to yet, by the newest thing in it. */
export interface Recommendation {
  readonly feedUrl: string;
  readonly kind: SourceKind;
  readonly showTitle: string;
  readonly showImage: string | null;
  /** Of the newest item; the show's own where only the chart knows it. */
  readonly title: string;
  readonly image: string | null;
  readonly durationSec: number | null;
  readonly summary: string;
  /** Why it suits a learner, and where a site is published. */
  readonly why: string | null;
  readonly where: string | null;
  readonly genre: string | null;
  readonly total: number | null;
}

interface RecommendationDeps {
  readonly reader: Pick<Bridge['reader'], 'preview' | 'topShows'>;
  /** The addresses of the feeds that are subscribed to. */
  readonly subscribed: () => readonly string[];
  readonly featured?: (lang: string) => readonly RecommendedSource[];
}

/** At once. */
const MOST_PREVIEWS = 4;
const PREVIEW_LIMIT_MS = 8000;
const MOST_CHART_SHOWS = 30;

async function previewOf(
  { url, kind, title, why, where }: RecommendedSource,
  reader: RecommendationDeps['reader'],
): Promise<Recommendation | null> {
  const asked = reader.preview(url, { background: true });
  // What can't be read now is left out.
  const found = await withTimeout(asked, PREVIEW_LIMIT_MS, '预览').catch(() => null);
  if (found?.status !== 'found' || found.subscribedKey) return null;
  const [newest] = found.recent;
  if (!newest) return null;
  return {
    feedUrl: url,
    kind,
    why,
    where: where ?? null,
    genre: null,
    showTitle: found.title || title,
    showImage: found.imageUrl,
    title: newest.title,
    image: newest.imageUrl ?? found.imageUrl,
    durationSec: newest.durationSec,
    summary: newest.summary,
    total: found.total || null,
  };
}

const ofChart = ({ feedUrl, title, imageUrl, genre, total }: ListedShow): Recommendation => ({
  feedUrl,
  kind: 'podcast',
  showTitle: title,
  showImage: imageUrl,
  title,
  image: imageUrl,
  durationSec: null,
  summary: '',
  why: null,
  where: null,
  genre: genre || null,
  total: total || null,
});

/**
 * What suits learners of a language, and then what most people there listen to. `hear` is told of each
 * find on the way.
 */
export async function loadRecommendations(
  lang: string,
  { reader, subscribed, featured = recommendedSourcesOf }: RecommendationDeps,
  hear: (soFar: readonly Recommendation[]) => void = () => {},
): Promise<readonly Recommendation[]> {
  const known = new Set(subscribed().map(normalizeFeedUrl));
  const isNew = ({ url }: RecommendedSource) => !known.has(normalizeFeedUrl(url));
  const previews: (Recommendation | null)[] = [];
  const found = () => previews.filter((card) => card !== null);
  await pLimit(MOST_PREVIEWS).map(featured(lang).filter(isNew), async (source, at) => {
    previews[at] = await previewOf(source, reader);
    hear(found());
  });
  const cards = found();

  const country = storefrontOf(lang);
  if (!country) return cards;
  for (const { feedUrl } of cards) known.add(normalizeFeedUrl(feedUrl));
  const chart = await reader.topShows(country).catch(() => []);
  const fitting = chart.filter(({ feedUrl, title, subscribedKey }) => {
    const address = normalizeFeedUrl(feedUrl);
    if (subscribedKey || known.has(address) || sellsTranscripts({ title, feedUrl })) return false;
    known.add(address);
    return true;
  });
  return [...cards, ...fitting.slice(0, MOST_CHART_SHOWS).map(ofChart)];
}

// What the application proposes by itself: shows, channels and films that suit learners.
import type { SourceKind } from '../../../../../src/reader/records';
import { sellsTranscripts } from '../../../../../src/reader/sellsTranscripts';
import channels from './recommendedChannels.json';
import sources from './recommendedSources.json';
import titles from './streamingTitles.json';

export interface RecommendedSource {
  readonly kind: SourceKind;
  readonly title: string;
  /** The feed's address. */
  readonly url: string;
  /** One line on why it suits a learner. */
  readonly why: string;
  /** Where a site is published. */
  readonly where?: string;
}

export interface RecommendedChannel {
  readonly id: string;
  readonly name: string;
}

export interface StreamingTitle {
  readonly id: string;
  readonly title: string;
  readonly kind: 'series' | 'movie';
  readonly genre: string;
  readonly why: string;
}

type ByLang<Entry> = Readonly<Partial<Record<string, readonly Entry[]>>>;

const SOURCES = sources as ByLang<RecommendedSource>;
const CHANNELS: ByLang<RecommendedChannel> = channels;
const TITLES = titles as ByLang<StreamingTitle>;

/** Podcasts first, then channels, then sites. */
export const recommendedSourcesOf = (lang: string): readonly RecommendedSource[] =>
  (SOURCES[lang] ?? []).filter(({ title, url }) => !sellsTranscripts({ title, feedUrl: url }));

export const channelsOf = (lang: string): readonly RecommendedChannel[] =>
  (CHANNELS[lang] ?? []).filter(
    ({ id, name }) => !sellsTranscripts({ channelId: id, title: name }),
  );

export const streamingTitlesOf = (lang: string): readonly StreamingTitle[] => TITLES[lang] ?? [];

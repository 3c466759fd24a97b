import type { SourceKind } from './feed';

/** What an address shows before it is subscribed to. */
export interface ShowFacts {
  /** The feed's address. */
  readonly url: string;
  readonly kind: SourceKind;
  readonly title: string;
  readonly author: string | null;
  readonly imageUrl: string | null;
  readonly description: string;
  /** The source's key where it is subscribed to already. */
  readonly subscribedKey: string | null;
}

export interface PreviewItem {
  readonly title: string;
  readonly durationSec: number | null;
  readonly audioUrl: string | null;
  readonly imageUrl: string | null;
  readonly summary: string;
}

type NoShow = { readonly status: 'youtube' | 'broken'; readonly url: string };

export type FeedPreview =
  | (ShowFacts & {
      readonly status: 'found';
      /** How often something appears, in words. */
      readonly cadence: string;
      readonly total: number;
      /** Some items bring their whole text. */
      readonly fullText: boolean;
      readonly recent: readonly PreviewItem[];
      /** The feed's language by name where it is not the one studied. */
      readonly otherLanguage: string | null;
    })
  | {
      readonly status: 'nofeed';
      readonly url: string;
      readonly note?: 'xiaoyuzhou' | 'xiaoyuzhou-blocked';
    }
  | NoShow;

export interface BrowseItem extends PreviewItem {
  readonly link: string | null;
  readonly publishedAt: number | null;
  readonly membersOnly: boolean;
}

export interface BrowsePage {
  readonly items: readonly BrowseItem[];
  /** A further page can be had. */
  readonly more: boolean;
}

export type BrowseReply =
  | (ShowFacts & BrowsePage & { readonly status: 'found' })
  | { readonly status: 'nofeed'; readonly url: string }
  | NoShow;

/** A show of the podcast directory. */
export interface DirectoryShow {
  readonly title: string;
  readonly author: string;
  readonly imageUrl: string | null;
  readonly feedUrl: string;
  readonly total: number;
  readonly genre: string;
  readonly genreIds?: readonly string[];
  /** Its number in the directory. */
  readonly appleId?: string;
}

export interface ListedShow extends DirectoryShow {
  readonly subscribedKey: string | null;
}

export interface PodcastGenre {
  readonly id: string;
  readonly name: string;
}

/** What became of each entry of an OPML file. */
export interface ImportReport {
  readonly total: number;
  readonly added: readonly { readonly title: string; readonly imageUrl: string | null }[];
  readonly existed: readonly string[];
  readonly blocked: readonly { readonly title: string; readonly why: string }[];
  readonly failed: readonly { readonly title: string; readonly url: string }[];
  /** Feeds in another language than the one studied; the learner decides. */
  readonly other: readonly {
    readonly title: string;
    readonly url: string;
    readonly language: string;
  }[];
}

/** Hue in degrees, saturation and lightness from 0 to 1. */
export interface Hsl {
  readonly h: number;
  readonly s: number;
  readonly l: number;
}

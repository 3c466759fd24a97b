import type { CadenceNoun } from '../../../../src/reader/howOften';
import type { ReaderSource, SourceKind } from '../../../../src/reader/records';
import { KIND_TEXTS } from '../../shows';

/** Everything, what was never begun, or what the learner keeps lines of. */
export type SourceFilter = 'all' | 'fresh' | 'saved';

interface KindTexts {
  readonly kind: string;
  readonly noun: string;
  readonly cadence: CadenceNoun;
  /** Of the button that goes on with what was begun, and that opens the newest. */
  readonly resume: string;
  readonly newest: string;
}

export const SUBSCRIPTION_TEXTS: Readonly<Record<SourceKind, KindTexts>> = {
  podcast: {
    kind: KIND_TEXTS.podcast.kind,
    noun: '单集',
    cadence: '期',
    resume: '继续',
    newest: KIND_TEXTS.podcast.latest,
  },
  youtube: {
    kind: KIND_TEXTS.youtube.kind,
    noun: '视频',
    cadence: '个',
    resume: '接着看',
    newest: KIND_TEXTS.youtube.latest,
  },
  site: {
    kind: KIND_TEXTS.site.kind,
    noun: '文章',
    cadence: '篇',
    resume: '接着读',
    newest: KIND_TEXTS.site.latest,
  },
};

export function totalText({ kind, total }: Pick<ReaderSource, 'kind' | 'total'>): string {
  switch (kind) {
    case 'podcast':
      return `${total} 集`;
    case 'youtube':
      return `${total} 个视频`;
    case 'site':
      return `${total} 篇`;
  }
}

import type { CadenceNoun } from '../../../../src/reader/howOften';
import type { ReaderSource, SourceKind } from '../../../../src/reader/records';
import { KIND_TEXTS as SHOW_TEXTS } from '../../shows';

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

export const KIND_TEXTS: Readonly<Record<SourceKind, KindTexts>> = {
  podcast: {
    kind: SHOW_TEXTS.podcast.kind,
    noun: '单集',
    cadence: '期',
    resume: '继续',
    newest: SHOW_TEXTS.podcast.latest,
  },
  youtube: {
    kind: SHOW_TEXTS.youtube.kind,
    noun: '视频',
    cadence: '个',
    resume: '接着看',
    newest: SHOW_TEXTS.youtube.latest,
  },
  site: {
    kind: SHOW_TEXTS.site.kind,
    noun: '文章',
    cadence: '篇',
    resume: '接着读',
    newest: SHOW_TEXTS.site.latest,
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

/** What unsubscribing does. `kept` counts what is there on this machine. */
export function unsubscribeText(kind: SourceKind, kept: number): string {
  switch (kind) {
    case 'podcast':
      return kept > 0 ? `不再收新的一集；已下载的 ${kept} 集会删掉。` : '不再收新的一集。';
    case 'youtube':
      return '不再收新视频。';
    case 'site':
      return kept > 0 ? `不再收新文章；取好的 ${kept} 篇全文会删掉。` : '不再收新文章。';
  }
}

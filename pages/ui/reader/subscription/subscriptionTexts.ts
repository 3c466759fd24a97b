import type { SourceKind } from '../../../../src/reader/records';
import { KIND_TEXTS } from '../../shows';

interface KindTexts {
  readonly kind: string;
  readonly noun: string;
  /** Of the button that goes on with what was begun, and that opens the newest. */
  readonly resume: string;
  readonly newest: string;
}

export const SUBSCRIPTION_TEXTS: Readonly<Record<SourceKind, KindTexts>> = {
  podcast: {
    kind: KIND_TEXTS.podcast.kind,
    noun: '单集',
    resume: '继续',
    newest: KIND_TEXTS.podcast.latest,
  },
  youtube: {
    kind: KIND_TEXTS.youtube.kind,
    noun: '视频',
    resume: '接着看',
    newest: KIND_TEXTS.youtube.latest,
  },
  site: {
    kind: KIND_TEXTS.site.kind,
    noun: '文章',
    resume: '接着读',
    newest: KIND_TEXTS.site.latest,
  },
};

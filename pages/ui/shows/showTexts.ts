// What is said of podcasts, of channels and of sites, on their pages and beside lists.
import type { SourceKind } from '../../../src/reader/records';

interface KindTexts {
  readonly kind: string;
  readonly noun: string;
  readonly failed: string;
  readonly empty: string;
  /** Of the button that goes on with what was begun, and of the one that opens the newest. */
  readonly resume: string;
  readonly latest: string;
  readonly openOne: string;
  readonly unreachable: string;
}

export const KIND_TEXTS: Readonly<Record<SourceKind, KindTexts>> = {
  podcast: {
    kind: '播客',
    noun: '单集',
    openOne: '播放这一集',
    failed: '暂时打不开这个节目',
    empty: '还没有单集',
    resume: '继续',
    latest: '播放最新一集',
    unreachable: '暂时取不到单集',
  },
  youtube: {
    kind: 'YouTube 频道',
    noun: '视频',
    openOne: '看这个视频',
    failed: '暂时打不开这个频道',
    empty: '还没有视频',
    resume: '接着看',
    latest: '看最新一个',
    unreachable: '暂时取不到视频',
  },
  site: {
    kind: '文章',
    noun: '文章',
    openOne: '读这一篇',
    failed: '暂时打不开这个网站',
    empty: '还没有文章',
    resume: '接着读',
    latest: '读最新一篇',
    unreachable: '暂时取不到文章',
  },
};

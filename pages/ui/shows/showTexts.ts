import type { SourceKind } from '../../../src/reader/records';

interface KindTexts {
  readonly kind: string;
  readonly unit: string;
  /** The heading above a list that isn't grouped by day. */
  readonly list: string;
  readonly all: string;
  readonly failed: string;
  readonly empty: string;
  readonly latest: string;
  readonly openOne: string;
  readonly unreachable: string;
}

export const KIND_TEXTS: Readonly<Record<SourceKind, KindTexts>> = {
  podcast: {
    kind: '播客',
    unit: '集',
    list: '',
    all: '全部单集',
    openOne: '播放这一集',
    failed: '暂时打不开这个节目',
    empty: '还没有单集',
    latest: '播放最新一集',
    unreachable: '暂时取不到单集',
  },
  youtube: {
    kind: 'YouTube 频道',
    unit: '个视频',
    list: '视频',
    all: '全部视频',
    openOne: '看这个视频',
    failed: '暂时打不开这个频道',
    empty: '还没有视频',
    latest: '看最新一个',
    unreachable: '暂时取不到视频',
  },
  site: {
    kind: '文章',
    unit: '篇',
    list: '文章',
    all: '全部文章',
    openOne: '读这一篇',
    failed: '暂时打不开这个网站',
    empty: '还没有文章',
    latest: '读最新一篇',
    unreachable: '暂时取不到文章',
  },
};

/** "30+" where there are more than were counted. */
export const countWithMore = (count: number, more: boolean): string => `${count}${more ? '+' : ''}`;

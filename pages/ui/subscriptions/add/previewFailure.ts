/*
 * Maps a preview without a feed to the title, text and button label shown for it. A note on a
 * 'nofeed' result picks the entry before the status does: 'nofeed' with the note 'youtube' reads
 * the youtube entry, without a note the nofeed one.
 */
import type { FeedPreview } from '../../../../src/reader/records';

export type NothingFound = Exclude<FeedPreview, { readonly status: 'found' }>;

interface PreviewFailure {
  readonly title: string;
  readonly text: string;
  readonly button: string;
}

const OTHER_LINK = '换一个链接';
const AGAIN = '重试';

/**
 * The keys stay literal types while each entry is checked for its three texts, so a status or note
 * without an entry here fails type checking in previewFailureOf.
 */
const FAILURES = {
  nofeed: {
    title: '这个网页没有找到订阅源',
    text: '试试网站首页，或者换一个链接',
    button: OTHER_LINK,
  },
  broken: { title: '这个链接打不开', text: '检查一下地址，或者过一会儿再试', button: AGAIN },
  youtube: { title: 'YouTube 暂时拿不到这个频道', text: '过一会儿再试', button: AGAIN },
  xiaoyuzhou: {
    title: '这一档小宇宙节目订不了',
    text: '它没有公开的订阅地址，苹果目录里也没收录。换一档，或者把音频下载下来用本地文件听',
    button: OTHER_LINK,
  },
  'xiaoyuzhou-blocked': {
    title: '这一档小宇宙节目连不上',
    text: '找到了它的订阅地址，但小宇宙不让第三方直接读。可以在小宇宙 App 里听，或者换一档',
    button: OTHER_LINK,
  },
} as const satisfies Readonly<Record<string, PreviewFailure>>;

/** Why a link gave nothing to subscribe to, and what its button offers. */
export const previewFailureOf = (found: NothingFound): PreviewFailure =>
  FAILURES[(found.status === 'nofeed' && found.note) || found.status];

// Pages of a Chinese podcast platform, which name no feed: the same show is looked for in the
// podcast directory.

import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { isOnDomain, podcastPlatformOf } from '../../../src/reader/podcastPlatforms';
import type { DirectoryShow } from '../../../src/reader/records';
import { attributeOf, tagsIn } from '../htmlTags';

export interface PlatformShow {
  readonly title: string;
  readonly author: string;
}

export function xiaoyuzhouTarget(
  address: string,
): { readonly kind: 'podcast' | 'episode'; readonly id: string } | null {
  const url = URL.parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) return null;
  if (!isOnDomain(address, 'xiaoyuzhoufm.com')) return null;
  const [, kind, id] = url.pathname.match(/^\/(podcast|episode)\/([a-z\d]+)\/?$/i) ?? [];
  return id && (kind === 'podcast' || kind === 'episode') ? { kind, id } : null;
}

/** The page brings its data along in a script element. */
function pageData(html: string): unknown {
  const tag = tagsIn(html, 'script').find((tag) => attributeOf(tag, 'id') === '__NEXT_DATA__');
  if (!tag) return undefined;
  const [text = ''] = html.slice(html.indexOf(tag) + tag.length).split(/<\/script>/i, 1);
  return parseJson(text);
}

export function parseXiaoyuzhouPage(html: string): PlatformShow | null {
  const data = pageData(html);
  const props = isRecord(data) && isRecord(data.props) ? data.props.pageProps : undefined;
  if (!isRecord(props) || Number(props.statusCode) >= 400) return null;
  const show = props.podcast ?? (isRecord(props.episode) ? props.episode.podcast : undefined);
  if (!isRecord(show) || !show.pid || typeof show.title !== 'string' || !show.title) return null;
  return { title: show.title, author: typeof show.author === 'string' ? show.author : '' };
}

const BRACKETS = /[「」『』（）()【】[\]《》〈〉]/g;
const LEFT_OUT = /[\s\-—–_·・、。，,．.！!？?：:；;'"“”‘’「」『』（）()【】[\]《》〈〉<>…~～/\\|]/g;

// no-i18n: two forms of one character
const normalizedShowName = (name: string): string =>
  name.toLowerCase().replace(LEFT_OUT, '').replaceAll('関', '关');

export const xiaoyuzhouSearchTerm = ({ title }: PlatformShow): string =>
  title.replace(BRACKETS, ' ').replace(/\s+/g, ' ').trim() || title.trim();

const SHORTEST_NAME = 4;

/** The show, and again without what its title adds behind a stroke; the directory may lack that. */
export function waysToName(show: PlatformShow): readonly PlatformShow[] {
  const title = show.title.split(/[｜|]/, 1)[0]?.trim() ?? '';
  const isAnother = title !== show.title && normalizedShowName(title).length >= SHORTEST_NAME;
  return isAnother ? [show, { ...show, title }] : [show];
}

function scoreOf(show: PlatformShow, candidate: DirectoryShow): number {
  const [wanted, name] = [normalizedShowName(show.title), normalizedShowName(candidate.title)];
  const [short = '', long = ''] = [wanted, name].sort((a, b) => a.length - b.length);
  const isPart =
    short.length >= SHORTEST_NAME && short.length >= 0.6 * long.length && long.includes(short);
  if (!name || (wanted !== name && !isPart)) return 0;
  const author = normalizedShowName(show.author);
  return (
    (wanted === name ? 4 : 2) +
    (podcastPlatformOf(candidate.feedUrl)?.key === 'xiaoyuzhou' ? 2 : 0) +
    (author && author === normalizedShowName(candidate.author) ? 1 : 0)
  );
}

/** Null rather than the wrong show. */
export function matchXiaoyuzhouShow(
  show: PlatformShow,
  candidates: readonly DirectoryShow[],
): DirectoryShow | null {
  let best: DirectoryShow | null = null;
  let bestScore = 0;
  for (const candidate of candidates) {
    const score = scoreOf(show, candidate);
    if (score > bestScore) [best, bestScore] = [candidate, score];
  }
  return best;
}

import type { SourceKind } from '../../../src/reader/records';

/** "30+" where there are more than were counted. */
export const countWithMore = (count: number, more: boolean): string => `${count}${more ? '+' : ''}`;

/** How many episodes, videos or articles there are of something. */
export function countLabel(kind: SourceKind, total: number | string): string {
  switch (kind) {
    case 'podcast':
      return `${total} 集`;
    case 'youtube':
      return `${total} 个视频`;
    case 'site':
      return `${total} 篇`;
  }
}

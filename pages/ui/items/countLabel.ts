import type { SourceKind } from '../../../src/reader/records';

/** How many episodes, videos or articles there are of something. */
export function countLabel(kind: SourceKind, total: number): string {
  switch (kind) {
    case 'podcast':
      return `${total} 集`;
    case 'youtube':
      return `${total} 个视频`;
    case 'site':
      return `${total} 篇`;
  }
}

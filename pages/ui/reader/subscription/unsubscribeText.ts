import type { SourceKind } from '../../../../src/reader/records';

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

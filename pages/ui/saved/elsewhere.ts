import type { SavedLine } from '../../../src/saved';

export const SYNCED_LINE_NOTE =
  '在插件或别的设备上收的：账号里只同步了视频和时间，原文留在收它的地方。';

/** Stands for a line whose text is on another device; null where the text is here. */
export function elsewhereLineLabel({ text, platform }: SavedLine): string | null {
  if (text) return null;
  switch (platform) {
    case 'netflix':
      return '别的设备收的 · 在浏览器里看';
    case 'youtube':
      return '别的设备收的 · 打开视频后显示原文';
    case 'local':
      return '别的设备收的';
  }
}

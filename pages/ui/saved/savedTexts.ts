import { desktopPlatform, isLinux } from '../../../src/platform/desktopPlatform';
import type { SavedLine, SavedWord } from '../../../src/saved';
import { localizeEpisodeTitle } from '../../../src/text/annotation';
import { daysAgoLabel } from '../items';

export const LINES_NOTE =
  '原文只存在这台电脑上。打开「句子跨设备」后，YouTube 和 Netflix 的句子在其他设备上也列得出来，只带视频和时间。';
export const WORDS_NOTE = '单词跟着账号同步，换设备也在；收藏时的原句只留在收它的那台设备上。';
export const CLIPS_NOTE = '只存在这台电脑上，不同步。';
export const SYNCED_LINE_NOTE =
  '在插件或别的设备上收的：账号里只同步了视频和时间，原文留在收它的地方。';

/** Stands for a line whose text is on another device. */
export function elsewhereLineLabel({ platform }: Pick<SavedLine, 'platform'>): string {
  if (platform === 'netflix') return '别的设备收的 · 在浏览器里看';
  return platform === 'youtube' ? '别的设备收的 · 打开视频后显示原文' : '别的设备收的';
}

/** The same in the sheet, with the way to it. */
export function elsewhereLineDetail({ platform }: Pick<SavedLine, 'platform'>): string {
  if (platform !== 'netflix') return '原文在收它的那台设备上，回到原处后显示';
  if (isLinux()) return 'Netflix 在 Linux 上放不了，在浏览器里打开接着学';
  return desktopPlatform() === 'win'
    ? 'Netflix 在 Windows 上放不了，在浏览器里打开接着学'
    : 'Netflix 在 Mac 上放不了，在浏览器里打开接着学';
}

export function openElsewhereLabel(platform: string | undefined): string {
  if (platform === 'netflix') return '去 Netflix 看';
  return platform === 'web' ? '在浏览器里打开' : '回到原处';
}

const PLATFORM_NAMES: Readonly<Record<string, string>> = {
  youtube: 'YouTube',
  netflix: 'Netflix',
};

export const platformNameOf = (platform: string | undefined): string | undefined =>
  platform && PLATFORM_NAMES[platform];

/** Where a word was found: the site and the episode, as far as they are known. */
export const wordSource = ({ platform, episodeTitle = '' }: SavedWord): readonly string[] =>
  [platformNameOf(platform), localizeEpisodeTitle(episodeTitle)].filter((part): part is string =>
    Boolean(part),
  );

/** When something of an episode was saved last. A date alone would leave out the year. */
export function savedAgoLabel(lines: readonly SavedLine[], now: number): string {
  // Another device may have written anything.
  const times = lines.map(({ savedAt }) => Date.parse(savedAt) || 0);
  return daysAgoLabel(Math.max(...times), now);
}

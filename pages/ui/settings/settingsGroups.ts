import type { ComponentType } from 'react';
import type { IconName } from '../kit';
import { AboutGroup } from './about/AboutGroup';
import { GeneralGroup } from './general/GeneralGroup';
import { PlayGroup } from './play/PlayGroup';
import { ReadGroup } from './read/ReadGroup';
import { SaveGroup } from './save/SaveGroup';
import { SubtitlesGroup } from './subtitles/SubtitlesGroup';
import { TranscribeGroup } from './transcribe/TranscribeGroup';
import { VideoGroup } from './video/VideoGroup';

export type SettingsGroupId =
  'general' | 'read' | 'subtitles' | 'play' | 'save' | 'transcribe' | 'video' | 'about';

/** What the settings can be opened with: a group of the rail, or the account. */
export type SettingsPlace = SettingsGroupId | 'account';

export interface SettingsGroup {
  readonly id: SettingsGroupId;
  readonly icon: IconName;
  readonly title: string;
  /** On the rail, where there is little room. The title when absent. */
  readonly shortTitle?: string;
  /** Its rows. The page draws the title above them. */
  readonly Body: ComponentType;
}

/** In the order of the rail. */
export const settingsGroups: readonly SettingsGroup[] = [
  { id: 'general', icon: 'settings', title: '通用', Body: GeneralGroup },
  { id: 'read', icon: 'letterCase', title: '读', Body: ReadGroup },
  { id: 'subtitles', icon: 'subtitles', title: '字幕', Body: SubtitlesGroup },
  { id: 'play', icon: 'play', title: '播放', Body: PlayGroup },
  {
    id: 'save',
    icon: 'keyboard',
    title: '收藏和快捷键',
    shortTitle: '快捷键',
    Body: SaveGroup,
  },
  { id: 'transcribe', icon: 'mic', title: '转写', Body: TranscribeGroup },
  { id: 'video', icon: 'video', title: '视频', Body: VideoGroup },
  { id: 'about', icon: 'info', title: '关于', Body: AboutGroup },
];

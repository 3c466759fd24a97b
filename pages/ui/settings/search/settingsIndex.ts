/*
 * Holds the list of rows that the search of the settings goes through. `inGroup` makes a builder
 * for each group or section, and the list is written with these builders, with the global
 * shortcuts put in from `GLOBAL_KEYS`. `searchSettings` gets the list by way of
 * `settingsIndexFor`, and takes each name from `settingsItemLabel`, which the list of hits uses
 * too, so people find a row by the name they see. A `target` has to equal the `data-setting` mark
 * of its row, because `jumpToRow` looks for that.
 */
import { GLOBAL_KEYS } from '../../../../src/keys/whatGlobalKeysDo';
import type { DesktopPlatform } from '../../../../src/platform/desktopPlatform';
import { showMiniPlayerLabel } from '../../../../src/platform/systemWords';
import { TAKE_DAYS_LABELS } from '../../../../src/settings/choices/recordingsKept';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import type { SettingsGroupId } from '../settingsGroups';

/** One row of the settings, as people look for it. */
export interface SettingsIndexItem {
  /**
   * The usual name. `settingsItemLabel` may put `generic` or, for `tray`, a name of the system in
   * its place.
   */
  readonly label: string;
  /** Its name while no Japanese is studied. */
  readonly generic?: string;
  /**
   * Its title is searched along with the label, so the name of a group finds the rows in it.
   */
  readonly group: SettingsGroupId;
  /** The heading that the row stands under. */
  readonly section?: string;
  /** The row's mark. */
  readonly target: string;
  /** Texts on the row, besides its name. What else people type stands in `wordsThatFindSettings.ts`. */
  readonly keywords?: readonly string[];
  /**
   * Searched on macOS only. Elsewhere the row can still be found by its other texts, unlike one
   * with `macOnly`.
   */
  readonly macKeywords?: readonly string[];
  /**
   * Depends on the language studied, so `searchSettings` checks it and `settingsIndexFor` does
   * not.
   */
  readonly jaOnly?: true;
  /**
   * `settingsIndexFor` leaves the row out on other systems.
   */
  readonly macOnly?: true;
  /** The mark of the row to go to while the row itself is hidden. */
  readonly fallback?: string;
}

/**
 * What the rows of one builder can have in common; the three left out are given to the builder or
 * to its calls.
 */
type Row = Omit<SettingsIndexItem, 'group' | 'label' | 'target'>;
/**
 * Further arguments become keywords: `read('机翻', 'mt', '翻译服务')` gives that label, the group
 * `read`, the target `mt` and one keyword. Without any, the field is left out and does not cover
 * one from `common`.
 */
const inGroup =
  (group: SettingsGroupId, common: Row = {}) =>
  (label: string, target: string, ...keywords: readonly string[]): SettingsIndexItem => ({
    label,
    group,
    target,
    ...common,
    ...(keywords.length > 0 && { keywords }),
  });

const general = inGroup('general');
const read = inGroup('read');
/**
 * The section is searched as well, so its name finds the rows made with this builder.
 */
const translator = inGroup('read', { section: '机翻' });
const subtitles = inGroup('subtitles');
const japanese = inGroup('subtitles', { jaOnly: true });
const floating = inGroup('subtitles', { section: '悬浮字幕' });
const play = inGroup('play');
const save = inGroup('save');
/**
 * Its heading is also the label of the row `lens`, which is made with `save` and so needs its own
 * `macOnly`.
 */
const lens = inGroup('save', { section: '选中日语转澄汐体', macOnly: true });
const transcribe = inGroup('transcribe');
const video = inGroup('video');
const about = inGroup('about');

/**
 * One row for each global shortcut, so a new one in `GLOBAL_KEYS` can be found without a change
 * here. Its row needs the mark `key-` and the id; while that is not on the page, the jump goes to
 * `globalKeys`.
 */
const SHORTCUTS = GLOBAL_KEYS.map(
  (key): SettingsIndexItem => ({
    label: key.label,
    group: 'save',
    section: '全局快捷键',
    target: `key-${key.id}`,
    fallback: 'globalKeys',
    ...('macOnly' in key && { macOnly: true }),
  }),
);

/** In the order of the page. */
export const settingsIndex: readonly SettingsIndexItem[] = [
  general('启用 Tessaline', 'enabled'),
  general('目标语言', 'studyLang'),
  general('母语', 'nativeLang'),
  general('界面语言', 'uiLang'),
  general('口语规则', 'rules', '检查更新'),
  general('分词缓存', 'cacheToken'),
  general('朗读缓存', 'cacheTts'),
  general('导出本机数据', 'exportData'),
  general('学习面板标签', 'panelTabs', '讲解', '口语点', '收藏'),
  general('恢复全部默认', 'resetAll'),

  { ...read('日文字号', 'readSize'), generic: '原文字号' },
  { ...read('读过的汉字亮度', 'readKanji'), jaOnly: true },
  read('文章自动用澄汐体', 'articleStyle'),
  {
    ...read('中文行和「其实」', 'zhMode', '遮住', '一直显示', '仅暂停时显示', '暂停看翻译'),
    generic: '中文行',
  },
  {
    ...read('机翻', 'mt', '翻译服务'),
    macKeywords: ['Apple 翻译'],
  },
  translator('测试连接', 'mtTools'),
  translator('清除翻译缓存', 'mtTools', 'clear cache'),
  { ...read('朗读声音', 'cvVoice'), jaOnly: true },

  subtitles('默认字幕位置', 'cinemaDefault', '画面外', '画面内'),
  { ...subtitles('显示日文', 'showPrimary'), generic: '显示原文' },
  japanese('显示第二行的汉字和英文', 'kanjiLine'),
  japanese('注音', 'furigana'),
  japanese('片假名配英文', 'katakanaEnglish'),
  japanese('查不到的片假名问 Google', 'katakanaGoogle'),
  japanese('口语点线', 'colloquial'),
  subtitles('卡拉OK 高亮', 'karaoke'),
  subtitles('高亮方式', 'karaokeMode', '意群', '逐词'),
  japanese('日文上行大小', 'kanaScale'),
  japanese('日文下行大小', 'bottomScale'),
  { ...subtitles('日文上行亮度', 'toneTop'), generic: '原文亮度' },
  japanese('日文下行亮度', 'toneBottom'),
  subtitles('译文亮度', 'toneSecondary'),
  subtitles('字幕栏高度', 'fontVw'),
  subtitles('画面内字幕大小', 'insideScale'),
  subtitles('画面内底色', 'insideBg'),
  subtitles('视频遮挡条', 'videoMask'),
  floating('字幕背景', 'floatBg', '半透明', '毛玻璃'),
  floating('工具行背景', 'floatToolsBg', '半透明', '毛玻璃'),
  floating('全局字幕宽度', 'globalWidth'),

  play('复读', 'repeat'),
  play('复读遍数', 'repeatCount'),
  play('自动暂停', 'autoPause'),
  play('速度', 'speed'),
  play('进度条', 'progress', '整集刻度'),
  play('前后文', 'context'),
  play('跟读录音保留', 'shadowKeep', '跟读', '录音', ...Object.values(TAKE_DAYS_LABELS)),
  play('学习流', 'flow', '恢复默认模板', '步骤'),

  save('收藏提示音', 'chime'),
  save('应用内快捷键一览', 'keysSheet'),
  save('全局快捷键', 'globalKeys'),
  ...SHORTCUTS,
  {
    ...save('选中日语转澄汐体', 'lens', '辅助功能', '屏幕录制'),
    macOnly: true,
  },
  lens('收藏词高亮', 'cvHighlight'),
  lens('字体', 'cvFont', '明朝体', '黑体'),
  lens('读音字号', 'cvKanaPx'),
  lens('汉字大小', 'cvKanjiScale'),
  lens('汉字深浅', 'cvKanjiTone'),
  lens('显示机翻', 'cvTranslate'),
  { ...lens('机翻排法', 'cvTranslateLayout'), fallback: 'cvTranslate' },
  save('在菜单栏显示小播放器', 'tray'),
  save('导出到 Anki', 'ankiExport'),

  transcribe('转写方式', 'transcribeEngine', '本地模型', '本机'),
  {
    ...transcribe('本地模型', 'transcribeModel', '本机 本地 模型 下载'),
    fallback: 'transcribeEngine',
  },
  transcribe('转写语言', 'transcribeLanguage'),
  transcribe('自动准备新内容', 'autoPrep'),
  transcribe('只在接上电源时转写', 'powerOnly'),
  transcribe('存储', 'storage', '听完删音频', '存储上限'),

  video('字幕里的中文', 'subZh', '先用字幕的', '都用机翻'),
  video('隐藏会员限定的视频', 'hideMembers'),

  about('反馈', 'feedback'),
  about('隐私', 'privacy'),
  about('第三方声明', 'notices'),
  about('版本', 'version'),
  about('检查更新', 'update', '版本', '重启更新'),
];

/** `onMacos`: the real one, not a system that follows its habits. */
export const settingsIndexFor = (onMacos: boolean): readonly SettingsIndexItem[] =>
  settingsIndex.filter(({ macOnly }) => onMacos || !macOnly);

/** What the row is called for this learner, on this system. */
export function settingsItemLabel(
  { target, label, generic }: SettingsIndexItem,
  studyLang: string,
  platform: DesktopPlatform,
): string {
  // This comes first, so the label in the list is neither shown nor searched for this row.
  if (target === 'tray') return showMiniPlayerLabel(platform);
  // With English as the language studied, 日文字号 becomes 原文字号; a row without `generic` keeps its
  // label.
  return generic && !isJapanese(studyLang) ? generic : label;
}

// What the view reports while it looks for captions. The application page tells by these texts how far
// it is, so both use them from here; they are translated only when they are shown.

export const LOADING_TEXT = '正在加载字幕…';
export const WAIT_NOTICE = '等待这个视频的字幕信息…';
export const WAIT_AD_TEXT = '正在等广告放完再加载字幕…';
export const WAIT_PLAY_TEXT = '播放后自动加载字幕…';
/** Begins the text of every failure; the reason follows. */
export const LOAD_FAILED = (reason: string): string => `字幕加载失败：${reason}`;

/** `label` names the language. */
export const NO_PRIMARY = (label: string): string => `这个视频没有可用的${label}字幕`;
export const NO_SECONDARY = (label: string): string => `这个视频没有母语字幕，只显示${label}`;
export const EMPTY_TRACK = (label: string): string => `${label}字幕是空的`;

/** Whether the view has given up on the captions. */
export const isCaptionFailure = (text: string): boolean =>
  [LOAD_FAILED, NO_PRIMARY, EMPTY_TRACK].some((write) => {
    const [before = '', after = ''] = write('\n').split('\n');
    return text.startsWith(before) && text.endsWith(after);
  });

const AUTO_LABELS: Readonly<Record<string, string>> = {
  'zh-Hans': '简体中文（YouTube 自动翻译）',
  'zh-Hant': '繁體中文（YouTube 自动翻译）',
  ja: '日本語（YouTube 自动翻译）',
  en: 'English（YouTube 自动翻译）',
};

/** The name of a track that the site translates. */
export const autoLabel = (lang: string): string =>
  AUTO_LABELS[lang] ?? `${lang}（YouTube 自动翻译）`;

// What is said where something can't be read aloud.

export const NO_VOICE = '这台电脑上没有这种语言的朗读声音，可以在系统设置里下载';
export const NO_SPEECH = '这个浏览器不支持朗读';

export const NOT_BEGUN = '朗读没有开始，请再点一次';
export const CUT_OFF = '朗读被打断了，请再点一次';
export const BROKEN = '朗读出错了，请再点一次';
export const UNPLAYABLE = '朗读的音频播不出来';

export const CLOUD_UNREACHABLE = '连不上云端声音，请检查网络后再试';
export const CLOUD_USED_UP = '云端声音的额度用完了，请稍后再试';

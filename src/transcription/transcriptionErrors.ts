/** By the code that a job has failed with, as the host notes it. */
const TEXTS: Readonly<Record<string, string>> = {
  'too-big': '文件太大',
  stalled: '下载没有进度',
  blocked: '这个地址不能访问',
  'local-unsupported': '本地模型不支持这种语言',
  'model-download': '语音模型下载失败，检查网络后再试',
  'fluid-download': '语音模型下载失败，检查网络后再试',
  'model-checksum': '模型校验没过',
  'unsupported-audio': '读不出这段音频',
  'nothing-heard': '没听出有人说话',
  'recogniser-missing': '缺少语音识别程序',
  'disk-full': '硬盘空间不够',
};

/** What the learner reads; nothing for a failure that only the log can explain. */
export const failureTextOf = (code: string): string | undefined =>
  Object.hasOwn(TEXTS, code) ? TEXTS[code] : undefined;

/** Where nobody knows why. */
export const TRANSCRIPTION_FAILED = '转写失败';
export const DOWNLOAD_FAILED = '下载失败';

export const FAILED_WITHOUT_NETWORK = '转写失败，检查网络后再试';

export const missingProgramsText = (programs: readonly string[], folder: string): string =>
  `缺少语音识别程序：把 ${programs.join(', ')} 放进 ${folder} 再试`;

export const EPISODE_WITHOUT_SOUND = '这一集没有音频';
export const ONLY_TO_BE_HEARD = '这种语言还转写不了，只能听';
export const FILE_GONE = '找不到这个文件了';
export const VIDEO_GONE = '找不到这个视频了';

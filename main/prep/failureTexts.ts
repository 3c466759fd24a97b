// What the learner reads when a job fails, by the code that it failed with.
import { DISK_FULL, isDiskFull } from './media';
import { MissingRecogniser } from './transcription';

const TEXTS: Readonly<Record<string, string>> = {
  'local-unsupported': '本地模型不支持这种语言',
  'model-download': '语音模型下载失败，检查网络后再试',
  'fluid-download': '语音模型下载失败，检查网络后再试',
  'model-checksum': '模型校验没过',
  'unsupported-audio': '读不出这段音频',
  [DISK_FULL]: '硬盘空间不够',
};

/** Of whatever recognises speech; nothing for a failure that is no subject of this. */
export function recognitionFailure(error: Error): string | undefined {
  if (error instanceof MissingRecogniser) {
    return `缺少语音识别程序：把 ${error.programs.join('、')} 放进 ${error.folder} 再试`;
  }
  return isDiskFull(error) ? TEXTS[DISK_FULL] : TEXTS[error.message];
}

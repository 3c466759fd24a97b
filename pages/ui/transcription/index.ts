// Subtitles for what has none: chosen in another language, or written down on this machine.

export {
  asksBeforeModelDownload,
  ModelDownloadConfirm,
  useAskBeforeModelDownload,
} from './askBeforeModelDownload';
export { InsteadOfSubtitles } from './InsteadOfSubtitles';
export { PrepHolderNotice } from './PrepHolderNotice';
export { RemakeTranscript } from './RemakeTranscript';
export { RememberedLang } from './RememberedLang';
export { SubtitleChoice, type SubtitleOption } from './SubtitleChoice';
export { NotTargetLangNotice, SubtitlesInOtherLanguages } from './SubtitlesInOtherLanguages';
export { TranscribeButton } from './TranscribeButton';
export { TranscribeStatus } from './TranscribeStatus';
export { createTranscriber, type Transcriber } from './transcriber';
export { StopTranscribeConfirm, useStopTranscribe } from './useStopTranscribe';

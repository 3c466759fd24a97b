export { sortCaptionTracks, spokenLangOf } from './captionMenuOrder';
export {
  dropLangChoice,
  forgetLangChoice,
  getLangChoiceState,
  type LangChoice,
  moveLangChoices,
  readLangChoice,
  rememberLangChoice,
  resolveLangChoice,
  subscribeLangChoice,
  trackForChoice,
  writeLangChoice,
} from './chosenCaptions';
export {
  feedLangScope,
  fileLangScope,
  type LangScope,
  videoLangScope,
} from './chosenFor';

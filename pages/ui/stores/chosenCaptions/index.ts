export { sortCaptionTracks, spokenLangOf, trackForChoice } from './captionOrder';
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
  writeLangChoice,
} from './chosenCaptions';
export { feedLangScope, fileLangScope, type LangScope, videoLangScope } from './chosenFor';

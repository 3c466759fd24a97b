export { sortCaptionTracks, spokenLangOf, trackForChoice } from './captionTracks';
export {
  type ChosenCaptions,
  chooseCaptionLang,
  dropChosenCaptions,
  forgetChosenCaptions,
  getChosenCaptions,
  moveChosenCaptions,
  readChosenCaptions,
  rememberChosenCaptions,
  subscribeChosenCaptions,
  writeChosenCaptions,
} from './chosenCaptions';
export { feedLangScope, fileLangScope, type LangScope, videoLangScope } from './chosenFor';

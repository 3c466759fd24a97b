export {
  chooseHomonym,
  homonymNouns,
  homonymVerbs,
  NEAR,
  usualHomonym,
} from './homonyms';

export {
  chooseHomonym,
  type Homonym,
  homonymNouns,
  homonymVerbs,
  NEAR,
  usualHomonym,
} from './homonyms';

// Subtitle formats as cues. Text that cannot be read is left out; nothing here fails.
export { parseAss, parseAssFormat } from './ass';
export { parseJson3 } from './json3';
export { mergeParenRuby } from './ruby';
export { detectScript, hasScript, type ScriptClass } from './scripts';
export { parseSrt } from './srt';
export { parseVtt } from './vtt';
export { cuesToSrt, cuesToVtt } from './writeSubtitles';

// Subtitle formats as cues. Text that cannot be read is left out; nothing here fails.
export { type AssColumns, parseAss, parseAssFormat } from './ass';
export { parseJson3 } from './json3';
export { type AnnotatedText, extractParenRuby, mergeParenRuby } from './ruby';
export { parseSrt } from './srt';
export { parseVtt, readPayload, timesOf, type VttPayload } from './vtt';
export { cuesToSrt, cuesToVtt } from './writeTranscript';

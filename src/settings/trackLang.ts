/** Whether a subtitle track's language code means this language: `en-US` is `en`, `enm` is not. */
export function isTrackLang(trackCode: string, code: string): boolean {
  const [track, language] = [trackCode.toLowerCase(), code.toLowerCase()];
  return track === language || track.startsWith(`${language}-`) || track.startsWith(`${language}_`);
}

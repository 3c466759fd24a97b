// How a Linux desktop shows the application. Its first start puts these files where the desktop looks
// for them, with the place of the installation filled in.
import { SCHEMES } from '../../main/lifecycle/linksThatOpenTheApplication';

/** Of films, sound and subtitles, as Linux names them. */
const OPENED = [
  ...['mp4', 'x-m4v', 'x-matroska', 'webm', 'quicktime', 'x-msvideo', 'vnd.avi'].map(
    (kind) => `video/${kind}`,
  ),
  ...['mpeg', 'mp4', 'aac', 'flac', 'ogg', 'x-opus+ogg', 'x-wav', 'vnd.wave'].map(
    (kind) => `audio/${kind}`,
  ),
  ...['application/x-subrip', 'text/x-ssa', 'text/vtt'],
];

const entry = (lines: readonly string[], types: readonly string[]): string =>
  [
    '[Desktop Entry]',
    'Type=Application',
    'Name=Tessaline',
    'Icon=@installation@/resources/app/dist/renderer/icon/128.png',
    'Terminal=false',
    ...lines,
    `MimeType=${types.map((type) => `${type};`).join('')}`,
    '',
  ].join('\n');

/** By file name. Files and links need an entry each: a program gets either paths or addresses. */
export const desktopEntries = (description: string): Readonly<Record<string, string>> => ({
  'tessaline.desktop': entry(
    [
      `Comment=${description}`,
      'Categories=Education;Languages;',
      'Exec=@installation@/tessaline %F',
      'StartupWMClass=Tessaline',
    ],
    OPENED,
  ),
  'tessaline-links.desktop': entry(
    ['NoDisplay=true', 'Exec=@installation@/tessaline %u'],
    SCHEMES.map((scheme) => `x-scheme-handler/${scheme}`),
  ),
});

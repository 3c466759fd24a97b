// What of a film can't be played here, for the learner. The player can't tell a track that it doesn't
// know from none at all, so it goes by what the host finds in the file: null where nothing can look.
import { soundTracksOf } from '../../../../src/local/soundTracks';
import type { MediaStream } from '../../../../src/reader/records';
import type { StageError } from './playerState';

type Streams = readonly MediaStream[] | null;

const SILENT = '听不到声音？这个文件的音轨格式（AC3、DTS 等）放不了';
export const OTHER_SOUND = '放的不是在学的语言：那条音轨的格式（AC3、DTS 等）放不了';
const UNSEEN = '只有声音，没有画面？这个文件的画面格式（HEVC 等）放不了';
export const INCOMPLETE = '这个文件不完整，后面的部分放不了';

/** The sound that is missing can be converted. */
export const lacksSound = (hint: string | null): boolean => hint === SILENT || hint === OTHER_SOUND;

/** For a film that isn't heard. */
export const silenceHint = (streams: Streams): string | null =>
  streams && soundTracksOf(streams).length === 0 ? null : SILENT;

/** Covers are kept as films of one picture. */
const COVERS = ['mjpeg', 'png', 'gif', 'bmp', 'webp'];

/** For a file of which only sound plays. */
export const pictureHint = (streams: Streams): string | null =>
  streams?.some(
    ({ codec_type: type, codec_name: name = '' }) => type === 'video' && !COVERS.includes(name),
  )
    ? UNSEEN
    : null;

/** In place of the picture. */
export function stageErrorText(error: StageError): string {
  switch (error.reason) {
    case 'gone':
      return '读不到这个文件了，移动硬盘拔掉了吗？';
    case 'unplayable': {
      const extension = error.fileName.split('.').at(-1)?.toLowerCase();
      return `这个文件放不了（.${extension}）：可能文件坏了，或者格式不支持`;
    }
  }
}

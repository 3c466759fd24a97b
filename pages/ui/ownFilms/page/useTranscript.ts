import { useEffect } from 'react';
import type { TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import { useObservable } from '../../kit';
import type { Transcriber, useStopTranscribe } from '../../transcription';
import type { OpenedMedia } from '../openedFolders';

/** Writes down what is said in films without subtitles. */
export type Transcripts = Pick<Transcriber, 'files'> &
  Pick<ReturnType<typeof useStopTranscribe>, 'start' | 'stop'>;

/** How a film's transcript is doing. Nobody asks for that of a film with subtitles. */
export function useTranscript(
  { files }: Transcripts,
  { file }: OpenedMedia,
  isWanted: boolean,
): TranscribeJobStatus | undefined {
  const { path } = file.handle;
  useEffect(() => {
    if (isWanted) files.want([path]);
  }, [files, path, isWanted]);
  const status = useObservable(files, (statuses) => statuses.get(path));
  return isWanted ? status : undefined;
}

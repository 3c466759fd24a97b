import { useEffect, useSyncExternalStore } from 'react';
import { studyLangOfFile } from '../../../../src/local/subtitles';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { ownLanguageLast } from '../../../../src/settings/languagesToTranslateInto';
import { Button, useObservable } from '../../kit';
import { getLangChoiceState, subscribeLangChoice } from '../../stores/chosenCaptions';
import {
  NotTargetLangNotice,
  SubtitlesInOtherLanguages,
  type Transcriber,
  TranscribeStatus,
  useStopTranscribe,
} from '../../transcription';
import type { FilmState } from '../filmSource';

interface MissingSubtitlesProps {
  readonly subs: NonNullable<FilmState['subs']>;
  /** The film's file; null where what is said can't be written down. */
  readonly path: string | null;
  readonly transcriber: Transcriber | undefined;
  /** Pixels. */
  readonly height: number;
  readonly onPickFile: () => void;
}

/** The study languages of a film's subtitles, besides the one studied. Garbled ones look like any. */
function otherLanguagesOf({ options, studyLang }: MissingSubtitlesProps['subs']) {
  const found = options
    .filter(({ suspicious }) => !suspicious)
    .flatMap(({ languages, variant }) =>
      languages.flatMap((lang) => studyLangOfFile(lang, variant) ?? []),
    );
  return [...new Set(found)].filter((lang) => lang !== studyLang);
}

/** The subtitles can't be read as they are, which the subtitle area tells, and no others are there. */
export const areGarbled = (subs: MissingSubtitlesProps['subs']): boolean =>
  subs.suspicious && otherLanguagesOf(subs).length === 0;

/** There are no subtitles in the language studied: others will do, or a transcript. */
export function MissingSubtitles(props: MissingSubtitlesProps) {
  const { subs, path, transcriber, height } = props;
  const { remembered } = useSyncExternalStore(subscribeLangChoice, getLangChoiceState);
  const { nativeLang } = subs;
  const languages: readonly StudyLang[] = ownLanguageLast(otherLanguagesOf(subs), nativeLang);
  if (!transcriber || path === null) {
    return (
      <NotTargetLangNotice lang={languages[0] ?? null} nativeLang={nativeLang} height={height} />
    );
  }
  if (languages.length > 0 && remembered?.source !== 'whisper') {
    return (
      <SubtitlesInOtherLanguages
        languages={languages}
        nativeLang={nativeLang}
        height={height}
        canTranscribe
      />
    );
  }
  return <FileTranscript {...props} path={path} transcriber={transcriber} />;
}

function FileTranscript({
  path,
  transcriber,
  height,
  onPickFile,
}: Omit<MissingSubtitlesProps, 'path' | 'transcriber'> & {
  readonly path: string;
  readonly transcriber: Transcriber;
}) {
  const { files } = transcriber;
  useEffect(() => files.want([path]), [files, path]);
  const status = useObservable(files, (statuses) => statuses.get(path));
  const controls = useStopTranscribe(transcriber);
  return (
    <>
      <TranscribeStatus
        transcriber={transcriber}
        status={status}
        height={height}
        ownKey={path}
        onStart={() => controls.start(path)}
        onStop={() => controls.stop(path, status)}
      >
        <Button icon="subtitles" onClick={onPickFile}>
          选字幕文件
        </Button>
      </TranscribeStatus>
      {controls.dialogs}
    </>
  );
}

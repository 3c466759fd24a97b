import { useSyncExternalStore } from 'react';
import { langPackOf, type StudyLang } from '../../../src/settings/languagesToStudy';
import { type NativeLang, ownLanguageLast } from '../../../src/settings/languagesToTranslateInto';
import { useStudyLang } from '../kit';
import {
  getLangChoiceState,
  rememberLangChoice,
  subscribeLangChoice,
} from '../stores/chosenCaptions';
import { InsteadOfSubtitles } from './InsteadOfSubtitles';
import { SubtitleChoice, type SubtitleOption } from './SubtitleChoice';

interface SubtitlesInOtherLanguagesProps {
  /** The study languages that there are subtitles in. */
  readonly languages: readonly StudyLang[];
  readonly nativeLang: NativeLang;
  /** What is said can be written down in the language studied. */
  readonly canTranscribe: boolean;
  /** Pixels. */
  readonly height: number;
}

const TRANSCRIPT: SubtitleOption = { key: 'whisper', label: '转写', kind: 'whisper' };

const optionOf = (key: string): SubtitleOption =>
  key === TRANSCRIPT.key ? TRANSCRIPT : { key, label: langPackOf(key).nativeName, kind: 'manual' };

/** The subtitles are in other languages than the studied one: the learner chooses. */
export function SubtitlesInOtherLanguages(props: SubtitlesInOtherLanguagesProps) {
  const { languages, nativeLang, canTranscribe, height } = props;
  const studyLang = useStudyLang();
  const { scope, remembered } = useSyncExternalStore(subscribeLangChoice, getLangChoiceState);

  function pick(key: string, isForGroup: boolean) {
    const choice =
      key === TRANSCRIPT.key
        ? ({ lang: studyLang, source: 'whisper' } as const)
        : ({ lang: key, source: 'manual' } as const);
    rememberLangChoice(choice, isForGroup).catch((error) =>
      console.warn('[Tessaline] 字幕语言没有记上：', error),
    );
  }
  const keys = [...languages, ...(canTranscribe ? [TRANSCRIPT.key] : [])];
  // Where the folder's choice doesn't help, the film is an exception in it.
  const group = remembered ? null : scope?.group;
  return (
    <SubtitleChoice
      title={`这集没有${langPackOf(studyLang).label}字幕`}
      options={ownLanguageLast(keys, nativeLang).map(optionOf)}
      groupName={(group && scope?.groupName) || null}
      onPick={pick}
      height={height}
    />
  );
}

interface NotTargetLangNoticeProps {
  /** Null where it is no study language. */
  readonly lang: StudyLang | null;
  readonly nativeLang: NativeLang;
  /** Pixels. */
  readonly height: number;
}

/** The only subtitles are in another language. */
export function NotTargetLangNotice({ lang, nativeLang, height }: NotTargetLangNoticeProps) {
  const studyLang = useStudyLang();
  if (lang) {
    return (
      <SubtitlesInOtherLanguages
        languages={[lang]}
        nativeLang={nativeLang}
        height={height}
        canTranscribe={false}
      />
    );
  }
  const title = `这集的字幕不是${langPackOf(studyLang).label}`;
  return <InsteadOfSubtitles icon="subtitles" title={title} height={height} />;
}

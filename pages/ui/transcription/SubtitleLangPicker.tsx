import { useSyncExternalStore } from 'react';
import { langPackOf, type StudyLang } from '../../../src/settings/langPacks';
import { useStudyLang } from '../kit';
import { getLangChoiceState, rememberLangChoice, subscribeLangChoice } from '../stores/langChoice';
import { CaptionPanel } from './CaptionPanel';
import { SubtitleChoice, type SubtitleOption } from './SubtitleChoice';

interface SubtitleLangPickerProps {
  /** The study languages that there are subtitles in. */
  readonly languages: readonly StudyLang[];
  /** What is said can be written down in the language studied. */
  readonly canTranscribe: boolean;
  /** Pixels. */
  readonly height: number;
}

const TRANSCRIPT: SubtitleOption = { key: 'whisper', label: '转写', kind: 'whisper' };

const languageOption = (lang: StudyLang): SubtitleOption => ({
  key: lang,
  label: langPackOf(lang).nativeName,
  kind: 'manual',
});

/** The subtitles are in other languages than the studied one: the learner chooses. */
export function SubtitleLangPicker({ languages, canTranscribe, height }: SubtitleLangPickerProps) {
  const studyLang = useStudyLang();
  const { scope } = useSyncExternalStore(subscribeLangChoice, getLangChoiceState);

  function pick(key: string, isForGroup: boolean) {
    const choice =
      key === TRANSCRIPT.key
        ? ({ lang: studyLang, source: 'whisper' } as const)
        : ({ lang: key, source: 'manual' } as const);
    rememberLangChoice(choice, isForGroup).catch((error) =>
      console.warn('[Tessaline] 字幕语言没有记上：', error),
    );
  }
  return (
    <SubtitleChoice
      title={`这集没有${langPackOf(studyLang).label}字幕`}
      options={[...languages.map(languageOption), ...(canTranscribe ? [TRANSCRIPT] : [])]}
      groupName={(scope?.group && scope.groupName) || null}
      onPick={pick}
      height={height}
    />
  );
}

interface NotTargetLangNoticeProps {
  /** Null where it is no study language. */
  readonly lang: StudyLang | null;
  /** Pixels. */
  readonly height: number;
}

/** The only subtitles are in another language. */
export function NotTargetLangNotice({ lang, height }: NotTargetLangNoticeProps) {
  const studyLang = useStudyLang();
  if (lang) return <SubtitleLangPicker languages={[lang]} canTranscribe={false} height={height} />;
  const title = `这集的字幕不是${langPackOf(studyLang).label}`;
  return <CaptionPanel icon="subtitles" title={title} height={height} />;
}

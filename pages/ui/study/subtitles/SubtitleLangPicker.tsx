/*
 * Offers the languages that there are subtitles in as a row of buttons, the first of them drawn as
 * the primary one. A click runs `pick`, which writes the choice to the shared store through
 * `rememberLangChoice`. The component has no callback, so its parent learns of a choice only by
 * way of that store. The store also gives the scope, which decides whether the checkbox for the
 * whole group is drawn.
 */
import { useId, useState, useSyncExternalStore } from 'react';
import { langPackOf, type StudyLang } from '../../../../src/settings/langPacks';
import { Button, Icon, useStudyLang } from '../../kit';
import {
  getLangChoiceState,
  rememberLangChoice,
  subscribeLangChoice,
} from '../../stores/langChoice';
import styles from './SubtitleLangPicker.module.css';

interface SubtitleLangPickerProps {
  /** The study languages that there are subtitles in. */
  readonly languages: readonly StudyLang[];
  /** Pixels. */
  readonly height: number;
}

/** Stands in place of the line where the subtitles are in other languages than the studied one. */
export function SubtitleLangPicker({ languages, height }: SubtitleLangPickerProps) {
  const studyLang = useStudyLang();
  const { scope } = useSyncExternalStore(subscribeLangChoice, getLangChoiceState);
  const [isForGroup, setIsForGroup] = useState(true);
  const titleId = useId();
  // Without a scope or a group there is no name, and the checkbox isn't drawn.
  const groupName = scope?.group ? scope.groupName : '';

  function pick(lang: StudyLang) {
    // `isForGroup` starts as true even where no checkbox was drawn, so the name is tested too;
    // otherwise a choice would count for a group that the learner never saw. A failure to store is
    // only logged.
    rememberLangChoice({ lang, source: 'manual' }, groupName !== '' && isForGroup).catch((error) =>
      console.warn('[Tessaline] 字幕语言没有记上：', error),
    );
  }
  return (
    <section aria-labelledby={titleId} className={styles.picker} style={{ height }}>
      <span className={styles.icon}>
        <Icon name="subtitles" size={24} />
      </span>
      <h2 id={titleId}>{`这集没有${langPackOf(studyLang).label}字幕`}</h2>
      {/* biome-ignore lint/a11y/useSemanticElements: no fields */}
      <div role="group" aria-label="选一份字幕" className={styles.options}>
        {languages.map((lang, index) => (
          <Button key={lang} kind={index === 0 ? 'primary' : 'plain'} onClick={() => pick(lang)}>
            <span data-no-i18n="">{langPackOf(lang).nativeName}</span>
          </Button>
        ))}
      </div>
      {groupName && (
        <label className={styles.group}>
          <input
            type="checkbox"
            checked={isForGroup}
            onChange={({ target }) => setIsForGroup(target.checked)}
          />
          {`${groupName}以后都这样`}
        </label>
      )}
    </section>
  );
}

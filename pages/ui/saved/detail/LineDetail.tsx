/*
 * Shows a saved line with its title, place, translation and the points worth learning in it. With
 * an analysis that has blocks, the line is drawn with its annotations; without one, as plain text.
 * A line stored without text gets a notice in place of all three: line, translation and points.
 * Saved words are matched to the line here and handed on to Points.
 */
import { isTextEpisode } from '../../../../src/core/episode';
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import { headOf, type SavedLine, type SavedWord } from '../../../../src/saved';
import { type LineAnnotations, localizeEpisodeTitle } from '../../../../src/text/annotation';
import { Icon, numberOfLine, StudyText, studyLangProps, useLoaded } from '../../kit';
import { loadFullTitle } from '../../stores/begunBooks';
import { INITIAL_STUDY_STATE } from '../../stores/study';
import { LineInLists } from '../../study';
import { WORDS_OF_A_LINE } from '../howMuchIsShown';
import { LineTranslation } from '../lines/LineTranslation';
import { elsewhereLineDetail, SYNCED_LINE_NOTE } from '../savedTexts';
import styles from './Detail.module.css';
import { Points } from './Points';

/**
 * Taken from the initial study state when the module loads, so what the learner changes while
 * studying does not alter how saved lines look.
 */
const { sentence } = INITIAL_STUDY_STATE.display;

interface LineDetailProps {
  readonly line: SavedLine;
  readonly annotations: LineAnnotations;
  /**
   * Must come with the latest first: wordsIn keeps this order and cuts after WORDS_OF_A_LINE
   * matches.
   */
  readonly words: readonly SavedWord[];
}

/** All that is known of a saved line. */
export function LineDetail({ line, annotations: { byId, colors }, words }: LineDetailProps) {
  const { begin, text, lang = 'ja' } = line;
  // The title stored with the line stands in until the full one is loaded, and stays if there is
  // none.
  const title = useLoaded(() => loadFullTitle(line), [line], { of: line }) ?? line.title;
  // Undefined while there is no analysis for this line.
  const analysis = byId.get(line.id);
  // A text episode has no clock time, so its second entry is false and is filtered out before
  // joining. Otherwise the two are joined as number · time.
  const place = [
    numberOfLine(line.index),
    !isTextEpisode(line.episodeId) && formatClockSafe(begin),
  ];
  return (
    <>
      <p className={styles.status}>
        <StudyText lang={lang}>{localizeEpisodeTitle(title)}</StudyText>
        <span data-no-i18n="">{place.filter(Boolean).join(' · ')}</span>
      </p>
      {text ? (
        <>
          <h2 {...studyLangProps(lang)} className={styles.line}>
            {analysis?.blocks.length ? (
              <LineInLists
                analysis={analysis}
                display={{ sentence, colors }}
                lang={lang}
                hasTails
              />
            ) : (
              <StudyText lang={lang}>{text}</StudyText>
            )}
          </h2>
          <p className={styles.translation}>
            <LineTranslation text={text} lang={lang} own={line.translation} />
          </p>
        </>
      ) : (
        <p title={SYNCED_LINE_NOTE} className={styles.elsewhere}>
          <Icon name="synced" size={18} />
          <span>{elsewhereLineDetail(line)}</span>
        </p>
      )}
      {text && <Points analysis={analysis} colors={colors} words={wordsIn(text, lang, words)} />}
    </>
  );
}

/** Saved words that stand in the line, the latest ones. */
const wordsIn = (text: string, lang: string, words: readonly SavedWord[]) =>
  words
    .filter((word) => (word.lang ?? 'ja') === lang && text.includes(headOf(word)))
    .slice(0, WORDS_OF_A_LINE);

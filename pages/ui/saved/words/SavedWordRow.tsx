/*
 * Draws one saved word as a button to pick, and exports the head of it for use without the row. It
 * keeps no state: all it shows comes from the props or is worked out from the word on each render.
 * Whether there is a `point` decides the look. With one, the head shows the expression and what it
 * stands for, and the category's dot and short name join the source; without one, the head is the
 * reading with the written form beside it.
 */
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import { heardAt, type SavedWord } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { dottedLine, Stamp, StudyText } from '../../kit';
import { wordSource } from '../savedTexts';
import { SavedMeaning } from './SavedMeaning';
import styles from './SavedWordRow.module.css';
import { soundOf } from './wordOrder';
import { isExtensionWord, type WordPoint } from './wordPoints';

interface SavedWordRowProps {
  readonly word: SavedWord;
  /** What it is, where it is an expression of casual speech. */
  readonly point: WordPoint | undefined;
  /**
   * Looked up by `point.cat`, for the dot as well as for the dotted line of the head.
   */
  readonly colors: LineAnnotations['colors'];
  /** Its meaning in Chinese, where that is known. */
  readonly chinese: string;
  /** The learner knows the expression by now. */
  readonly isKnown: boolean;
  readonly isOn: boolean;
  readonly onPick: () => void;
}

/** A saved word in a list. */
export function SavedWordRow(props: SavedWordRowProps) {
  const { word, point, colors, chinese, isKnown, isOn, onPick } = props;
  const { lang = 'ja' } = word;
  // Compared with undefined below, because 0 is a valid time: `ms && …` would print a bare 0 for a
  // word heard right at the start.
  const ms = heardAt(word);
  const source = wordSource(word);
  // A meaning that comes with the point replaces both the Chinese gloss and the saved meaning.
  // Otherwise the gloss stands first and the saved meaning follows, lazily, as a list can hold
  // many words whose translation has yet to be fetched.
  return (
    <button type="button" aria-pressed={isOn} className={styles.row} onClick={onPick}>
      <span className={styles.word}>
        <WordHead word={word} point={point} colors={colors} />
      </span>
      <span className={styles.gloss}>
        {chinese && !point?.mean && (
          <span lang="zh-Hans" data-i18n-content="" className={styles.chinese}>
            {chinese}
          </span>
        )}
        {point?.mean ? (
          <span data-i18n-content="">{point.mean}</span>
        ) : (
          <SavedMeaning word={word} isLazy />
        )}
      </span>
      <span className={styles.source}>
        {point && (
          <>
            <span className={styles.dot} style={{ background: colors[point.cat] }} />
            <span>{point.catShort}</span>
          </>
        )}
        {source.length > 0 && (
          <StudyText lang={lang} isCut>
            {source.join(' · ')}
          </StudyText>
        )}
        {ms !== undefined && <span data-no-i18n="">{formatClockSafe(ms)}</span>}
      </span>
      <span className={styles.tags}>
        {isKnown && <Stamp>熟了</Stamp>}
        {isExtensionWord(word) && <Stamp>插件</Stamp>}
      </span>
    </button>
  );
}

/** The expression with what it stands for, or the reading with the written form beside it. */
export function WordHead({
  word,
  point,
  colors,
}: Pick<SavedWordRowProps, 'word' | 'point' | 'colors'>) {
  const { lemma, lang = 'ja' } = word;
  const sound = soundOf(word);
  if (point) {
    // `to` is empty for a saved expression without a reading, and then the arrow is left out too.
    return (
      <>
        <StudyText lang={lang} className={styles.head}>
          <span style={dottedLine('text', colors[point.cat])}>{lemma}</span>
        </StudyText>
        {point.to && (
          <>
            <span className={styles.arrow}>→</span>
            <StudyText lang={lang} className={styles.head}>
              {point.to}
            </StudyText>
          </>
        )}
      </>
    );
  }
  // For Japanese, `sound` is the reading where there is one, so the written form goes beside it:
  // 食べる read たべる shows たべる, then 食べる. For other languages the reading itself goes beside. Where
  // both texts are equal, as with a word in kana, it stands there once.
  const beside = lang === 'ja' ? lemma : word.reading;
  return (
    <>
      <StudyText lang={lang} className={styles.head}>
        {sound}
      </StudyText>
      {beside && beside !== sound && (
        <StudyText lang={lang} className={styles.beside}>
          {beside}
        </StudyText>
      )}
    </>
  );
}

/*
 * Shows a saved word with its source, its head, its meaning and the sentence it was saved from. A
 * word that matches a known expression goes to Expression, which explains it from the rule and
 * lets the learner mark it as known. Any other word goes to Meaning, which joins the Chinese
 * gloss, the saved gloss and the dictionary entry without saying the same thing twice. The
 * dictionary is asked only in that second case.
 */
import { formatClockSafe } from '../../../../src/core/minutesAndSeconds';
import { heardAt, type SavedWord } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { posLabelOf } from '../../../../src/text/partOfSpeechNames';
import { textRequests } from '../../../../src/text/requests';
import { categoryLabelOf, type RuleHit } from '../../../../src/text/rules';
import { HelpMark, Stamp, StudyText, Switch, useLoaded, useObservable } from '../../kit';
import { chineseMeaning, lacksMeaning } from '../../stores/saved';
import { PointExamples } from '../../study';
import { MOST_MEANINGS, MOST_SPELLINGS } from '../howMuchIsShown';
import { wordSource } from '../savedTexts';
import { useSavedTools } from '../savedTools';
import { SavedMeaning } from '../words/SavedMeaning';
import { WordHead } from '../words/SavedWordRow';
import { useChineseGlosses } from '../words/useChineseGlosses';
import type { WordPoint } from '../words/wordPoints';
import styles from './Detail.module.css';

const KNOWN_HELP = '熟了的说法以后不再出现在速刷里，文稿和讲解照样标';

interface WordDetailProps {
  readonly word: SavedWord;
  /**
   * Decides between the two explanations; undefined leads to the dictionary.
   */
  readonly point: WordPoint | undefined;
  readonly colors: LineAnnotations['colors'];
}

/** What the dictionary has on a Japanese word; null until it has answered. */
function useWordEntry({ lemma, reading = '', pos = '', lang = 'ja' }: SavedWord) {
  const entry = useLoaded(
    // Without it, the word says what was saved with it.
    async () => {
      // Tested inside the loader because the hook itself has to be called for words of every
      // language.
      if (lang !== 'ja') return undefined;
      const queries = [{ lemma, reading, pos }];
      // A failed request counts as an empty answer, so the word falls back to its saved gloss and
      // no error is shown.
      const [found] = await textRequests.lookUpJapanese({ queries }).catch(() => []);
      return found;
    },
    [lemma, reading, pos, lang],
    { of: `${lemma}|${reading}|${pos}` },
  );
  // Another language, an unknown word and a failed request all end as null too, so a caller cannot
  // tell them from waiting.
  return entry ?? null;
}

/** All that is known of a saved word. */
export function WordDetail({ word, point, colors }: WordDetailProps) {
  const { lang = 'ja', gloss, sentence } = word;
  // Compared with undefined below, since 0 is a real time at the very start.
  const ms = heardAt(word);
  return (
    <>
      <p className={styles.status}>
        <StudyText lang={lang}>{wordSource(word).join(' · ')}</StudyText>
        {ms !== undefined && <span data-no-i18n="">{formatClockSafe(ms)}</span>}
      </p>
      <h2 className={styles.word}>
        <WordHead word={word} point={point} colors={colors} />
      </h2>
      {point ? <Expression point={point} colors={colors} gloss={gloss} /> : <Meaning word={word} />}
      {sentence && (
        <section className={styles.found}>
          <h3>收藏的地方</h3>
          <StudyText lang={lang} look="quote">
            {sentence}
          </StudyText>
        </section>
      )}
    </>
  );
}

/**
 * Works with whatever has arrived: without an entry there are no spellings or senses, and the
 * saved gloss stands alone.
 */
function Meaning({ word }: { readonly word: SavedWord }) {
  const { lemma, pos, gloss } = word;
  const entry = useWordEntry(word);
  const chinese = chineseMeaning(useChineseGlosses(), word);
  // The lemma already stands in the heading, so only other spellings count. For the lemma 食べる, the
  // list 食べる, 喰べる leaves 喰べる.
  const spellings =
    entry?.kanji.filter((written) => written !== lemma).slice(0, MOST_SPELLINGS) ?? [];
  // One text for each sense: "to eat" and "to live on" become "to eat; to live on". The saved
  // gloss is compared with these texts exactly, so another separator would break both the ordering
  // and the removal of duplicates.
  const all = (entry?.senses ?? []).map((glosses) => glosses.join('; '));
  // The one that its sentence calls for comes first, as on its card.
  const meant = all.filter((sense) => chinese && sense === gloss);
  // The set keeps the first of equal texts. With Chinese shown and B saved, senses A, B, C become
  // B, A, B, C and then B, A, C. Cutting comes last, so the meant sense is not lost when it stands
  // far down in the entry.
  const senses = [...new Set([...meant, ...all])].slice(0, MOST_MEANINGS);
  // With Chinese and senses at hand, the saved gloss is not set apart and stays in the list.
  // Otherwise it stands above the list and is taken out of it: with A saved and senses A and B,
  // the list holds only B.
  const saved = chinese && senses.length > 0 ? undefined : gloss;
  // What was saved with the word is mostly its first sense.
  const others = senses.filter((sense) => sense !== saved);
  // Missing facts are false, empty or undefined here and are filtered out, so no empty item is
  // drawn.
  const facts = [
    pos && <span>{posLabelOf(pos)}</span>,
    entry?.common && <span>常用</span>,
    spellings.length > 0 && (
      <>
        <span>也写作</span> <StudyText lang="ja">{spellings.join('、')}</StudyText>
      </>
    ),
  ].filter(Boolean);
  return (
    <>
      {facts.length > 0 && (
        <p className={styles.facts}>
          {facts.map((fact, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: they never move
            <span key={index}>{fact}</span>
          ))}
        </p>
      )}
      {chinese && (
        <p lang="zh-Hans" data-i18n-content="" className={styles.gloss}>
          {chinese}
        </p>
      )}
      {(saved || lacksMeaning(word)) && (
        <p className={styles.gloss}>
          <SavedMeaning word={word} />
        </p>
      )}
      {others.length > 0 && (
        <ol lang="en" data-no-i18n="" className={styles.senses} data-many={others.length > 1}>
          {others.map((sense) => (
            <li key={sense}>{sense}</li>
          ))}
        </ol>
      )}
    </>
  );
}

/**
 * The meaning from the point goes before the saved gloss, which fills in when the point has none.
 */
function Expression({
  point,
  colors,
  gloss,
}: Pick<WordDetailProps, 'colors'> & {
  readonly point: WordPoint;
  readonly gloss: string | undefined;
}) {
  // A point may come without a hit; then neither examples nor the switch can be shown, as both
  // need its data.
  const { hit } = point;
  return (
    <>
      <p className={styles.facts}>
        <Stamp color={colors[point.cat]}>{categoryLabelOf(point)}</Stamp>
      </p>
      <p data-i18n-content="" className={styles.gloss}>
        {point.mean || gloss}
      </p>
      {hit?.ex && <PointExamples hit={hit} />}
      {hit && <KnownSwitch groupKey={hit.groupKey} />}
    </>
  );
}

/**
 * Keeps no state of its own: a flip writes to the shared store, and the switch moves when the
 * store reports the change.
 */
function KnownSwitch({ groupKey }: Pick<RuleHit, 'groupKey'>) {
  const { known } = useSavedTools();
  // Known is kept by group, so expressions with the same groupKey are marked together.
  const isKnown = useObservable(known, (phrases) => phrases.has(groupKey));
  return (
    <p className={styles.known}>
      <Switch label="熟了" isOn={isKnown} onFlip={() => known.set(groupKey, !isKnown)} />
      <span>熟了</span>
      <HelpMark label="熟了是什么" text={KNOWN_HELP} />
    </p>
  );
}

import { formatClockSafe } from '../../../../src/core/clock';
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import type { SavedLine, SavedWord } from '../../../../src/saved';
import { type LineAnnotations, localizeEpisodeTitle } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { categoryLabelOf } from '../../../../src/text/rules';
import { Icon, Stamp, StudyText } from '../../kit';
import { INITIAL_STUDY_STATE } from '../../stores/study';
import { PointExamples, WordRows } from '../../study';
import { LineTranslation } from '../lines/LineTranslation';
import { isOfArticle, lineNumber } from '../lines/SavedLineRow';
import { elsewhereLineDetail, SYNCED_LINE_NOTE } from '../texts';
import { soundOf } from '../words/wordPoints';
import styles from './Detail.module.css';

const WORDS_SHOWN = 3;
const { sentence } = INITIAL_STUDY_STATE.display;

interface LineDetailProps {
  readonly line: SavedLine;
  readonly annotations: LineAnnotations;
  readonly words: readonly SavedWord[];
}

/** All that is known of a saved line. */
export function LineDetail({ line, annotations: { byId, colors }, words }: LineDetailProps) {
  const { title, begin, text, lang = 'ja' } = line;
  const analysis = byId.get(line.id);
  const place = [lineNumber(line), !isOfArticle(line) && formatClockSafe(begin)];
  return (
    <>
      <p className={styles.status}>
        <StudyText lang={lang}>{localizeEpisodeTitle(title)}</StudyText>
        <span data-no-i18n="">{place.filter(Boolean).join(' · ')}</span>
      </p>
      {text ? (
        <>
          <h2 className={styles.line}>
            {analysis?.blocks.length ? (
              <WordRows analysis={analysis} display={{ sentence, colors }} lang={lang} hasTails />
            ) : (
              <StudyText lang={lang}>{text}</StudyText>
            )}
          </h2>
          <p className={styles.translation}>
            <LineTranslation text={text} lang={lang} />
          </p>
        </>
      ) : (
        <p title={SYNCED_LINE_NOTE} className={styles.elsewhere}>
          <Icon name="synced" size={18} />
          <span>{elsewhereLineDetail(line, desktopPlatform())}</span>
        </p>
      )}
      {text && <Points analysis={analysis} colors={colors} words={wordsIn(text, lang, words)} />}
    </>
  );
}

/** Saved words that stand in the line, the latest ones. */
const wordsIn = (text: string, lang: string, words: readonly SavedWord[]) =>
  words
    .filter((word) => (word.lang ?? 'ja') === lang && text.includes(word.lemma))
    .slice(0, WORDS_SHOWN);

function Points({
  analysis,
  colors,
  words,
}: {
  readonly analysis: CueAnalysis | undefined;
  readonly colors: LineAnnotations['colors'];
  readonly words: readonly SavedWord[];
}) {
  const hits = analysis?.hits ?? [];
  if (hits.length === 0 && words.length === 0) return null;
  return (
    <section className={styles.points}>
      <h3>这句的口语点</h3>
      <ul>
        {hits.map((hit) => (
          <li key={`${hit.ruleId} ${hit.start}`}>
            <span title={hit.catLabel}>
              <Stamp {...(colors[hit.cat] && { color: colors[hit.cat] })}>
                {categoryLabelOf(hit)}
              </Stamp>
            </span>
            <div>
              <p className={styles.point}>
                <StudyText lang="ja" className={styles.said}>
                  {hit.text}
                </StudyText>
                {hit.to && (
                  <>
                    <span className={styles.arrow}>→</span>
                    <StudyText lang="ja" className={styles.said}>
                      {hit.to}
                    </StudyText>
                  </>
                )}
                <span data-i18n-content="">{hit.mean}</span>
              </p>
              {hit.ex && <PointExamples hit={hit} />}
            </div>
          </li>
        ))}
        {words.map((word) => (
          <li key={word.id}>
            <span>
              <Stamp>已收藏</Stamp>
            </span>
            <p className={styles.point}>
              <StudyText lang={word.lang ?? 'ja'} className={styles.said}>
                {soundOf(word)}
              </StudyText>
              {soundOf(word) !== word.lemma && (
                <StudyText lang={word.lang ?? 'ja'} className={styles.written}>
                  {word.lemma}
                </StudyText>
              )}
              <span data-no-i18n="">{word.gloss}</span>
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

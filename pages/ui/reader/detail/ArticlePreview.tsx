/*
 * Shows an article in the detail sheet, in one of three states: still being fetched, only a
 * summary, or the full text. The article comes from the subscriptions store, while place, language
 * and cover come from the stored item. Full text is split into lines, and a line's index is what
 * ties together its saved analysis, the place reached and where reading starts. The choice between
 * plain text and readings is kept per item outside the components, so it survives closing the
 * sheet.
 */
import { useMemo, useState } from 'react';
import type { ArticleReply, StoredItem } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import { ArticlePicture, ArticleStyleSwitch, coverUnlessShown } from '../../article';
import { readButtonLabel, SUMMARY_REASONS } from '../../items';
import { Button, Icon, StudyText, useMaterialLang, useObservable } from '../../kit';
import { useSavedAnalyses } from '../../stores/saved';
import { useReaderTools } from '../readerTools';
import styles from './Detail.module.css';
import { LINES_SHOWN_ON_HOME } from './linesShownOnHome';
import { type ExcerptProps, NumberedArticleLines } from './NumberedArticleLines';
import { countPoints } from './useTranscriptLines';

interface ArticlePreviewProps {
  readonly item: StoredItem;
  /** All of it, else how it begins. */
  readonly isWhole: boolean;
}

/** Plain text or readings, as the learner chose for an article since the start. */
const chosenStyles = new Map<string, boolean>();

export function ArticlePreview({ item, isWhole }: ArticlePreviewProps) {
  const { subscriptions } = useReaderTools();
  const article = useObservable(subscriptions, (state) => state.article);
  // The store holds no article until the reply has come, and until then only the notice is shown.
  if (!article) {
    return (
      <p role="status" className={styles.fetching}>
        取全文中
      </p>
    );
  }
  return article.full ? (
    <WholeArticle item={item} article={article} isWhole={isWhole} />
  ) : (
    <SummaryOnly item={item} article={article} />
  );
}

interface ArticleProps {
  readonly item: StoredItem;
  readonly article: ArticleReply;
}

/** The language it is written in, not the one that is studied otherwise. */
function useArticleLang({ item, article }: ArticleProps): string {
  // Used when the language code can't be normalized. The article's own language is asked only
  // where the item names none, so a code of the item that isn't recognised leads straight here.
  const around = useMaterialLang();
  return normalizeLangCode(item.language ?? article.lang) ?? around;
}

function SummaryOnly({ item, article }: ArticleProps) {
  const { read, openUrl, opener } = useReaderTools();
  const lang = useArticleLang({ item, article });
  const { link, key } = item;
  const { text } = article;
  // Without a link there is no reason either, just as there is no button to the web page.
  const reason = link && article.why && SUMMARY_REASONS[article.why];
  return (
    <>
      <aside className={styles.locked}>
        <Icon name="lock" size={16} />
        <div>
          <b>这篇只有摘要</b>
          {reason && <small>{reason}</small>}
          <div className={styles.lockedButtons}>
            {link && (
              <Button size="small" onClick={() => openUrl(link)}>
                打开原网页
              </Button>
            )}
            {text.trim() && opener.canOpen('article') && (
              <Button size="small" onClick={() => read(key)}>
                读摘要
              </Button>
            )}
          </div>
        </div>
      </aside>
      <p className={styles.notes}>
        <StudyText lang={lang} className={styles.notesText}>
          {text}
        </StudyText>
      </p>
    </>
  );
}

function WholeArticle({ item, article, isWhole }: ArticleProps & ArticlePreviewProps) {
  const { read, appearance } = useReaderTools();
  const { key, positionSec, finishedAt, imageUrl } = item;
  const { text, images } = article;
  const lang = useArticleLang({ item, article });
  // Kept between renders, since the sentences below depend on this array and would otherwise be
  // built anew each time.
  const lines = useMemo(() => text.split('\n'), [text]);
  // The id is the item's key and the line's index in the whole text, such as key#4 for the fifth
  // line. Blank lines count too, so dropping them would shift the ids after them.
  const loose = useMemo(
    () => lines.map((line, index) => ({ id: `${key}#${index}`, text: line, lang })),
    [key, lines, lang],
  );
  const analyses = useSavedAnalyses(loose);
  // A choice made earlier for this item wins over the general setting, also when that choice was
  // false, since only a missing entry falls through.
  const [isStyled, setIsStyled] = useState(
    () => chosenStyles.get(key) ?? appearance.get().articleStyle,
  );
  const current = finishedAt === null ? Math.round(positionSec) - 1 : -1;
  const points = countPoints(analyses);
  // The count of points is left out while it is zero, as it is before any line has a saved
  // analysis with points.
  const facts = ['能学了', `${lines.length} 句`, ...(points > 0 ? [`口语点 ${points}`] : [])];
  // The short form replaces lines with the first few. As these are cut from the start, their
  // indexes still agree with current. It is always styled and takes no clicks on lines.
  const excerpt: ExcerptProps = { itemKey: key, lines, lang, current, analyses };
  const cover = coverUnlessShown({ cover: imageUrl, images });
  return (
    <>
      <p role="status" className={styles.status}>
        <Icon name="ready" size={15} />
        <span>{facts.join(' · ')}</span>
      </p>
      <div className={styles.actions}>
        <Button
          kind="primary"
          size="large"
          icon="play"
          onClick={() => read(key, Math.max(0, current))}
        >
          {readButtonLabel(item)}
        </Button>
        {isWhole && (
          <ArticleStyleSwitch
            lang={lang}
            isStyled={isStyled}
            onStyle={(chosen) => {
              // The map keeps the choice for the next time this item is shown, and the state
              // redraws it now. Neither does the other's work.
              chosenStyles.set(key, chosen);
              setIsStyled(chosen);
            }}
          />
        )}
      </div>
      {isWhole && cover && (
        <ArticlePicture in="figure" src={cover} alt="" isEager className={styles.picture} />
      )}
      {isWhole ? (
        <NumberedArticleLines
          {...excerpt}
          images={images}
          isStyled={isStyled}
          onRead={(line) => read(key, line)}
        />
      ) : (
        <NumberedArticleLines {...excerpt} lines={lines.slice(0, LINES_SHOWN_ON_HOME)} isStyled />
      )}
    </>
  );
}

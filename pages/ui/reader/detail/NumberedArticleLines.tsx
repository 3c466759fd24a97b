/*
 * Lays out the lines of an article as a numbered list, with its pictures between them and a
 * translation under the line that was read last. Analyses are matched to lines by item key and
 * index, and a line whose analysis is missing or doesn't fit is shown as plain text. So the list
 * is complete from the start and readings can fill in later.
 */
import { Fragment, useMemo } from 'react';
import type { ArticleImage } from '../../../../src/reader/records';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { ArticlePicture } from '../../article';
import { numberOfLine, StudyText, useObservable } from '../../kit';
import { LineTranslation } from '../../saved';
import { LineInLists } from '../../study';
import { useReaderTools } from '../readerTools';
import styles from './Detail.module.css';

export interface ExcerptProps {
  readonly itemKey: string;
  readonly lines: readonly string[];
  /** What they are written in. */
  readonly lang: string;
  /** Index of the line that was read last; -1 for none. */
  readonly current: number;
  readonly analyses: LineAnnotations;
}

interface NumberedArticleLinesProps extends ExcerptProps {
  readonly images?: readonly ArticleImage[];
  /** Words stand with their readings, where these are known. */
  readonly isStyled: boolean;
  /** A double click reads on from a line. */
  readonly onRead?: (line: number) => void;
}

/** Numbered lines of an article. */
export function NumberedArticleLines(props: NumberedArticleLinesProps) {
  const { itemKey, lines, lang, current, analyses, images, isStyled, onRead } = props;
  const { display } = useReaderTools();
  const { sentence } = useObservable(display);
  // Keeps one object for all lines until the sentence settings or the colors change, so a render
  // for another reason hands them the same reference.
  const shown = useMemo(() => ({ sentence, colors: analyses.colors }), [sentence, analyses.colors]);
  // The place of an image is the index of the line it stands before. With 5 lines, 0 is above the
  // first and 5 is below the last, which is why the list ends with one more call for its length.
  const imagesByLine = useMemo(() => Map.groupBy(images ?? [], ({ at }) => at), [images]);
  const pictures = (at: number) =>
    imagesByLine
      .get(at)
      ?.map(({ src, alt }) => (
        <ArticlePicture key={src} in="li" src={src} alt={alt} className={styles.picture} />
      ));
  return (
    <ol className={styles.excerpt} data-styled={isStyled || undefined}>
      {lines.map((text, index) => {
        const analysis = analyses.byId.get(`${itemKey}#${index}`);
        // The text is compared too, because an index alone may point to an analysis of other words
        // after the article changed. An analysis without blocks has nothing to draw, so the plain
        // text stays.
        const hasReadings = isStyled && analysis?.text === text && analysis.blocks.length > 0;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines never move
          <Fragment key={index}>
            {pictures(index)}
            <li
              aria-current={index === current || undefined}
              title={onRead && '从这句开始读'}
              onDoubleClick={onRead && (() => onRead(index))}
            >
              <span className={styles.lineNumber}>{numberOfLine(index, 2)}</span>
              <div className={styles.lineText}>
                {hasReadings ? (
                  <LineInLists analysis={analysis} display={shown} lang={lang} hasTails />
                ) : (
                  <StudyText lang={lang} className={styles.notesText}>
                    {text}
                  </StudyText>
                )}
                {index === current && text && (
                  <LineTranslation text={text} lang={lang} className={styles.translation} />
                )}
              </div>
            </li>
          </Fragment>
        );
      })}
      {pictures(lines.length)}
    </ol>
  );
}

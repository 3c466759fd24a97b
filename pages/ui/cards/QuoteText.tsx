import { isChinese, isJapanese } from '../../../src/settings/languagesToStudy';
import { dottedLine, type MarkedLine, StudyText } from '../kit';
import styles from './QuoteText.module.css';
import { quoteParts } from './quoteParts';

interface QuoteTextProps {
  readonly text: string;
  readonly line: Pick<MarkedLine, 'hits' | 'blocks'> | undefined;
  /** The colour of each category of colloquial expressions. */
  readonly colors?: Readonly<Record<string, string>>;
  readonly lang: string;
}

const marksOf = (lang: string) => (isJapanese(lang) || isChinese(lang) ? '「」' : '“”');

/** A sentence that makes one want to hear it, its colloquial expressions underlined. */
export function QuoteText({ text, line, colors = {}, lang }: QuoteTextProps) {
  const [opening, closing] = marksOf(lang);
  return (
    <StudyText look="quote" lang={lang} className={styles.quote}>
      {opening}
      {quoteParts(text, line).map(({ text: part, cat }, index) =>
        cat ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
          <span key={index} style={dottedLine('text', colors[cat])}>
            {part}
          </span>
        ) : (
          part
        ),
      )}
      {closing}
    </StudyText>
  );
}

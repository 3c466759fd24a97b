// Explanations are written in Chinese with Japanese in between. Each part gets its own type, and the
// Japanese is never taken for a text of the interface.
import styles from './NoteTexts.module.css';
import { examplesOf, japaneseRuns, linesOf, splitGloss } from './noteParsing';

interface TextProps {
  readonly text: string;
}

export function JapaneseWithGloss({
  text,
  isJapanese,
}: TextProps & {
  /** Known to be, though it may have no kana: 本当. */
  readonly isJapanese?: boolean;
}) {
  const { japanese, chinese } = splitGloss(text, isJapanese);
  return (
    <>
      {japanese && <span lang="ja">{japanese}</span>}
      {chinese && <span data-i18n-content="">{chinese}</span>}
    </>
  );
}

const QuotingText = ({ text }: TextProps) => (
  <span data-i18n-content="">
    {japaneseRuns(text).map((run, index) =>
      run.isJapanese ? (
        // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
        <span key={index} lang="ja">
          {run.text}
        </span>
      ) : (
        run.text
      ),
    )}
  </span>
);

/** One line stands in its sentence, several make a list. */
export function NoteLines({ text }: TextProps) {
  const lines = linesOf(text);
  if (lines.length < 2) return <QuotingText text={lines[0] ?? ''} />;
  return (
    <ul className={styles.lines}>
      {lines.map((line) => (
        <li key={line}>
          <QuotingText text={line} />
        </li>
      ))}
    </ul>
  );
}

export const ExampleLines = ({ text }: TextProps) => (
  <ul className={styles.lines}>
    {examplesOf(text).map(({ said, meaning }) => (
      <li key={said}>
        <JapaneseWithGloss text={said} />
        {meaning && (
          <>
            <span className={styles.equals}> ＝ </span>
            <JapaneseWithGloss text={meaning} />
          </>
        )}
      </li>
    ))}
  </ul>
);

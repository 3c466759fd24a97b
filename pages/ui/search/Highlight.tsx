import { highlightParts } from './highlightParts';
import styles from './Search.module.css';

interface HighlightProps {
  readonly text: string;
  readonly query: string;
}

/** A text with every match of what was looked for marked. */
export const Highlight = ({ text, query }: HighlightProps) =>
  highlightParts(text, query).map(({ text: part, isMatch }, index) =>
    isMatch ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
      <mark key={index} className={styles.match}>
        {part}
      </mark>
    ) : (
      part
    ),
  );

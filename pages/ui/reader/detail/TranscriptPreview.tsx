/*
 * Shows the first lines of a transcript as buttons, each of which hands its start time to the
 * caller. Text stands at once, and colored readings replace it line by line as the analyses
 * arrive.
 */
import { ColoredReading, numberOfLine, StudyText } from '../../kit';
import styles from './Detail.module.css';
import { LINES_SHOWN_ON_HOME } from './linesShownOnHome';
import type { Transcript } from './useTranscriptLines';

interface TranscriptPreviewProps {
  readonly transcript: Transcript;
  /** Milliseconds. */
  readonly onPick: (ms: number) => void;
}

/** How an episode begins. Each line leads to its place. */
export const TranscriptPreview = ({ transcript, onPick }: TranscriptPreviewProps) => (
  <ol className={styles.preview}>
    {transcript.lines.slice(0, LINES_SHOWN_ON_HOME).map(({ ms, text }, index) => {
      const analysis = transcript.analyses.byId.get(String(index));
      return (
        <li key={ms}>
          <span className={styles.lineNumber}>{numberOfLine(index, 2)}</span>
          <button
            type="button"
            aria-label={`从第 ${index + 1} 句开始`}
            title={`从第 ${index + 1} 句开始`}
            onClick={() => onPick(ms)}
          >
            <StudyText lang={transcript.lang} className={styles.reading}>
              {analysis && analysis.blocks.length > 0 ? (
                <ColoredReading line={analysis} colors={transcript.analyses.colors} />
              ) : (
                text
              )}
            </StudyText>
          </button>
        </li>
      );
    })}
  </ol>
);

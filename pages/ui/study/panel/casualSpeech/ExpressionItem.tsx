/*
 * Shows one expression of the episode as a row that unfolds. The row sets what was said beside the
 * standard form, with a count and a bar that compares it with the commonest expression. Unfolded,
 * it gives the gist, a timeline of the lines and a list of places, where a click passes the line
 * to onPlay. Form, stamp and gist come from the group's sample, while count, bar and places come
 * from its items. The body is passed as a function.
 */
import { type MouseEvent, useContext } from 'react';
import { Button, Disclosure, Icon } from '../../../kit';
import type { EpisodeExpression, ExpressionLine } from '../../../session';
import { LATER_TEXT } from '../../notes/laterText';
import { NoteLines } from '../../notes/NoteTexts';
import { linesOf, splitGloss, splitNoteHead, standardFormText } from '../../notes/noteParsing';
import { CategoryStamp } from '../CategoryStamp';
import { MarkedText } from '../explain/MarkedText';
import { LineTime, TextContext } from '../LineTime';
import { EpisodeTimeline } from './EpisodeTimeline';
import styles from './ExpressionItem.module.css';
import { MOST_LISTED } from './howMuchIsShown';
import { usualSpellings } from './usualSpellings';

/**
 * A line can hold the expression twice. The timeline gets such a line once, through a Set of the
 * line objects, while the list shows both places, told apart by the start of the hit.
 */
interface ExpressionItemProps {
  readonly group: EpisodeExpression;
  /** How often the commonest expression is said. */
  readonly most: number;
  /** 0 while unknown. */
  readonly durationMs: number;
  readonly seenMs: number;
  readonly isLater: boolean;
  readonly isKnown: boolean;
  readonly onForget: () => void;
  readonly onPlay: (line: ExpressionLine) => void;
}

/**
 * Widths of the bar in pixels. With most at 40, an expression said 10 times gets round(32 × 10 /
 * 40) = 8. One said once comes to round(0.8) = 1 and is raised to 2, so that a bar stays visible.
 */
const [LEAST_BAR, LONGEST_BAR] = [2, 32];

/**
 * Empty for a sample without a note, which leaves out the paragraph. Otherwise the first line of
 * the subtext's gist counts, and the head of the meaning stands in when there is no such line.
 */
function gistOf({ sample: { noted, subtext, mean } }: EpisodeExpression): string {
  if (!noted) return '';
  return linesOf(subtext?.gist ?? '')[0] ?? splitNoteHead(mean).head;
}

/** On one line; cut at its end, it shows itself whole when pointed at. */
function CutText({
  className = '',
  text,
  isJapanese = true,
}: {
  readonly className?: string;
  readonly text: string;
  readonly isJapanese?: boolean;
}) {
  // Measured on each entry of the pointer, because whether the text is cut depends on the width at
  // that moment. The title is emptied again when the text fits, so an old tooltip does not outlive
  // a wider panel.
  function showWhole({ currentTarget }: MouseEvent<HTMLElement>) {
    const isCut = currentTarget.scrollWidth > currentTarget.clientWidth;
    currentTarget.title = isCut ? text : '';
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: nothing happens but a tooltip
    <span
      {...(isJapanese ? { lang: 'ja' } : { 'data-i18n-content': '' })}
      className={className}
      onMouseEnter={showWhole}
    >
      {text}
    </span>
  );
}

/** One expression of the episode, with all its places. */
export function ExpressionItem(props: ExpressionItemProps) {
  const { group, most, durationMs, seenMs, isLater, isKnown, onForget, onPlay } = props;
  const { sample, items } = group;
  // Falls back to the raw text when no standard form can be drawn from it, so the arrow does not
  // point at nothing.
  const form = standardFormText(sample.to) || sample.to;
  const gist = gistOf(group);
  // When this is set the timeline is left out, even with a known duration; the list of places
  // stays.
  const isText = useContext(TextContext);
  return (
    <Disclosure
      dataKey={group.key}
      chevron={false}
      className={styles.point}
      summaryClassName={styles.summary}
      bodyClassName={styles.body}
      summary={
        <>
          <CategoryStamp hit={sample} />
          <span className={styles.expression}>
            <CutText className={styles.said} text={usualSpellings(group)} />
            <span aria-hidden="true" className={styles.arrow}>
              →
            </span>
            <CutText
              className={styles.form}
              text={form}
              isJapanese={splitGloss(form, !sample.subtext || undefined).japanese !== ''}
            />
          </span>
          <span className={styles.count}>
            {isKnown && <span>熟了</span>}
            <i
              style={{
                width: Math.max(LEAST_BAR, Math.round((LONGEST_BAR * items.length) / most)),
              }}
            />
            <span>{items.length}</span>
            <span className="read-out"> 处</span>
          </span>
        </>
      }
    >
      {() => (
        <>
          {isKnown && (
            <Button size="small" title="撤回，速刷时还会出现" onClick={onForget}>
              熟了 · 撤回
            </Button>
          )}
          {gist && (
            <p className={styles.gist}>
              <NoteLines text={gist} />
            </p>
          )}
          {!sample.noted && isLater && <p className={styles.later}>{LATER_TEXT}</p>}
          {durationMs > 0 && !isText && (
            <EpisodeTimeline
              lines={[...new Set(items.map(({ line }) => line))]}
              durationMs={durationMs}
              seenMs={seenMs}
              onPlay={onPlay}
            />
          )}
          <ul className={styles.places}>
            {items.slice(0, MOST_LISTED).map(({ line, hit }) => (
              <li key={`${line.index} ${hit.start}`}>
                <button type="button" title="跳到这句播放" onClick={() => onPlay(line)}>
                  <LineTime ms={line.begin} className={styles.time} />
                  <span className={styles.line}>
                    <MarkedText text={line.text} hits={[hit]} />
                  </span>
                  <Icon name="play" size={14} />
                </button>
              </li>
            ))}
          </ul>
          {items.length > MOST_LISTED && (
            <p className={styles.later}>{`还有 ${items.length - MOST_LISTED} 处未列出`}</p>
          )}
        </>
      )}
    </Disclosure>
  );
}

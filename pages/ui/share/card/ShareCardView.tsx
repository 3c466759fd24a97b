/*
 * Draws a share card at one fixed size in one of two looks, and a preview that scales the same
 * element down. The character count picks a first font size, which a layout effect then lowers
 * until the middle part no longer overflows or the least size is reached. The paper look can show
 * the line word by word and gives the note a numbered block of its own; the ink look keeps the
 * line plain and puts the note under the translation. The footer holds the source and either a QR
 * code or the seal.
 */
import { type RefObject, useLayoutEffect, useMemo, useRef } from 'react';
import { encode } from 'uqr';
import { deployment } from '../../../../src/settings/serversAndAddresses';
import { expressionNumber, StudyText } from '../../kit';
import { explainedExpression, noteOf, type ShareCard } from '../../stores/share';
import { CardLine } from './CardLine';
import type { CardLook } from './cardLooks';
import styles from './ShareCardView.module.css';

/**
 * The card's own style, the preview's scale and the PNG export all use these numbers, so a change
 * here moves them together.
 */
export const CARD_SIZE = { width: 1080, height: 1440 };

export interface ShareCardViewProps {
  readonly card: ShareCard;
  readonly look: CardLook;
  /** The code stands where the seal would. */
  readonly hasCode: boolean;
  /**
   * Gets the card's own element, not the scaled wrapper around it in a preview.
   */
  readonly frame?: RefObject<HTMLElement | null>;
}

/** Pixels, by the characters that the line has at most. */
const SIZES: Readonly<Record<CardLook, readonly (readonly [characters: number, size: number])[]>> =
  {
    paper: [
      [24, 60],
      [40, 50],
      [Number.POSITIVE_INFINITY, 42],
    ],
    ink: [
      [22, 80],
      [44, 64],
      [Number.POSITIVE_INFINITY, 50],
    ],
  };

export function lineSize(text: string, look: CardLook): number {
  // Spreading counts code points, not UTF-16 units: '𠮷' is one character here, though its `length`
  // is 2.
  const characters = [...text].length;
  // The first row whose limit holds wins, so the rows must stand in rising order. On paper 25
  // characters fail the limit of 24 and get 50 px. The infinite limit catches any longer line, so
  // the 0 is only there for the type.
  return SIZES[look].find(([most]) => characters <= most)?.[1] ?? 0;
}

const LEAST_SIZE = 14;

/** A very long line gets as small as it must to stand on the card. Looks after every drawing. */
function useFit(middle: RefObject<HTMLElement | null>, size: number) {
  // There is no dependency list on purpose: a longer translation or note can make the middle
  // overflow while `size` stays the same. A layout effect runs before the browser paints, so the
  // larger sizes that are tried don't flash up.
  useLayoutEffect(() => {
    const element = middle.current;
    if (!element) return;
    // Each run starts from the full size again, so a text that has become shorter can grow back.
    let fitting = size;
    element.style.setProperty('--size', `${fitting}px`);
    // Reading `scrollHeight` makes the browser lay out the size that was just set, so each round
    // measures the current one. The loop ends at the first size of 14 or less: from 42 px that is
    // about 13.8 px, after 18 steps.
    while (element.scrollHeight > element.clientHeight && fitting > LEAST_SIZE) {
      fitting *= 0.94;
      element.style.setProperty('--size', `${fitting}px`);
    }
  });
}

/** The picture itself, always in its full size. */
export function ShareCardView({ card, look, hasCode, frame }: ShareCardViewProps) {
  const { text, lang, analysis, translation, note, source, place } = card;
  const isPaper = look === 'paper';
  const middle = useRef<HTMLDivElement>(null);
  useFit(middle, lineSize(text, look));
  // Only the paper look draws words, and only if the analysis has blocks; otherwise the text
  // itself stands in the middle.
  const hasWords = isPaper && analysis !== null && analysis.blocks.length > 0;
  const explained = explainedExpression(analysis);
  // The number follows the place of the explained expression among the hits, so that the mark in
  // the line and the one in the note agree. With nothing explained, place 0 stands in, because the
  // note's word is drawn with a number whenever it is there.
  const number = expressionNumber(explained && analysis ? analysis.hits.indexOf(explained) : 0);
  // The learner may have written a note about something else.
  const hasMark = note !== null && note.word === explained?.text;
  // Ours follows the interface's script. What the learner wrote stays as it was written.
  const isOurs = note?.text === noteOf(analysis)?.text;
  const noteMark = isOurs ? { 'data-i18n-content': '' } : { 'data-no-i18n': '' };
  return (
    <article
      ref={frame}
      data-look={look}
      className={`${isPaper ? 'light' : 'dark'} ${styles.card}`}
      style={CARD_SIZE}
    >
      <div ref={middle} className={styles.middle}>
        <StudyText lang={lang} className={hasWords ? styles.words : styles.line}>
          {hasWords ? <CardLine analysis={analysis} noted={hasMark ? number : undefined} /> : text}
        </StudyText>
        {translation && (
          <p dir="auto" data-no-i18n="" className={styles.translation}>
            {translation}
          </p>
        )}
        {!isPaper && note && (
          <p {...noteMark} className={styles.aside}>
            {note.text}
          </p>
        )}
      </div>
      {isPaper && note && (
        <div className={styles.note}>
          {note.word && (
            <p>
              <StudyText lang={lang} className={styles.noted}>
                {note.word}
                <sup>{number}</sup>
              </StudyText>
              <StudyText lang={lang} className={styles.reading}>
                {note.reading}
              </StudyText>
            </p>
          )}
          <p {...noteMark}>{note.text}</p>
        </div>
      )}
      <footer className={styles.foot}>
        <div className={styles.source}>
          <StudyText lang={lang} isCut className={styles.title}>
            {source}
          </StudyText>
          <span className={styles.place}>{place}</span>
        </div>
        <span className={styles.name} data-no-i18n="">
          TESSALINE
        </span>
        {hasCode ? (
          <Code />
        ) : (
          <span lang="ja" data-no-i18n="" className={styles.seal}>
            <span>澄</span>
            <span>汐</span>
          </span>
        )}
      </footer>
    </article>
  );
}

/** Leads to the web site. */
function Code() {
  // The address doesn't change while the page runs, so the code is computed without dependencies.
  // With no border, one square of the code is one unit of the `viewBox`.
  const { size, path } = useMemo(() => {
    const { size, data } = encode(deployment.siteUrl, { ecc: 'M', border: 0 });
    // Each dark square becomes a closed 1 by 1 shape, and light ones add nothing: column 3 in row
    // 2 gives `M3 2h1v1h-1z`. Joined, they need a single path element.
    const squares = data.flatMap((row, y) =>
      row.flatMap((isDark, x) => (isDark ? [`M${x} ${y}h1v1h-1z`] : [])),
    );
    return { size, path: squares.join('') };
  }, []);
  return (
    <svg
      role="img"
      aria-label="二维码：打开 Tessaline 官网"
      viewBox={`0 0 ${size} ${size}`}
      shapeRendering="crispEdges"
      className={styles.code}
    >
      <path d={path} fill="#1b1a18" />
    </svg>
  );
}

/** The card as small as there is room for it. */
export const CardPreview = ({
  width,
  ...card
}: ShareCardViewProps & { readonly width: number }) => {
  // A width of 270 gives a scale of 0.25 and a height of 360. The inner card keeps its full layout
  // size, so the line is fitted just as in the full picture; the outer box takes the small size,
  // since scaling alone would leave the full space occupied.
  const scale = width / CARD_SIZE.width;
  return (
    <div className={styles.preview} style={{ width, height: CARD_SIZE.height * scale }}>
      <div style={{ ...CARD_SIZE, scale: `${scale}`, transformOrigin: '0 0' }}>
        <ShareCardView {...card} />
      </div>
    </div>
  );
};

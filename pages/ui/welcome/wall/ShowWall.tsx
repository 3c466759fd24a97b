/*
 * Draws the backdrop of the welcome page: lanes of cards with things to study in the chosen
 * language, moving without an end. The choice first has to settle, then yields the wanted cells,
 * which replace the shown ones after a fade. The measured width of the wall decides the number and
 * width of the lanes, and the measured height of a lane's cells decides how often they are
 * repeated and how long a round takes.
 */
import { type CSSProperties, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { DemoCard, useCardTint } from '../../cards';
import { missingCoverColor, StudyText, watchSizes } from '../../kit';
import {
  RecCard,
  type RecommendedSource,
  recommendedSourcesOf,
  useRecommendations,
} from '../../shows';
import { cellKey, type Lane, layOut, type WallCell, wallCells } from './layOut';
import styles from './ShowWall.module.css';

/** Whoever tries one language after the other sees the last one. */
const SETTLES_MS = 600;
/**
 * How long the old lanes stay, marked as leaving, before the new ones take their place.
 */
const FADE_MS = 300;
/**
 * Gives all lanes the same pace, whatever their length: a round of 1200 px takes 1200 / 12 = 100
 * seconds.
 */
const PX_PER_SECOND = 12;

/**
 * Returns the first value at once and a later one after it has stood for SETTLES_MS. Each change
 * clears the timer, so going quickly from 'ja' over 'en' to 'ko' yields only 'ko'.
 */
function useSettled(lang: string): string {
  const [settled, setSettled] = useState(lang);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(lang), SETTLES_MS);
    return () => clearTimeout(timer);
  }, [lang]);
  return settled;
}

/** Only to be looked at: what there is to study in a language, slowly passing by. */
export function ShowWall({ lang: chosen }: { readonly lang: string }) {
  const wall = useRef<HTMLDivElement>(null);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  // A layout effect, so that the size is known before the first paint. Until then the width is 0,
  // for which layOut gives no lanes.
  useLayoutEffect(() => {
    const measure = () => {
      const { clientWidth = 0, clientHeight = 0 } = wall.current ?? {};
      setSize({ width: clientWidth, height: clientHeight });
    };
    measure();
    return watchSizes([wall.current], measure);
  }, []);

  const lang = useSettled(chosen);
  const recommendations = useRecommendations(width > 0, lang);
  // The key changes with the language and when recommendations take the place of the plain shows.
  // If one filled list follows another, it stays the same, and the cells are exchanged without a
  // fade.
  const wanted = useMemo(
    () => ({
      key: `${lang} ${Boolean(recommendations?.length)}`,
      lang,
      cells: wallCells(lang, recommendations ?? [], recommendedSourcesOf(lang)),
    }),
    [lang, recommendations],
  );
  const [shown, setShown] = useState(wanted);
  const isLeaving = shown.key !== wanted.key;
  useEffect(() => {
    // If something else is wanted during the fade, the timer is cleared and only the latest is
    // shown. After the exchange this runs once more with the same object, which changes nothing.
    const timer = setTimeout(() => setShown(wanted), isLeaving ? FADE_MS : 0);
    return () => clearTimeout(timer);
  }, [wanted, isLeaving]);

  const { laneWidth, lanes } = useMemo(() => layOut(shown.cells, width), [shown, width]);
  return (
    <div ref={wall} className={styles.wall} aria-hidden="true" inert>
      <div key={shown.key} className={styles.lanes} data-leaving={isLeaving || undefined}>
        {lanes.map((lane) => (
          <WallLane
            key={lane.left}
            lane={lane}
            height={height}
            width={laneWidth}
            lang={shown.lang}
          />
        ))}
      </div>
    </div>
  );
}

interface WallLaneProps {
  readonly lane: Lane;
  readonly width: number;
  /** Of the whole wall. */
  readonly height: number;
  /**
   * The language of the shown cells, which during a fade is still the old one.
   */
  readonly lang: string;
}

/** Its cells follow each other without an end. */
function WallLane({ lane: { left, top, cells }, width, height, lang }: WallLaneProps) {
  const first = useRef<HTMLDivElement>(null);
  // Height in pixels of one copy of the cells, 0 until it is measured.
  const [round, setRound] = useState(0);
  useLayoutEffect(() => {
    const measure = () => setRound(first.current?.offsetHeight ?? 0);
    measure();
    return watchSizes([first.current], measure);
  }, []);
  // One copy more than fills the wall, so that no hole opens while the lane moves by a whole
  // round. With height 800, top -70 and round 400 that is ceil(870 / 400) + 1 = 4. Before the
  // measurement, one copy is enough to measure.
  const copies = round > 0 ? Math.max(2, Math.ceil((height - top) / round) + 1) : 1;
  return (
    <div
      className={styles.lane}
      style={
        {
          insetInlineStart: left,
          top,
          width,
          '--round': `${round}px`,
          animationDuration: `${round / PX_PER_SECOND}s`,
        } as CSSProperties
      }
    >
      {Array.from({ length: copies }, (_, copy) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
        <div key={copy} ref={copy === 0 ? first : null} className={styles.cells}>
          {cells.map((cell) => (
            <Cell key={cellKey(cell)} cell={cell} lang={lang} />
          ))}
        </div>
      ))}
    </div>
  );
}

function Cell({ cell, lang }: { readonly cell: WallCell; readonly lang: string }) {
  // The cells have no common tag; the field that is present tells the kind, and after two checks
  // only a show is left.
  if ('demo' in cell) return <DemoCard lang={cell.demo} />;
  if ('rec' in cell) return <RecCard rec={cell.rec} lang={lang} isCompact />;
  return <WallShow show={cell.show} lang={lang} />;
}

/** Bound in cloth, like everything that has no picture yet. */
function WallShow({ show, lang }: { readonly show: RecommendedSource; readonly lang: string }) {
  const { title, why } = show;
  return (
    <article className={styles.show} style={{ background: useCardTint(null, title) }}>
      <div className={styles.cloth} style={{ background: missingCoverColor(title) }}>
        <StudyText lang={lang} look="title">
          {title}
        </StudyText>
      </div>
      <p>{why}</p>
    </article>
  );
}

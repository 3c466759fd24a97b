/*
 * Draws the small player's card with one of three faces: the line under study, the podcast being
 * heard, or an idle note with a way back to the application. Media on the current page goes before
 * a parked study, and either goes before the podcast player. The buttons do not touch playback
 * themselves: they hand a MiniAction to onAct, and the outcome shows once the observables, the
 * media or the study state change.
 */
import type { ReactNode } from 'react';
import { formatDuration } from '../../../src/core/minutesAndSeconds';
import { SAVE_VERB } from '../../../src/i18n';
import { repeatCountLabel } from '../../../src/settings/choices/speedAndRepeat';
import { createObservable, type Observable } from '../../../src/state/observable';
import type { Navigation, StudySubject } from '../frame';
import { itemImageOf } from '../items';
import {
  Button,
  ColoredReading,
  CoverThumb,
  Icon,
  IconButton,
  numberOfLine,
  type PlayedMedia,
  PlayPauseButton,
  ProgressLine,
  StudyText,
  useMediaSecond,
  useMediaShare,
  useObservable,
  usePausedState,
  useUiLang,
} from '../kit';
import { type PodcastPlayer, usePlayerSecond } from '../listening';
import { useStudyState, waitsForPause } from '../session';
import type { ParkedStudy } from '../study';
import styles from './MiniPlayer.module.css';

/**
 * 'play' stands for pausing too: the one button sends it in both states.
 */
export type MiniAction = 'play' | 'replay' | 'prev' | 'next' | 'saveLine' | 'repeat';

export interface MiniPlayerProps {
  readonly navigation: Navigation;
  /** A study that goes on while another page is shown. */
  readonly parked: Observable<ParkedStudy | null>;
  readonly player: Pick<PodcastPlayer, 'status' | 'time'>;
  readonly onAct: (action: MiniAction) => void;
  /** Leads back to the application. */
  readonly onOpen: () => void;
}

/**
 * Studying calls its hooks whether or not there is a subject, so it needs an observable in any
 * case. One shared instance stays the same between renders.
 */
const NO_SUBJECT = createObservable<StudySubject>({ title: '' });

/** What is studied or heard, with the commands for it. */
export function MiniPlayer(props: MiniPlayerProps) {
  const { player, onAct, onOpen } = props;
  const page = useObservable(props.navigation, (now) => now.page);
  const parked = useObservable(props.parked);
  // False when the active index points at no cue, as in an empty list. Media without a line then
  // gets the idle note, even if the podcast player holds an item.
  const hasLine = useStudyState(({ list }) => list.cues[list.active] !== undefined);
  const hasItem = useObservable(player.status, ({ item }) => item !== null);
  // The choice between page and parked study has to agree with the tests on page.media below, or
  // the card would show one study's title over another's progress.
  const media = page.media ?? parked?.media;
  const open = (
    <Button kind="quiet" size="small" className={styles.open} onClick={onOpen}>
      打开 Tessaline
    </Button>
  );
  return (
    <section aria-label="小播放器" className={styles.card}>
      {media && hasLine ? (
        <Studying
          media={media}
          onAct={onAct}
          open={open}
          subject={page.media ? (page.subject ?? NO_SUBJECT) : NO_SUBJECT}
          parked={page.media ? null : parked}
        />
      ) : !media && hasItem ? (
        <Listening player={player} onAct={onAct} open={open} />
      ) : (
        <div className={styles.idle}>
          <p>现在没在学</p>
          <Button onClick={onOpen}>打开 Tessaline</Button>
        </div>
      )}
    </section>
  );
}

interface HeadProps {
  readonly title: string;
  readonly cover: string | null | undefined;
  readonly children: ReactNode;
}

const Head = ({ title, cover, children }: HeadProps) => (
  <header className={styles.head}>
    <CoverThumb src={cover ?? null} title={title} size={40} />
    <div>
      <StudyText isCut className={styles.title}>
        {title}
      </StudyText>
      <p className={styles.facts}>{children}</p>
    </div>
  </header>
);

interface ViewProps {
  readonly onAct: MiniPlayerProps['onAct'];
  readonly open: ReactNode;
}

function Listening({ player, onAct, open }: ViewProps & Pick<MiniPlayerProps, 'player'>) {
  // Waiting for data counts as playing for the button below, so it does not fall back to its
  // paused state while the sound loads.
  const { item, playing, waiting, duration } = useObservable(player.status);
  const seconds = usePlayerSecond(player) ?? 0;
  // Stands after the hooks, because React needs the same hooks at every render. Past this line the
  // item is known to be there.
  if (!item) return null;
  // At 30 of 120 seconds the bar's share is 0.25. A duration that is missing or 0 leaves only the
  // position in the text and holds the bar at 0, which also avoids dividing by zero.
  return (
    <>
      <Head title={item.title} cover={itemImageOf(item)}>
        <span data-no-i18n="">
          {[seconds, ...(duration ? [duration] : [])].map(formatDuration).join(' / ')}
        </span>
      </Head>
      <div className={styles.heard}>
        <ProgressLine label="播放进度" share={duration ? seconds / duration : 0} />
        <PlayPauseButton
          paused={!playing && !waiting}
          isWaiting={waiting}
          onClick={() => onAct('play')}
        />
      </div>
      <footer className={styles.foot}>{open}</footer>
    </>
  );
}

interface StudyingProps extends ViewProps {
  readonly media: PlayedMedia;
  readonly subject: Observable<StudySubject>;
  /**
   * Null when the media belongs to the page itself; the title and cover then come from the
   * subject.
   */
  readonly parked: ParkedStudy | null;
}

function Studying({ media, subject, parked, onAct, open }: StudyingProps) {
  const title = useObservable(subject, (now) => now.title);
  const cover = useObservable(subject, (now) => now.cover);
  const isPaused = usePausedState(media);
  const lineSaved = useStudyState((state) => state.lineSaved);
  // A toggle that was never set counts as off, which gives aria-pressed a plain boolean.
  const isRepeating = useStudyState(({ toggles }) => toggles.repeat === true);
  const count = useStudyState(({ repeat }) => repeat.count);
  const uiLang = useUiLang();
  // The empty object lets a null parked study be destructured. With an item, both title and cover
  // are taken from it, so the two are not mixed with those of the subject.
  const { item } = parked ?? {};
  return (
    <>
      <Head title={item?.title ?? title} cover={item ? itemImageOf(item) : cover}>
        <Counter media={media} />
      </Head>
      <Line />
      <Progress media={media} />
      <div className={styles.controls}>
        <span>
          <IconButton
            label="重听这句"
            icon="replay"
            iconSize={19}
            onClick={() => onAct('replay')}
          />
          <IconButton label="上一句" icon="prev" iconSize={20} onClick={() => onAct('prev')} />
        </span>
        <PlayPauseButton paused={isPaused} onClick={() => onAct('play')} />
        <span>
          <IconButton label="下一句" icon="next" iconSize={20} onClick={() => onAct('next')} />
          <button
            type="button"
            aria-pressed={lineSaved === true}
            className={styles.star}
            onClick={() => onAct('saveLine')}
          >
            <Icon name={lineSaved ? 'saved' : 'unsaved'} size={17} />
            {lineSaved ? '已收藏' : <span data-no-i18n="">{SAVE_VERB[uiLang]}</span>}
          </button>
        </span>
      </div>
      <footer className={styles.foot}>
        <button
          type="button"
          aria-pressed={isRepeating}
          className={styles.repeat}
          onClick={() => onAct('repeat')}
        >
          <Icon name="repeat" size={14} />
          <span>复读</span>
          <span data-no-i18n="">{repeatCountLabel(count)}</span>
        </button>
        {open}
      </footer>
    </>
  );
}

/** These two follow the clock, so the rest need not. */
function Counter({ media }: Pick<StudyingProps, 'media'>) {
  const seconds = useMediaSecond(media);
  const active = useStudyState(({ list }) => list.active);
  const total = useStudyState(({ list }) => list.cues.length);
  // At 0 the label for saved lines is left out altogether.
  const saved = useStudyState(({ list }) => list.savedCues.length);
  const number = numberOfLine(active);
  return (
    <>
      <span data-no-i18n="">{`${number}/${total} · ${formatDuration(seconds)}`}</span>
      {saved > 0 && <span className={styles.saved}>{`这集收的 ${saved} 句`}</span>}
    </>
  );
}
const Progress = ({ media }: Pick<StudyingProps, 'media'>) => (
  <ProgressLine label="播放进度" share={useMediaShare(media)} />
);

/**
 * Kept outside the component so that the selector in Line returns the same object each time; a
 * fresh {} would differ from the one before at every comparison.
 */
const NO_COLORS = {};

/** Where a line at its usual size would take a third row, in widths of a kana. */
const LONG_LINE = 28;
/**
 * Characters below U+2E80, such as Latin letters, digits and spaces, count as half, and those from
 * there on as one: "ABC 日本" is 4 × 0.5 + 2 = 4. Array.from splits by code point, so a surrogate
 * pair counts once. The limit itself still fits: 56 Latin letters make 28 and stay at the usual
 * size, 57 make 28.5 and get the long style.
 */
const widthOf = (text: string) =>
  Array.from(text).reduce((width, char) => width + (char < '\u2e80' ? 0.5 : 1), 0);

function Line() {
  const text = useStudyState(({ list }) => list.cues[list.active]?.text ?? '');
  // Looked up by the same index as the cue. Where there is no analysis, or one without blocks, the
  // plain text is drawn instead of the coloured reading.
  const analysis = useStudyState(({ list }) => list.analyses[list.active]);
  // The text is left out only when settings exist, showPrimary is off and they do not wait for a
  // pause. Without settings it is shown.
  const isOff = useStudyState(({ display: { settings } }) =>
    Boolean(settings && !settings.showPrimary && !waitsForPause(settings)),
  );
  const colors = useStudyState(({ display }) =>
    display.sentence.colloquial ? display.colors : NO_COLORS,
  );
  // What the learner has covered in the application stays covered here.
  const isMasked = useStudyState(({ list }) => list.masked);
  // Null when covered and undefined without a view; either way no translation is drawn.
  const translation = useStudyState(({ view }) => (view?.secondaryMasked ? null : view?.secondary));
  // Comes after the last hook, for the same reason as in Listening. It drops the translation along
  // with the text, but keeps the line's box in the card.
  if (isMasked) return <div className={styles.line} />;
  const isRead = analysis !== undefined && analysis.blocks.length > 0;
  // isOff takes away only the original text, so a translation can stand alone.
  return (
    <div className={styles.line}>
      {!isOff && (
        <StudyText
          className={`${styles.text} ${isRead ? styles.read : ''} ${widthOf(text) > LONG_LINE ? styles.long : ''}`}
        >
          {isRead ? <ColoredReading line={analysis} colors={colors} /> : text}
        </StudyText>
      )}
      {translation && (
        <p data-no-i18n="" className={styles.translation}>
          {translation}
        </p>
      )}
    </div>
  );
}

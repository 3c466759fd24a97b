/*
 * Runs the drill as a full page in two layers. QuickDrill waits for the book, builds a run from it
 * in an effect and closes that run when the book changes or the page goes away. It also hands the
 * run the lines that the study reports as heard, which is what leads from one play to the next.
 * QuickScreen draws the state of the run: a card while `at` points to a group, the end page behind
 * the last group, or a notice where there are no groups. Saving a line has to reach both the study
 * and the run, so button and key share keepLine.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { refTimeOf } from '../../../../src/core/referenceTime';
import { type StudyAction, studyActionOf } from '../../../../src/keys/appKeys';
import { episodeNumberOf } from '../../items';
import {
  DottedTexts,
  Empty,
  HIDES_VIEWS,
  IconButton,
  isEditableTarget,
  PageBar,
  type PlayedMedia,
  preventButtonFocus,
  SidebarToggle,
  StudyText,
  useEscape,
  useObservable,
} from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { MasteredExpressions } from '../../stores/masteredExpressions';
import type { BarSwitch } from '../controls/barSwitch';
import { FlashText } from '../FlashText';
import { CategoryColorsContext, NOTHING_MET } from '../panel';
import { QUICK_BAR_HEIGHT } from '../studyLayout';
import { subtitleBarStyle } from '../subtitles/subtitleBarStyle';
import { QuickCard } from './QuickCard';
import { QuickChooser } from './QuickChooser';
import styles from './QuickDrill.module.css';
import { QuickEnd } from './QuickEnd';
import { QuickList } from './QuickList';
import { QuickTransport } from './QuickTransport';
import { createQuickRun, currentLine, type QuickRun } from './quickRun';
import { lineNumber, QUICK_TEXTS, type QuickKind } from './quickTexts';

export interface QuickDrillProps {
  readonly media: PlayedMedia;
  readonly known: MasteredExpressions;
  readonly title: string;
  readonly kind: QuickKind;
  /** Pixels: what the page and the bar at its foot have together. */
  readonly height: number;
  /** Pixels for the list at its side; 0 where there is no room. */
  readonly sideWidth: number;
  /**
   * The transport bar is rendered into this element through a portal; while it is null, no bar is
   * drawn.
   */
  readonly foot: Element | null;
  readonly lights: boolean;
  /**
   * Where this is undefined, or the sidebar is already on, the page bar has no toggle for it.
   */
  readonly sidebar: BarSwitch | undefined;
  /** Plays saved lines one after the other, by their indexes. */
  readonly onListen: (lines: readonly number[]) => void;
}

/** Goes through the colloquial expressions of an episode that the learner does not know yet. */
export function QuickDrill(props: QuickDrillProps) {
  const { store, emit } = useStudy();
  const { known, media } = props;
  const book = useStudyState(({ models }) => models?.book);
  // Stays null until the effect below has made a run, and nothing is rendered until then.
  const [run, setRun] = useState<QuickRun | null>(null);
  // As an effect event this reads the current known, media and emit without making them
  // dependencies. Otherwise a new value of one of them would throw away the running drill; now
  // only another book does.
  const open = useEffectEvent((from: NonNullable<typeof book>) =>
    createQuickRun({ known, media, emit, book: from.store.get() }),
  );
  // The drill begins where the learner is, and leads back to it.
  const [from] = useState(() => Math.max(0, store.get().list.active));
  // Has to be read on the first render: creating the run in the effect starts playback, after
  // which media.paused no longer tells how the learner left it.
  const [wasPaused] = useState(media.paused);
  useEffect(() => {
    if (!book) return;
    const opened = open(book);
    setRun(opened);
    // Closing takes the run's play listener off the media and clears its timer, so an old run
    // can't start lines beside a new one.
    return opened.close;
  }, [book]);
  // The effect compares this by identity, so the second play of the same line gets through only as
  // a new object. The run itself ignores lines other than its current one.
  const heard = useStudyState((study) => study.heard);
  useEffect(() => {
    if (heard) run?.heard(heard.line);
  }, [run, heard]);
  return run && <QuickScreen {...props} run={run} from={from} wasPaused={wasPaused} />;
}

interface QuickScreenProps extends QuickDrillProps {
  readonly run: QuickRun;
  /** The index of the line that was studied before. */
  readonly from: number;
  readonly wasPaused: boolean;
}

function QuickScreen({ run, from, wasPaused, ...props }: QuickScreenProps) {
  const { store, emit } = useStudy();
  const { title, kind, height, foot } = props;
  const state = useObservable(run);
  const display = useStudyState((study) => study.display);
  const flashText = useStudyState((study) => study.flashText);
  const { groups, at, scope, cat } = state;
  // Undefined once the run is over: with 3 groups, `at` goes from 0 to 2 and then to 3. No groups
  // at all also gives undefined, which is why isOver checks the length too.
  const group = groups[at];
  const isOver = groups.length > 0 && !group;
  const texts = QUICK_TEXTS[kind];
  const place = lineNumber(kind, from);
  // Who has gone back since has seen more than that.
  const last = store.get().list.cues.findLastIndex((cue) => refTimeOf(cue) <= run.seen);
  // findLastIndex gives -1 where no cue begins by run.seen; the first line is named then. This can
  // be a later line than `place`, which is where the learner returns to.
  const seenPlace = lineNumber(kind, Math.max(0, last));

  function stayHere() {
    // The next line would take the explanation with it.
    props.media.pause();
    emit.control('quick');
  }
  function goBack() {
    emit.stopDrill();
    // Who read in silence does so again.
    if (kind === 'article' && wasPaused) props.media.pause();
  }
  function keepLine() {
    // The film may have gone on to another line.
    const line = currentLine(run.get());
    if (!line) return;
    // Read before the command goes out, because the run is told the opposite of this: a line that
    // was saved leads to keepLine(false), which also takes back the result unless the expression
    // itself is kept.
    const isSaved = store.get().list.savedCues.includes(line.index);
    emit.cueSave(line.index);
    run.keepLine(!isSaved);
  }
  useEscape(true, goBack);
  // The keys are taken over only while there is a card. On the end page and the empty page they go
  // on to the other handlers of the study.
  useQuickKeys(group !== undefined, {
    // On the first expression this does nothing, yet the key is still held back from the study.
    // Next has no such bound: from the last expression it moves `at` to groups.length, which ends
    // the run.
    prev: () => at > 0 && run.go(at - 1),
    next: () => run.go(at + 1),
    replay: run.replay,
    saveLine: keepLine,
    maskSecondary: () => emit.control('maskSecondary'),
  });

  // False for `all` and undefined without groups, so the category is then left out of the title.
  // Otherwise the first group can name it, since the run was filtered by that category.
  const chosen = cat !== 'all' && groups[0]?.sample.catLabel;
  return (
    <CategoryColorsContext value={display.colors}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: only keeps the focus where it is */}
      <div
        {...HIDES_VIEWS}
        className={styles.page}
        onMouseDown={preventButtonFocus}
        style={{ ...subtitleBarStyle(display), height: height - (group ? QUICK_BAR_HEIGHT : 0) }}
      >
        <main className={styles.main}>
          <PageBar
            lights={props.lights}
            left={
              <>
                {props.sidebar && !props.sidebar.isOn && (
                  <SidebarToggle onToggle={props.sidebar.toggle} />
                )}
                <IconButton
                  label={texts.close(place)}
                  shortcut="Esc"
                  icon="back"
                  onClick={goBack}
                />
              </>
            }
            centre={
              <div className={styles.title}>
                <h1>速刷口语点</h1>
                <p>
                  <DottedTexts
                    texts={[
                      kind === 'audio' ? (
                        episodeNumberOf(title)
                      ) : (
                        <StudyText key="title">{title}</StudyText>
                      ),
                      <span key="scope">
                        {scope === 'seen' ? texts.seen(seenPlace) : texts.whole}
                      </span>,
                      chosen && <span key="cat">{chosen}</span>,
                    ]}
                  />
                </p>
              </div>
            }
            right={<QuickChooser run={run} texts={texts} place={seenPlace} />}
          />
          <div className={styles.body}>
            <FlashText text={flashText} />
            {groups.length === 0 &&
              (scope === 'all' || run.hasMetAny() ? (
                <Empty icon="check" text="这集的说法都熟了" />
              ) : (
                <Empty icon="info" text={NOTHING_MET} />
              ))}
            {group && (
              <QuickCard
                run={run}
                group={group}
                kind={kind}
                title={title}
                known={props.known}
                leave={stayHere}
              />
            )}
            {isOver && (
              <QuickEnd
                run={run}
                kind={kind}
                backText={texts.goOn(place)}
                onBack={goBack}
                onListen={(lines) => {
                  // Going back comes first because it may pause the media; after onListen that
                  // pause would stop the lines that had just begun to play.
                  goBack();
                  props.onListen(lines);
                }}
              />
            )}
          </div>
        </main>
        {groups.length > 0 && props.sideWidth > 0 && (
          <QuickList run={run} width={props.sideWidth} />
        )}
      </div>
      {group &&
        foot &&
        createPortal(
          <QuickTransport run={run} kind={kind} media={props.media} onSave={keepLine} />,
          foot,
        )}
    </CategoryColorsContext>
  );
}

/**
 * Actions that are left out here are not intercepted.
 */
type KeyActions = Readonly<Partial<Record<StudyAction, () => unknown>>>;

/** They come before all other keys of the study. */
function useQuickKeys(isActive: boolean, actions: KeyActions) {
  // The actions are a new object on each render. The effect event sees the latest ones, so the
  // listener can stay registered and still act on the current `at`.
  const press = useEffectEvent((event: KeyboardEvent) => {
    const isPlain = !(event.metaKey || event.ctrlKey || event.altKey || event.shiftKey);
    const action = studyActionOf(event);
    const act = action && actions[action];
    // Combinations with modifiers, keys that belong to an input method and typing in a field are
    // left alone, before anything is prevented.
    if (!isPlain || !act || event.isComposing || isEditableTarget(event.target)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    // A held key is swallowed too but acts once, so holding next doesn't skip through the
    // expressions.
    if (!event.repeat) act();
  });
  useEffect(() => {
    if (!isActive) return;
    // Listening on the window in the capture phase comes before handlers deeper in the page, and
    // stopImmediatePropagation then keeps the event from them. Removal needs the same `true`, or
    // the listener would stay.
    window.addEventListener('keydown', press, true);
    return () => window.removeEventListener('keydown', press, true);
  }, [isActive]);
}

/*
 * Draws what can be seen and done for one podcast episode: its preparation status, the buttons
 * that fit its state, and below them either a short home view or a fuller one with saved lines and
 * show notes. The stored item leads: its state decides which buttons stand and whether transcript
 * lines and size are read at all, while live progress from the subscriptions only refines the
 * status and the stop label. No state is kept here. Clicks go to the shared reader tools, and
 * their effect comes back as a new item or through the observables. Whether the model download is
 * asked for also lives there, as the key of the one item that wants it.
 */
import type { StoredItem } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import { failureTextOf } from '../../../../src/transcription/transcriptionErrors';
import {
  canBeStudied,
  episodeState,
  isDownloadStep,
  listenButtonLabel,
  PercentBar,
  prepActionLabel,
  prepPercent,
  prepStatusText,
} from '../../items';
import { Button, formatBytes, Icon, StudyText, useLoaded, useObservable } from '../../kit';
import { useNowPlaying, usePlayerSecond } from '../../listening';
import { useSavedItems, useSavedLinesByItem } from '../../stores/saved';
import { ModelDownloadConfirm, PrepHolderNotice, TranscribeButton } from '../../transcription';
import { useReaderTools } from '../readerTools';
import styles from './Detail.module.css';
import { EpisodeSavedLines } from './EpisodeSavedLines';
import { ShowNotesText } from './ShowNotesText';
import { TranscriptPreview } from './TranscriptPreview';
import { countPoints, useTranscriptLines } from './useTranscriptLines';

interface EpisodeDetailProps {
  readonly item: StoredItem;
  /** Beside home there is less of it. */
  readonly isHome: boolean;
  readonly onSaved: (() => void) | undefined;
}

/**
 * One shared array, so an episode without saved lines gets the same reference on every render.
 */
const NO_LINES = [] as const;

/**
 * Size of what is stored for the item, in the unit formatBytes takes. The bridge is asked only
 * while enabled, and a failed read counts as 0, so callers need no error path of their own.
 */
function useItemBytes(itemKey: string, isEnabled: boolean): number {
  const { reader } = useReaderTools();
  const bytes = useLoaded(
    // A size that can't be read is left out.
    async () => (isEnabled ? reader.itemBytes(itemKey).catch(() => 0) : 0),
    [reader, itemKey, isEnabled],
    { of: itemKey },
  );
  // Checks isEnabled again, so a size loaded earlier isn't shown once the item is disabled. A size
  // that is still loading becomes 0 as well.
  return (isEnabled && bytes) || 0;
}

/** Its transcript no longer fits: the learner has chosen another language, or its sound is another. */
function useCanBeRemade(item: StoredItem): boolean {
  const { reader } = useReaderTools();
  // Depends on the whole item and not just its key, so the question is put again whenever the
  // stored record is replaced, for example after a new transcription.
  const canBeRemade = useLoaded(() => reader.canBeRemade(item.key), [reader, item], {
    problem: '[Tessaline] 文稿的语言读不到：',
  });
  // Counts as no until the answer is there, so the button to transcribe again doesn't show too
  // early.
  return canBeRemade ?? false;
}

export function EpisodeDetail({ item, isHome, onSaved }: EpisodeDetailProps) {
  const { study } = useReaderTools();
  const { key, summary, hasTranscript } = item;
  const isDone = episodeState(item) === 'done';
  // Lines are read only for a finished episode. Before that the list is empty, which also makes
  // the count of points 0 and leaves out the preview.
  const transcript = useTranscriptLines(key, isDone, item.language);
  // What is left without its sound is no download.
  const bytes = useItemBytes(key, isDone && item.prepError !== 'evicted');
  const savedLines = useSavedLinesByItem(useSavedItems().lines).get(key) ?? NO_LINES;
  // The components below take undefined, not null, for a language that isn't known.
  const lang = normalizeLangCode(item.language) ?? undefined;
  const origin = hasTranscript ? '自带文稿' : '自动转写';
  return (
    <>
      <Status item={item} />
      <Actions item={item} points={countPoints(transcript.analyses)} />
      {isHome ? (
        <>
          {summary && (
            <p className={styles.notes}>
              <StudyText lang={lang} className={styles.notesText}>
                {summary}
              </StudyText>
            </p>
          )}
          {transcript.lines.length > 0 && (
            <TranscriptPreview transcript={transcript} onPick={(ms) => study(key, { ms })} />
          )}
        </>
      ) : (
        <>
          {savedLines.length > 0 && (
            <EpisodeSavedLines
              lines={savedLines}
              onOpen={({ begin }) => study(key, { ms: begin })}
              onSaved={onSaved}
            />
          )}
          {summary && (
            <ShowNotesText
              text={summary}
              lang={lang}
              foot={bytes > 0 ? `已下载 ${formatBytes(bytes)} · ${origin}` : undefined}
            />
          )}
        </>
      )}
    </>
  );
}

interface ItemProps {
  readonly item: StoredItem;
}

function Status({ item }: ItemProps) {
  const { subscriptions, transcriber } = useReaderTools();
  // Progress of this item alone; undefined while nothing is reported for it. The stored item must
  // then be enough for the text and the percent.
  const live = useObservable(subscriptions, ({ progress }) => progress.get(item.key));
  const status = prepStatusText(item, live);
  // An episode that brings its own transcript still gets a line when there is no status text: it
  // falls through to the last default below. Without either there is nothing to say.
  if (!status && !item.hasTranscript) return null;
  const state = episodeState(item);
  const isQueued = item.prepState === 'queued';
  // Set only for a failure, and then it wins over the general status text. A failure stored
  // without a reason is looked up as an empty string.
  const cause = state === 'failed' ? failureTextOf(item.prepError ?? '') : undefined;
  return (
    <>
      <p role="status" className={styles.status}>
        {(state === 'done' || !status) && <Icon name="ready" size={15} />}
        {state === 'busy' && !isQueued && (
          <span className={styles.statusBar}>
            <PercentBar percent={prepPercent(item, live)} />
          </span>
        )}
        <span>{cause ?? status ?? '有文稿'}</span>
      </p>
      {isQueued && (
        <div className={styles.holder}>
          <PrepHolderNotice transcriber={transcriber} ownKey={item.key} />
        </div>
      )}
    </>
  );
}

function Actions({ item, points }: ItemProps & { readonly points: number }) {
  const { subscriptions, attempt, study, prepare, modelWantedBy, stopPrep, toggle } =
    useReaderTools();
  const { key, hasTranscript } = item;
  // The wish is one key shared by all items, so the question appears only at the episode whose key
  // it holds.
  const isAsking = useObservable(modelWantedBy, (wanting) => wanting === key);
  const state = episodeState(item);
  const isDone = state === 'done';
  const canBeRemade = useCanBeRemade(item);
  // Goes straight to the subscriptions, for a retry and after the download was agreed to. The
  // first start takes the other way, through the prepare of the reader tools.
  const begin = () => attempt(subscriptions.prepare(key));

  // Gives at most one button, tested in this order: stop while busy, retry after a failure, else
  // transcribe if a transcript is lacking.
  function preparation() {
    if (state === 'busy') return <StopButton item={item} onStop={() => stopPrep(key)} />;
    if (state === 'failed') {
      return (
        <Button size="large" onClick={begin}>
          {prepActionLabel(item)}
        </Button>
      );
    }
    // What counts as lacking depends on the state. A finished episode offers the button only if
    // its transcript can be remade; an unfinished one only if it brings none. So an unprepared
    // episode with its own transcript gets no transcribe button here, but the one for listening
    // first.
    const lacksTranscript = isDone ? canBeRemade : !hasTranscript;
    if (!lacksTranscript) return null;
    const start = () => prepare(item);
    return <TranscribeButton kind="plain" size="large" label="转写这集" onStart={start} />;
  }
  return (
    <div className={styles.actions}>
      <MainButton item={item} />
      {preparation()}
      {hasTranscript && !isDone && state !== 'busy' && (
        <Button size="large" icon="headphones" onClick={() => toggle(item)}>
          先听
        </Button>
      )}
      {isDone && points > 0 && (
        <Button
          kind="quiet"
          icon="colloquial"
          className={styles.chip}
          onClick={() => study(key, {}, 'book')}
        >
          <span>口语点</span> {points}
        </Button>
      )}
      {isDone && (
        <Button
          kind="quiet"
          icon="cues"
          className={styles.chip}
          onClick={() => study(key, {}, 'cues')}
        >
          看文稿
        </Button>
      )}
      {isAsking && (
        <ModelDownloadConfirm
          onCancel={() => modelWantedBy.set(null)}
          onConfirm={() => {
            // The wish is cleared before the work starts, so the question is gone by then and
            // isn't left standing if preparing fails.
            modelWantedBy.set(null);
            begin();
          }}
        />
      )}
    </div>
  );
}

function StopButton({ item, onStop }: ItemProps & { readonly onStop: () => void }) {
  const { subscriptions } = useReaderTools();
  const step = useObservable(subscriptions, ({ progress }) => progress.get(item.key)?.step);
  // The stored step may lag behind the live one, so live progress can overrule it: stored
  // 'download' with live 'transcribe' gives the label for stopping the transcription. Without live
  // progress the stored step decides, unless isDownloadStep holds for the item.
  const isDownload = item.prepStep === 'download' && step !== 'transcribe' && !isDownloadStep(item);
  return (
    <Button size="large" icon="stop" onClick={onStop}>
      {isDownload ? '停止下载' : '停止转写'}
    </Button>
  );
}

/** Studies the episode, or lets it be heard until it can be studied. */
function MainButton({ item }: ItemProps) {
  // Another item may be in the player, so its playing flag counts for this button only when the
  // keys match.
  const { player, study, transcribe, toggle } = useReaderTools();
  const { item: heard, playing } = useNowPlaying(player);
  const isHere = heard?.key === item.key;
  const second = usePlayerSecond(player, isHere);
  const isPlaying = isHere && playing;

  // The order matters. Pausing comes first, so a click on a playing episode never leads away from
  // it; the next click, now paused, opens the study view if the episode can be studied. Otherwise
  // one with an audio address is transcribed, and what remains is simply played.
  function act() {
    if (isPlaying) player.pause();
    else if (canBeStudied(item)) study(item.key);
    else if (item.audioUrl) transcribe(item);
    else toggle(item);
  }
  // The label takes the player's second where there is one and the stored position otherwise. Only
  // null or undefined falls back, so second 0 stays 0.
  return (
    <Button kind="primary" size="large" icon={isPlaying ? 'pause' : 'play'} onClick={act}>
      {isPlaying ? '暂停' : listenButtonLabel({ ...item, positionSec: second ?? item.positionSec })}
    </Button>
  );
}

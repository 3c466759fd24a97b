/*
 * Shows one expression of a quick review: its spelling, meaning, source line and example, with
 * ways to save it, to mark it as known or to go to its explanation. The run is the shared state:
 * the card takes its position from it, SourceLine observes and changes the chosen line, and
 * SaveWord reads that line at the click. Whether the word is saved comes from the study state, so
 * the card itself keeps nothing.
 */
import { SAVE_VERB } from '../../../../src/i18n';
import { removeSavedWord, savedWordId, saveWord } from '../../../../src/saved';
import { Button, DottedTexts, StudyText, useObservable, useUiLang } from '../../kit';
import {
  currentStatPlatform,
  type EpisodeExpression,
  sendTelemetryAction,
  useStudy,
  useStudyState,
} from '../../session';
import type { MasteredExpressions } from '../../stores/masteredExpressions';
import { PlainLine, StudiedLine } from '../line/StudiedLine';
import { ExampleLines, NoteLines } from '../notes/NoteTexts';
import { splitNoteHead } from '../notes/noteParsing';
import { CategoryStamp, usualSpellings } from '../panel';
import { StudiedLineTranslation } from '../subtitles/StudiedLineTranslation';
import styles from './QuickCard.module.css';
import { currentLine, linesOfGroup, type QuickRun } from './quickRun';
import { lineNumber, QUICK_TEXTS, type QuickKind } from './quickTexts';

interface QuickCardProps {
  readonly run: QuickRun;
  readonly known: MasteredExpressions;
  readonly group: EpisodeExpression;
  readonly kind: QuickKind;
  readonly title: string;
  /** Shows the study again, at the line that is heard. */
  readonly leave: () => void;
}

/** One expression, and a line that proves it. */
export function QuickCard(props: QuickCardProps) {
  const { emit } = useStudy();
  const { run, known, group, kind, leave } = props;
  const { at, groups } = useObservable(run);
  const { sample, items, key } = group;
  // Only the head of the note is used, and only of a noted sample. Otherwise it is empty: no note
  // is drawn, and SaveWord stores an empty gloss.
  const meaning = sample.noted ? splitNoteHead(sample.mean).head : '';
  return (
    <div className={styles.run}>
      <Marks at={at} count={groups.length} />
      <article className={styles.card}>
        <header className={styles.head}>
          <CategoryStamp hit={sample} />
          <span className={styles.count}>
            <DottedTexts
              texts={[
                <span key="cat">{sample.catLabel}</span>,
                <span key="said">{QUICK_TEXTS[kind].said(items.length)}</span>,
              ]}
            />
          </span>
          <SaveWord {...props} meaning={meaning} />
        </header>
        <h2 className={styles.expression}>
          <StudyText>{usualSpellings(group)}</StudyText>
          {sample.to && (
            <>
              <i aria-hidden="true">→</i>
              <StudyText className={styles.form}>{sample.to}</StudyText>
            </>
          )}
        </h2>
        {(meaning || sample.written) && (
          <div className={styles.meaning}>
            {meaning && <NoteLines text={meaning} />}
            {sample.written && (
              <small>
                <span>书面</span> <StudyText>{sample.written}</StudyText>
              </small>
            )}
          </div>
        )}
        <SourceLine run={run} group={group} kind={kind} />
        {sample.noted && sample.ex && (
          <div className={styles.example}>
            <small>例</small>
            <ExampleLines text={sample.ex} />
          </div>
        )}
        <footer className={styles.actions}>
          <Button
            kind="primary"
            title="这个说法以后不再进速刷"
            onClick={() => {
              // The mastery is kept under the key of the group, not of one line, and then the run
              // moves on. On the last card at + 1 equals the number of groups, a value that run.go
              // has to accept.
              known.set(key, true);
              run.go(at + 1, 'known');
            }}
          >
            熟了，以后不刷
          </Button>
          <Button
            kind="link"
            onClick={() => {
              // The tab is asked for before the study is shown again.
              emit.openTab('explain');
              leave();
            }}
          >
            去原句看讲解
          </Button>
        </footer>
      </article>
    </div>
  );
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * Places count from 0 inside and from 1 for the reader: with at 2 of 12, two marks are past, the
 * third is the present one, and the text reads 03/12.
 */
const Marks = ({ at, count }: { readonly at: number; readonly count: number }) => (
  <div
    role="progressbar"
    aria-label={`第 ${at + 1} 个，共 ${count} 个`}
    aria-valuenow={at + 1}
    aria-valuemax={count}
    className={styles.marks}
  >
    {Array.from({ length: count }, (_, index) => (
      <i
        // biome-ignore lint/suspicious/noArrayIndexKey: marks are nothing but their places
        key={index}
        data-state={index < at ? 'past' : index === at ? 'now' : undefined}
      />
    ))}
    <span data-no-i18n="">{`${twoDigits(at + 1)}/${twoDigits(count)}`}</span>
  </div>
);

function SaveWord({
  run,
  title,
  group: { key, sample },
  meaning,
}: QuickCardProps & { readonly meaning: string }) {
  const { emit, store } = useStudy();
  const uiLang = useUiLang();
  // Made from the expression alone, so it stays the same whichever of its lines is chosen.
  const id = savedWordId(sample.text, sample.to);
  const isSaved = useStudyState(({ list }) => list.words.some((word) => word.id === id));

  // Adds or removes the word by the state of the last render. The run is told only after the
  // storage has answered, so a failed write leaves its record as it was; the rejection goes on to
  // the click handler.
  async function toggle() {
    if (isSaved) {
      await removeSavedWord(id);
      run.keepWord(key, false);
      return;
    }
    // Read at the click, so the sentence stored is the one chosen in SourceLine at that time.
    // Without a line its three fields are left out altogether.
    const line = currentLine(run.get());
    // Split at the first colon only, as an episode id can hold colons itself: 'local:a:b' gives
    // the platform local and the id a:b. Without a context the platform is local and the id empty.
    const current = store.get().list.ctx?.current ?? 'local:';
    const colon = current.indexOf(':');
    // Sent before the write, so it goes out even if saving then fails. Removing a word sends
    // nothing.
    sendTelemetryAction('saved_word', undefined, currentStatPlatform());
    await saveWord({
      lemma: sample.text,
      reading: sample.to,
      pos: sample.catLabel,
      gloss: meaning,
      ...(line && { sentence: line.text, cueIndex: line.index, ms: line.begin }),
      platform: current.slice(0, colon),
      episodeId: current.slice(colon + 1),
      episodeTitle: title,
      from: 'app',
    });
    run.keepWord(key, true);
  }
  return (
    <Button
      size="small"
      icon={isSaved ? 'saved' : 'unsaved'}
      title={isSaved ? '已收藏这个说法' : '收藏这个说法'}
      aria-pressed={isSaved}
      onClick={() =>
        void toggle().catch((error: unknown) => {
          // Failures of saving and of removing both end here; without the catch they would be
          // unhandled rejections, as the click does not wait for toggle.
          console.warn('[Tessaline] 说法没收藏上：', error);
          emit.flash('没记上，请重试');
        })
      }
    >
      {isSaved ? '已收藏' : <span data-no-i18n="">{SAVE_VERB[uiLang]}</span>}
    </Button>
  );
}

/**
 * Takes the chosen line from the run and looks up its analysis by index in the study state. A line
 * whose analysis is absent or has no blocks is drawn as plain text.
 */
function SourceLine({ run, group, kind }: Pick<QuickCardProps, 'run' | 'group' | 'kind'>) {
  const state = useObservable(run);
  const display = useStudyState((study) => study.display);
  const line = currentLine(state);
  const analysis = useStudyState(({ list }) => line && list.analyses[line.index]);
  // True only while the study is at this very line. The translation depends on it, since
  // StudiedLineTranslation is given no line of its own here.
  const isActive = useStudyState(({ list }) => list.active === line?.index);
  // The highlight belongs to the active line, so another line must not show it. The constant -1
  // also keeps this value still while the highlight moves elsewhere.
  const lit = useStudyState(({ highlight }) => (isActive ? highlight : -1));
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (!line) return null;
  // The buttons give chooseLine the place in this list, not the index in the script: if the lines
  // are 4, 19 and 30, the button for 19 sends 1. A single line leaves nothing to choose, so the
  // group is not drawn.
  const lines = linesOfGroup(group);
  return (
    <section className={styles.source}>
      <div className={styles.places}>
        <span data-no-i18n="">{lineNumber(kind, line.index)}</span>
        <span>原句</span>
        {lines.length > 1 && (
          // biome-ignore lint/a11y/useSemanticElements: no fields
          <div role="group" aria-label="换一句听" className={styles.choices}>
            <span>换一句听</span>
            {lines.map(({ index }, choice) => (
              <button
                key={index}
                type="button"
                aria-pressed={index === line.index}
                onClick={() => run.chooseLine(choice)}
              >
                <span data-no-i18n="">{lineNumber(kind, index)}</span>
              </button>
            ))}
          </div>
        )}
      </div>
      <div className={styles.line}>
        {analysis?.blocks.length ? (
          <StudiedLine
            key={line.index}
            analysis={analysis}
            display={display}
            lit={lit}
            only={group.key}
          />
        ) : (
          <PlainLine text={line.text} display={display} />
        )}
      </div>
      <div className={styles.translation}>
        {isActive && <StudiedLineTranslation problem={null} />}
      </div>
    </section>
  );
}

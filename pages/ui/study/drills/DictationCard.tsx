/*
 * Draws the dictation drill in its two stages. While `view.kind` is `blind`, the card shows what
 * has been typed, with buttons to peek or to see the answer; afterwards it shows the line, its
 * translation and a button to go on. The card holds no drill state: it draws the `view` it is
 * given and sends keys back through `emit.drillKey`.
 */
import { DICTATION_KEY_TEXTS, DICTATION_KEYS } from '../../../../src/keys/appKeys';
import { formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { DRILL_ICONS } from '../../drills';
import { Button, currentStudyLangProps, useStudyLang, useUiLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { BlindView, DictationView } from '../../stores/study';
import styles from './DictationCard.module.css';
import { DrillSheet } from './DrillSheet';
import { PracticeUnits } from './PracticeUnits';
import { HeardLine } from './TypingField';

interface DictationCardProps {
  readonly view: DictationView;
  readonly flashText: string | null;
}

/** Only what the learner has typed, as on a ruled line. */
function BlindTypedText({ view }: { readonly view: BlindView }) {
  // The hook's result is dropped; it is there to draw again when the study language changes, which
  // the plain call to currentStudyLangProps() cannot bring about.
  useStudyLang();
  // `typed` is cut at `wrongAt`: "kana" with 2 gives a plain "ka" and a marked "na". When
  // `wrongAt` equals the length, nothing is marked. `pending` comes after it and is marked wrong
  // only during an `error`.
  const { typed, wrongAt, pending, peek, error } = view;
  return (
    <p
      {...currentStudyLangProps()}
      dir="auto"
      data-bad={error || undefined}
      className={styles.typed}
    >
      {typed.slice(0, wrongAt)}
      {wrongAt < typed.length && <span className={styles.wrong}>{typed.slice(wrongAt)}</span>}
      {pending && <span className={error ? styles.wrong : styles.pending}>{pending}</span>}
      {peek && <span className={styles.peek}>{peek}</span>}
      <i className={styles.cursor} />
    </p>
  );
}

/** The line is typed from hearing alone. */
export function DictationCard({ view, flashText }: DictationCardProps) {
  const { emit } = useStudy();
  const isInFlow = useStudyState(({ flow }) => flow.on);
  // Null when there is no line or no translation, and then nothing is drawn in its place.
  const translation = useStudyState((state) => state.view?.secondary ?? null);
  // TypeScript narrows `view` through this constant, which lets the markup below read fields that
  // only one kind has. It also keeps the line and its translation off the card until the answer is
  // there.
  const isBlind = view.kind === 'blind';
  const isPassed = view.kind === 'answer' && view.passed;
  // Makes a click handler that sends a key, so the buttons need no commands of their own and
  // depend on the same DICTATION_KEYS that the drill is given.
  const press = (key: string) => () => emit.drillKey(key);
  return (
    <DrillSheet
      mode="dictation"
      label="听写：听声音打出读音"
      tone={isPassed ? 'ok' : isBlind && view.error ? 'bad' : undefined}
      isInFlow={isInFlow}
      flashText={flashText}
      heard={
        !isBlind && (
          <>
            <HeardLine groups={view.groups} /> <span data-no-i18n="">{translation}</span>
          </>
        )
      }
      tools={!isInFlow && <ReviewSwitch />}
    >
      {isBlind ? (
        <BlindTypedText view={view} />
      ) : (
        <div className={styles.answer}>
          <PracticeUnits groups={view.groups} pos={-1} passed reveal hints={view.kanji} />
        </div>
      )}
      <div className={styles.foot}>
        {isBlind ? (
          <>
            <Button
              icon={DRILL_ICONS.peek}
              aria-label="偷看一眼：亮出下一个音"
              title={DICTATION_KEY_TEXTS.peek.tip}
              aria-pressed={view.peek !== null}
              className={styles.peekButton}
              onClick={press(DICTATION_KEYS.peek)}
            >
              偷看一眼
              <kbd>{DICTATION_KEY_TEXTS.peek.sign}</kbd>
            </Button>
            <Button
              aria-label="看答案：放出这句原文和中文"
              title={DICTATION_KEY_TEXTS.answer.tip}
              onClick={press(DICTATION_KEYS.answer)}
            >
              看答案
              <kbd>{DICTATION_KEY_TEXTS.answer.sign}</kbd>
            </Button>
            <DictationTip replays={view.replays} />
          </>
        ) : (
          <>
            <span data-no-i18n="" dir="auto" className={styles.translation}>
              {translation}
            </span>
            {!view.isLast && (
              <Button
                kind="primary"
                aria-label="继续下一句"
                title="继续 ↵"
                onClick={press('Enter')}
              >
                继续
                <kbd>↵</kbd>
              </Button>
            )}
          </>
        )}
      </div>
    </DrillSheet>
  );
}

/** Only the lines with words that the learner often gets wrong. */
function ReviewSwitch() {
  const { emit } = useStudy();
  const isOn = useStudyState(({ toggles }) => toggles.review === true);
  // `caps` may be missing; comparing with true makes that a no, and the switch stays away.
  const canReview = useStudyState(({ caps }) => caps?.sidebarExplain === true);
  // Must come after the hooks above, as React needs them called in the same order at each render.
  if (!canReview) return null;
  return (
    <Button
      kind="quiet"
      size="small"
      title="重练易错词：只练这一集里含你常错词的句子（Esc 退出）"
      aria-pressed={isOn}
      className={styles.review}
      onClick={() => emit.control('review')}
    >
      重练
    </Button>
  );
}

function DictationTip({ replays }: { readonly replays: number }) {
  useUiLang();
  // The order of the array decides the names: replay first, loop second. The arrow function keeps
  // the index that `map` also passes from reaching formatShortcut.
  const [again, always] = [DICTATION_KEYS.replay, DICTATION_KEYS.loop].map((keys) =>
    formatShortcut(keys),
  );
  // The two shortcuts are shown until the first replay; from then on the number of replays takes
  // their place.
  return (
    <span className={styles.tip}>
      {replays > 0 ? `已重听 ${replays} 次` : `${again} 重听 · ${always} 一直听`}
    </span>
  );
}

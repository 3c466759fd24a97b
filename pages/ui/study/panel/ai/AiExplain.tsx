/*
 * Shows a button that has the AI explain the active line, with a panel under it for the outcome. A
 * click turns that line into a question and passes it to `ai.explain`. From then on the
 * explainer's observable view alone decides whether waiting, an error or the answer is drawn, and
 * nothing is kept in the components. Closing and retrying go back to the same explainer, and its
 * idle view takes the panel away.
 */
import { Button, Icon, IconButton, Skeleton, studyLangProps, useObservable } from '../../../kit';
import { useStudy, useStudyState } from '../../../session';
import styles from './AiExplain.module.css';
import type { AiExplainer, AiQuestion, AiView } from './aiExplainer';
import { markParts } from './markParts';
import { ReportAiExplanation } from './ReportAiExplanation';
import { questionAbout } from './toldToTheAi';

interface AiExplainProps {
  readonly ai: AiExplainer;
}

/** Asks about the line on show, and shows what the AI says. */
export function AiExplain({ ai }: AiExplainProps) {
  const { store } = useStudy();
  const view = useObservable(ai);
  // An index with no cue behind it, such as -1, gives undefined here and switches the button off.
  const hasLine = useStudyState(({ list }) => list.cues[list.active] !== undefined);
  function ask() {
    // Reads the store at the click, not at the last render, so the question is about the line
    // active at that moment. No question is asked if that line is gone by then.
    const question = questionAbout(store.get(), store.get().list.active);
    if (question) ai.explain(question);
  }
  return (
    <>
      <Button
        icon="ai"
        title="讲现在这一句"
        disabled={!hasLine}
        className={styles.ask}
        onClick={ask}
      >
        让 AI 讲这句
      </Button>
      {view.status !== 'idle' && <Explanation ai={ai} view={view} />}
    </>
  );
}

/**
 * The idle view carries no question. Leaving it out of the type lets `Explanation` read
 * `view.question` in each state it can get.
 */
type ShownView = Exclude<AiView, { readonly status: 'idle' }>;

interface ExplanationProps {
  readonly ai: AiExplainer;
  readonly view: ShownView;
}

function Explanation({ ai, view }: ExplanationProps) {
  const { question } = view;
  // Points exist only in a finished answer. Until then the empty list makes `markParts` return the
  // question as one unmarked run.
  const points = view.status === 'done' ? view.answer.points : [];
  return (
    <section aria-label="AI 讲解" className={styles.explanation}>
      <header className={styles.head}>
        <h3>AI 讲解</h3>
        <IconButton
          size="small"
          iconSize={14}
          icon="close"
          label="收起 AI 讲解"
          onClick={ai.close}
        />
      </header>
      <MarkedQuestion question={question} parts={points.map(({ text }) => text)} />
      {view.status === 'loading' && (
        <div className={styles.waiting}>
          <p role="status">AI 正在讲…</p>
          <Skeleton lines={[92, 100, 64]} />
        </div>
      )}
      {view.status === 'failed' && (
        <div className={styles.problem}>
          <p role="alert">
            <Icon name="failed" size={14} />
            <span>{view.error}</span>
          </p>
          {view.canRetry && (
            <Button size="small" onClick={() => ai.explain(question)}>
              再试一次
            </Button>
          )}
        </div>
      )}
      {view.status === 'done' && <Answer ai={ai} view={view} />}
    </section>
  );
}

/**
 * Shows the question with the text of each point marked where it first occurs. A point that isn't
 * in the question word for word, or that overlaps an earlier one, gets no mark here, though
 * `Answer` still lists it.
 */
const MarkedQuestion = ({
  question: { text, lang },
  parts,
}: {
  readonly question: AiQuestion;
  readonly parts: readonly string[];
}) => (
  <p {...studyLangProps(lang)} dir="auto" className={styles.question}>
    {markParts(text, parts).map((run, index) =>
      run.isMarked ? (
        // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
        <mark key={index}>{run.text}</mark>
      ) : (
        run.text
      ),
    )}
  </p>
);

/**
 * Mixes two languages: the meaning, notes and nuance are tagged with the question's target
 * language, the quoted points with the studied one. An empty nuance drops its paragraph, and
 * without points there is no list.
 */
function Answer({
  ai,
  view: { question, answer, feedback },
}: {
  readonly ai: AiExplainer;
  readonly view: Extract<AiView, { readonly status: 'done' }>;
}) {
  const { meaning, points, nuance } = answer;
  return (
    <>
      <div lang={question.target} dir="auto" data-no-i18n="" className={styles.answer}>
        <p>{meaning}</p>
        {points.length > 0 && (
          <ol>
            {points.map(({ text, note }) => (
              <li key={text}>
                <b {...studyLangProps(question.lang)}>{text}</b> {note}
              </li>
            ))}
          </ol>
        )}
      </div>
      {nuance && (
        <p className={styles.nuance}>
          <b>语感</b>
          <span lang={question.target} data-no-i18n="">
            {nuance}
          </span>
        </p>
      )}
      <ReportAiExplanation ai={ai} state={feedback} />
    </>
  );
}

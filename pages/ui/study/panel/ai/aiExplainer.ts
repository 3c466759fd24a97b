/*
 * Runs one explanation at a time and publishes its progress as a single observable view. A
 * question is first looked up in the stored answers and goes to the AI only if nothing readable is
 * there. Each new question or close aborts the signal of the one before, and work that wakes up
 * with an aborted signal must leave the view alone. Feedback lives inside the 'done' view, so it
 * disappears with its answer.
 */
import { BackgroundError } from '../../../../../src/background/callBackground';
import { createObservable, type Observable } from '../../../../../src/state/observable';
import type { ResultCache } from '../../../../../src/storage/resultCache';
import { AI_ERRORS } from '../../../../../src/text/aiErrors';
import { type AiExplanation, readAiExplanation } from '../../../../../src/text/aiExplanation';
import { aiRequests } from '../../../../../src/text/requests';

/** A line that the AI shall explain. */
export interface AiQuestion {
  readonly text: string;
  readonly lang: string;
  /** The language to explain in. */
  readonly target: string;
  /** The lines around it. */
  readonly before?: string;
  readonly after?: string;
}

/**
 * Goes from 'idle' to 'picking', 'sending' and then 'sent' or 'failed'. From 'failed' it can go
 * round again, while 'sent' is final for the answer on show.
 */
export type AiFeedback = 'idle' | 'picking' | 'sending' | 'sent' | 'failed';

export type AiView =
  | { readonly status: 'idle' }
  | { readonly status: 'loading'; readonly question: AiQuestion }
  | {
      readonly status: 'done';
      readonly question: AiQuestion;
      readonly answer: AiExplanation;
      readonly feedback: AiFeedback;
    }
  | {
      readonly status: 'failed';
      readonly question: AiQuestion;
      readonly error: string;
      /** Another try may do better. */
      readonly canRetry: boolean;
    };

/** Explains one line at a time, for every screen that shows it. */
export interface AiExplainer extends Observable<AiView> {
  explain(question: AiQuestion): void;
  /** The learner finds the answer wrong: asks for the reason. */
  pick(): void;
  report(reason?: string): void;
  close(): void;
}

/**
 * Codes after which no retry is offered. Others, such as 'signed-out', leave it open.
 */
const FINAL_CODES: readonly unknown[] = ['refused', 'bad-request'];

/**
 * The neighbouring lines are not part of the key, so a line said again elsewhere reuses its
 * answer. ' はい ' from ja into en gives `ja|en|はい`.
 */
const keyOf = ({ lang, target, text }: AiQuestion) => `${lang}|${target}|${text.trim()}`;

export function createAiExplainer(deps: {
  /** What was answered before. */
  readonly answers: Pick<ResultCache<unknown>, 'get' | 'put'>;
}): AiExplainer {
  const view = createObservable<AiView>({ status: 'idle' });
  let asking = new AbortController();

  /** What was asked before is no longer wanted. */
  function drop(): AbortSignal {
    asking.abort();
    asking = new AbortController();
    return asking.signal;
  }

  const showAnswer = (question: AiQuestion, answer: AiExplanation) =>
    view.set({ status: 'done', question, answer, feedback: 'idle' });

  async function ask(question: AiQuestion, signal: AbortSignal) {
    const { text, lang, target, before, after } = question;
    // An absent or empty neighbour spreads to nothing, so the request has no such field at all.
    const context = { ...(before && { before }), ...(after && { after }) };
    try {
      const reply = await aiRequests.explain({ text, lang, target, ...context }, signal);
      const answer = readAiExplanation(reply);
      return answer ?? { error: AI_ERRORS.failed, canRetry: true };
    } catch (error) {
      // Uses `||`, so that an error with an empty message also falls back to the offline text.
      return {
        error: (error instanceof Error && error.message) || AI_ERRORS.offline,
        canRetry: !(error instanceof BackgroundError && FINAL_CODES.includes(error.code)),
      };
    }
  }

  async function explain(question: AiQuestion) {
    const signal = drop();
    // Set before the first await, so an earlier answer is gone at once, even when the new one
    // comes from the cache.
    view.set({ status: 'loading', question });
    const key = keyOf(question);
    // Without what was stored the question is asked again.
    const known = readAiExplanation(await deps.answers.get(key).catch(() => undefined));
    if (signal.aborted) return;
    if (known) {
      showAnswer(question, known);
      return;
    }
    const answer = await ask(question, signal);
    // Checked again after this second wait, as the question may have been replaced or closed
    // meanwhile. Without it a late reply would cover the newer view.
    if (signal.aborted) return;
    if ('error' in answer) {
      view.set({ status: 'failed', question, ...answer });
      return;
    }
    // Only answers are stored, never failures, so a retry asks anew. Nobody waits for the write,
    // and if it fails the answer is still shown.
    void deps.answers.put(key, answer).catch(() => undefined);
    showAnswer(question, answer);
  }

  async function report(reason?: string) {
    const asked = view.get();
    // Refuses a second report while one is on its way or has arrived.
    if (asked.status !== 'done' || ['sending', 'sent'].includes(asked.feedback)) return;
    const { question, answer } = asked;
    view.set({ ...asked, feedback: 'sending' });
    const { id, meaning, points, nuance } = answer;
    const about = {
      id,
      text: question.text,
      ...(reason !== undefined && { reason }),
      answer: { meaning, points, nuance },
    };
    const isTaken = await aiRequests.feedback(about).then(
      () => true,
      () => false,
    );
    // The view may have changed during the request, so the result is written only if the answer
    // with the same id is still on show.
    const now = view.get();
    if (now.status !== 'done' || now.answer.id !== id) return;
    view.set({ ...now, feedback: isTaken ? 'sent' : 'failed' });
  }

  return {
    get: view.get,
    subscribe: view.subscribe,
    explain: (question) => void explain(question),
    pick() {
      const now = view.get();
      const isOpen = now.status === 'done' && ['idle', 'failed'].includes(now.feedback);
      if (isOpen) view.set({ ...now, feedback: 'picking' });
    },
    report: (reason) => void report(reason),
    close() {
      drop();
      view.set({ status: 'idle' });
    },
  };
}

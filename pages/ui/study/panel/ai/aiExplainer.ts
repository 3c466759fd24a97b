import {
  type BackgroundMessage,
  isStillRunning,
} from '../../../../../src/background/callBackground';
import { isRecord } from '../../../../../src/outsideData/checks';
import { createNewest } from '../../../../../src/state/newest';
import { createObservable, type Observable } from '../../../../../src/state/observable';
import type { ResultCache } from '../../../../../src/storage/resultCache';
import { type AiExplanation, readAiExplanation } from '../../../../../src/text/aiExplanation';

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

const OFFLINE = '连不上 AI 服务，请检查网络后再试';
const FAILED = 'AI 讲解没成功，请稍后再试';
const FINAL_CODES: readonly unknown[] = ['refused', 'bad-request'];

const keyOf = ({ lang, target, text }: AiQuestion) => `${lang}|${target}|${text.trim()}`;

export function createAiExplainer(deps: {
  /** Answers the background page's reply, be it a refusal. */
  readonly send: (request: BackgroundMessage) => Promise<unknown>;
  /** What was answered before. */
  readonly answers: Pick<ResultCache<unknown>, 'get' | 'put'>;
}): AiExplainer {
  const view = createObservable<AiView>({ status: 'idle' });
  const questions = createNewest();

  async function ask({ text, lang, target, before, after }: AiQuestion): Promise<unknown> {
    const context = { ...(before && { before }), ...(after && { after }) };
    try {
      return await deps.send({ type: 'AI_EXPLAIN', text, lang, target, ...context });
    } catch (error) {
      return { error: (error instanceof Error && error.message) || OFFLINE };
    }
  }

  const showAnswer = (question: AiQuestion, answer: AiExplanation) =>
    view.set({ status: 'done', question, answer, feedback: 'idle' });

  async function explain(question: AiQuestion) {
    const isNewest = questions.begin();
    view.set({ status: 'loading', question });
    const key = keyOf(question);
    // Without what was stored the question is asked again.
    const known = readAiExplanation(await deps.answers.get(key).catch(() => undefined));
    if (!isNewest()) return;
    if (known) {
      showAnswer(question, known);
      return;
    }
    let reply: unknown;
    do {
      reply = await ask(question);
      if (!isNewest()) return;
    } while (isStillRunning(reply));
    const { ok, code, error } = isRecord(reply) ? reply : {};
    const answer = ok === true ? readAiExplanation(reply) : undefined;
    if (answer) {
      void deps.answers.put(key, answer).catch(() => undefined);
      showAnswer(question, answer);
      return;
    }
    view.set({
      status: 'failed',
      question,
      error: typeof error === 'string' ? error : FAILED,
      canRetry: !FINAL_CODES.includes(code),
    });
  }

  async function report(reason?: string) {
    const asked = view.get();
    if (asked.status !== 'done' || ['sending', 'sent'].includes(asked.feedback)) return;
    const { question, answer } = asked;
    view.set({ ...asked, feedback: 'sending' });
    const { id, meaning, points, nuance } = answer;
    const request = {
      type: 'AI_FEEDBACK',
      id,
      text: question.text,
      ...(reason !== undefined && { reason }),
      answer: { meaning, points, nuance },
    };
    const reply = await deps.send(request).catch(() => undefined);
    const now = view.get();
    if (now.status !== 'done' || now.answer.id !== id) return;
    const isTaken = isRecord(reply) && reply.ok === true;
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
      questions.drop();
      view.set({ status: 'idle' });
    },
  };
}

/*
 * Answers the page's requests for explanations and for feedback on them, and turns failures of the
 * AI client into a code with its text. A request has to end before the AI may be done, so
 * unfinished explanations stay in a map by their question. A page that is told `STILL_RUNNING`
 * asks the same again and joins the work under way.
 */
import { STILL_RUNNING } from '../../../src/background/callBackground';
import { truncate } from '../../../src/core/truncate';
import { AI_ERRORS } from '../../../src/text/aiErrors';
import { aiRequests } from '../../../src/text/requests';
import { answerInTime } from '../answerInTime';
import type { NoteFeature } from '../noteFeature';
import { type Answers, answersTo } from '../routeMessages';
import type { AiClient, AiFailure, ExplainQuestion } from './aiClient';
import { LONGEST_AROUND, LONGEST_EXPLAINED } from './aiLimits';

/** By then the page would have asked again. */
const UNWANTED_AFTER_MS = 10_000;

const refusal = ({ error: code }: AiFailure) => ({ code, error: AI_ERRORS[code] });

/**
 * What isn't text counts as not given, so odd context from a page doesn't make the request fail.
 */
const startOf = (value: unknown, most: number) =>
  typeof value === 'string' ? truncate(value, most) : undefined;

export function aiAnswers(ai: AiClient, noteFeature: NoteFeature): Answers {
  const tooLate = (): AiFailure => ({ error: 'offline' });
  /** Explanations that nobody has received yet, by their questions. */
  const running = new Map<string, ReturnType<AiClient['explain']>>();

  /** Null while the AI still thinks: it may take longer than a request can. */
  async function explain(question: ExplainQuestion) {
    // The context is part of the key: the same line with other neighbours is another question.
    // Fields that are undefined drop out of the JSON.
    const key = JSON.stringify(question);
    const work = running.get(key) ?? ai.explain(question);
    running.set(key, work);
    const answer = await answerInTime<Awaited<typeof work> | null>(work, () => null);
    // Once received, it is forgotten, failures too, so asking again reaches the AI anew. An answer
    // that came too late stays for 10 s after it is there: done at 38 s, gone at 48 s.
    if (answer) running.delete(key);
    else void work.then(() => setTimeout(() => running.delete(key), UNWANTED_AFTER_MS));
    return answer;
  }

  return answersTo(aiRequests, {
    async explain({ text, lang, target, before, after }) {
      // A line that is too long is refused, while its neighbours are merely cut.
      if (text.length > LONGEST_EXPLAINED) return refusal({ error: 'bad-request' });
      const context = {
        before: startOf(before, LONGEST_AROUND),
        after: startOf(after, LONGEST_AROUND),
      };
      const answer = await explain({ text, lang, target, ...context });
      if (!answer) return STILL_RUNNING;
      const isFailure = 'error' in answer;
      noteFeature(`ai.explain.${isFailure ? answer.error : 'ok'}`);
      return isFailure ? refusal(answer) : { ok: true, ...answer };
    },

    async feedback({ id, text, reason, answer }) {
      noteFeature('ai.feedback');
      const details = {
        text: startOf(text, LONGEST_EXPLAINED),
        reason: startOf(reason, 200),
        answer: typeof answer === 'string' ? answer : JSON.stringify(answer),
      };
      // Nothing is kept for a second try here, so slow feedback is reported as `offline`, though
      // its request goes on.
      const reply = await answerInTime(ai.feedback(id, details), tooLate);
      return 'error' in reply ? refusal(reply) : reply;
    },
  });
}

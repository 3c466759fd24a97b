import { parseJson } from '../../../../../src/outsideData/parseJson';
import { type AiExplanation, readAiExplanation } from '../../../../../src/text/aiExplanation';

const STORED_KEY = 'wq-ai-explain';
const MOST_ANSWERS = 300;

export type AnswerStorage = Pick<Storage, 'getItem' | 'setItem'>;

function readAnswers(storage: AnswerStorage | null): Map<string, AiExplanation> {
  try {
    const stored = parseJson(storage?.getItem(STORED_KEY) ?? '');
    const pairs: readonly unknown[] = Array.isArray(stored) ? stored : [];
    return new Map(
      pairs.flatMap((pair) => {
        const [key, value] = Array.isArray(pair) ? pair : [];
        const answer = readAiExplanation(value);
        return typeof key === 'string' && answer ? [[key, answer]] : [];
      }),
    );
  } catch {
    // Without its storage the page remembers only what it asks itself.
    return new Map();
  }
}

/** The last answers, also after a restart. */
export function createAnswerCache(storage: AnswerStorage | null) {
  const answers = readAnswers(storage);
  return {
    find: (key: string) => answers.get(key),
    keep(key: string, answer: AiExplanation) {
      answers.delete(key);
      answers.set(key, answer);
      const surplus = answers.size - MOST_ANSWERS;
      for (const oldest of [...answers.keys()].slice(0, Math.max(0, surplus))) {
        answers.delete(oldest);
      }
      try {
        storage?.setItem(STORED_KEY, JSON.stringify([...answers]));
      } catch {
        // It is full or closed: the answer lasts as long as the page.
      }
    },
  };
}

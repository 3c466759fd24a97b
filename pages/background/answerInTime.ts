/** The host gives a request up after 30 seconds, and its sender then only knows that. */
const ANSWER_LIMIT_MS = 27_000;

/**
 * What the work brings, or the late answer when it takes too long. The work itself goes on: what it
 * finds is in a cache when the page asks again.
 */
export async function answerInTime<T>(
  work: Promise<T>,
  late: () => T,
  limitMs = ANSWER_LIMIT_MS,
): Promise<T> {
  const { promise: tooLate, resolve } = Promise.withResolvers<void>();
  const timer = setTimeout(resolve, limitMs);
  try {
    return await Promise.race([work, tooLate.then(late)]);
  } finally {
    clearTimeout(timer);
  }
}

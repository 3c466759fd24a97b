const RANDOM_DIGITS = 6;

/** An id for a record that the user makes: the time and six random digits, both in base 36. */
export function newId(now = Date.now()): string {
  const random = Array.from({ length: RANDOM_DIGITS }, () =>
    Math.floor(Math.random() * 36).toString(36),
  );
  return `${now.toString(36)}-${random.join('')}`;
}

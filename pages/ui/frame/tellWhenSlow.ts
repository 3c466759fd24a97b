const PATIENCE_MS = 700;

/** Tells the learner that something takes a moment, where it does: the click would seem lost. */
export async function tellWhenSlow<Result>(
  work: Promise<Result>,
  text: string,
  tell: (text: string | null) => void,
): Promise<{ readonly result: Result; readonly isTold: boolean }> {
  let isTold = false;
  const timer = setTimeout(() => {
    isTold = true;
    tell(text);
  }, PATIENCE_MS);
  try {
    return { result: await work, isTold };
  } finally {
    clearTimeout(timer);
    if (isTold) tell(null);
  }
}

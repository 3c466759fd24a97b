/** Runs a step whose failure must not stop the others. */
export async function logged(text: string, run: () => Promise<unknown>): Promise<void> {
  try {
    await run();
  } catch (error) {
    console.warn(text, error);
  }
}

/** Whether the learner is asked before what this machine holds goes into the account. */
export async function asksBeforeMerging(
  /** How many items there are besides the settings. */
  localCount: number,
  here: {
    /** They are from before the account, and perhaps somebody else's. */
    readonly forceAsk: () => Promise<boolean>;
    /** They lie where only this account's are. */
    readonly ownScope: () => Promise<boolean>;
  },
): Promise<boolean> {
  if (await here.forceAsk()) return true;
  return localCount > 0 && !(await here.ownScope());
}

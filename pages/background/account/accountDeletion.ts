import { storageItem } from '../../../src/storage/storageItem';

interface Deletion {
  readonly userId: string;
  /** Whether the service has said so. A broken connection leaves it open. */
  readonly isDone: boolean;
}

const deletionItem = storageItem<Deletion | null>('local:accountDeletion', { fallback: null });

const note = (userId: string, isDone: boolean) => deletionItem.setValue({ userId, isDone });

/** The account that the user wants deleted, noted until nothing of it is left on this machine. */
export const accountDeletion = {
  find: deletionItem.getValue,
  begin: (userId: string) => note(userId, false),
  forget: deletionItem.removeValue,
  /**
   * The service knows this user, or it doesn't any more, which tells what became of a deletion.
   * Answers whether the account is gone.
   */
  async settle(userId: string, isKnown: boolean): Promise<boolean> {
    if ((await deletionItem.getValue())?.userId !== userId) return false;
    await (isKnown ? deletionItem.removeValue() : note(userId, true));
    return !isKnown;
  },
};

export type AccountDeletion = typeof accountDeletion;

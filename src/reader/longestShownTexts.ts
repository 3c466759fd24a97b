// Strangers write the names and descriptions of what they publish. Pages stand still over very long
// ones, so they get the beginning. What is stored, and the keys made of it, stays whole.
import { truncate, truncateTitle } from '../core/truncate';

const LONGEST_DESCRIPTION = 50_000;

export const shownName = truncateTitle;
export const shownDescription = (text: string): string => truncate(text, LONGEST_DESCRIPTION);

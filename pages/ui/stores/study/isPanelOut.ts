import { createObservable } from '../../../../src/state/observable';

/** The learning panel stands in a window of its own. The study page has the window. */
export const isPanelOut = createObservable(false);

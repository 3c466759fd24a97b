import type { lookUpJapanese as lookUp } from './lookUpJapanese';

/** Its tables of meanings are a third of all scripts: the window is shown before they are read. */
export const loadJapaneseLookup = () => import('./lookUpJapanese');

export const lookUpJapanese: typeof lookUp = async (...asked) =>
  (await loadJapaneseLookup()).lookUpJapanese(...asked);

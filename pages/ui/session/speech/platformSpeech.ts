/** What the platform speaks with; null where it cannot. */
export const getSpeechSynthesis = (): SpeechSynthesis | null =>
  'SpeechSynthesisUtterance' in globalThis ? (globalThis.speechSynthesis ?? null) : null;

export const makeUtterance = (text: string): SpeechSynthesisUtterance =>
  new SpeechSynthesisUtterance(text);

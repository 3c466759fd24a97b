let context: AudioContext | undefined;

/** The page's one way to make sounds of its own. It is made when it is first needed. */
export const audioOutput = (): AudioContext => {
  context ??= new AudioContext();
  return context;
};

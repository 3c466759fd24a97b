/** Hears the index of each word as it is said, and -1 once at the end. */
export type OnWord = (word: number) => void;

/** One reading aloud, from the request to its end. */
export interface SpeechRun {
  /** Ended, stopped or pushed aside by another one. */
  isOver(): boolean;
  say(word: number): void;
  /** Lets go of what the run holds when it ends. */
  onEnd(release: () => void): void;
  end(): void;
}

/** Nobody reads two things aloud at once: each run ends the one before it. */
export function createSpeechRuns() {
  let current: SpeechRun | null = null;

  return {
    begin(onWord: OnWord): SpeechRun {
      current?.end();
      const releases: (() => void)[] = [];
      let isOver = false;
      let lastWord = -1;
      const run: SpeechRun = {
        isOver: () => isOver,
        say(word) {
          if (isOver || word < 0 || word === lastWord) return;
          lastWord = word;
          onWord(word);
        },
        onEnd: (release) => void releases.push(release),
        end() {
          if (isOver) return;
          isOver = true;
          if (current === run) current = null;
          for (const release of releases) release();
          onWord(-1);
        },
      };
      current = run;
      return run;
    },
    stop: () => current?.end(),
    isRunning: () => current !== null,
  };
}

/*
 * Builds panel models and a word speaker for a study that runs without real panels or sound. Calls
 * that a test may want to look at leave their arguments in `heard`, while most other methods do
 * nothing.
 */
import { createObservable } from '../../../../src/state/observable';
import type { CasualSpeechState, ExplainLine, ExplainModelState } from '../../stores/study';
import type { PanelModels } from '../givenParts';
import type { Speaker } from '../speech';

/** Panel models that keep what they are told, and a voice that speaks until it is stopped. */
export function createFakeParts() {
  // `line` holds only the latest value, whereas the arrays keep each call in order, repeats
  // included.
  const heard = {
    line: null as ExplainLine | null,
    episodes: [] as unknown[],
    services: [] as unknown[],
    spoken: [] as string[],
  };
  // Set while something is being spoken; `playing` looks at nothing else.
  let endOfSpeech: (() => void) | undefined;
  const speaker: Speaker = {
    async speak({ text }, onWord) {
      heard.spoken.push(text);
      // `speak` resolves at once, but the closing `onWord(-1)` is held back until `stop`, so a
      // test decides how long the voice lasts.
      endOfSpeech = () => onWord(-1);
    },
    stop() {
      endOfSpeech?.();
      endOfSpeech = undefined;
    },
    playing: () => endOfSpeech !== undefined,
  };

  const models: PanelModels = {
    // Playing from this panel goes straight to the caller's `onPlay`; its store keeps the state it
    // begins with.
    createCasualSpeechModel: (events) => ({
      store: createObservable<CasualSpeechState>({
        episode: null,
        seen: 0,
        scope: 'seen',
        cat: 'all',
      }),
      setEpisode() {},
      setSeen() {},
      actions: { setScope() {}, setCat() {}, play: events.onPlay },
    }),
    createExplainModel: () => ({
      store: createObservable({} as ExplainModelState),
      study: {
        setCurrent(line) {
          heard.line = line;
        },
        setEpisode: (episode) => void heard.episodes.push(episode),
        setExplain: (service) => void heard.services.push(service),
        destroy() {},
      },
      reportKeyOf: () => '',
      actions: {
        dismissNotice() {},
        replay() {},
        reportWrong: async () => {},
        reportMissing() {},
        playRecent() {},
        exportReports() {},
        clearReports() {},
      },
    }),
  };
  return { ...models, createWordSpeaker: () => speaker, heard };
}

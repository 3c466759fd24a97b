import { speechRequests } from '../../../../src/speech/requests';
import type { SpeakReply, SpeakRequest } from '../../../../src/speech/speakRequest';
import { NO_PROVIDER, TTS_QUOTA } from '../../../../src/speech/speakRequest';
import { DEFAULT_CLOUD_VOICE } from '../../../../src/speech/voiceAndSpeed';
import { CLOUD_VOICE_WAIT_MS } from '../../../../src/speech/voiceTimeLimits';
import { withTimeout } from '../../../../src/state/withTimeout';
import { audioOutput, wakeOutput } from '../audioOutput';
import { getSpeechSynthesis, makeUtterance } from './platformSpeech';
import { CLOUD_UNREACHABLE, CLOUD_USED_UP } from './speechErrors';
import { createSpeechPlayer, type SpeechPlayer, type SpeechSource } from './speechPlayer';
import { createSpeechRuns, type SpeechRun } from './speechRuns';
import { createSystemSpeaker, NoVoiceError, type Speaker, type Synthesis } from './systemSpeaker';

export interface WordSpeakerOptions {
  /** The voice setting: empty for the best choice. */
  readonly voiceName: () => string;
  readonly ask?: (request: SpeakRequest) => Promise<SpeakReply>;
  readonly audioContext?: () => AudioContext;
  readonly synth?: () => Synthesis | null;
  readonly utterance?: (text: string) => SpeechSynthesisUtterance;
  readonly timeoutMs?: number;
}

export interface WordSpeakerParts {
  /** Reads Japanese with the cloud's voice where it can, and all else with the system's. */
  readonly speaker: Speaker;
  /** For whoever has the sound already, or wants the system's voice. */
  readonly player: SpeechPlayer;
}

const WHOLE_TEXT = [1];
// no-i18n: never shown, a voice of the system takes over
const CLOUD_STEP = '云端朗读';

export function createWordSpeaker({
  voiceName,
  ask = (req) => speechRequests.speak({ req }),
  audioContext = audioOutput,
  synth = getSpeechSynthesis,
  utterance = makeUtterance,
  timeoutMs = CLOUD_VOICE_WAIT_MS,
}: WordSpeakerOptions): WordSpeakerParts {
  const browser = createSystemSpeaker({ synth, utterance, voiceName });
  const player = createSpeechPlayer({ audioContext, browser });
  const runs = createSpeechRuns();
  /** Why the cloud's voice was not heard last. */
  let cloudFailure: string | undefined;

  /** Browsers let sound begin only soon after a click, not when the answer is there. */
  function wakeSound() {
    try {
      wakeOutput(audioContext());
    } catch (error) {
      console.warn('[Tessaline] 单词朗读打不开声音输出，云端声音可能放不出来：', error);
    }
  }

  async function askCloud(text: string): Promise<SpeakReply | null> {
    const words = [{ start: 0, end: text.length, reading: text }];
    try {
      return await withTimeout(ask({ lang: 'ja', text, words }), timeoutMs, CLOUD_STEP);
    } catch (error) {
      const reason = error instanceof Error ? error.message : '';
      // After a failure it rests, and is no provider as long.
      if (reason !== NO_PROVIDER)
        cloudFailure = reason === TTS_QUOTA ? CLOUD_USED_UP : CLOUD_UNREACHABLE;
      return null;
    }
  }

  /** The player's own end means nothing until it has begun: another voice may take over. */
  async function play(source: SpeechSource, run: SpeechRun) {
    let hasBegun = false;
    await player.play(source, WHOLE_TEXT, (word) => {
      if (word >= 0) run.say(word);
      else if (hasBegun) run.end();
    });
    hasBegun = true;
    if (!player.playing()) run.end();
  }

  function stop() {
    runs.stop();
    player.stop();
  }

  const speaker: Speaker = {
    async speak(request, onWord) {
      stop();
      const run = runs.begin(onWord);
      run.onEnd(player.stop);
      const name = voiceName();
      const isInJapanese = request.lang === undefined;
      const isForCloud = isInJapanese && (name === '' || name === DEFAULT_CLOUD_VOICE);
      if (isForCloud) {
        wakeSound();
        const reply = await askCloud(request.text);
        if (run.isOver()) return;
        try {
          if (reply) {
            cloudFailure = undefined;
            return await play(reply, run);
          }
        } catch (error) {
          console.warn('[Tessaline] 云端朗读的音频放不出来，改用浏览器声音：', error);
          if (run.isOver()) return;
        }
      }
      try {
        await play({ browser: request }, run);
      } catch (error) {
        run.end();
        if (isForCloud && cloudFailure && error instanceof NoVoiceError) {
          throw new Error(cloudFailure, { cause: error });
        }
        throw error;
      }
    },
    stop,
    playing: () => runs.isRunning() || player.playing(),
  };

  return {
    speaker,
    player: {
      play(source, weights, onWord) {
        runs.stop();
        return player.play(source, weights, onWord);
      },
      stop,
      playing: player.playing,
    },
  };
}

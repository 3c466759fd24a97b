// The browser's side of a recording: the sound itself, and how loud it is.
import { LEVEL_EVERY_MS, levelOfAmplitude } from './voiceLoudness';

const CHUNK_MS = 250;
const METER_SAMPLES = 1024;
/** So much time passes between two looks only while the machine sleeps. */
const ASLEEP_MS = 5000;
export const SOUND_TYPE = 'audio/webm';
const OPUS = `${SOUND_TYPE};codecs=opus`;

export const openMicrophone = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({
    audio: { echoCancellation: true, noiseSuppression: true },
  });

export function closeMicrophone(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

interface Meter {
  level(): number;
  close(): void;
}

function openMeter(stream: MediaStream): Meter | null {
  try {
    const context = new AudioContext();
    const analyser = new AnalyserNode(context, { fftSize: METER_SAMPLES });
    context.createMediaStreamSource(stream).connect(analyser);
    const samples = new Float32Array(METER_SAMPLES);
    return {
      level() {
        analyser.getFloatTimeDomainData(samples);
        const power = samples.reduce((sum, sample) => sum + sample * sample, 0);
        return levelOfAmplitude(Math.sqrt(power / METER_SAMPLES));
      },
      close: () => void context.close(),
    };
  } catch (error) {
    console.warn('[Tessaline] 跟读量不了音量：', error);
    return null;
  }
}

export interface SoundCapture {
  /** Without it nobody knows whether the learner spoke. */
  readonly hasMeter: boolean;
  /** Ends the recording, and answers its sound. */
  finish(): Promise<Blob>;
}

export interface CaptureEvents {
  onLevel(level: number, elapsedMs: number): void;
  /** It is over, perhaps because the microphone was taken away, or the machine slept. */
  onEnd(): void;
}

/** Throws where the browser cannot record. */
export function captureSound(stream: MediaStream, { onLevel, onEnd }: CaptureEvents): SoundCapture {
  const recorder = new MediaRecorder(
    stream,
    MediaRecorder.isTypeSupported(OPUS) ? { mimeType: OPUS } : {},
  );
  const chunks: Blob[] = [];
  const ended = new Promise<void>((resolve) => {
    recorder.addEventListener('stop', () => resolve(), { once: true });
  });
  recorder.addEventListener('stop', onEnd);
  recorder.addEventListener('dataavailable', ({ data }) => chunks.push(data));
  recorder.start(CHUNK_MS);
  const startedAt = performance.now();
  let lookedAt = startedAt;
  const meter = openMeter(stream);
  const timer = setInterval(() => {
    const now = performance.now();
    const hasSlept = now - lookedAt > ASLEEP_MS;
    lookedAt = now;
    // The sound has a hole as long as the sleep, and nobody would hear what comes after it.
    if (hasSlept) onEnd();
    else onLevel(meter?.level() ?? 0, now - startedAt);
  }, LEVEL_EVERY_MS);
  return {
    hasMeter: meter !== null,
    async finish() {
      clearInterval(timer);
      if (recorder.state !== 'inactive') recorder.stop();
      await ended;
      meter?.close();
      return new Blob(chunks, { type: SOUND_TYPE });
    },
  };
}

/*
 * Beeps when the number of saved lines or of saved words grows, provided the caller's check says
 * yes at that moment.
 */
import { watchSavedLineCount, watchSavedWordCount } from '../../../../src/saved';

const HERTZ = 880;
const SECONDS = 0.12;
const LOUDNESS = 0.08;
/** An exponential fall cannot reach silence. */
const ALMOST_SILENT = 0.001;

function playSaveChime() {
  const context = new AudioContext();
  const [tone, volume] = [context.createOscillator(), context.createGain()];
  const end = context.currentTime + SECONDS;
  tone.frequency.value = HERTZ;
  volume.gain.setValueAtTime(LOUDNESS, context.currentTime);
  volume.gain.exponentialRampToValueAtTime(ALMOST_SILENT, end);
  tone.connect(volume).connect(context.destination);
  // Each chime opens its own context, which would stay open after the tone without this.
  tone.onended = () => void context.close();
  tone.start();
  tone.stop(end);
}

/** Sounds whenever a word or a line is saved. */
export function chimeOnSaves(isWanted: () => boolean): void {
  for (const watch of [watchSavedLineCount, watchSavedWordCount]) {
    watch((growth) => {
      // Removing something gives no positive growth and stays silent.
      if (growth > 0 && isWanted()) playSaveChime();
    });
  }
}

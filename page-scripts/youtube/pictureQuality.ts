// In which picture quality videos are shown.
import type { WebEvent } from '../../src/youtube/viewMessages';
import { inPage } from './mainWorld';

/** Until the learner chooses another one for a video. The site knows it by this name. */
const FIRST_QUALITY = 'auto';
/** The levels are read at each of so many reports. */
const READ_EVERY = 12;

interface QualityPlayer {
  getAvailableQualityLevels?(): string[] | undefined;
  setPlaybackQualityRange?(least: string, most: string): void;
  setPlaybackQuality?(level: string): void;
}

function readQualityLevels(): readonly string[] {
  const levels = inPage((playerId) => {
    const player = document.getElementById(playerId) as QualityPlayer | null;
    return player?.getAvailableQualityLevels?.();
  });
  return Array.isArray(levels) ? levels.filter((level) => typeof level === 'string') : [];
}

function setQuality(level: string): void {
  inPage((playerId, wanted: string) => {
    const player = document.getElementById(playerId) as QualityPlayer | null;
    player?.setPlaybackQualityRange?.(wanted, wanted);
    if (wanted !== 'auto') player?.setPlaybackQuality?.(wanted);
  }, level);
}

export function createPictureQuality(send: (event: WebEvent) => void) {
  const quality = { id: '', picked: FIRST_QUALITY, lastSent: '', wait: 0 };

  return {
    /** Tells the levels of the video that is shown, if one is. */
    report(id: string | null) {
      if (id === null) {
        quality.id = '';
        return;
      }
      const isNew = quality.id !== id;
      if (isNew) Object.assign(quality, { id, picked: FIRST_QUALITY, lastSent: '', wait: 0 });
      if (quality.wait > 0) {
        quality.wait -= 1;
        return;
      }
      quality.wait = READ_EVERY - 1;
      const offered = readQualityLevels();
      if (offered.length === 0) return;
      // The site takes the level of the last video for the viewer's lasting choice.
      if (quality.lastSent === '' && quality.picked === FIRST_QUALITY) setQuality(FIRST_QUALITY);
      const levels = offered.includes('auto') ? offered : [...offered, 'auto'];
      const current = levels.includes(quality.picked) ? quality.picked : 'auto';
      const event: WebEvent = { type: 'quality', levels, current };
      const text = JSON.stringify(event);
      if (text === quality.lastSent) return;
      quality.lastSent = text;
      send(event);
    },
    /** The learner has chosen a level for this video. */
    pick(level: string) {
      quality.picked = level;
      quality.wait = 0;
      setQuality(level);
    },
  };
}

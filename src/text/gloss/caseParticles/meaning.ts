// no-i18n: study material: Japanese particles and their Chinese glosses
import type { ParticleUse } from '../particles';

/** How the dictionary's senses of に, で and へ begin. */
export const [DIRECTION, PLACE, FROM] = ['to (direction', 'at (place', 'by'];

/** @param glosses Chinese, the likeliest first: `在,用`. */
export const meaning = (glosses: string, sense?: string): ParticleUse => ({
  glosses: glosses.split(','),
  ...(sense && { sense }),
});

export const words = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/));

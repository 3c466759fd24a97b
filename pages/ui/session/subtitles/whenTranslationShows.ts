import type { Settings } from '../../../../src/settings/allDefaults';
import type { DrilledLine } from '../drillsInStudy';

/** The translation comes only when the learner stops. */
export const waitsForPause = ({
  showSecondary,
  zhOnPause,
  maskSecondary,
}: Pick<Settings, 'showSecondary' | 'zhOnPause' | 'maskSecondary'>): boolean =>
  showSecondary && zhOnPause && !maskSecondary;

/** Which of the two lines a moment shows. */
export function rowsOf(
  settings: Pick<Settings, 'showPrimary' | 'showSecondary' | 'zhOnPause' | 'maskSecondary'>,
  { practice, dictation, subs }: DrilledLine,
  moment: { readonly isPlaying: boolean },
) {
  const isWaiting = waitsForPause(settings);
  if (dictation) {
    return { primary: false, secondary: dictation.kind === 'answer' && settings.showSecondary };
  }
  if (subs) return { primary: subs !== 'none', secondary: subs === 'both' };
  return {
    primary: settings.showPrimary || (!practice && isWaiting),
    secondary: settings.showSecondary && !(isWaiting && moment.isPlaying && !practice),
  };
}

/** The hidden translation that the learner has opened: another line hides it again. */
export function createOpenedTranslation() {
  let line = -1;
  return {
    open(index: number) {
      line = index;
    },
    hide() {
      line = -1;
    },
    isOpenAt(index: number): boolean {
      if (index !== line) line = -1;
      return line >= 0;
    },
  };
}

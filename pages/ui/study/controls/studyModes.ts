import type { IconName } from '../../kit';
import type { StudyMode } from '../../stores/study';

/** Ways to study. The subtitles over the picture are one too, and have their own place. */
export const STUDY_MODES = [
  { id: 'flow', label: '学习流', icon: 'flow', shortcut: 'Mod+L' },
  { id: 'practice', label: '练习', icon: 'keyboard', shortcut: 'Mod+J' },
  { id: 'dictation', label: '听写', icon: 'headphones', shortcut: 'Shift+Mod+J' },
  { id: 'shadow', label: '跟读', icon: 'mic', shortcut: 'V' },
] as const satisfies readonly { id: StudyMode; label: string; icon: IconName; shortcut: string }[];

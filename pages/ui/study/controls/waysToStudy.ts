import type { IconName } from '../../kit';
import type { StudyMode } from '../../stores/study';

/** Ways to study. The subtitles over the picture are one too, and have their own place. */
export const STUDY_MODES = [
  { id: 'flow', label: '学习流', icon: 'flow' },
  { id: 'practice', label: '练习', icon: 'keyboard' },
  { id: 'dictation', label: '听写', icon: 'headphones' },
  { id: 'shadow', label: '跟读', icon: 'mic' },
] as const satisfies readonly { id: StudyMode; label: string; icon: IconName }[];

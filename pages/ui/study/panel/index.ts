export { type AiExplainer, createAiExplainer } from './ai/aiExplainer';
export { questionAbout } from './ai/lineQuestion';
export { PanelAway, PanelWindow } from './frame/PanelWindow';
export { LearningPanel, type LearningPanelProps, type PanelActions } from './LearningPanel';

export { type AiExplainer, createAiExplainer } from './ai/aiExplainer';
export { PanelAway, PanelWindow } from './frame/PanelWindow';
export { LearningPanel, type PanelActions } from './LearningPanel';

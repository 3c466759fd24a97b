export { type AiExplainer, createAiExplainer } from './ai/aiExplainer';
export { closeWithLines } from './ai/closeWithLines';
export { questionAbout } from './ai/toldToTheAi';
export { NOTHING_MET } from './book/ColloquialBook';
export { CategoryStamp } from './CategoryStamp';
export { PanelAway, PanelWindow } from './frame/PanelWindow';
export { LearningPanel, type LearningPanelProps, type PanelActions } from './LearningPanel';
export { CategoryColorsContext, useCategoryColor } from './useCategoryColor';

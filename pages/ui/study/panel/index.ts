export { type AiExplainer, createAiExplainer } from './ai/aiExplainer';
export { closeWithLines } from './ai/closeWithLines';
export { questionAbout } from './ai/toldToTheAi';
export { CategoryStamp } from './CategoryStamp';
export { NOTHING_MET } from './casualSpeech/CasualSpeechList';
export { usualSpellings } from './casualSpeech/usualSpellings';
export { PanelAway, PanelWindow } from './frame/PanelWindow';
export { LearningPanel, type LearningPanelProps, type PanelActions } from './LearningPanel';
export { CategoryColorsContext, useCategoryColor } from './useCategoryColor';

export {
  type FlowRate,
  type FlowStep,
  type FlowStepKind,
  type FlowSubs,
  isFinalStep,
  type StudyFlow,
  type StudyFlows,
  sanitizeFlow,
  sanitizeFlows,
} from './flow';
export {
  activeFlowOf,
  addFlow,
  addStep,
  addStepBlocker,
  changeStep,
  copyActiveFlow,
  deleteActiveFlow,
  deleteStep,
  type FlowsEdit,
  lastMovableStep,
  missingPresets,
  moveStep,
  removeFlow,
  renameFlow,
  restorePresets,
  upsertFlow,
} from './flowEdits';
export { FLOW_RATES, LONGEST_FLOW_NAME, MOST_FLOWS, MOST_STEPS, STEP_LIMITS } from './flowLimits';
export {
  clearFlowSession,
  countFlowCues,
  type FlowPosition,
  flowCuesToday,
  readFlowSession,
  saveFlowSession,
} from './flowProgress';
export { applyRemoteFlows, loadFlows, saveFlows, setActiveFlow, watchFlows } from './flowStore';
export { FLOW_SUBS_LABELS, flowSummary, STEP_KIND_LABELS, stepSummary } from './flowSummary';
export { copyFlow, newFlow } from './newFlow';
export { PRESET_FLOWS } from './presetFlows';

export {
  FLOW_RATES,
  type FlowRate,
  type FlowStep,
  type FlowStepKind,
  type FlowSubs,
  isFinalStep,
  LONGEST_FLOW_NAME,
  MOST_FLOWS,
  MOST_STEPS,
  STEP_LIMITS,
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
  copyFlow,
  deleteActiveFlow,
  deleteStep,
  type FlowsEdit,
  lastMovableStep,
  missingPresets,
  moveStep,
  newFlow,
  removeFlow,
  renameFlow,
  restorePresets,
  upsertFlow,
} from './flowEdits';
export {
  clearFlowSession,
  countFlowCues,
  type FlowPosition,
  flowCuesToday,
  readFlowSession,
  saveFlowSession,
} from './flowProgress';
export { applyRemoteFlows, loadFlows, saveFlows, setActiveFlow, watchFlows } from './flowStore';
export { PRESET_FLOWS } from './presets';
export { FLOW_SUBS_LABELS, flowSummary, STEP_KIND_LABELS, stepSummary } from './summary';

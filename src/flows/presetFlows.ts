/*
 * Holds the ready-made flows, as plain data built with a small helper for listening steps.
 * `activeId` has to be the id of one of the flows, and a typing step stands last in its flow, as
 * `sanitizeFlow` would have it.
 */
import type { FlowStep, FlowSubs, StudyFlows } from './flow';

/**
 * Sets no `rate`, so summaries of these steps show no speed.
 */
const listen = (plays: number, subs: FlowSubs): FlowStep => ({ kind: 'listen', plays, subs });

/** The flows of a learner who has not changed any. */
export const PRESET_FLOWS: StudyFlows = {
  activeId: 'preset-binge',
  flows: [
    {
      id: 'preset-binge',
      name: '刷剧流',
      steps: [listen(5, 'jp'), listen(1, 'both'), { kind: 'practice' }],
    },
    {
      id: 'preset-read',
      name: '听读流',
      steps: [listen(3, 'jp'), { kind: 'read', times: 2, pauseSec: 5, subs: 'both' }],
    },
    {
      id: 'preset-ear',
      name: '精听流',
      steps: [listen(2, 'none'), listen(2, 'jp'), listen(1, 'both')],
    },
    {
      id: 'preset-quick',
      name: '看一遍练一句',
      steps: [listen(1, 'both'), { kind: 'practice' }],
    },
    {
      id: 'preset-dictate',
      name: '听写流',
      steps: [listen(2, 'none'), { kind: 'dictation' }],
    },
  ],
};

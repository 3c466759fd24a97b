/*
 * Builds the Chinese descriptions of study flows from their steps. One wording describes a single
 * step at length, and a shorter one is joined with arrows for a whole flow. Both read the same
 * label tables and put a slower speed in front of the subtitle mode through one helper.
 */
import type { FlowStep, FlowStepKind, FlowSubs, StudyFlow } from './flow';

export const FLOW_SUBS_LABELS: Readonly<Record<FlowSubs, string>> = {
  jp: '只原文',
  both: '原文 + 中文',
  none: '无字幕',
};

export const STEP_KIND_LABELS: Readonly<Record<FlowStepKind, string>> = {
  listen: '听',
  read: '朗读',
  practice: '练习',
  dictation: '听写',
  shadow: '跟读',
};

/** A text with the step's speed in front, when it is a slower one. */
const atRate = (text: string, rate: number | undefined) => (rate ? `${rate}× · ${text}` : text);

export function stepSummary(step: FlowStep): string {
  // The two typing steps leave first: they have no `subs`, so the lookup below would not
  // type-check with them still in the union.
  if (step.kind === 'dictation') return '听写（最后一步）';
  if (step.kind === 'practice') return '练习打字（最后一步）';
  const subs = FLOW_SUBS_LABELS[step.subs];
  switch (step.kind) {
    case 'listen':
      return `听 ${step.plays} 遍 · ${atRate(subs, step.rate)}`;
    case 'shadow':
      return `跟读 ${step.times} 遍 · ${atRate(subs, step.rate)}`;
    case 'read':
      return `跟读 ${step.times} 遍 · ${atRate(`每遍停 ${step.pauseSec} 秒 · ${subs}`, step.rate)}`;
  }
}

function shortSummary(step: FlowStep): string {
  if (step.kind === 'dictation' || step.kind === 'practice') return STEP_KIND_LABELS[step.kind];
  const subs = FLOW_SUBS_LABELS[step.subs];
  switch (step.kind) {
    case 'listen':
      return `听 ${step.plays} 遍（${atRate(subs, step.rate)}）`;
    case 'shadow':
      return `跟读 ${step.times} 遍（${atRate(subs, step.rate)}）`;
    // With 2 times, a pause of 5, `both` and no rate this gives `跟读 2 遍（停 5 秒 · 原文 + 中文）`.
    case 'read':
      return `跟读 ${step.times} 遍（${atRate(`停 ${step.pauseSec} 秒 · ${subs}`, step.rate)}）`;
  }
}

export const flowSummary = ({ steps }: StudyFlow): string => steps.map(shortSummary).join('→');

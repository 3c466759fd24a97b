import {
  clearFlowSession,
  countFlowCues,
  type FlowPosition,
  flowCuesToday,
  loadFlows,
  readFlowSession,
  type StudyFlow,
  type StudyFlows,
  saveFlowSession,
  watchFlows,
} from '../../../../src/flows';
import type { Study } from '../../session';
import type { FlowRunner } from './flowRunner';

/** The flows that the learner has made, and how far one has come in this episode. */
export interface LearnerFlows {
  /** The one that the study starts; null without any. */
  active(): StudyFlow | null;
  /** Where the flow was left in this episode. */
  readPlace(flow: StudyFlow, lines: number): Promise<FlowPosition | null>;
  savePlace(runner: FlowRunner): void;
  /** A line went through the flow. */
  countLine(): void;
  /** The flow has come to the end of the episode, which has so many lines. */
  finish(lines: number): Promise<void>;
  close(): void;
}

export function createLearnerFlows(study: Study, onChange: () => void): LearnerFlows {
  let flows: StudyFlows = { flows: [], activeId: '' };
  let saved = '';

  const placeOf = (flow: StudyFlow) => ({
    platform: study.config.platform,
    episodeId: study.running()?.episode.id ?? '',
    flowId: flow.id,
  });

  function take(next: StudyFlows) {
    flows = next;
    onChange();
  }
  const unwatch = watchFlows(take);
  loadFlows().then(take, (error: unknown) => {
    console.warn('[Tessaline] 学习流读不到：', error);
  });

  return {
    active: () => flows.flows.find(({ id }) => id === flows.activeId) ?? flows.flows[0] ?? null,
    async readPlace(flow, lines) {
      saved = '';
      return readFlowSession(placeOf(flow), lines).catch(() => null);
    },
    savePlace(runner) {
      const [flow, status] = [runner.flow(), runner.status()];
      // A line that is being typed goes on where it was last heard.
      if (!flow || !status || runner.subs() === null) return;
      const position = { cue: runner.cue(), stepIx: status.index };
      const now = `${position.cue}|${position.stepIx}`;
      if (now === saved) return;
      saved = now;
      study.count('flow_cue_done');
      void saveFlowSession({ ...placeOf(flow), ...position });
    },
    countLine: () => void countFlowCues(1),
    async finish(lines) {
      study.count('flow_complete');
      void clearFlowSession();
      const today = await flowCuesToday();
      study.flash(`这一集刷完了 · ${lines} 句 · 今天 ${today} 句`);
    },
    close: unwatch,
  };
}

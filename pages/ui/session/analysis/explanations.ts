import { EXPLANATIONS_ASKED_AGAIN_MS } from '../../../../src/text/explanationsAskedAgain';
import {
  type ExplainReply,
  type ExplainService,
  explainRequests,
  MOST_RULES,
} from '../../../../src/text/requests';
import type { RuleNote, RuleNotes } from '../../../../src/text/rules';

/** Whether it helps to ask again later. A limit that ends is asked again then. */
const EXPLAIN_RETRY: Readonly<Record<ExplainService['state'], boolean>> = {
  ok: false,
  'signed-out': false,
  offline: true,
  limited: false,
  off: true,
  blocked: false,
  rate: true,
};

/** What is known about rules, whichever episode they were met in. */
export interface ExplainMemory {
  /** As it answered last. */
  service: ExplainService;
  notes: RuleNotes;
  /** Rules that have none. */
  readonly unexplained: Set<string>;
}

export const newExplainMemory = (): ExplainMemory => ({
  service: { state: 'ok' },
  notes: {},
  unexplained: new Set(),
});

export interface Explanations {
  notes(): RuleNotes;
  /** Asks for the notes of these rules, as far as they are not known yet. */
  need(ruleIds: readonly string[]): Promise<void>;
  close(): void;
}

/** Collects what explains the expressions of an episode. */
export function createExplanations(deps: {
  readonly memory: ExplainMemory;
  /** The learner sees what is asked for. */
  isWanted(): boolean;
  onService(): void;
  onNotes(): void;
}): Explanations {
  const { memory } = deps;
  let isAsking = false;
  let isClosed = false;
  /** Rules that are asked for again by themselves. */
  const waiting = new Set<string>();
  let retry: ReturnType<typeof setTimeout> | undefined;

  async function request(ids: readonly string[]): Promise<ExplainReply> {
    try {
      return await explainRequests.notesOn({ ids });
    } catch (error) {
      console.warn('[Tessaline] 没能向后台要讲解，先只显示类别和标准说法：', error);
      return { notes: {}, state: 'offline' };
    }
  }

  async function need(ruleIds: readonly string[]) {
    const isOpen = (id: string) =>
      !memory.notes[id] && !memory.unexplained.has(id) && !waiting.has(id);
    const ids = ruleIds.filter(isOpen).slice(0, MOST_RULES);
    if (ids.length === 0 || !deps.isWanted() || isAsking || isClosed) return;
    isAsking = true;
    const reply = await request(ids);
    isAsking = false;
    if (isClosed) return;

    const { notes, ...service } = reply;
    const { state, until } = service;
    memory.service = service;
    deps.onService();
    if (state === 'signed-out') return; // after the next sign-in everything is asked again
    const found = ids.filter((id) => notes[id]);
    const given = found.map((id) => [id, notes[id] as RuleNote] as const);
    memory.notes = { ...memory.notes, ...Object.fromEntries(given) };
    if (found.length > 0) deps.onNotes();

    const canCome = EXPLAIN_RETRY[state] || until !== undefined;
    for (const id of ids) (canCome ? waiting : memory.unexplained).add(id);
    if (canCome) needLater(ruleIds, until);
    await need(ruleIds);
  }

  /** Looks at the clock now and then: a timer for a whole night would sleep with the machine. */
  function needLater(ruleIds: readonly string[], at = 0) {
    const leftMs = at - Date.now();
    const delayMs =
      leftMs > 0 ? Math.min(leftMs, EXPLANATIONS_ASKED_AGAIN_MS) : EXPLANATIONS_ASKED_AGAIN_MS;
    retry ??= setTimeout(() => {
      retry = undefined;
      if (Date.now() < at) {
        needLater(ruleIds, at);
        return;
      }
      waiting.clear();
      void need(ruleIds);
    }, delayMs);
  }

  return {
    notes: () => memory.notes,
    need,
    close() {
      isClosed = true;
      clearTimeout(retry);
    },
  };
}

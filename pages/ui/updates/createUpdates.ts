import type { Bridge } from '../../../src/bridge/channels';
import type { UpdateState } from '../../../src/bridge/channels/app';
import { createObservable, type Observable } from '../../../src/state/observable';
import type { MustUpdate, UpdateNotice } from './updateTexts';
import { ANSWER_MS, HIDE_MS, type UpdateStep, updateStep } from './whenUpdatesShow';

export interface UpdatesView {
  readonly step: UpdateStep | null;
  /** The user asked just now. Pages without the window's bar show the step for so long. */
  readonly isAsked: boolean;
  readonly mustUpdate: MustUpdate | null;
  /** The version that runs for the first time. */
  readonly updated: string | null;
}

/** How updates of the application stand, as its window shows it. */
export interface Updates extends Observable<UpdatesView> {
  act(act: NonNullable<UpdateNotice['action']>['act']): void;
  closeAnswer(): void;
  closeMustUpdate(): void;
  closeUpdated(): void;
}

type Host = Pick<
  Bridge,
  'onUpdateState' | 'updateCurrent' | 'updatePending' | 'checkUpdate' | 'installUpdate' | 'openPage'
>;

/** What an event leaves of the notice that this version is too old. */
function mustUpdateAfter(notice: MustUpdate | null, event: UpdateState): MustUpdate | null {
  switch (event.kind) {
    case 'mustUpdate': {
      const { version, url, error = notice?.error } = event;
      return { version, url, ...(error !== undefined && { error }) };
    }
    case 'downloading':
    case 'ready':
    case 'latest':
      return notice && { version: notice.version, url: notice.url };
    default:
      return notice;
  }
}

export function createUpdates(host: Host): Updates {
  const view = createObservable<UpdatesView>({
    step: null,
    isAsked: false,
    mustUpdate: null,
    updated: null,
  });
  let timer: ReturnType<typeof setTimeout> | undefined;
  let answerTimer: ReturnType<typeof setTimeout> | undefined;
  const closeAnswer = () => view.patch({ isAsked: false });

  function show(step: UpdateStep | null) {
    if (step === view.get().step) return;
    clearTimeout(timer);
    view.patch({ step });
    const hideMs = step && HIDE_MS[step.kind];
    if (hideMs) timer = setTimeout(() => view.patch({ step: null }), hideMs);
  }

  function take(event: UpdateState) {
    const { step, mustUpdate } = view.get();
    view.patch({
      mustUpdate: mustUpdateAfter(mustUpdate, event),
      ...(event.kind === 'updated' && { updated: event.version }),
    });
    show(updateStep(step, event));
    if (!('asked' in event)) return;
    clearTimeout(answerTimer);
    view.patch({ isAsked: true });
    if (event.kind !== 'checking') answerTimer = setTimeout(closeAnswer, ANSWER_MS);
  }

  host.onUpdateState(take);
  const warn = (error: unknown) => console.warn('[Tessaline] 更新的情况读不到：', error);
  host.updateCurrent().then((current) => {
    // It was under way when the page was loaded anew: somebody may have been following it.
    if (current && !view.get().step) show(updateStep({ kind: 'checking' }, current));
  }, warn);
  host.updatePending().then((notice) => notice && take(notice), warn);

  return {
    get: view.get,
    subscribe: view.subscribe,
    act(act) {
      if (act === 'install') host.installUpdate();
      else if (act === 'check') host.checkUpdate();
      else host.openPage(view.get().mustUpdate?.url ?? '');
    },
    closeAnswer,
    closeMustUpdate: () => view.patch({ mustUpdate: null }),
    closeUpdated: () => view.patch({ updated: null }),
  };
}

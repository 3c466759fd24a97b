// Which document a message comes from: script contexts belong to frames, frames show addresses.
import { fromBrowser } from './addresses';
import type { DevToolsSession } from './devtools';

export interface WebFrame {
  /** The address shown now, in the host's form. */
  readonly url: string;
  readonly parent: WebFrame | null;
}

interface KnownFrame extends WebFrame {
  url: string;
}

export interface PageFrames {
  readonly main: WebFrame;
  /** The frame of a script context that still lives. Only those of the host's scripts count. */
  ofContext(contextId: number): WebFrame | null;
  /** Where the host's scripts run in the main frame, once it has loaded. */
  mainContext(): number | undefined;
  isMain(frameId: string): boolean;
}

/** `world` names the world of the host's scripts; without one they live in the page's own. */
export function watchFrames(
  session: DevToolsSession,
  mainFrameId: string,
  world?: string,
): PageFrames {
  const main: KnownFrame = { url: '', parent: null };
  const frames = new Map<string, KnownFrame>([[mainFrameId, main]]);
  const contexts = new Map<number, string>();

  session.on('Page.frameNavigated', ({ frame }) => {
    const url = fromBrowser(`${frame.unreachableUrl ?? frame.url}${frame.urlFragment ?? ''}`);
    const known = frames.get(frame.id);
    if (known) known.url = url;
    else frames.set(frame.id, { url, parent: frames.get(frame.parentId ?? '') ?? null });
  });
  session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
    const known = frames.get(frameId);
    if (known) known.url = fromBrowser(url);
  });
  session.on('Page.frameDetached', ({ frameId, reason }) => {
    if (reason === 'remove') frames.delete(frameId);
  });
  session.on('Runtime.executionContextCreated', ({ context }) => {
    const data = context.auxData as { frameId?: string; isDefault?: boolean } | undefined;
    const isOurs = world === undefined ? data?.isDefault : context.name === world;
    if (data?.frameId && isOurs) contexts.set(context.id, data.frameId);
  });
  session.on('Runtime.executionContextDestroyed', ({ executionContextId }) => {
    contexts.delete(executionContextId);
  });
  session.on('Runtime.executionContextsCleared', () => contexts.clear());

  return {
    main,
    ofContext: (contextId) => frames.get(contexts.get(contextId) ?? '') ?? null,
    mainContext: () => [...contexts].findLast(([, frameId]) => frameId === mainFrameId)?.[0],
    isMain: (frameId) => frameId === mainFrameId,
  };
}

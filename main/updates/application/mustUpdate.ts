// The server may say which builds are too old to go on.
import type { UpdateState } from '../../../src/bridge/channels/app';
import { isRecord } from '../../../src/outsideData/checks';
import { outdated } from './isOlderVersion';
import { MANUAL_ONLY } from './updateErrors';
import type { FEEDS } from './updateServer';

export interface Gate {
  /** What is new. */
  readonly notes?: string;
  /** The running build is older than this one, and must be updated. */
  readonly minimum?: string;
}

export function readGate(text: string, system: keyof typeof FEEDS, running: string): Gate {
  const gate: unknown = JSON.parse(text);
  const section = isRecord(gate) ? gate[system] : undefined;
  if (!isRecord(section)) return {};
  const { notes, minVersion } = section;
  const isTooOld = typeof minVersion === 'string' && outdated(running, minVersion);
  return {
    ...(typeof notes === 'string' && { notes }),
    ...(isTooOld && { minimum: minVersion }),
  };
}

/** What has come of looking for updates so far. */
export interface Outcome {
  /** The newest that the feed has. */
  readonly newest?: string | undefined;
  /** Why the last update didn't come. */
  readonly failure?: string | undefined;
  /** Downloaded: a restart installs it. */
  readonly ready?: string | undefined;
  /** What is ready could not be installed. */
  readonly isStuck?: boolean;
}

/** Why the learner has to get the required version by hand. */
function hindrance(
  version: string,
  { newest, failure }: Outcome,
  canUpdateItself: boolean,
): string | undefined {
  if (!canUpdateItself) return MANUAL_ONLY;
  if (failure !== undefined) return `更新没成功：${failure}`;
  const isMissing = newest !== undefined && outdated(newest, version);
  return isMissing ? `这个版本太旧了，要更新到 ${version}` : undefined;
}

/** Tells a build that is too old where to get `version`; null where a restart is all that is missing. */
export function mustUpdate(
  version: string,
  outcome: Outcome,
  { url, canUpdateItself }: { readonly url: string; readonly canUpdateItself: boolean },
): UpdateState | null {
  const { ready, isStuck } = outcome;
  if (ready !== undefined && !outdated(ready, version) && !isStuck) return null;
  const error = hindrance(version, outcome, canUpdateItself);
  return { kind: 'mustUpdate', version, url, ...(error !== undefined && { error }) };
}

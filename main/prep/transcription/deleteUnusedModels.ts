/*
 * Goes through the engines that no study language needs on this platform, removes the installed
 * ones and logs what went.
 */
import { type AsrPlatform, type EngineKind, unusedEngines } from './modelOfLanguage';
import type { PlatformRecogniser } from './recogniser';

/** Removes the models that no study language uses any more. */
export async function dropUnusedFluid(
  recogniser: PlatformRecogniser,
  platform: AsrPlatform,
): Promise<void> {
  const removed: EngineKind[] = [];
  for (const kind of unusedEngines(platform)) {
    // Caught for each model, so that one failed removal doesn't keep the rest from being tried.
    try {
      if (!(await recogniser.installed(kind))) continue;
      await recogniser.remove(kind);
      removed.push(kind);
    } catch (error) {
      console.warn('[Tessaline] 没删掉不用的本地模型：', kind, error);
    }
  }
  if (removed.length > 0) console.info('[Tessaline] 删掉不再用的本地模型：', removed);
}

// What the learner is told where nothing was recorded.
import { keysOf } from '../../../../src/keys/appKeys';
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';

export type RecordingProblem =
  'mic-denied' | 'mic-missing' | 'failed' | 'unsupported' | 'cancelled' | 'nosound';

export const NO_SOUND = '没听到声音，再试一次';
export const TOO_SHORT = '太短了，再读一遍';

/** The others are told otherwise. */
export const RECORDING_PROBLEMS: Readonly<Partial<Record<RecordingProblem, string>>> = {
  'mic-missing': '没找到能用的麦克风',
  unsupported: '这个浏览器暂时不能跟读',
  failed: '这句没录上，再试一次',
};

/**
 * Read once as the module loads, so both texts below keep the key they got then.
 */
const KEY = keysOf('shadow');
const DENIED_TEXTS = {
  win: `麦克风没打开：到「设置 › 隐私和安全性 › 麦克风」里允许 Tessaline，再按 ${KEY}`,
  other: `麦克风没打开：到「系统设置 › 隐私与安全性 › 麦克风」里允许 Tessaline，再按 ${KEY}`,
};

/**
 * Each platform but 'win' gets the other text, and the platform is asked anew on each call.
 */
export const deniedText = (): string =>
  desktopPlatform() === 'win' ? DENIED_TEXTS.win : DENIED_TEXTS.other;

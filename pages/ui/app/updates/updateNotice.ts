/*
 * Chooses the text and the button for a version that is too old, from how far the update has come.
 */
import type { UpdateStep } from './updateStep';

/** This version is too old to go on. */
export interface MustUpdate {
  readonly version: string;
  /** The newest installer's address. */
  readonly url: string;
  /** Why the application can't update itself. */
  readonly error?: string;
}

export interface UpdateNotice {
  readonly text: string;
  readonly action?: { readonly label: string; readonly act: 'install' | 'download' | 'check' };
}

const BY_HAND = { label: '手动下载', act: 'download' } as const;

export function updateNotice(step: UpdateStep | null, notice: MustUpdate): UpdateNotice {
  // An error outranks the step: even with a version 'ready', the offer is to download by hand.
  if (notice.error !== undefined) return { text: notice.error, action: BY_HAND };
  // No step yet, or a kind not named here, falls to the default, which offers to start the update.
  switch (step?.kind) {
    case 'ready':
      return {
        text: '新版本已经下好了，重启就能用上',
        action: { label: '重启更新', act: 'install' },
      };
    case 'failed':
      return { text: `更新没成功：${step.reason}`, action: BY_HAND };
    case 'downloading':
      return { text: `这个版本太旧了，正在下载 ${step.percent}%` };
    default:
      return {
        text: `这个版本太旧了，要更新到 ${notice.version}`,
        action: { label: '立即更新', act: 'check' },
      };
  }
}

import type { UpdateState } from '../../../src/bridge/channels/app';
import type { UpdateStep } from './whenUpdatesShow';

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

const INSTALL: UpdateNotice = {
  text: '新版本已经下好了，重启就能用上',
  action: { label: '重启更新', act: 'install' },
};

/**
 * How an update stands. The window's bar has words of its own where something can be done; on pages without
 * it this is the answer to whoever asked.
 */
export function updateAnswer(step: UpdateStep): UpdateNotice {
  switch (step.kind) {
    case 'checking':
      return { text: '正在检查更新' };
    case 'latest':
      return { text: `已是最新 ${step.version}` };
    case 'downloading':
      return { text: `正在下载 ${step.version} · ${step.percent}%` };
    case 'ready':
      return INSTALL;
    case 'installing':
      return { text: '正在重启…' };
    case 'failed':
      return { text: `更新没成功：${step.reason}`, action: { label: '重试', act: 'check' } };
  }
}

/** What is told to everybody whose version is too old. */
export function updateNotice(step: UpdateStep | null, notice: MustUpdate): UpdateNotice {
  if (notice.error !== undefined) return { text: notice.error, action: BY_HAND };
  switch (step?.kind) {
    case 'ready':
      return INSTALL;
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

/** After the restart. */
export const updatedText = (version: string): string => `已更新到 ${version}`;

/** How an update stands, beside its row in the settings. */
export function updateStatusText(state: UpdateState | null): string {
  switch (state?.kind) {
    case 'checking':
      return '正在检查…';
    case 'latest':
      return '已是最新';
    case 'downloading':
      return `正在下载 ${state.percent}%`;
    case 'ready':
      return state.version;
    case 'installing':
      return '正在重启…';
    case 'mustUpdate':
      return `要更新到 ${state.version}`;
    case 'failed':
      return state.reason;
    default:
      return '';
  }
}

/*
 * Turns the update state into the short text beside its row, filling in percent, version or reason
 * from the state.
 */
import type { UpdateState } from '../../../../src/bridge/channels/app';

/** How an update stands, beside its row. */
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
    // Null ends here too, since `state?.kind` is then undefined.
    default:
      return '';
  }
}

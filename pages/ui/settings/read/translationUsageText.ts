/*
 * Puts the usage of one episode into a line of text, with its cost where there is one to tell.
 */
import type { TranslateUsage } from '../../../../src/translation';

function costText({ calls, costUsd }: Pick<TranslateUsage, 'calls' | 'costUsd'>): string {
  if (costUsd === null || calls === 0) return '';
  if (costUsd === 0) return '免费';
  // Two decimals would turn 0.004 into 0.00, so amounts below a cent get four: 0.004 becomes
  // 0.0040, and 0.256 becomes 0.26.
  return `约 $${costUsd.toFixed(costUsd < 0.01 ? 4 : 2)}`;
}

/** What the translations of the latest episode came to. */
export function translationUsageText(
  usage: Pick<TranslateUsage, 'calls' | 'cached' | 'costUsd'> | null,
): string {
  if (!usage || (usage.calls <= 0 && usage.cached <= 0)) return '这一集还没有用到翻译服务';
  const requests = `最近一集：请求 ${usage.calls} 次，命中缓存 ${usage.cached} 次`;
  return [requests, costText(usage)].filter(Boolean).join(' · ');
}

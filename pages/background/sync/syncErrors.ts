// What is said when the sync fails.

export const SYNC_FAILED = '同步失败';
export const syncRefusedText = (status: number): string => `同步失败（${status}）`;

/** Both pass by themselves. */
export const SYNC_UNREACHABLE = '连不上同步服务，稍后自动重试';
export const SYNC_UNAVAILABLE = '同步服务暂时不可用，稍后自动重试';

export const TOO_MANY_SUBSCRIPTIONS = '订阅已满，多出来的只留在这台电脑上；其他记录都已同步';
export const SUBSCRIPTIONS_UNREADABLE = '订阅和收听进度读不出来，这次没有同步；其他记录都已同步';

/**
 * Turns millisecond times into Chinese labels: an age measured against `now`, and a local month,
 * day and clock time.
 */
const MINUTE_MS = 60_000;

/** `time` in milliseconds; empty for 0. */
export function refreshAgeLabel(time: number, now = Date.now()): string {
  if (time === 0) return '';
  const minutes = Math.floor((now - time) / MINUTE_MS);
  if (minutes < 1) return '刚刚刷新';
  // Both divisions round down, and hours never become days: 150 minutes give 2, 3000 give 50.
  return minutes < 60 ? `${minutes} 分钟前刷新` : `${Math.floor(minutes / 60)} 小时前刷新`;
}

export function stoppedAtLabel(time: number): string {
  const date = new Date(time);
  const [hours, minutes] = [date.getHours(), date.getMinutes()].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `停在 ${date.getMonth() + 1}月${date.getDate()}日 ${hours}:${minutes}`;
}

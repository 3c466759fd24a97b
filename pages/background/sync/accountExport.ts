/*
 * Turns the account's rows into one plain object for export, grouped by kind, as lists or as
 * objects that keep each row's key.
 */
import { convertText, type UiLang } from '../../../src/i18n';
import type { CloudItem } from './syncApi';

/** Everything the account holds, apart from subscriptions. */
export const EXPORT_KINDS = [
  ...['saved', 'report', 'progress', 'recent', 'settings', 'line', 'prefs', 'flows'],
];

const NOTE =
  '这是你的 Tessaline 账号在云端保存的全部学习数据。不含翻译服务的 API Key（它从不上传）。';

export function buildAccountExport(
  rows: readonly CloudItem[],
  email: string | null,
  date: Date,
  uiLang: UiLang,
): Readonly<Record<string, unknown>> {
  // A deletion is sent with `{}` as its value, so unfiltered it would appear as an empty record.
  const present = rows.filter(({ deleted }) => !deleted);
  const ofKind = (kind: string) => present.filter((row) => row.kind === kind);
  const valuesOf = (kind: string) => ofKind(kind).map(({ value }) => value);
  const byKey = (kind: string) =>
    Object.fromEntries(ofKind(kind).map(({ key, value }) => [key, value]));
  // A kind without rows gives an empty list or object, and missing settings give null.
  return {
    app: 'Tessaline 澄汐', // no-i18n: the product's name, the same in every language
    format: 1,
    exportedAt: date.toISOString(),
    email,
    note: convertText(uiLang, NOTE),
    saved: valuesOf('saved'),
    reports: valuesOf('report'),
    progress: byKey('progress'),
    recent: byKey('recent'),
    settings: valuesOf('settings')[0] ?? null,
    lines: valuesOf('line'),
  };
}

/*
 * Names a result in one or two words; `skip` is looked up by interface language, so LABELS has no
 * entry for it.
 */
import { SKIPPED_LABEL } from '../../../../src/i18n';
import { useUiLang } from '../../kit';
import type { QuickResult } from './quickRun';

const LABELS = { known: '熟了', saved: '收藏' } as const;

/** What became of an expression. */
export function ResultLabel({ result }: { readonly result: QuickResult }) {
  const uiLang = useUiLang();
  if (result === 'skip') return <span data-no-i18n="">{SKIPPED_LABEL[uiLang]}</span>;
  return <span>{LABELS[result]}</span>;
}

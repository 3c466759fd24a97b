import { categoryLabelOf, type RuleHit } from '../../../../src/text/rules';
import { Stamp, useUiLang } from '../../kit';
import { labelWithDesc } from '../notes/labelWithDesc';
import { useCategoryColor } from './useCategoryColor';

/** The category of an expression, which explains itself when pointed at. */
export function CategoryStamp({ hit }: { readonly hit: RuleHit }) {
  const color = useCategoryColor(hit.cat);
  useUiLang();
  return (
    <span title={labelWithDesc(hit.catLabel, hit.catDesc)}>
      <Stamp color={color}>{categoryLabelOf(hit)}</Stamp>
    </span>
  );
}

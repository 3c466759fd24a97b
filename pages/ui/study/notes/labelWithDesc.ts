import { localize, uiColon } from '../../../../src/i18n';

/** "口语缩约：……", in the interface language. Its caller renders again when that changes. */
export function labelWithDesc(label: string, desc: string): string {
  if (!desc) return localize(label);
  return `${localize(label)}${uiColon()}${localize(desc)}`;
}

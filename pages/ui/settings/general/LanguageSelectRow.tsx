/*
 * Draws a row with a language badge and a select; it keeps no state, so the choice changes only
 * when the caller passes a new `value`.
 */
import { type IconName, LanguageBadge, Select, type SelectOption } from '../../kit';
import { SettingsRow } from '../rows';

interface LanguageSelectRowProps {
  readonly icon: IconName;
  readonly label: string;
  readonly mark: string;
  readonly value: string;
  /** The language that the value comes to, where it isn't one itself. */
  readonly badge?: string;
  readonly options: readonly SelectOption[];
  /**
   * Gets a plain string, so the caller has to narrow it to a language before saving.
   */
  readonly onPick: (id: string) => void;
}

export const LanguageSelectRow = (props: LanguageSelectRowProps) => (
  <SettingsRow icon={props.icon} label={props.label} mark={props.mark}>
    <LanguageBadge code={props.badge ?? props.value} size={18} on="light" />
    <Select
      label={props.label}
      options={props.options}
      value={props.value}
      onChoose={props.onPick}
    />
  </SettingsRow>
);

/*
 * Shows a setting as a slider below its label, with the value written beside the label. The row
 * and the slider get the same text, so what is seen and what the slider is told agree.
 */
import { RangeSlider } from '../../kit';
import { SettingsRow, type SettingsRowProps } from './SettingsRow';

interface SettingsSliderRowProps extends Pick<SettingsRowProps, 'label' | 'mark' | 'isSub'> {
  readonly value: number;
  readonly min: number;
  readonly max: number;
  readonly step: number;
  /** The value as it is shown; in percent when absent. */
  readonly text?: string;
  readonly help?: string;
  readonly onChange: (value: number) => void;
}

export function SettingsSliderRow({ label, help, ...props }: SettingsSliderRowProps) {
  const { mark, isSub, value, min, max, step, onChange } = props;
  // The percentage suits values that are fractions, 0.85 giving 85%; others need their own `text`.
  // An empty text counts as given.
  const text = props.text ?? `${Math.round(value * 100)}%`;
  return (
    <SettingsRow
      label={label}
      isStacked={true}
      mark={mark}
      isSub={isSub}
      help={help ? { question: `${label}是什么`, text: help } : undefined}
      value={<span data-no-i18n="">{text}</span>}
    >
      <RangeSlider
        label={label}
        text={text}
        value={value}
        min={min}
        max={max}
        step={step}
        onChange={onChange}
      />
    </SettingsRow>
  );
}

import { FLOW_RATES, type FlowRate } from '../../../../src/flows';
import { type Choice, Segmented } from '../../kit';

interface FlowRateChoiceProps {
  readonly label: string;
  /** Absent at normal speed. */
  readonly value: FlowRate | undefined;
  readonly onChange: (rate: FlowRate | undefined) => void;
}

const RATES: readonly Choice<FlowRate | undefined>[] = [
  { value: undefined, label: '原速' },
  ...FLOW_RATES.map((rate) => ({ value: rate, label: `${rate}×` })),
];

/** How fast a step of a study flow plays its lines. */
export const FlowRateChoice = ({ label, value, onChange }: FlowRateChoiceProps) => (
  <Segmented label={label} choices={RATES} value={value} onChoose={onChange} />
);

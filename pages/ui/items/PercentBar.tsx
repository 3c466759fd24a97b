import { ProgressLine } from '../kit';

/** A thin bar, filled to the percent. */
export const PercentBar = ({
  percent,
  label = '进度',
}: {
  readonly percent: number;
  readonly label?: string;
}) => <ProgressLine label={label} share={Math.min(100, percent) / 100} />;

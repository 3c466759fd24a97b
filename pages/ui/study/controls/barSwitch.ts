/** Something beside the study that the bar switches on and off. */
export interface BarSwitch {
  readonly isOn: boolean;
  toggle(): void;
}

export type CardLook = 'paper' | 'ink';

export const CARD_LOOKS = [
  { id: 'paper', name: '纸面澄汐体' },
  { id: 'ink', name: '墨底名句' },
] as const satisfies readonly { id: CardLook; name: string }[];

/** How the learner wants the picture. */
export interface CardStyle {
  readonly look: CardLook;
  readonly hasCode: boolean;
}

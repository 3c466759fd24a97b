// What somebody without subscriptions hears first.

interface DemoWord {
  /** Its reading. */
  readonly t?: string;
  /** A colloquial part, and the letter of its colour. */
  readonly m?: readonly [text: string, color: 'o' | 'p' | 'g'];
  readonly post?: string;
  /** As it is written. */
  readonly k?: string;
  readonly dim?: boolean;
}

export const DEMO_JA: {
  readonly text: string;
  readonly zh: string;
  /** What is meant by it. */
  readonly gist: string;
  readonly words: readonly DemoWord[];
} = {
  // no-i18n: study material
  text: '誘ってくれるんはめっちゃ嬉しいねんけど、まあ、考えとくわ。',
  zh: '你约我，我真的超开心，不过嘛……我考虑考虑。',
  gist: '通常是不想当场拒绝，常常等于不行',
  words: [
    // no-i18n: study material
    { t: 'さそってくれる', k: '誘ってくれる' },
    { m: ['ん', 'o'], post: 'は' },
    { m: ['めっちゃ', 'p'] },
    // no-i18n: study material
    { t: 'うれしい', k: '嬉しい' },
    { m: ['ねん', 'g'], post: 'けど、' },
    { t: 'まあ、' },
    // no-i18n: study material
    { t: 'かんがえ', m: ['とく', 'o'], k: '考えとく' },
    { t: 'わ。', dim: true },
  ],
};

export const DEMO_EN = {
  text: "I'd love to, but let me see how things go.",
  zh: '我很想去，不过得看情况。',
} as const;

export type DemoLang = 'ja' | 'en';

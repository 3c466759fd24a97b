import { expect, test } from 'vitest';
import { cuesFromFluid } from './cuesFromFluid';

test('writes Chinese in Traditional characters from the first transcript on, term by term', async () => {
  const words = ['软件', '工程', '很', '有趣'].map((text, at) => ({
    text,
    start: at * 400,
    end: at * 400 + 400,
  }));
  const recognised = { words, speech: [[0, 1600]] as const };
  const [plain, hant] = await Promise.all(
    [false, true].map((isHant) => cuesFromFluid(recognised, 'zh', isHant, 'parakeetZh')),
  );
  expect(plain?.srt).toContain('软件工程很有趣');
  expect(hant?.srt).toContain('軟體工程很有趣');
  expect(hant?.vtt).toContain('<00:00:00.400>工');
});

/*
 * Runs the system translator against a fake host that reports various language states and whose
 * translations work, fail or come up short. Each case asks the same translator twice, so that
 * repeated guiding would show.
 */
import { expect, test, vi } from 'vitest';
import { createSystemTranslator } from './systemTranslator';

/**
 * The added quotation marks prove the cleaning: “猫” must come back as 猫.
 */
const works = async (texts: readonly string[]) => texts.map((text) => `“${text}”`);
const fails = async () => Promise.reject(new Error('crashed'));
const notDownloaded = '没有下载 Apple 翻译的语言包，这一句没有机翻';

test.each([
  { status: 'installed', translate: works, result: ['猫', '犬'] },
  { status: 'installed', translate: async () => ['猫'], result: 'Apple 翻译没翻出来' },
  { status: 'installed', translate: fails, result: 'Apple 翻译没翻出来' },
  { status: 'unsupported', translate: works, result: '这对语言用不了 Apple 翻译' },
  { status: undefined, translate: works, result: ['猫', '犬'] },
  { status: undefined, translate: fails, result: '这对语言用不了 Apple 翻译' },
  { status: 'needsDownload', translate: works, result: ['猫', '犬'] },
  { status: 'needsDownload', translate: fails, result: notDownloaded, guides: 1 },
] as const)(
  '$status languages bring $result',
  async ({ status, translate, result, guides = 0 }) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const guide = vi.fn(async () => false);
    const translator = createSystemTranslator({
      // An undefined status stands for a status request that fails.
      status: async () => status ?? Promise.reject(new Error('timeout')),
      translate,
      guide,
    });
    // A failure becomes its message, so one `result` column serves both outcomes.
    const ask = () =>
      translator
        .translate(['猫', '犬'], { sourceLang: 'ja', lang: 'en' }, 'fallback')
        .catch(({ message }: Error) => message);
    expect([await ask(), await ask()]).toEqual([result, result]);
    // Without a memory of guided pairs, the last case would count 2.
    expect(guide).toHaveBeenCalledTimes(guides);
  },
);

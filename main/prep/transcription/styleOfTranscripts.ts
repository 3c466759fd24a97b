/**
 * Read to the recogniser beforehand: it writes in the same way, here with punctuation. By language, for
 * those that would come without.
 */
export const STYLE_EXAMPLES: Readonly<Record<string, string>> = {
  // no-i18n: spoken examples
  ja: 'はい、こんにちは。今日はいい天気ですね。そうですね、ありがとうございます。',
  // no-i18n: spoken examples
  zh: '你好，今天天气不错。是的，谢谢。',
};

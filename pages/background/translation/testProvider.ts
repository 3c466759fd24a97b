/*
 * Tries out a provider configuration by translating one greeting, after checking what would surely
 * prevent it. Obstacles and failed translations both come back as a `TestResult` with a message to
 * show, so the caller needn't catch the translator's errors.
 */
import {
  isKeyedProvider,
  type LanguagePair,
  mtErrorText,
  type TestResult,
  TRANSLATE_PROVIDERS,
  type TranslateConfig,
  type TranslateRequest,
} from '../../../src/translation';
import { answerInTime } from '../answerInTime';
import { noAnswer } from './timeLimitsAndRetries';

// no-i18n: greetings in every study language
const GREETINGS: Readonly<Record<LanguagePair['sourceLang'], string>> = {
  ja: 'こんにちは',
  en: 'Hello',
  ko: '안녕하세요',
  fr: 'Bonjour',
  es: 'Hola',
  de: 'Hallo',
  it: 'Ciao',
  ru: 'Привет',
  th: 'สวัสดี',
  vi: 'Xin chào',
  ar: 'مرحبا',
  pt: 'Olá',
  nl: 'Hallo',
  hi: 'नमस्ते',
  sv: 'Hej',
  'zh-Hans': '你好',
  'zh-Hant': '你好',
};

const refuse = (message: string): TestResult => ({ ok: false, message });

/**
 * Reports the first obstacle only. What the user can fill in comes before the permission, which
 * depends on the address entered.
 */
async function findObstacle(
  { provider, apiKey, baseURL, model }: TranslateConfig,
  isPermitted: () => Promise<boolean>,
): Promise<string | undefined> {
  // Without a key of the user's there is nothing to fill in and no host permission to check.
  if (!isKeyedProvider(provider)) return undefined;
  if (!apiKey) return '请先填写 API Key';
  // Only the custom provider is checked for these two here.
  if (provider === 'custom' && !(baseURL && model)) return '请先填写端点地址和模型名';
  if (await isPermitted()) return undefined;
  return '没有访问这个服务的权限：请点「保存」并在弹出的提示里允许';
}

/** Lets a provider translate a greeting, and words how that went. */
export async function testProvider(
  config: TranslateConfig,
  pair: LanguagePair,
  deps: {
    readonly isPermitted: () => Promise<boolean>;
    readonly translate: (request: TranslateRequest) => Promise<string>;
  },
): Promise<TestResult> {
  const obstacle = await findObstacle(config, deps.isPermitted);
  if (obstacle) return refuse(obstacle);
  // The table's type demands a greeting for each source language, so this lookup needs no
  // fallback.
  const greeting = GREETINGS[pair.sourceLang];
  const { label } = TRANSLATE_PROVIDERS[config.provider];
  const who = config.model ? `${label} · ${config.model}` : label;
  try {
    const request = { ...pair, task: 'translate', text: greeting, episode: '' } as const;
    // The callback throws instead of returning a text, so a late answer can't pass for a
    // successful test.
    const text = await answerInTime(deps.translate(request), () => {
      throw noAnswer();
    });
    return { ok: true, message: `连接成功（${who}）：「${greeting}」→「${text}」` };
  } catch (error) {
    // The wording of an error may depend on whether the provider uses the user's own key.
    return refuse(`连接失败：${mtErrorText(error, isKeyedProvider(config.provider))}`);
  }
}

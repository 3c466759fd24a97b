import { createSerialQueue } from '../../../src/state/serialQueue';
import type { GoogleLines } from '../../../src/text/katakana';
import {
  DEFAULT_TRANSLATE_CONFIG,
  isKeyedProvider,
  normalizeTranslateConfig,
  type ProviderId,
  providerHostPattern,
  TRANSLATE_PROVIDERS,
  type TranslateConfig,
  type TranslateConfigView,
  type TranslatePatch,
  type TranslateStatus,
  type TranslateUsage,
  viewOfTranslateConfig,
} from '../../../src/translation';
import { answerInTime } from '../answerInTime';
import { officialCacheKey, translateCacheKey } from './cacheKeys';
import { askChatService, type Translated } from './chatTranslate';
import { MtHttpError, mtErrorText, noAnswer, unreachable } from './errors';
import { createFreeProviders } from './freeProviders';
import { createGate } from './gate';
import { createGoogleTranslate } from './googleTranslate';
import { buildMtPrompt } from './prompts';
import type { SystemTranslator } from './systemTranslator';
import { createTranslateBatch, LONGEST_TEXT } from './translateBatch';
import type { TranslateCache } from './translateCache';
import type { BatchRequest, LanguagePair, TranslateRequest } from './translateRequest';
import type { TranslateVault } from './translateVault';
import { addUsage, type UsageStep } from './usage';

const MOST_CALLS_AT_ONCE = 2;
const RETRY_MS = 1500;
/** Leaves the free translators time for the same lines. */
const OFFICIAL_LIMIT_MS = 15_000;
/** Once it was out of reach, the next lines don't wait for it. */
const OFFICIAL_REST_MS = 300_000;

interface Skipped {
  /** Translation is switched off, or nobody translates this. */
  readonly skipped: 'off' | 'unsupported';
}
interface Failed {
  /** In words for the user. */
  readonly error: string;
}
export type TranslateReply = { readonly text: string; readonly cached: boolean } | Skipped | Failed;
export type BatchReply = { readonly texts: readonly (string | null)[] } | Skipped | Failed;

export interface TranslateService {
  getConfig(): Promise<TranslateConfigView>;
  saveConfig(patch: TranslatePatch): Promise<TranslateConfigView>;
  /** `needsPage`: the provider must be set up first. */
  toggle(on: boolean): Promise<{ readonly enabled: boolean } | { readonly needsPage: true }>;
  /** Tells the pages the present state. */
  publish(): Promise<void>;
  /** Tries the configured provider out. */
  test(pair?: LanguagePair): Promise<{ readonly ok: boolean; readonly message: string }>;
  clearCache(): Promise<void>;
  translate(request: TranslateRequest): Promise<TranslateReply>;
  translateBatch(request: BatchRequest): Promise<BatchReply>;
}

export interface TranslateDeps {
  readonly vault: TranslateVault;
  readonly cache: TranslateCache;
  readonly googleLines: GoogleLines;
  readonly fetch: typeof fetch;
  /** Whether the page may ask the hosts of a pattern. */
  readonly hasPermission: (pattern: string) => Promise<boolean>;
  readonly publishStatus: (status: TranslateStatus) => Promise<void>;
  readonly publishUsage: (usage: TranslateUsage) => Promise<void>;
  /** The product's own translator, for signed-in users. */
  readonly official: {
    /** Whether anybody is signed in. */
    usable(): Promise<boolean>;
    translate(
      lines: readonly string[],
      from: string,
      to: string,
    ): Promise<{ readonly lines: readonly string[] } | { readonly error: string }>;
  };
  /** The machine's own translator, where it has one. */
  readonly system?: SystemTranslator;
  readonly now?: () => number;
}

/** What the test translates. */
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

const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

const isWorthRetrying = (error: unknown) =>
  error instanceof MtHttpError && (error.status === 429 || error.status >= 500);

export function createTranslateService(deps: TranslateDeps): TranslateService {
  const { vault, official, now = Date.now } = deps;
  const google = createGoogleTranslate(deps);
  const gate = createGate(MOST_CALLS_AT_ONCE);
  const freeProviders = createFreeProviders({ google, system: deps.system, gate });
  const inTurn = createSerialQueue();
  const running = new Map<string, Promise<TranslateReply>>();
  let usage: TranslateUsage | undefined;
  let via: ProviderId | undefined;
  let officialRestsUntil = 0;

  /** A cache that cannot be used costs time, no translation. */
  const cache: Pick<TranslateCache, 'getMany' | 'putMany'> = {
    getMany: (keys) => deps.cache.getMany(keys).catch(() => []),
    putMany: (entries) => deps.cache.putMany(entries).catch(() => undefined),
  };

  const readConfig = async () => normalizeTranslateConfig(await vault.get());

  async function publish() {
    const { enabled, provider, model } = await readConfig();
    const { literal } = TRANSLATE_PROVIDERS[provider];
    await deps.publishStatus({ enabled, provider, model, literal, ...(via && { via }) });
  }

  function noteUsage(episode: string, config: TranslateConfig, step: UsageStep) {
    usage = addUsage(usage, episode, config, step);
    deps.publishUsage(usage).catch(() => undefined);
  }

  /** Who has just translated, in place of the chosen provider. */
  function noteVia(chosen: ProviderId, provider: ProviderId) {
    const next = provider === chosen ? undefined : provider;
    if (next === via) return;
    via = next;
    publish().catch(() => undefined);
  }

  async function isPermitted(config: TranslateConfig) {
    const pattern = providerHostPattern(config);
    return pattern !== null && deps.hasPermission(pattern);
  }

  const saveConfig = (patch: TranslatePatch) =>
    inTurn(async () => {
      const stored = await readConfig();
      const { provider = stored.provider, apiKey, ...rest } = patch;
      const model =
        provider === stored.provider ? stored.model : TRANSLATE_PROVIDERS[provider].model;
      const key = apiKey === null ? '' : apiKey?.trim() || stored.apiKey;
      const config = normalizeTranslateConfig({ ...stored, provider, model, ...rest, apiKey: key });
      await vault.set(config);
      via = undefined;
      await publish().catch(() => undefined);
      return viewOfTranslateConfig(config);
    });

  const askChat = (config: TranslateConfig, request: TranslateRequest) =>
    askChatService(deps.fetch, config, buildMtPrompt(request));

  function askChatPatiently(config: TranslateConfig, request: TranslateRequest) {
    return gate(async (): Promise<Translated> => {
      try {
        return await askChat(config, request);
      } catch (error) {
        if (!isWorthRetrying(error)) throw error;
        await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
        return askChat(config, request);
      }
    });
  }

  /** Whoever asks the same while it is being translated gets the same answer. */
  function share(key: string, work: () => Promise<TranslateReply>): Promise<TranslateReply> {
    const found = running.get(key);
    if (found) return found;
    const started = work().finally(() => running.delete(key));
    running.set(key, started);
    return started;
  }

  async function translateWithKey(config: TranslateConfig, request: TranslateRequest) {
    const key = await translateCacheKey(config, request);
    return share(key, async () => {
      const [kept] = await cache.getMany([key]);
      if (kept !== undefined) {
        noteUsage(request.episode, config, { cached: 1 });
        return { text: kept, cached: true };
      }
      try {
        const { text, ...tokens } = await askChatPatiently(config, request);
        noteUsage(request.episode, config, { calls: 1, ...tokens });
        await cache.putMany([[key, text]]);
        return { text, cached: false };
      } catch (error) {
        noteUsage(request.episode, config, { calls: 1 });
        return { error: mtErrorText(error) };
      }
    });
  }

  /** As if the user had chosen that provider, for its cache keys. */
  const configOf = (config: TranslateConfig, provider: ProviderId): TranslateConfig =>
    provider === config.provider ? config : { ...config, provider, model: '', baseURL: '' };

  async function translateFreely(config: TranslateConfig, request: TranslateRequest) {
    const order = freeProviders(config.provider);
    const keys = await Promise.all(
      order.map(({ id }) => translateCacheKey(configOf(config, id), request)),
    );
    return share(keys[0] ?? '', async () => {
      const kept = (await cache.getMany(keys)).find((text) => text !== undefined);
      if (kept !== undefined) {
        noteUsage(request.episode, config, { cached: 1 });
        return { text: kept, cached: true };
      }
      const failures: unknown[] = [];
      for (const [at, provider] of order.entries()) {
        if (provider.isDown()) {
          failures.push(unreachable());
          continue;
        }
        try {
          const text = await provider.text(request);
          noteUsage(request.episode, config, { calls: 1 });
          noteVia(config.provider, provider.id);
          await cache.putMany([[keys[at] ?? '', text]]);
          return { text, cached: false };
        } catch (error) {
          noteUsage(request.episode, config, { calls: 1 });
          failures.push(error);
        }
      }
      return { error: mtErrorText(failures[0]) };
    });
  }

  async function translate(wanted: TranslateRequest): Promise<TranslateReply> {
    const stored = await readConfig();
    if (!stored.enabled && !wanted.googleWhenOff) return { skipped: 'off' };
    const config = stored.enabled ? stored : { ...DEFAULT_TRANSLATE_CONFIG, enabled: true };
    const { task, sourceLang } = wanted;
    const canDoTask =
      task !== 'literal' || (TRANSLATE_PROVIDERS[config.provider].literal && sourceLang === 'ja');
    const request = { ...wanted, text: oneLine(wanted.text) };
    const { length } = request.text;
    if (!canDoTask || length === 0 || length > LONGEST_TEXT) return { skipped: 'unsupported' };

    if (!isKeyedProvider(config.provider)) return translateFreely(config, request);
    if (await isPermitted(config)) return translateWithKey(config, request);
    return { error: '没有访问翻译服务的权限，请在翻译服务页重新保存' };
  }

  async function translateBatch(request: BatchRequest): Promise<BatchReply> {
    const { sourceLang, lang, episode } = request;
    const config = await readConfig();
    if (!config.enabled) return { skipped: 'off' };
    if (isKeyedProvider(config.provider)) return { skipped: 'unsupported' };
    const batch = createTranslateBatch(request.texts.map(oneLine), cache);
    let failure: unknown;

    async function askOfficial() {
      if (officialRestsUntil > now() || !(await official.usable().catch(() => false))) return;
      const rest = () => {
        officialRestsUntil = now() + OFFICIAL_REST_MS;
      };
      const pass = batch.run({
        keyOf: (text) => officialCacheKey(request, text),
        async translate(texts) {
          if (officialRestsUntil > now()) return null;
          const answer = await official.translate(texts, sourceLang, lang);
          if ('lines' in answer) return answer.lines;
          if (answer.error === 'offline') rest();
          throw new Error(answer.error);
        },
      });
      await answerInTime<unknown>(pass, rest, OFFICIAL_LIMIT_MS);
    }

    async function askEveryone() {
      await askOfficial();
      for (const provider of freeProviders(config.provider)) {
        if (batch.isComplete()) return;
        const itsConfig = configOf(config, provider.id);
        const outcome = await batch.run({
          keyOf: (text) =>
            translateCacheKey(itsConfig, { task: 'translate', sourceLang, lang, text }),
          async translate(texts) {
            if (provider.isDown()) throw unreachable();
            noteUsage(episode, config, { calls: 1 });
            return provider.lines(texts, request);
          },
          onCached: (cached) => noteUsage(episode, config, { cached }),
        });
        if (outcome.hasFilled) noteVia(config.provider, provider.id);
        failure ??= outcome.failure;
      }
    }

    await answerInTime(askEveryone(), () => {
      failure ??= noAnswer();
    });
    const isEmpty = batch.results.every((text) => text === null);
    return isEmpty && failure ? { error: mtErrorText(failure) } : { texts: [...batch.results] };
  }

  async function callDirectly(config: TranslateConfig, request: TranslateRequest) {
    if (isKeyedProvider(config.provider)) return (await askChat(config, request)).text;
    if (config.provider === 'google' || !deps.system) {
      return google.text(request.text, request.sourceLang, request.lang);
    }
    const [text = ''] = await deps.system.translate([request.text], request, 'preferred');
    return text;
  }

  async function test(pair: LanguagePair = { sourceLang: 'ja', lang: 'zh-Hans' }) {
    const config = await readConfig();
    const { provider, apiKey, baseURL, model } = config;
    const refuse = (message: string) => ({ ok: false, message });
    if (isKeyedProvider(provider)) {
      if (!apiKey) return refuse('请先填写 API Key');
      if (provider === 'custom' && !(baseURL && model)) return refuse('请先填写端点地址和模型名');
      if (!(await isPermitted(config))) {
        return refuse('没有访问这个服务的权限：请点「保存」并在弹出的提示里允许');
      }
    }
    const greeting = GREETINGS[pair.sourceLang];
    const request = { ...pair, task: 'translate', text: greeting, episode: '' } as const;
    const { label } = TRANSLATE_PROVIDERS[provider];
    const who = model ? `${label} · ${model}` : label;
    try {
      const text = await answerInTime(callDirectly(config, request), () => {
        throw noAnswer();
      });
      return { ok: true, message: `连接成功（${who}）：「${greeting}」→「${text}」` };
    } catch (error) {
      return refuse(`连接失败：${mtErrorText(error)}`);
    }
  }

  return {
    getConfig: async () => viewOfTranslateConfig(await readConfig()),
    saveConfig,
    async toggle(on) {
      if (on) {
        const stored = await readConfig();
        const wanted = normalizeTranslateConfig({ ...stored, enabled: true });
        const isReady =
          wanted.enabled && (!isKeyedProvider(wanted.provider) || (await isPermitted(wanted)));
        if (!isReady) return { needsPage: true };
      }
      const { enabled } = await saveConfig({ enabled: on });
      return { enabled };
    },
    publish,
    test,
    clearCache: deps.cache.clear,
    translate: (request) =>
      answerInTime(translate(request), () => ({ error: mtErrorText(noAnswer()) })),
    translateBatch,
  };
}

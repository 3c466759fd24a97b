/*
 * Translates single lines and batches, and decides who is asked. With a provider that needs a key,
 * a line goes to its chat service through a queue; otherwise the free providers are tried in
 * order, and for a batch the product's own translator comes before them. The cache is looked up
 * first, equal single lines share one run, and errors become texts for the user. Runs in progress,
 * the two rests and the usage so far live in the closure of `createTranslateService`, so a second
 * service would not know of them.
 */
import { STILL_RUNNING } from '../../../src/background/callBackground';
import { createPause } from '../../../src/state/pause';
import { shareRun } from '../../../src/state/sharedRun';
import type { GoogleLines } from '../../../src/text/katakana';
import {
  type BatchRequest,
  DEFAULT_TRANSLATE_CONFIG,
  isKeyedProvider,
  type LanguagePair,
  LONGEST_TRANSLATED,
  MtHttpError,
  mtErrorText,
  type ProviderId,
  type TestResult,
  TRANSLATE_PROVIDERS,
  type TranslateConfig,
  type TranslatedText,
  type TranslatedTexts,
  type TranslateRequest,
  type TranslateUsage,
  unreachable,
} from '../../../src/translation';
import { answerInTime } from '../answerInTime';
import { officialCacheKey, translateCacheKey } from './cacheKeys';
import { askChatService, type Translated } from './chatTranslate';
import {
  type Configuration,
  type ConfigurationDeps,
  createConfiguration,
} from './chosenTranslator';
import { createGoogleTranslate } from './googleTranslate';
import { buildMtPrompt } from './prompts';
import type { SystemTranslator } from './systemTranslator';
import { testProvider } from './testProvider';
import {
  noAnswer,
  OFFICIAL_LIMIT_MS,
  OFFICIAL_REST_MS,
  REFUSALS,
  REFUSED_REST_MS,
  RETRY_MS,
} from './timeLimitsAndRetries';
import { createTranslateBatch } from './translateBatch';
import type { TranslateCache } from './translateCache';
import { createTranslationQueue } from './translationQueue';
import { addUsage, type UsageStep } from './usage';
import { createFreeProviders } from './whoTranslates';

/** In words for the user. */
interface Failed {
  readonly error: string;
}
/**
 * `STILL_RUNNING` is no final answer: the work goes on, and the same request made later joins it
 * or finds its result in the cache. A batch has no such reply; it returns what it has when its
 * time is up.
 */
export type TranslateReply = TranslatedText | Failed | typeof STILL_RUNNING;
export type BatchReply = TranslatedTexts | Failed;

export interface TranslateService {
  readonly configuration: Configuration;
  /** Tries the configured provider out. */
  test(pair?: LanguagePair): Promise<TestResult>;
  /**
   * Unlike reads and writes during translation, a failure here reaches the caller.
   */
  clearCache(): Promise<void>;
  translate(request: TranslateRequest): Promise<TranslateReply>;
  translateBatch(request: BatchRequest): Promise<BatchReply>;
}

export interface TranslateDeps extends ConfigurationDeps {
  /**
   * `clear` is handed on without its object, so an implementation must not rely on `this` in it.
   */
  readonly cache: TranslateCache;
  readonly googleLines: GoogleLines;
  readonly fetch: typeof fetch;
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

/**
 * Runs before the cache key is made, so ` 猫だ\n` and `猫だ` share one entry.
 */
const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

/**
 * Other statuses, such as 401 or 404, would most likely come back the same, so they fail at once.
 */
const isWorthRetrying = (error: unknown) =>
  error instanceof MtHttpError && (error.status === 429 || error.status >= 500);

export function createTranslateService(deps: TranslateDeps): TranslateService {
  const { official, now = Date.now } = deps;
  const chatRest = createPause(REFUSED_REST_MS, now);
  /** Why the user's own service rests. */
  let refusal: unknown;
  const officialRest = createPause(OFFICIAL_REST_MS, now);
  const configuration = createConfiguration({
    ...deps,
    // New settings may have removed the reason for a refusal, so the next request is sent without
    // waiting for the rest to end.
    onSaved() {
      chatRest.end();
      officialRest.end();
    },
  });
  const google = createGoogleTranslate(deps);
  // One queue for the chat service and the free providers, so that lines marked `ahead` give way
  // whoever translates.
  const inTurn = createTranslationQueue();
  const freeProviders = createFreeProviders({ google, system: deps.system, inTurn });
  // By cache key: whoever asks for a key that is being worked on gets the same promise and causes
  // no second request.
  const running = new Map<string, Promise<TranslateReply>>();
  let usage: TranslateUsage | undefined;

  /** A cache that cannot be used costs time, no translation. */
  const cache: Pick<TranslateCache, 'getMany' | 'putMany'> = {
    // An empty list reads as undefined for each key, so a failed lookup looks like a cache with
    // nothing in it.
    getMany: (keys) => deps.cache.getMany(keys).catch(() => []),
    putMany: (entries) => deps.cache.putMany(entries).catch(() => undefined),
  };

  // Publishing is neither awaited nor allowed to fail the translation.
  function noteUsage(episode: string, config: TranslateConfig, step: UsageStep) {
    usage = addUsage(usage, episode, config, step);
    deps.publishUsage(usage).catch(() => undefined);
  }

  const askChat = (config: TranslateConfig, request: TranslateRequest) =>
    askChatService(deps.fetch, config, buildMtPrompt(request));

  // Tries a second time at most. The wait happens inside the queue's turn, and the second error
  // goes to the caller as it is.
  async function askChatTwice(config: TranslateConfig, request: TranslateRequest) {
    try {
      return await askChat(config, request);
    } catch (error) {
      if (!isWorthRetrying(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      return askChat(config, request);
    }
  }

  function askChatInTurn(config: TranslateConfig, request: TranslateRequest) {
    return inTurn(async (): Promise<Translated> => {
      // Checked when the turn comes, not when the request is queued: lines that were already
      // waiting when the service refused are turned down without a call.
      if (chatRest.isOn()) throw refusal;
      noteUsage(request.episode, config, { calls: 1 });
      try {
        return await askChatTwice(config, request);
      } catch (error) {
        // The error is kept because it is what later lines are given while the rest lasts; they
        // get the same text as the first.
        if (error instanceof MtHttpError && REFUSALS.includes(error.status)) {
          refusal = error;
          chatRest.start();
        }
        throw error;
      }
    }, request.ahead);
  }

  // The lookup is part of the shared run, so callers with the same key cause one lookup. Errors
  // are returned, not thrown, and are not cached, so asking again later makes a new attempt.
  async function translateWithKey(config: TranslateConfig, request: TranslateRequest) {
    const key = await translateCacheKey(config, request);
    return shareRun(running, key, async () => {
      const [kept] = await cache.getMany([key]);
      if (kept !== undefined) {
        noteUsage(request.episode, config, { cached: 1 });
        return { text: kept, cached: true };
      }
      try {
        const { text, ...tokens } = await askChatInTurn(config, request);
        noteUsage(request.episode, config, tokens);
        await cache.putMany([[key, text]]);
        return { text, cached: false };
      } catch (error) {
        // `true` picks the wording for the user's own service: a 404 then speaks of the address or
        // the model name.
        return { error: mtErrorText(error, true) };
      }
    });
  }

  /** As if the user had chosen that provider, for its cache keys. */
  const configOf = (config: TranslateConfig, provider: ProviderId): TranslateConfig =>
    provider === config.provider ? config : { ...config, provider, model: '', baseURL: '' };

  async function translateFreely(config: TranslateConfig, request: TranslateRequest) {
    const order = freeProviders(config.provider);
    // Keys stand in the order of the providers, and the product's key is added behind them.
    // `keys[at]` below relies on this: with two providers, 0 and 1 are theirs and 2 is the
    // product's.
    const cached = order.map(({ id }) => translateCacheKey(configOf(config, id), request));
    // The line may have been translated with others.
    if (request.task === 'translate') cached.push(officialCacheKey(request, request.text));
    const keys = await Promise.all(cached);
    return shareRun(running, keys[0] ?? '', async () => {
      // The first text found wins, so a translation by the preferred provider goes before a
      // fallback's.
      const kept = (await cache.getMany(keys)).find((text) => text !== undefined);
      if (kept !== undefined) {
        noteUsage(request.episode, config, { cached: 1 });
        return { text: kept, cached: true };
      }
      const failures: unknown[] = [];
      for (const [at, provider] of order.entries()) {
        // A provider that is down is passed over without a call, but leaves a failure, so there is
        // a reason to tell when nobody else answers.
        if (provider.isDown()) {
          failures.push(unreachable());
          continue;
        }
        try {
          const text = await provider.text(request);
          noteUsage(request.episode, config, { calls: 1 });
          configuration.noteServedBy(provider.id, config.provider);
          // Stored under the key of the provider that answered, not of the one chosen. The lookup
          // above tries both, so a fallback's text is found again.
          await cache.putMany([[keys[at] ?? '', text]]);
          return { text, cached: false };
        } catch (error) {
          noteUsage(request.episode, config, { calls: 1 });
          failures.push(error);
        }
      }
      // The first failure is that of the preferred provider, the one the user should hear about.
      return { error: mtErrorText(failures[0], false) };
    });
  }

  async function translate(wanted: TranslateRequest): Promise<TranslateReply> {
    const stored = await configuration.read();
    if (!stored.enabled && !wanted.googleWhenOff) return { skipped: 'off' };
    // While translation is off the defaults apply in place of the stored choice.
    const config = stored.enabled ? stored : { ...DEFAULT_TRANSLATE_CONFIG, enabled: true };
    const { task, sourceLang } = wanted;
    const canDoTask =
      task !== 'literal' || (TRANSLATE_PROVIDERS[config.provider].literal && sourceLang === 'ja');
    // Shortened before it is measured, so a text of nothing but spaces counts as empty.
    const request = { ...wanted, text: oneLine(wanted.text) };
    const { length } = request.text;
    if (!canDoTask || length === 0 || length > LONGEST_TRANSLATED)
      return { skipped: 'unsupported' };

    if (!isKeyedProvider(config.provider)) return translateFreely(config, request);
    if (await configuration.isPermitted(config)) return translateWithKey(config, request);
    return { error: '没有访问翻译服务的权限，请在翻译服务页重新保存' };
  }

  async function translateBatch(request: BatchRequest): Promise<BatchReply> {
    const { sourceLang, lang, episode } = request;
    const config = await configuration.read();
    if (!config.enabled) return { skipped: 'off' };
    if (isKeyedProvider(config.provider)) return { skipped: 'unsupported' };
    const batch = createTranslateBatch(request.texts.map(oneLine), cache);
    let failure: unknown;

    async function askOfficial() {
      // If it cannot be told whether anybody is signed in, nobody is, and the batch goes on to the
      // free providers.
      if (!(await official.usable().catch(() => false))) return;
      const pass = batch.run({
        keyOf: (text) => officialCacheKey(request, text),
        async translate(texts) {
          // Inside `translate` and not before `run`, so that lines in the cache are still filled
          // in during the rest.
          if (officialRest.isOn()) return null;
          const answer = await official.translate(texts, sourceLang, lang);
          if ('lines' in answer) return answer.lines;
          // Other errors start no rest, so the next batch asks again. None of them reaches
          // `failure`: the user hears only about the free providers.
          if (answer.error === 'offline') officialRest.start();
          throw new Error(answer.error);
        },
      });
      // What comes later is in the cache when the lines are asked for again.
      await answerInTime<unknown>(pass, () => undefined, OFFICIAL_LIMIT_MS);
    }

    async function askEveryone() {
      await askOfficial();
      for (const provider of freeProviders(config.provider)) {
        // Once no line is left, later providers are not asked.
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
        if (outcome.hasFilled) configuration.noteServedBy(provider.id, config.provider);
        // Keeps the first failure, as for single lines.
        failure ??= outcome.failure;
      }
    }

    // When time is up `askEveryone` is not stopped. What it gets later can still go into the
    // cache, while the reply is made of what is there now.
    await answerInTime(askEveryone(), () => {
      failure ??= noAnswer();
    });
    // An error is told only if no line was translated. One translated line of three gives a list
    // with two nulls.
    const isEmpty = batch.results.every((text) => text === null);
    return isEmpty && failure
      ? { error: mtErrorText(failure, false) }
      : { texts: [...batch.results] };
  }

  async function test(pair: LanguagePair = { sourceLang: 'ja', lang: 'zh-Hans' }) {
    // The trial below calls `askChat` directly, past queue, rest and cache, so it does reach the
    // service. Ending the rest lets the next lines do so too.
    chatRest.end();
    const stored = await configuration.read();
    const isKeyed = isKeyedProvider(stored.provider);
    // Without a translator of its own the machine asks Google.
    const config = isKeyed || deps.system ? stored : configOf(stored, 'google');
    return testProvider(config, pair, {
      isPermitted: () => configuration.isPermitted(config),
      async translate(request) {
        if (isKeyed) return (await askChat(config, request)).text;
        const { text, sourceLang, lang } = request;
        if (config.provider === 'google' || !deps.system)
          return google.text(text, sourceLang, lang);
        const [translated = ''] = await deps.system.translate([text], request, 'preferred');
        return translated;
      },
    });
  }

  return {
    configuration,
    test,
    clearCache: deps.cache.clear,
    // The time limit covers only the reply: `translate` itself runs on and fills the cache.
    translate: (request) => answerInTime<TranslateReply>(translate(request), () => STILL_RUNNING),
    translateBatch,
  };
}

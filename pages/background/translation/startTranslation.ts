/*
 * Puts the translation service together from what the host provides and what the browser offers.
 * Publishing the status and clearing old translations then run in the background, so the caller
 * gets its result at once. The returned batch function and the message answers share one service,
 * and with it one configuration and one cache.
 */
import type { GoogleLines } from '../../../src/text/katakana';
import { translateStatusItem, translateUsageItem } from '../../../src/translation';
import type { NoteFeature } from '../noteFeature';
import type { Answers } from '../routeMessages';
import { createSystemTranslator, type SystemMt } from './systemTranslator';
import { forgetOldTranslations, openTranslateCache } from './translateCache';
import {
  createTranslateService,
  type TranslateDeps,
  type TranslateService,
} from './translateService';
import { openTranslateVault, type TranslateVault } from './translateVault';
import { translationAnswers } from './translationAnswers';

/** Starts the translation service and answers its requests. */
export function startTranslation(deps: {
  /** The host's encrypted entry for the configuration. */
  readonly vault: TranslateVault;
  readonly googleLines: GoogleLines;
  readonly official: TranslateDeps['official'];
  /** The translator of macOS, where the host offers it. */
  readonly systemMt: SystemMt | undefined;
  readonly noteFeature: NoteFeature;
  readonly openSetup: () => void;
}): {
  readonly translateBatch: TranslateService['translateBatch'];
  readonly answers: Answers;
} {
  const { googleLines, official, systemMt, noteFeature, openSetup } = deps;
  const cache = openTranslateCache();
  // Where the host has no `systemMt`, the `system` key is left out altogether instead of being
  // undefined.
  const service = createTranslateService({
    vault: openTranslateVault(deps.vault),
    cache,
    googleLines,
    official,
    ...(systemMt && { system: createSystemTranslator(systemMt) }),
    // The wrapper calls the global `fetch` plainly; called as a method of another object, the
    // browser's own function throws.
    fetch: (...request) => fetch(...request),
    hasPermission: (pattern) => browser.permissions.contains({ origins: [pattern] }),
    publishStatus: translateStatusItem.setValue,
    publishUsage: translateUsageItem.setValue,
  });
  // Pages learn the stored state at the start, before anything is saved or translated. A failure
  // is only logged, as translating doesn't depend on it.
  service.configuration.publish().catch((error: unknown) => {
    console.warn('[Tessaline] 翻译服务状态没有写上：', error);
  });
  forgetOldTranslations(cache).catch((error: unknown) => {
    console.warn('[Tessaline] 很久以前的翻译没清掉：', error);
  });
  const { translateBatch } = service;
  return { translateBatch, answers: translationAnswers({ service, noteFeature, openSetup }) };
}

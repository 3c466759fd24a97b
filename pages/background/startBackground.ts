/*
 * Builds the background services in one synchronous pass and hands their answer tables to a single
 * router at the end. The account comes first, since dictation, AI, speech and others draw their
 * token or user from it, and it calls back into statistics and dictation later. One store of study
 * records and one source of Google lines are shared between services. Slow work is started without
 * being waited for.
 */
import { HOSTED_BACKEND } from '../../src/account/secondServer';
import { isMacos } from '../../src/platform/desktopPlatform';
import { deployment } from '../../src/settings/serversAndAddresses';
import { createStudyRecords } from '../../src/studyRecords';
import { createGoogleLines } from '../../src/text/katakana';
import { aiAnswers, createAiClient } from './ai';
import { settleUiLangOnce } from './chineseOfOldVersions';
import { startCreators } from './creators';
import { startDictation } from './dictation';
import { startExplanations } from './explain';
import { extensionAnswers } from './extensionAnswers';
import { followUiLang } from './followUiLang';
import { dictationInstallId, startInsights } from './insights';
import { logged } from './logged';
import type { NoteFeature } from './noteFeature';
import { createPageOpener, ownPageAnswers } from './openOwnPages';
import { routeMessages } from './routeMessages';
import { startSpeech } from './speech';
import { startAccounts } from './startAccounts';
import { studyRecordAnswers } from './studyRecordAnswers';
import { textAnswers, warmUpText } from './text';
import { startTranslation } from './translation';
import { noteVersion } from './versionRecord';

/** A switch of older releases. */
function dropOldSwitch() {
  // Not awaited: a failure is only logged and the start goes on. Removing a key that isn't there
  // does no harm, so this can run at every start.
  browser.storage.local.remove('syncPrefs').catch((error: unknown) => {
    console.warn('[Tessaline] 旧开关没删掉：', error);
  });
}

/**
 * Starts the hidden background page. Its runtime answers every request of the application page; one
 * that no service listens to gets an empty answer.
 */
export function startBackground(): void {
  followUiLang();
  settleUiLangOnce();
  dropOldSwitch();
  // The sync and the page's study record requests have to work on this same object.
  const records = createStudyRecords();
  const { account, owners, answers } = startAccounts({
    bridge: tessaline,
    backend: HOSTED_BACKEND,
    records,
    // Both have started long before anybody signs in or out.
    statistics: {
      // These arrows look up `insights` and `dictation` only when called. Both are constants
      // declared further down, so passing their methods directly would throw here.
      signedIn: () => insights.bump('login', 1, { code: 'ok' }).then(insights.save),
      signingOut: () => dictation.flush(true),
      handOver: (from, to) => dictation.handOver(from, to),
    },
  });
  // Taken off the object, these two are called without `account` as their `this`.
  const { accessToken: token, userId } = account;
  const { insights, answers: insightAnswers } = startInsights({ token });
  const noteFeature: NoteFeature = (code) => void insights.bump('feature', 1, { code });
  const { dictation, answers: dictationAnswers } = startDictation({
    installId: dictationInstallId,
    // While the open data isn't the user's own, dictation gets null, as if nobody were signed in.
    token: async () => ((await owners.isOwn()) ? token() : null),
    scope: owners.openId,
  });
  // Needs `noteFeature`, so it has to come after `startInsights`.
  void logged('[Tessaline] 这次运行的版本没记上：', () =>
    noteVersion(browser.runtime.getManifest().version, noteFeature),
  );
  const signedIn = async () => (await account.view()).state === 'signed-in';
  const ai = createAiClient({
    apiUrl: deployment.apiUrl,
    // Called through an arrow because the browser's `fetch` throws when it runs as a method of
    // another object.
    fetch: (...request) => fetch(...request),
    token,
  });
  // Shared by all that ask Google: an address that refuses one of them refuses the others, too.
  const googleLines = createGoogleLines();
  const pages = createPageOpener();

  const translation = startTranslation({
    vault: {
      get: () => tessaline.vault.get('kiv-translate'),
      set: (value) => tessaline.vault.set('kiv-translate', value),
    },
    googleLines,
    // Also while the account can't be asked: what it translated before is on this machine.
    official: { usable: async () => (await userId()) !== null, translate: ai.translate },
    systemMt: isMacos() ? tessaline.systemMt : undefined,
    noteFeature,
    openSetup: () => void pages.open('translate', '#quick'),
  });

  // Speech, explanations and creators start only while this object is built. If two tables name
  // the same request, the later one answers it.
  routeMessages({
    ...textAnswers(googleLines),
    ...translation.answers,
    ...aiAnswers(ai, noteFeature),
    ...startSpeech({ signedIn, token, noteFeature }),
    ...startExplanations({ userId, token, translateBatch: translation.translateBatch }),
    ...studyRecordAnswers(records),
    ...insightAnswers,
    ...dictationAnswers,
    ...startCreators({ account, backend: HOSTED_BACKEND }),
    ...ownPageAnswers(pages),
    ...extensionAnswers,
    ...answers,
  });
  warmUpText();
}

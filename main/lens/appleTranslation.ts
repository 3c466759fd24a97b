/*
 * Translates for pages through a helper program, tells whether a pair of languages can be used,
 * and leads the user to the system's language settings. The channels take their arguments as they
 * came, because bad ones get an answer from the functions here and not the general refusal. What
 * the helper returns is checked before it goes back to the page. Without a usable helper, `status`
 * answers `unsupported` and `translate` throws, while `guide` works regardless.
 */
import {
  systemMt as channels,
  type SystemMtGuide,
  type SystemMtStatus,
} from '../../src/bridge/channels/systemMt';
import { isOneOf, isRecord, isTextList } from '../../src/outsideData/checks';
import { answerCall, asTheyCame, type HostIpc } from '../bridge/hostChannels';
import type { AskUser } from './askUser';
import type { HelperProgram } from './helperProgram';

const STATUS_TIMEOUT_MS = 20_000;
/** The first lines wait until the system has loaded its model. */
const TRANSLATE_TIMEOUT_MS = 30_000;
/** The languages to download are listed at its end. */
const LANGUAGE_SETTINGS = 'x-apple.systempreferences:com.apple.Localization-Settings.extension';
const STATUSES: readonly SystemMtStatus[] = ['installed', 'needsDownload', 'unsupported'];

/**
 * Tags become arguments of the helper's command line. They begin with a letter, so a leading dash
 * can't turn one into an option. `zh-Hans` passes, `en_US` fails at the underscore.
 */
const isLanguageTag = (value: unknown): value is string =>
  typeof value === 'string' && /^[a-z]{2,3}(-[a-z\d]{2,8})*$/i.test(value);

/**
 * Whatever lacks one of the four texts gives null, which `guide` answers with false before any
 * dialog opens.
 */
function readGuide(guide: unknown): SystemMtGuide | null {
  if (!isRecord(guide)) return null;
  const { title, detail, ok, cancel } = guide;
  return isTextList([title, detail, ok, cancel]) ? (guide as unknown as SystemMtGuide) : null;
}

/** The translator that comes with macOS. */
export function registerSystemMt(deps: {
  readonly helper: Pick<HelperProgram, 'ask' | 'exists'>;
  /** On macOS only. */
  readonly isEnabled: boolean;
  readonly openExternal: (address: string) => Promise<void>;
  readonly ask: AskUser;
  readonly ipc: HostIpc;
}): void {
  const { helper, ipc } = deps;
  // Asked anew at each call, so a helper that appears or goes away while the application runs is
  // noticed.
  const isUsable = () => deps.isEnabled && helper.exists();

  /** A helper that gives no clear answer fails: the languages may work all the same. */
  async function status(from: unknown, to: unknown): Promise<SystemMtStatus> {
    if (!isUsable() || !isLanguageTag(from) || !isLanguageTag(to)) return 'unsupported';
    const record = await helper.ask(['translate-status', from, to], STATUS_TIMEOUT_MS);
    if (isRecord(record) && isOneOf(STATUSES, record.status)) return record.status;
    throw new Error('小帮手没回状态');
  }

  async function translate(texts: unknown, from: unknown, to: unknown) {
    if (!isUsable()) throw new Error('这台电脑用不了 Apple 翻译');
    if (!isTextList(texts) || !isLanguageTag(from) || !isLanguageTag(to)) {
      throw new Error('参数不对');
    }
    // The texts go through standard input, which has no length limit like that of command
    // arguments.
    const input = JSON.stringify(texts);
    const record = await helper.ask(['translate', from, to], TRANSLATE_TIMEOUT_MS, input);
    // An answer that is no record leaves all three undefined, and so ends in the general error
    // below.
    const { ok, texts: translated, error } = isRecord(record) ? record : {};
    // The result is a bare list, so texts and translations belong together by position alone. Two
    // texts with one translation fail as a whole.
    if (ok === true && Array.isArray(translated) && translated.length === texts.length) {
      return translated.map(String);
    }
    throw new Error(typeof error === 'string' && error ? error : 'Apple 翻译没翻出来');
  }

  async function guide(question: SystemMtGuide | null): Promise<boolean> {
    if (!question) return false;
    const { title: message, detail, ok, cancel } = question;
    if (!(await deps.ask({ message, detail, buttons: [ok, cancel] }))) return false;
    await deps.openExternal(LANGUAGE_SETTINGS).catch((error) => {
      console.warn('[Tessaline] 系统设置没打开：', error);
    });
    // True means that the user agreed, even if the settings didn't open: that failure is just
    // logged.
    return true;
  }

  answerCall(ipc, channels.status, { read: asTheyCame }, ([from, to]) => status(from, to));
  answerCall(ipc, channels.translate, { read: asTheyCame }, ([texts, from, to]) =>
    translate(texts, from, to),
  );
  answerCall(ipc, channels.guide, { read: asTheyCame }, ([question]) => guide(readGuide(question)));
}

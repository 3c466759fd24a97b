/*
 * Connects the recording store to the page's calls and keeps it free of expired takes. On start it
 * builds the store, registers the handlers and cleans once, then again every hour until `close`
 * stops the timer. Arguments from the page are checked before they reach the store. Microphone
 * questions go to the system on macOS and are answered with a plain yes elsewhere.
 */
import { join } from 'node:path';
import { ipcMain, shell, systemPreferences } from 'electron';
import { shadow as channels } from '../../src/bridge/channels/shadow';
import { isRecord } from '../../src/outsideData/checks';
import { messageOf } from '../../src/outsideData/messageOf';
import { SETTINGS } from '../../src/settings/allDefaults';
import { answerCall, createAnswer, type HostIpc } from '../bridge/hostChannels';
import type { KvStore } from '../data/kv';
import type { HostFamily } from '../host';
import { isTakeKey } from './expiredRecordings';
import { createShadowStore, type ShadowStore } from './recordingStore';

/**
 * The limit is inclusive: exactly 10,485,760 bytes still pass.
 */
const LARGEST_RECORDING_BYTES = 10 * 1024 * 1024;
const CLEAN_EVERY_MS = 3600 * 1000;

const MIC_SETTINGS = {
  win32: 'ms-settings:privacy-microphone',
  other: 'x-apple.systempreferences:com.apple.preference.security?Privacy_Microphone',
};

/**
 * Read anew for each save and clean, so a changed setting counts without a restart. Settings that
 * are no record, or a value that `read` does not accept, lead to the default.
 */
function keepDaysOf(kv: KvStore): number {
  const { settings } = kv.get('local', ['settings']);
  const { fallback, read } = SETTINGS.shadowKeepDays;
  return (isRecord(settings) ? read(settings.shadowKeepDays) : undefined) ?? fallback;
}

type Save = [
  key: string,
  sentence: string,
  bytes: Uint8Array,
  durationMs: number,
  levels?: number[],
];

/** An older form leaves the sentence out. */
function readSave(args: readonly unknown[]): Save | null {
  // The place of the bytes tells the forms apart: `[key, bytes, 900]` becomes `[key, key, bytes,
  // 900]`. The store then leaves out a sentence that equals its key.
  const [key, sentence, bytes, durationMs, levels] =
    args[1] instanceof Uint8Array ? [args[0], args[0], args[1], args[2]] : args;
  const isFit =
    isTakeKey(key) &&
    isTakeKey(sentence) &&
    bytes instanceof Uint8Array &&
    bytes.length <= LARGEST_RECORDING_BYTES &&
    Number.isFinite(durationMs);
  // The levels are cast but not checked here; the store passes them through `readLevels`, which
  // takes an unknown value.
  return isFit ? [key, sentence, bytes, durationMs as number, levels as number[]] : null;
}

interface Microphone {
  status(): string;
  ask(): Promise<boolean>;
}

interface ShadowDeps {
  readonly store: ShadowStore;
  /** Only where the system asks for the application as a whole. */
  readonly microphone?: Microphone;
  readonly openMicSettings: () => Promise<void>;
  readonly ipc?: HostIpc;
}

function registerShadow(deps: ShadowDeps): void {
  const { store, microphone, openMicSettings, ipc = ipcMain } = deps;
  // An argument that `isTakeKey` refuses is replaced, and the call goes on; `save` answers with
  // its malformed text instead.
  const readText = ([text]: readonly unknown[]): [string] => [isTakeKey(text) ? text : ''];

  const answer = createAnswer(ipc);
  answerCall(
    ipc,
    channels.save,
    { read: readSave, malformed: 'shadow: 录音不对' },
    ([key, sentence, bytes, durationMs, levels]) =>
      store.save(key, bytes, durationMs, sentence, levels),
  );
  answerCall(ipc, channels.list, { read: readText }, ([sentence]) => store.takesOf(sentence));
  answerCall(ipc, channels.load, { read: readText }, ([key]) => store.load(key));
  answer(channels.clean, [], store.clean);
  answer(channels.mic, [], async () => {
    const status = microphone?.status() ?? 'granted';
    // The system is asked only while the user has not decided. Any other status than `granted`
    // counts as denied without a prompt.
    const isGranted =
      status === 'granted' || (status === 'not-determined' && (await microphone?.ask()));
    return isGranted ? 'granted' : 'denied';
  });
  answer(channels.micSettings, [], openMicSettings);
}

export const recordings: HostFamily = {
  name: 'recordings',
  start({ kv, scopes, platform, mode, env, log }) {
    const store = createShadowStore(join(scopes.dir, 'shadow'), () => keepDaysOf(kv));
    // A development run can switch the question off. Without `microphone`, the handler answers
    // `granted`.
    const asksSystem = platform === 'darwin' && !(mode.dev && env.TESSALINE_FAKE_MIC === '1');
    registerShadow({
      store,
      ...(asksSystem && {
        microphone: {
          status: () => systemPreferences.getMediaAccessStatus('microphone'),
          ask: () => systemPreferences.askForMediaAccess('microphone'),
        },
      }),
      openMicSettings: () =>
        shell.openExternal(platform === 'win32' ? MIC_SETTINGS.win32 : MIC_SETTINGS.other),
    });
    // A failure is logged and goes no further, so the next hour simply tries again.
    const clean = () =>
      void store.clean().catch((error) => log(`[跟读] 清过期录音失败：${messageOf(error)}`));
    // The interval first fires after an hour, so the first clean is called directly.
    clean();
    const timer = setInterval(clean, CLEAN_EVERY_MS);
    // The timer alone must not keep the process alive.
    timer.unref();
    return { close: () => clearInterval(timer) };
  },
};

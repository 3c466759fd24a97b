import { safeStorage } from 'electron';
import { vault as channels } from '../../src/bridge/channels/vault';
import { createAnswer, type HostIpc } from '../bridge/hostChannels';
import type { KvStore } from '../data/kv';
import type { ChannelSender } from '../guards/ipcGuard';

/** The operating system's credential encryption. */
export interface Cipher {
  isAvailable(): Promise<boolean>;
  encrypt(text: string): Promise<Uint8Array>;
  decrypt(bytes: Uint8Array): Promise<string>;
}

export const systemCipher: Cipher = {
  isAvailable: () => safeStorage.isAsyncEncryptionAvailable(),
  encrypt: (text) => safeStorage.encryptStringAsync(text),
  decrypt: async (bytes) => (await safeStorage.decryptStringAsync(Buffer.from(bytes))).result,
};

/** The background page's secrets by name, never stored unencrypted. */
export interface SecureStore {
  /** Null when there is none, or when it cannot be read (now). */
  get(name: string): Promise<unknown>;
  /** Null deletes, which needs no encryption. */
  set(name: string, value: unknown): Promise<void>;
  /** Whether there is an entry that cannot be read (now). */
  isLocked(name: string): Promise<boolean>;
}

const AREA = 'main';

export const keyOf = (name: string) => `vault:${name}`;

const validName = (name: unknown): name is string =>
  typeof name === 'string' && /^[A-Za-z0-9_-]{1,64}$/.test(name);

export function createSecureStore(
  kv: KvStore,
  cipher: Cipher,
  onCipherFailed: () => void,
): SecureStore {
  let calls = 0;
  /** The latest call of each name that has reached the store. */
  const reached = new Map<string, number>();

  async function encrypt(value: unknown): Promise<string> {
    if (!(await cipher.isAvailable())) throw new Error('系统钥匙串不可用，没法安全保存');
    return Buffer.from(await cipher.encrypt(JSON.stringify(value))).toString('base64');
  }

  /** Undefined when there is an entry that cannot be read. */
  async function read(name: string): Promise<unknown> {
    const stored = kv.get(AREA, [keyOf(name)])[keyOf(name)];
    if (typeof stored !== 'string') return null;
    try {
      if (!(await cipher.isAvailable())) throw new Error('No encryption');
      return JSON.parse(await cipher.decrypt(Buffer.from(stored, 'base64')));
    } catch (error) {
      console.warn(`[Tessaline] 读不出加密记录 ${name}：`, error);
      return undefined;
    }
  }

  return {
    get: async (name) => (await read(name)) ?? null,
    isLocked: async (name) => (await read(name)) === undefined,
    async set(name, value) {
      const call = ++calls;
      if (value === null || value === undefined) {
        kv.remove(AREA, [keyOf(name)]);
        reached.set(name, call);
        return;
      }
      try {
        const text = await encrypt(value);
        // Encrypting takes its time: a later write, or a deletion, may have come first.
        if (call < (reached.get(name) ?? 0)) return;
        kv.set(AREA, { [keyOf(name)]: text });
        reached.set(name, call);
      } catch (error) {
        onCipherFailed();
        throw error;
      }
    },
  };
}

export function registerVaultIpc(
  ipc: HostIpc,
  store: SecureStore,
  isBackground: (sender: ChannelSender) => boolean,
): void {
  const refusal = 'vault: 来源不受信任或请求格式不对';
  const answer = createAnswer(ipc, {
    accepts: isBackground,
    untrusted: refusal,
    malformed: refusal,
  });
  answer(channels.get, [validName], store.get);
  answer(channels.isLocked, [validName], store.isLocked);
  answer(channels.set, [validName, (value): value is unknown => true], store.set);
}

/*
 * Keeps the translation configuration in the vault and tells the pages its state through
 * `publishStatus`. Each read takes the stored entry afresh and normalizes it. Changes, the on/off
 * switch included, go through `save`, which runs in a serial queue because it reads, merges and
 * writes back. Only `via`, the provider that stands in for the chosen one, lives in memory, and a
 * save clears it.
 */
import { isRecord } from '../../../src/outsideData/checks';
import { createSerialQueue } from '../../../src/state/serialQueue';
import {
  isKeyedProvider,
  normalizeTranslateConfig,
  type ProviderId,
  providerBaseUrl,
  providerHostPattern,
  TRANSLATE_PROVIDERS,
  type TranslateConfig,
  type TranslateConfigView,
  type TranslatePatch,
  type TranslateStatus,
  viewOfTranslateConfig,
} from '../../../src/translation';
import type { TranslateVault } from './translateVault';

/** Who translates, and what the pages know about that. */
export interface Configuration {
  read(): Promise<TranslateConfig>;
  view(): Promise<TranslateConfigView>;
  save(patch: TranslatePatch): Promise<TranslateConfigView>;
  /** `needsPage`: the provider must be set up first. */
  toggle(on: boolean): Promise<{ readonly enabled: boolean } | { readonly needsPage: true }>;
  /** Tells the pages the present state. */
  publish(): Promise<void>;
  /** Who has just translated, maybe in place of the chosen provider. */
  noteServedBy(provider: ProviderId, chosen: ProviderId): void;
  /** Whether this page may ask the provider's host. */
  isPermitted(config: TranslateConfig): Promise<boolean>;
}

export interface ConfigurationDeps {
  readonly vault: TranslateVault;
  /** Whether the page may ask the hosts of a pattern. */
  readonly hasPermission: (pattern: string) => Promise<boolean>;
  readonly publishStatus: (status: TranslateStatus) => Promise<void>;
}

type Deps = ConfigurationDeps & {
  /** What failed may work now. */
  readonly onSaved: () => void;
};

/** Keys by the host that each was given for. */
type Keys = Readonly<Record<string, string>>;

/**
 * The origin leaves out the path, so another path on the same host keeps its key. Providers
 * without a key, and addresses that can't be parsed, give an empty string.
 */
const hostOf = (config: TranslateConfig): string =>
  (isKeyedProvider(config.provider) && URL.parse(providerBaseUrl(config))?.origin) || '';

/** Earlier releases kept one key only, which belongs to the service that is stored with it. */
function readKeys(stored: unknown): Keys {
  const config = normalizeTranslateConfig(stored);
  const keys = isRecord(stored) && isRecord(stored.keys) ? Object.entries(stored.keys) : [];
  const known = keys.filter((entry): entry is [string, string] => typeof entry[1] === 'string');
  // The current key comes last, so it wins over an entry in `keys` for the same host.
  return Object.fromEntries([...known, [hostOf(config), config.apiKey]]);
}

export function createConfiguration({
  vault,
  hasPermission,
  publishStatus,
  onSaved,
}: Deps): Configuration {
  const inTurn = createSerialQueue();
  let via: ProviderId | undefined;

  const read = async () => normalizeTranslateConfig(await vault.get());

  async function publish() {
    const { enabled, provider, model } = await read();
    const { literal } = TRANSLATE_PROVIDERS[provider];
    await publishStatus({ enabled, provider, model, literal, ...(via && { via }) });
  }
  // For callers whose own work is already done: a status that can't be published must not make a
  // finished save fail.
  const publishQuietly = () => publish().catch(() => undefined);

  async function isPermitted(config: TranslateConfig) {
    const pattern = providerHostPattern(config);
    return pattern !== null && hasPermission(pattern);
  }

  const save = (patch: TranslatePatch) =>
    inTurn(async () => {
      // Read inside the queue: two saves that started from the same entry would lose the changes
      // of the first.
      const raw = await vault.get();
      const stored = normalizeTranslateConfig(raw);
      const { provider = stored.provider, apiKey, ...rest } = patch;
      // Another provider brings its own default model, but a model in the patch still wins,
      // because `rest` is spread later.
      const model =
        provider === stored.provider ? stored.model : TRANSLATE_PROVIDERS[provider].model;
      const wanted = { ...stored, provider, model, ...rest };
      // Taken after the patch is applied, so a new key is filed under the host that it will be
      // sent to.
      const host = hostOf(normalizeTranslateConfig(wanted));
      const keys = { ...readKeys(raw) };
      // Null forgets the keys of both the old and the new host. A missing or blank key changes
      // nothing, so returning to an earlier host finds its key again.
      if (apiKey === null) keys[hostOf(stored)] = keys[host] = '';
      else if (apiKey?.trim()) keys[host] = apiKey.trim();
      const config = normalizeTranslateConfig({ ...wanted, apiKey: keys[host] });
      // The active key is stored as `apiKey` already; `keys` holds the other hosts, without empty
      // entries.
      const others = Object.entries(keys).filter(([of, key]) => of && key && of !== host);
      await vault.set({ ...config, keys: Object.fromEntries(others) });
      via = undefined;
      onSaved();
      await publishQuietly();
      return viewOfTranslateConfig(config);
    });

  async function isReady() {
    // Tries the switch without storing it: `enabled` has to survive normalizing.
    const wanted = normalizeTranslateConfig({ ...(await read()), enabled: true });
    return wanted.enabled && (!isKeyedProvider(wanted.provider) || (await isPermitted(wanted)));
  }

  return {
    read,
    view: async () => viewOfTranslateConfig(await read()),
    save,
    async toggle(on) {
      if (on && !(await isReady())) return { needsPage: true };
      const { enabled } = await save({ enabled: on });
      return { enabled };
    },
    publish,
    noteServedBy(provider, chosen) {
      // With "deepseek" chosen and "apple" answering, `via` becomes "apple"; once "deepseek"
      // answers again it is undefined. Pages hear of changes only.
      const next = provider === chosen ? undefined : provider;
      if (next === via) return;
      via = next;
      void publishQuietly();
    },
    isPermitted,
  };
}

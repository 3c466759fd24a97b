import { LANG_PACKS } from '../../../src/settings/languagesToStudy';
import { baseLang } from '../lines';

export type AsrPlatform = 'mac' | 'windows';

/** The recognisers that a platform brings along. */
export type EngineKind = 'sensevoice' | 'parakeet' | 'parakeetJa' | 'parakeetZh' | 'granite';

export const asrPlatformOf = (platform: NodeJS.Platform): AsrPlatform =>
  platform === 'darwin' ? 'mac' : 'windows';

/** The model that is noted with a transcript. */
export const FLUID_MODEL: Readonly<Record<EngineKind, string>> = {
  sensevoice: 'sensevoice-small',
  parakeet: 'parakeet-ultra',
  parakeetJa: 'parakeet-tdt_ctc-0.6b-ja',
  parakeetZh: 'parakeet-ctc-0.6b-zh-cn',
  granite: 'granite-speech-5.0-470m-turboctc',
};

/** About how much a model takes where its recogniser doesn't tell. */
export const FLUID_BYTES: Readonly<Record<EngineKind, number>> = {
  sensevoice: 470_000_000,
  parakeet: 640_000_000,
  parakeetJa: 620_000_000,
  parakeetZh: 610_000_000,
  granite: 660_000_000,
};

const PARAKEET = new Set(['en', 'fr', 'es', 'de', 'it', 'pt', 'nl', 'ru', 'sv']);
const MAC_ENGINES: Readonly<Record<string, EngineKind>> = {
  ja: 'granite',
  zh: 'parakeetZh',
  ko: 'sensevoice',
};

/** Nothing for a language that no recogniser on this machine knows well. */
export function localEngineOf(lang: string, platform: AsrPlatform): EngineKind | undefined {
  const base = baseLang(lang);
  if (PARAKEET.has(base)) return 'parakeet';
  const own = MAC_ENGINES[base];
  return own && platform === 'windows' ? 'sensevoice' : own;
}

const enginesInUse = (platform: AsrPlatform): ReadonlySet<EngineKind> =>
  new Set(LANG_PACKS.flatMap(({ id }) => localEngineOf(id, platform) ?? []));

export function unusedEngines(
  platform: AsrPlatform,
  installed: readonly EngineKind[] = Object.keys(FLUID_MODEL) as EngineKind[],
): EngineKind[] {
  const used = enginesInUse(platform);
  return installed.filter((kind) => !used.has(kind));
}

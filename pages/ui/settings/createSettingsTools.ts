/*
 * Builds the tools that the settings rows work with. The application's settings and the reader's
 * transcription settings each become a patched value, which shows a change at once and stores it a
 * little later. Failed background writes of both go to `onFailed`, and both are flushed when the
 * page is hidden.
 */
import type { Bridge } from '../../../src/bridge/channels';
import type { Settings, TranscribeSettings } from '../../../src/settings/allDefaults';
import { readTranscribeSettings } from '../../../src/settings/readSettings';
import { createObservable, type Observable } from '../../../src/state/observable';
import { createPatchedValue } from './patchedValue';
import { NOT_SAVED } from './settingsErrors';
import type { SettingsTools } from './settingsTools';

interface SettingsToolsDeps extends Omit<SettingsTools, 'settings' | 'transcribing'> {
  /** Null until they were read. */
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: (change: Partial<Settings>) => Promise<unknown>;
  /** Shows the learner a text; null takes it away. */
  readonly tell: (text: string | null) => void;
}

export function createSettingsTools({
  settings: stored,
  saveSettings,
  tell,
  ...tools
}: SettingsToolsDeps): SettingsTools {
  // Lets a good save take away the failure text only after a failure, so ordinary saves don't
  // clear whatever `tell` shows.
  let hasFailed = false;
  function onFailed(error: unknown) {
    console.error('[Tessaline] 设置没存上：', error);
    hasFailed = true;
    tell(NOT_SAVED);
  }
  /** The next try went well. */
  function onStored() {
    if (hasFailed) tell(null);
    hasFailed = false;
  }
  const store = (change: Partial<Settings>) => saveSettings(change).then(onStored);
  const settings = createPatchedValue({ stored, store, onFailed });
  const transcribing = createTranscribing(tools.bridge.reader, onFailed);
  // Writes are throttled, so a change made just before the page goes would otherwise still be
  // waiting.
  for (const value of [settings, transcribing]) addEventListener('pagehide', value.flush);
  return { ...tools, settings, transcribing };
}

function createTranscribing(
  reader: Pick<Bridge['reader'], 'setting' | 'saveSetting' | 'onChanged'>,
  onFailed: (error: unknown) => void,
) {
  const stored = createObservable<TranscribeSettings | null>(null);
  const load = async () => stored.set(readTranscribeSettings(await reader.setting('desktop')));
  const follow = () => load().catch((error) => console.warn('[Tessaline] 转写设置读不到：', error));
  void follow();
  reader.onChanged(follow); // another machine may have sent new ones
  return createPatchedValue({
    stored,
    // Reads the record back before it settles: the patched value then drops its own copy of the
    // change and would show the old value if `stored` lacked the new one.
    async store(change) {
      await reader.saveSetting('desktop', change);
      await load();
    },
    onFailed,
  });
}

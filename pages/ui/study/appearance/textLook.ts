import type { AppearanceSettings, Settings } from '../../../../src/settings/allDefaults';
import type { Observable } from '../../../../src/state/observable';

/** What the learner changes of the way texts look. */
export interface TextLook {
  readonly appearance: Observable<AppearanceSettings> & {
    set(change: Partial<AppearanceSettings>): void;
  };
  /** Null until they were read. */
  readonly settings: Observable<Settings | null> & { save(change: Partial<Settings>): void };
  /** Has a machine translate lines that have no translation, or no longer. */
  readonly switchTranslation: (isOn: boolean) => void;
}

import { followValue } from '../state/followValue';
import { createObservable } from '../state/observable';
import { DEFAULT_SETTINGS } from './allDefaults';
import type { StudyLang } from './languagesToStudy';
import { loadSettings, type SettingsStore, watchSettings } from './settingsStore';

export interface StudyLangStore {
  /** The language in force: the override, or else the setting. */
  currentStudyLang(): StudyLang;
  /** The setting as last read. */
  studyLangSetting(): StudyLang;
  studyLangOverride(): StudyLang | null;
  /** While material in another language is on the screen. One store alone sets it, for all kinds. */
  setStudyLangOverride(lang: StudyLang | null): void;
  /** Each returns its undo. */
  onStudyLangChange(listener: () => void): () => void;
  /** Hears the setting, also while an override hides it. */
  onStudyLangSetting(listener: () => void): () => void;
  onStudyLangOverride(listener: () => void): () => void;
}

/** Reads the settings at the first use and follows them for the life of the page. */
export function createStudyLangStore(
  settings: Pick<SettingsStore, 'loadSettings' | 'watchSettings'>,
): StudyLangStore {
  const setting = createObservable(DEFAULT_SETTINGS.studyLang);
  const override = createObservable<StudyLang | null>(null);
  const inForce = createObservable(setting.get());
  const current = () => override.get() ?? setting.get();

  function keep({ studyLang }: { readonly studyLang: StudyLang }) {
    setting.set(studyLang);
    inForce.set(current());
  }

  let isFollowing = false;
  function follow() {
    if (isFollowing) return;
    isFollowing = true;
    followValue({ load: settings.loadSettings, watch: settings.watchSettings }, keep);
  }

  const following =
    <Args extends readonly unknown[], Result>(run: (...args: Args) => Result) =>
    (...args: Args) => {
      follow();
      return run(...args);
    };

  return {
    currentStudyLang: following(current),
    studyLangSetting: following(setting.get),
    studyLangOverride: following(override.get),
    setStudyLangOverride: following((lang) => {
      override.set(lang);
      inForce.set(current());
    }),
    onStudyLangChange: following(inForce.subscribe),
    onStudyLangSetting: following(setting.subscribe),
    onStudyLangOverride: following(override.subscribe),
  };
}

/** The application page's one store. */
export const {
  currentStudyLang,
  studyLangSetting,
  studyLangOverride,
  setStudyLangOverride,
  onStudyLangChange,
  onStudyLangSetting,
  onStudyLangOverride,
} = createStudyLangStore({ loadSettings, watchSettings });

import type { StoredItem } from '../../../../src/reader/records';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/allDefaults';
import {
  LANG_PACKS,
  normalizeLangCode,
  type StudyLang,
} from '../../../../src/settings/languagesToStudy';
import { ownLanguageLast } from '../../../../src/settings/languagesToTranslateInto';
import type { Observable } from '../../../../src/state/observable';
import {
  feedLangScope,
  fileLangScope,
  getLangChoiceState,
  readLangChoice,
  resolveLangChoice,
  subscribeLangChoice,
} from '../../stores/chosenCaptions';
import { materialLangs } from '../../stores/materialLangs';
import type { OpenedMedia } from '../openedFolders';
import type { SavedLook } from './playerState';

/** The best one first. */
export type WantedLanguages = readonly [StudyLang, ...StudyLang[]];

/** Decides in which language the film that plays is studied, as far as it has such lines. */
export interface FilmLanguage {
  /** Reads what the learner chose for a film that is opened. */
  open(film: OpenedMedia): Promise<void>;
  wanted(): WantedLanguages;
  /** The same for a film that isn't open. */
  wantedFor(film: OpenedMedia): Promise<WantedLanguages>;
  /** The film is studied in this one, unless it has no lines in any that is wanted. */
  use(lang: StudyLang, hasLines: boolean): void;
  /** Hears when others may be wanted. */
  subscribe(listener: () => void): () => void;
  /** No film is open any more. */
  close(): void;
}

const isLang = (lang: StudyLang | null | undefined): lang is StudyLang => Boolean(lang);

export function createFilmLanguage({
  settings,
  look,
  itemOf,
  isStudied,
  isChosenHere,
}: {
  readonly settings: Observable<Pick<Settings, 'studyLang' | 'nativeLang'> | null>;
  /** A saved line is shown in its own language. */
  readonly look: Observable<SavedLook | null>;
  /** The episode of a subscription that the film is, if any. */
  itemOf(): Pick<StoredItem, 'key' | 'sourceKey' | 'sourceTitle' | 'language'> | null;
  /** The learner has the film before them. */
  isStudied(): boolean;
  /** It is they who change the settings, and no other machine. */
  isChosenHere(): boolean;
}): FilmLanguage {
  const listeners = new Set<() => void>();
  const settingsNow = () => settings.get() ?? DEFAULT_SETTINGS;
  let openId: string | null = null;
  /** The line of this film that the learner looks at. */
  const lookNow = () => (look.get()?.episodeId === openId ? look.get() : null);
  /** What it was studied in so far: a film stays as it is while something else is studied. */
  let kept: StudyLang | null = null;
  /** Another machine sent another language while the film was studied in this one. */
  let held: StudyLang | null = null;

  function tell() {
    for (const listener of [...listeners]) listener();
  }

  function wanted(): WantedLanguages {
    const { studyLang, nativeLang } = settingsNow();
    const all = [
      lookNow()?.lang,
      normalizeLangCode(itemOf()?.language),
      held,
      studyLang,
      normalizeLangCode(getLangChoiceState().remembered?.lang),
      kept,
      // Whoever saved a line of it has studied it in one of them.
      ...(lookNow()
        ? ownLanguageLast(
            LANG_PACKS.map(({ id }) => id),
            nativeLang,
          )
        : []),
    ];
    const [best = studyLang, ...others] = new Set(all.filter(isLang));
    return [best, ...others];
  }

  let before = settingsNow();
  settings.subscribe(() => {
    const now = settingsNow();
    const isOther = now.studyLang !== before.studyLang;
    const isSame = !isOther && now.nativeLang === before.nativeLang;
    before = now;
    if (isSame) return;
    if (isOther) {
      if (isStudied() && isChosenHere()) kept = null;
      held = isStudied() ? kept : null;
    }
    tell();
  });
  look.subscribe(tell);
  subscribeLangChoice(() => {
    kept = null;
    held = null;
    tell();
  });

  return {
    async open({ id, file }) {
      openId = id;
      kept = null;
      held = null;
      const item = itemOf();
      await resolveLangChoice(
        item
          ? feedLangScope(item.key, item.sourceKey, item.sourceTitle)
          : fileLangScope(file.handle.path),
      );
    },
    wanted,
    async wantedFor({ file }) {
      const { studyLang } = settingsNow();
      const choice = await readLangChoice(fileLangScope(file.handle.path)).catch(() => null);
      const chosen = normalizeLangCode(choice?.lang);
      return chosen ? [studyLang, chosen] : [studyLang];
    },
    use(lang, hasLines) {
      if (hasLines && !(lookNow() && kept)) kept = lang;
      materialLangs.local.set(lang);
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    close() {
      openId = null;
      materialLangs.local.set(null);
    },
  };
}

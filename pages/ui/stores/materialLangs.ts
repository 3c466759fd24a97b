// Films, videos and texts can be open side by side, each in a language of its own. What is on the
// screen decides which of them is in force.
import type { StudyLang } from '../../../src/settings/languagesToStudy';
import { setStudyLangOverride } from '../../../src/settings/studyLang';
import { createObservable } from '../../../src/state/observable';

/** The kinds of study sessions. One of them runs at any time. */
export type SessionKind = 'local' | 'youtube' | 'article';

const langOfMaterial = () => createObservable<StudyLang | null>(null);

/**
 * What each kind is studied in. The room that opens the material sets it; null leaves it to the
 * settings.
 */
export const materialLangs = {
  local: langOfMaterial(),
  youtube: langOfMaterial(),
  article: langOfMaterial(),
} satisfies Record<SessionKind, unknown>;

let shown: SessionKind | null = null;

const follow = () => setStudyLangOverride(shown && materialLangs[shown].get());
for (const lang of Object.values(materialLangs)) lang.subscribe(follow);

/** Null where nothing is on the screen that could be studied. */
export function showMaterial(kind: SessionKind | null): void {
  shown = kind;
  follow();
}

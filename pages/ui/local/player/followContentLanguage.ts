import type { StoredItem } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/langPacks';
import { setStudyLangOverride } from '../../../../src/settings/studyLang';
import type { Navigation } from '../../frame';
import { feedLangScope, fileLangScope, resolveLangChoice } from '../../stores/langChoice';
import type { LocalSession } from './localSession';

/** The language that the learner chose for it, else the subscription's own. */
const languageOfItem = ({ key, sourceKey, sourceTitle, language }: StoredItem) =>
  resolveLangChoice(feedLangScope(key, sourceKey, sourceTitle), normalizeLangCode(language));

/**
 * Studies each film in the language that the learner chose for it, if any. Something else may have
 * been studied since, so `again` is called when the film comes back.
 */
export function followContentLanguage(
  session: LocalSession,
  /** The episode of a subscription that the film is, if any. */
  itemOf: () => StoredItem | null,
  navigation: Pick<Navigation, 'get' | 'subscribe'>,
): { again(): void } {
  let shown: string | null | undefined = null;

  /** Articles and videos of the site have a language of their own. */
  function isStudyingElse(): boolean {
    const { media, session: kind = 'local' } = navigation.get().page;
    return media !== undefined && kind !== 'local';
  }

  function currentPath(): string | null {
    const id = session.currentEpisodeId();
    const media = session.source()?.episodes.find((episode) => episode.id === id);
    return media?.file.handle.path ?? null;
  }

  async function follow() {
    const path = currentPath();
    if (path === null && isStudyingElse()) {
      // Looked at again afterwards.
      shown = undefined;
      return;
    }
    if (path === shown) return;
    shown = path;
    try {
      const item = path === null ? null : itemOf();
      const lang = await (item
        ? languageOfItem(item)
        : resolveLangChoice(path === null ? null : fileLangScope(path)));
      if (path === shown) setStudyLangOverride(normalizeLangCode(lang));
    } catch (error) {
      console.warn('[Tessaline] 读不到这一集的语言：', error);
    }
  }
  session.subscribe(follow);
  navigation.subscribe(follow);
  return {
    again() {
      shown = undefined;
      void follow();
    },
  };
}

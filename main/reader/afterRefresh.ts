import type { Preparation } from '../prep';
import { ARTICLES_LOADED_AT_ONCE, type ReaderStore } from '../readerStore';
import type { Articles } from './articles/articles';
import { type SubscriptionSwitchStore, TRIED_KEPT_MS } from './subscriptions';

/** What follows each look at the feeds. No step waits for another, or stops it by failing. */
export function createAfterRefresh(deps: {
  readonly store: Pick<
    ReaderStore,
    'joinedSources' | 'expiredBrowsed' | 'prefetchKeys' | 'item' | 'saveArticle'
  >;
  readonly articles: Articles;
  readonly preparation: Pick<Preparation, 'removeLeft' | 'autoTick'>;
  readonly switches: SubscriptionSwitchStore;
  readonly removeSource: (sourceKey: string) => Promise<void>;
  readonly tellOfNew: (sourceKeys: readonly string[]) => Promise<void>;
  readonly now?: () => number;
}): () => void {
  const { store, articles, preparation, switches, removeSource, now = Date.now } = deps;

  async function forgetTried() {
    for (const key of store.expiredBrowsed(now() - TRIED_KEPT_MS)) await removeSource(key);
  }

  /** Articles whose sites were out of reach, or wanted to be left alone: others come first. */
  const late = new Set<string>();

  async function fetchNewArticles() {
    const keys = store
      .prefetchKeys(switches.keysWith('prep'), ARTICLES_LOADED_AT_ONCE + late.size)
      .sort((a, b) => Number(late.has(a)) - Number(late.has(b)))
      .slice(0, ARTICLES_LOADED_AT_ONCE);
    await Promise.all(
      keys.map(async (key) => {
        const { full, why, isForNow } = await articles.article(key);
        if (why === 'unreachable' || isForNow) late.add(key);
        // Asked for at each refresh, what a site keeps to itself would keep others from their turn.
        else if (!full && !store.item(key)?.articleText) store.saveArticle(key, '');
      }),
    );
  }

  // no-i18n: written to the log
  const steps: readonly (readonly [name: string, run: () => Promise<void> | void])[] = [
    ['清理只试听过的节目', forgetTried],
    ['合并订阅的开关', () => switches.follow(store.joinedSources())],
    ['清理换掉的节目', preparation.removeLeft],
    ['自动准备', preparation.autoTick],
    ['新内容通知', () => deps.tellOfNew(switches.keysWith('note'))],
    ['预取文章', fetchNewArticles],
  ];
  return () => {
    for (const [name, run] of steps) {
      new Promise<void>((resolve) => resolve(run())).catch((error: unknown) => {
        console.warn(`[Tessaline] 刷新后的「${name}」出错：`, error);
      });
    }
  };
}

/*
 * Takes over subscriptions from an OPML file and writes the present ones into such a file. On
 * import, each entry goes through the queue to `take`, which ends in exactly one list of the
 * report or throws, and a throw puts the entry under `failed`. Progress is told after each entry,
 * and the report is put together once all are done.
 */
import type { ImportReport } from '../../../src/reader/records';
import { typedUrl } from '../../../src/reader/typedAddress';
import { siteOf } from '../../network';
import type { ServiceParts } from './serviceParts';
import { onlyThere } from './servicesWithoutFeeds';
import type { ShowKeys } from './subscribedAlready';
import type { Subscribing } from './subscribing';
import { readOpml, writeOpml } from './subscriptionLists';
import { SourcesFull } from './tooManySubscriptions';

type ListName = Exclude<keyof ImportReport, 'total'>;
/**
 * A pair of a list's name and a value that fits this very list, so that a mismatched pair does not
 * compile.
 */
type Entry = { readonly [List in ListName]: readonly [List, ImportReport[List][number]] }[ListName];

export function createImporting(
  parts: Pick<
    ServiceParts,
    'locator' | 'jobs' | 'otherLanguageOf' | 'icons' | 'queue' | 'store' | 'now' | 'changed'
  > &
    Pick<ShowKeys, 'subscribedKeyOf'> & {
      readonly admit: Subscribing['admit'];
      readonly onImport: (progress: { readonly done: number; readonly total: number }) => void;
    },
) {
  const { locator, jobs, otherLanguageOf, subscribedKeyOf, icons, queue, store, now } = parts;

  /** What becomes of one subscription of the file. */
  async function take({
    title,
    url,
  }: {
    readonly title: string;
    readonly url: string;
  }): Promise<Entry> {
    // Comes first, because it needs no request. The feed was never read here, so the title is the
    // file's own.
    const closed = onlyThere(url);
    if (closed) return ['blocked', { title, why: closed }];
    const address = typedUrl(url);
    // An address that `typedUrl` can't use leaves `hit` empty, and the entry fails like one
    // without a feed.
    const hit = address && (await locator.locate(address, jobs));
    if (!hit) throw new Error('没有订阅源');
    const { feed } = hit;
    // Asked before the language, so that a show already subscribed to counts as existing whatever
    // language it is in.
    if (await subscribedKeyOf(hit)) return ['existed', feed.title];
    const language = await otherLanguageOf(feed, jobs);
    // A show in another language isn't subscribed to; the report carries its address instead.
    if (language) return ['other', { title: feed.title, url: hit.url, language }];
    try {
      // `isNew` is needed besides the check above: another entry for the same feed may have been
      // admitted in the meantime.
      const { key, isNew } = await parts.admit(hit);
      // The list may name one feed by two addresses.
      if (!isNew) return ['existed', feed.title];
      await icons.fillIcon(key);
    } catch (error) {
      // A full list is an expected outcome with its own reason in the report; any other error goes
      // on to the caller and counts as failed.
      if (!(error instanceof SourcesFull)) throw error;
      return ['blocked', { title: feed.title, why: `订阅已满（${error.limit} 个）` }];
    }
    return ['added', { title: feed.title, imageUrl: feed.imageUrl ?? null }];
  }

  return {
    /** Subscribes to what an OPML file lists, in the language studied. */
    async importOpml(text: string): Promise<ImportReport> {
      const entries = readOpml(text);
      const total = entries.length;
      let done = 0;
      // Tells the total before the first entry is done, so three entries report 0, 1, 2 and 3 of
      // 3.
      parts.onImport({ done, total });
      const results: Entry[] = [];
      const takeOne = async (entry: (typeof entries)[number]) => {
        const { title, url } = entry;
        // Caught for each entry, because one rejection would end the `Promise.all` early and the
        // report would be lost.
        const result = await take(entry).catch((error: unknown): Entry => {
          console.warn('[Tessaline] 导入失败：', siteOf(url), String(error));
          return ['failed', { title, url }];
        });
        // Entries come in as they finish, so the report's lists need not follow the order of the
        // file.
        results.push(result);
        done += 1;
        parts.onImport({ done, total });
      };
      await Promise.all(entries.map((entry) => queue(() => takeOne(entry))));
      // Told once for the whole import instead of for each show.
      parts.changed();
      // The cast is needed because comparing the names does not narrow the type of the value
      // beside them.
      const listOf = <List extends ListName>(list: List) =>
        results.flatMap(([name, value]) => (name === list ? [value] : [])) as ImportReport[List];
      return {
        total,
        added: listOf('added'),
        existed: listOf('existed'),
        blocked: listOf('blocked'),
        failed: listOf('failed'),
        // By address: a list may name one feed twice.
        other: [...new Map(listOf('other').map((show) => [show.url, show])).values()],
      };
    },

    exportOpml(): { readonly xml: string; readonly count: number } {
      const sources = store.sources();
      const feeds = sources.map(({ title, url, siteUrl }) => ({
        title,
        url,
        ...(siteUrl && { siteUrl }),
      }));
      return { xml: writeOpml(feeds, now()), count: sources.length };
    },
  };
}

/*
 * Answers the channels for finding and adding sources: previews, directories of shows, cover
 * colours and lists of subscriptions. Most calls go straight to the reader service once their
 * arguments are checked. Lists come from a picked file, a file the page names, or the system's
 * podcast application, and all end in the same `importOpml`.
 */
import { readFile } from 'node:fs/promises';
import type { BaseWindow } from 'electron';
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isFlag, isRecord, isText, optional } from '../../../src/outsideData/checks';
import { isOpmlFile, OPML_EXTENSIONS } from '../../../src/reader/opmlFiles';
import type { ImportReport } from '../../../src/reader/records';
import { decodeDocument } from '../../../src/textEncoding';
import type { Answer } from '../../bridge/hostChannels';
import { type FileGrants, grantedFile } from '../../files/fileAccess';
import { pickPaths } from '../../files/fileDialogs';
import type { CoverColors } from '../covers';
import { type ReaderService, writeOpml } from '../subscriptions';

const MOST_COLORS = 60;

/**
 * Two small letters: "jp" passes, "JP" is refused.
 */
const isCountry = (value: unknown): value is string =>
  typeof value === 'string' && /^[a-z]{2}$/.test(value);
/**
 * Genres come as texts of one to six digits, not as numbers: "26" passes.
 */
const isGenre = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{1,6}$/.test(value);
/** Other members are refused: they would be misspelt. */
const isPreviewOptions = (value: unknown): value is { readonly background?: boolean } =>
  isRecord(value) &&
  Object.entries(value).every(
    ([name, member]) => name === 'background' && optional(isFlag)(member),
  );
/**
 * Says nothing about the entries, in spite of its type; whoever uses the list has to filter them.
 */
const isList = (value: unknown): value is readonly string[] => Array.isArray(value);

export function answerDiscovery(
  answer: Answer,
  deps: {
    readonly service: ReaderService;
    readonly covers: CoverColors;
    readonly drawing: (address: string) => Promise<string | null>;
    readonly grants: FileGrants;
    readonly window: () => BaseWindow | null;
    /** The feeds of the system's own podcast application; null where it has none. */
    readonly systemPodcasts: () => readonly string[] | null;
    readonly syncSoon: () => void;
  },
): void {
  const { service, covers, grants, window, systemPodcasts, syncSoon } = deps;

  // The service's methods are handed over without their object, here and below, so they must work
  // without `this`.
  answer(channels.preview, [isText, optional(isPreviewOptions)], service.preview);
  answer(channels.browse, [isText], service.browse);
  answer(channels.browseMore, [isText], service.browseMore);
  answer(channels.adoptEpisode, [isText, isText], service.adoptEpisode);
  // Filtering comes before the cut, so entries that are no texts don't use up any of the 60
  // places.
  answer(channels.colors, [isList], (addresses) =>
    covers.colors(addresses.filter(isText).slice(0, MOST_COLORS)),
  );
  answer(channels.drawing, [isText], deps.drawing);
  answer(
    channels.searchShows,
    [isText, optional(isCountry), optional(isFlag), optional(isFlag)],
    service.searchShows,
  );
  answer(channels.topShows, [optional(isCountry), optional(isGenre)], service.topShows);
  answer(channels.podcastGenres, [optional(isCountry)], service.podcastGenres);

  // The file is read as bytes, which leaves finding its encoding to `decodeDocument`. A failed
  // import throws before a sync is asked for.
  async function importFile(path: string): Promise<ImportReport> {
    const report = await service.importOpml(decodeDocument(await readFile(path)));
    syncSoon();
    return report;
  }

  answer(channels.importOpml, [], async () => {
    const [path] = await pickPaths(window(), {
      properties: ['openFile'],
      filters: [{ name: 'OPML', extensions: [...OPML_EXTENSIONS] }],
    });
    return path === undefined ? null : importFile(path);
  });
  answer(channels.importOpmlFile, [isText], async (path) => {
    // From here on only the path that `grantedFile` gives back counts: its extension is checked
    // and it is the one read, not the page's own text.
    const real = await grantedFile(grants, path);
    if (!real || !isOpmlFile(real)) throw new Error('reader: 这个文件没有授权');
    return importFile(real);
  });
  answer(channels.importApple, [], async () => {
    const feeds = systemPodcasts() ?? [];
    // Only addresses are known here, so each also serves as the title. Writing them as OPML lets
    // them take the same way as a file. Without any feeds the answer is null, as it is when no
    // file is picked.
    const entries = feeds.map((url) => ({ title: url, url }));
    return feeds.length > 0 ? service.importOpml(writeOpml(entries, Date.now())) : null;
  });
}

/*
 * Joins the article reader, the place keeper and the app's frame into one room. An opener loads
 * the text and hands it to show(), which moves to the page, opens the text in the reader and tells
 * the place keeper how this visit counts. From then on an interval, 'pagehide' and leaving the
 * page call the keeper to note the place. One reader serves articles and chapters alike, so a text
 * that is opened replaces the one before.
 */
import { ARTICLE_PLACE_SAVED_EVERY_MS } from '../../../src/core/placeSavedEvery';
import { langPackOf, normalizeLangCode } from '../../../src/settings/languagesToStudy';
import { currentStudyLang } from '../../../src/settings/studyLang';
import type { AppFrame, Page, Room, Spot } from '../frame';
import { createLineSpeaker } from '../session';
import { parseBookItemKey, updateShelfLine } from '../stores/begunBooks';
import { materialLangs } from '../stores/materialLangs';
import { isDrilling, isJumping } from '../stores/study';
import { createArticleReader } from './aloud/articleReader';
import { isSavedLine } from './lineToBeginAt';
import { loadArticle, loadChapter, type OpenedText } from './openText';
import { ArticlePage } from './page/ArticlePage';
import { startArticleStudy } from './startArticleStudy';
import { createPlaceKeeper } from './whereReadingStopped';

declare module '../frame/page' {
  interface Routes {
    /** The article or the chapter that is open. */
    read: undefined;
  }
}

/** Articles, summaries and chapters of books: read, and heard with a voice of the system. */
export function articleRoom(frame: AppFrame): Room {
  const { bridge, navigation, opener, appearance, study } = frame;
  // The language goes in as functions and not as values, because this one reader outlives a single
  // text and the next may be in another language.
  const reader = createArticleReader({
    speaker: createLineSpeaker({ locale: () => langPackOf(currentStudyLang()).speechLang }),
    studyLang: currentStudyLang,
  });
  reader.canRead(); // systems load their voices once somebody asks for them
  const place = createPlaceKeeper({
    reader,
    isJumping: () => isJumping(study.store.get()),
    isBusy: () => !reader.video.paused || isDrilling(study.store.get()),
    stored: async ({ key }) => (parseBookItemKey(key) ? null : bridge.reader.item(key)),
    // An article stores a count, a chapter the index of a line: after 3 lines the item gets 3 and
    // the shelf gets 2. Math.max keeps a count of 0 from becoming -1.
    save: ({ key, lines }, read) =>
      parseBookItemKey(key)
        ? updateShelfLine(key, Math.max(0, read - 1), Date.now())
        : bridge.reader.savePosition(key, read, lines.length),
  });
  // When the page ends there is no time left to write the shelf of books.
  setInterval(place.keep, ARTICLE_PLACE_SAVED_EVERY_MS);
  addEventListener('pagehide', place.keep);
  bridge.reader.onChanged(() => {
    place.follow().catch((error) => console.warn('[Tessaline] 别处读到哪没读到：', error));
  });

  const readPage: Page<'read'> = {
    name: 'read',
    session: 'article',
    media: reader.video,
    subject: { get: () => reader.get() ?? { title: '' }, subscribe: reader.subscribe },
    // The place has to be kept before close(), which empties the reader: linesRead() would return
    // 0 afterwards.
    leave() {
      study.host.emit.stopDrill();
      place.keep();
      reader.close();
      materialLangs.article.set(null);
    },
    render: (_route, view) => (
      <ArticlePage
        reader={reader}
        {...frame.studyParts}
        {...view}
        isStyledAtFirst={() => appearance.get().articleStyle}
        onOpenPage={bridge.openPage}
        onScrolledTo={place.scrolledTo}
        onBack={navigation.back}
      />
    ),
  };

  function show({ doc, lang, isFinished = false, linesRead }: OpenedText, spot: Spot) {
    frame.player.pause();
    // Leaving the one before closes it, so this one is opened afterwards.
    navigation.go('read');
    // Set after go(), since leave() of the text before resets it to null, and before open(), which
    // asks for the study language once and writes it into the episode.
    materialLangs.article.set(normalizeLangCode(lang));
    reader.open(doc);
    if (spot.isHeard) void reader.video.play();
    const isSaved = isSavedLine(spot);
    const isChapter = parseBookItemKey(doc.key) !== null;
    // A glance at an article, or at a saved line, isn't where the learner reads, unless they go on.
    const isGlance = isSaved || (!isChapter && reader.linesRead() < doc.lines.length);
    // linesRead() above needs the text to be open already. An article of 3 lines opened at its
    // first has 1 line read and is a glance; opened at its last it has 3 and isn't, unless the
    // line was a saved one.
    place.begin({ isGlance, isLookedUp: isSaved || isFinished, linesRead });
  }

  return {
    pages: [readPage],
    media: [reader.video],
    sessions: { article: () => startArticleStudy({ host: study.host, reader, opener }) },
    openers: {
      async article({ key }, spot, signal) {
        const opened = await loadArticle(bridge.reader, key, spot);
        // A request that was given up ends silently here, before show() can pause the player and
        // change the page.
        if (signal.aborted) return null;
        if (!opened) return '这篇文章找不到了';
        show(opened, spot);
        return null;
      },
      async chapter({ key }, spot, signal) {
        // A failed load is logged and then ends in the same message as a missing book.
        const opened = await loadChapter(bridge.reader, key, spot).catch((error) => {
          console.warn('[Tessaline] 打不开这一章：', error);
          return null;
        });
        if (signal.aborted) return null;
        if (!opened) return '这本书找不到了';
        show(opened, spot);
        return null;
      },
    },
  };
}

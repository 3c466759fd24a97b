/*
 * Keeps the state of the explanation panel in one observable: the line shown, recent lines,
 * reports and the notice. A new line or episode first changes that state, then loads the episode's
 * records or uses those already there. The records feed the recent list here and the position in
 * `book`. Loads and saves finish later, so their results are matched by key with what is shown by
 * then.
 */
import { createObservable } from '../../../../src/state/observable';
import {
  type AnnotationReport,
  episodeKeyOf,
  fillRecentLines,
  isSameLine,
  RECENT_LINES_SHOWN,
} from '../../../../src/studyRecords';
import {
  addAnnotationReport,
  clearReports,
  exportReports,
  NO_REPORTS,
  readReports,
  watchReportCount,
} from '../../stores/annotationReports';
import type {
  CasualSpeechModel,
  ExplainEpisode,
  ExplainLine,
  ExplainModel,
  ExplainModelState,
  LineTarget,
} from '../../stores/study';
import { createEpisodeRecords } from './episodeRecords';
import { createExplainNoticeClosed } from './explainNoticeClosed';

const reportKeyOf: ExplainModel['reportKeyOf'] = (line, hit) => {
  const place = `${episodeKeyOf(line)}|${line.index}`;
  return hit ? `${place}|${hit.ruleId}|${hit.start}` : `${place}|missing`;
};

/** The current line, the recent ones, and what the learner says about their marks. */
export function createExplainModel(
  events: { onPlay(target: LineTarget): void },
  book: CasualSpeechModel,
): ExplainModel {
  const { get, subscribe, patch } = createObservable<ExplainModelState>({
    shown: null,
    renderId: 0,
    reported: new Set(),
    missing: 'idle',
    recent: { episodeKey: null, items: [] },
    reports: { count: 0, hint: '' },
    view: { state: 'ok' },
    noticeDismissed: null,
  });
  // Kept outside the store; `showRecent` needs its lines to fill in recent ones.
  let episode: ExplainEpisode | null = null;
  const records = createEpisodeRecords(showRecords);
  const notice = createExplainNoticeClosed((noticeDismissed) => patch({ noticeDismissed }));

  function showRecent() {
    const loaded = records.get();
    const episodeKey = loaded?.episodeKey ?? null;
    // The episode and the records change at different moments, so the lines are used only when
    // both have the same key.
    const lines = episode && episodeKeyOf(episode) === episodeKey ? episode.lines : undefined;
    // The shown line is taken out before the cut, so it does not use up one of the places in the
    // list.
    const items = fillRecentLines(loaded?.recent ?? [], lines)
      .filter((line) => !isSameLine(line, get().shown))
      .slice(0, RECENT_LINES_SHOWN);
    patch({ recent: { episodeKey, items } });
  }

  function showRecords() {
    const loaded = records.get();
    if (loaded) book.setSeen(loaded.episodeKey, loaded.seen);
    showRecent();
  }

  function follow(line: ExplainLine) {
    // This may run after a load, when another episode's records have taken over or the load has
    // failed.
    if (records.get()?.episodeKey !== episodeKeyOf(line)) return;
    // A line that is not ready does not count as played; it counts when it is set again as ready.
    if (line.state === 'ready') records.played(line);
    showRecords();
  }

  const showReports = (change: Partial<ExplainModelState['reports']>) =>
    patch({ reports: { ...get().reports, ...change } });

  function markReported(key: string, isReported: boolean) {
    // A copy, so that a state handed out earlier keeps its own set.
    const reported = new Set(get().reported);
    if (isReported) reported.add(key);
    else reported.delete(key);
    patch({ reported });
  }

  async function report(line: ExplainLine, key: string, about: Partial<AnnotationReport>) {
    const { platform, episodeId, title, index, begin, text } = line;
    // The mark appears before the save is done, and a failure below takes it back so that the
    // learner can try again.
    markReported(key, true);
    try {
      const place = { platform, episodeId, title, index, begin, text };
      // `about` comes last, so the `kind` of a wrong mark replaces `missing`.
      await addAnnotationReport({ kind: 'missing', ...place, ...about });
    } catch (error) {
      markReported(key, false);
      console.warn('[Tessaline] 标注反馈没写进存储：', error);
      // Thrown on for the caller: `reportMissing` turns it into `failed`, and `reportWrong`
      // rejects.
      throw error;
    }
  }

  async function reportMissing() {
    const { shown } = get();
    if (!shown) return;
    const key = reportKeyOf(shown, null);
    // Another line may be shown by the time of the answer.
    const show = (missing: ExplainModelState['missing']) => {
      // Compared by key, since the same line can be set again as a new object.
      const now = get().shown;
      if (now && reportKeyOf(now, null) === key) patch({ missing });
    };
    show('pending');
    await report(shown, key, {}).then(
      () => show('done'),
      () => show('failed'),
    );
  }

  readReports().then(
    ({ length }) => showReports({ count: length }),
    (error: unknown) => console.warn('[Tessaline] 读取反馈条数失败：', error),
  );
  const unwatchReports = watchReportCount((count) => showReports({ count }));

  async function withHint(work: () => Promise<string>, log: string, failure: string) {
    // Clears the last hint first, or it would stay on screen while the new work runs. Work that
    // has nothing to say returns an empty string.
    showReports({ hint: '' });
    try {
      showReports({ hint: await work() });
    } catch (error) {
      console.warn(log, error);
      showReports({ hint: failure });
    }
  }

  return {
    store: { get, subscribe },
    reportKeyOf,
    study: {
      setCurrent(shown) {
        const { renderId, reported } = get();
        const isReported = shown !== null && reported.has(reportKeyOf(shown, null));
        // `renderId` grows with each call, even for the same line. The state must hold the new
        // line before `follow`, because `showRecent` leaves out the line it finds there.
        patch({ shown, renderId: renderId + 1, missing: isReported ? 'done' : 'idle' });
        if (!shown) records.drop();
        else if (records.get()?.episodeKey === episodeKeyOf(shown)) follow(shown);
        else void records.load(episodeKeyOf(shown)).then(() => follow(shown));
      },
      setEpisode(next) {
        // Both assignments come before `showRecords`, which reads the lines from `episode` and
        // whose position `book` takes only for the episode it already shows.
        episode = next;
        book.setEpisode(next);
        if (!next) return;
        if (records.get()?.episodeKey === episodeKeyOf(next)) showRecords();
        else void records.load(episodeKeyOf(next));
      },
      setExplain(view) {
        if (view === get().view) return;
        patch({ view });
        if (view.state === 'limited' || view.state === 'blocked') void notice.read();
      },
      destroy: unwatchReports,
    },
    actions: {
      dismissNotice: notice.dismiss,
      replay() {
        const { shown } = get();
        if (!shown) return;
        const { index, begin } = shown;
        events.onPlay({ episodeKey: episodeKeyOf(shown), index, begin });
      },
      async reportWrong(hit) {
        const { shown } = get();
        if (!shown) return;
        const { ruleId, text: hitText, to, cat } = hit;
        const about = { kind: 'wrong', ruleId, hitText, to, cat } as const;
        await report(shown, reportKeyOf(shown, hit), about);
      },
      reportMissing: () => void reportMissing(),
      playRecent(episodeKey, { index, begin }) {
        if (episodeKey) events.onPlay({ episodeKey, index, begin });
      },
      exportReports: () =>
        void withHint(
          async () => ((await exportReports()) > 0 ? '' : NO_REPORTS),
          '[Tessaline] 导出标注反馈失败：',
          '没导出成功，请重试',
        ),
      clearReports: () =>
        void withHint(
          async () => {
            // Storage goes first: if it fails, the marks on screen stay as they are.
            await clearReports();
            patch({ reported: new Set(), missing: 'idle' });
            return '';
          },
          '[Tessaline] 清空标注反馈失败：',
          '没清空成功，请重试',
        ),
    },
  };
}

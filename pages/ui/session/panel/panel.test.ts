/*
 * Runs the panel's models against storage in memory, with `sendMessage` answered by real study
 * records. Calling `setup` again within a test gives new models over the same storage, like a
 * later visit. Saves are not awaited by the models, so the tests poll with `vi.waitFor` until the
 * results arrive. The last two tests need no models and check the grouping of expressions
 * directly.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { createStudyRecords } from '../../../../src/studyRecords';
import type { RuleHit } from '../../../../src/text/rules';
import type { ExplainEpisode, ExplainLine } from '../../stores/study';
import { createCasualSpeechModel, createExplainModel, expressionsOfEpisode } from '.';

/**
 * Text, group, rule and written form all follow from `text`, so hits with different texts form
 * different groups unless `more` says otherwise.
 */
const hit = (text: string, more: Partial<RuleHit> = {}): RuleHit => ({
  start: 0,
  end: text.length,
  text,
  tokens: [],
  ruleId: `r-${text}`,
  groupKey: text,
  cat: 'casual',
  catLabel: '口语',
  catShort: '口',
  catDesc: '',
  to: `${text}!`,
  toLabel: '',
  written: null,
  mean: '',
  origin: '',
  feel: '',
  ex: '',
  variant: '',
  match: text,
  noted: false,
  ...more,
});

const EPISODE = { platform: 'local', episodeId: 'film', title: '題' };
const line = (index: number, more: Partial<ExplainLine> = {}): ExplainLine => ({
  ...EPISODE,
  index,
  begin: index * 1000,
  text: `line ${index}`,
  hits: [hit('って')],
  subtext: [],
  styles: [],
  state: 'ready',
  translation: null,
  ...more,
});
const episode = (lines: readonly ExplainLine[] = []): ExplainEpisode => ({ ...EPISODE, lines });

let storage: ReturnType<typeof installMemoryStorage>;
/** Requests of these types fail. */
const refused = new Set<string>();

beforeEach(() => {
  refused.clear();
  storage = installMemoryStorage();
  // The fixed clock makes the `at` of a stored report predictable.
  const records = createStudyRecords(() => new Date(0));
  const answers: Record<string, (request: Record<string, unknown>) => unknown> = {
    STUDY_SAVE_SEEN: ({ ep, begin }) => records.saveSeen(ep, begin),
    STUDY_SAVE_RECENT: ({ ep, list }) => records.saveRecent(ep, list),
    STUDY_ADD_REPORT: ({ report }) => records.addReport(report),
    STUDY_CLEAR_REPORTS: () => records.clearReports(),
  };
  const sendMessage = async (request: { type: string }) => {
    // An answer with `error` makes the request fail for its sender, which rejects with that text.
    if (refused.has(request.type)) return { error: 'refused' };
    // The round trip through JSON hands over a copy without undefined fields, so the records share
    // no objects with the models.
    return answers[request.type]?.(JSON.parse(JSON.stringify(request)));
  };
  Object.assign(globalThis, { browser: { storage, runtime: { id: 'tessaline', sendMessage } } });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

function setup() {
  const onPlay = vi.fn();
  const book = createCasualSpeechModel({ onPlay });
  const explain = createExplainModel({ onPlay }, book);
  const recent = () => explain.store.get().recent.items.map(({ index }) => index);
  return { onPlay, book, explain, recent, show: explain.study.setCurrent };
}

describe('the lines played lately', () => {
  test('come back the next time, the newest first, without the one on screen', async () => {
    const first = setup();
    first.explain.study.setEpisode(episode());
    for (const index of [1, 2, 3, 4, 5, 6, 7, 3, 3]) first.show(line(index));
    // A line that is still loading is on screen but not played, so `seen` stays at 7000 and 8
    // joins no list.
    first.show(line(8, { state: 'loading' }));
    // Six lines are kept and five shown: 1 has dropped out of the records, and 2 is stored but not
    // listed.
    await vi.waitFor(() => expect(first.recent()).toEqual([3, 7, 6, 5, 4]));
    expect(first.book.store.get().seen).toBe(7000);

    await vi.waitFor(async () => {
      const stored = await storage.local.get(['kivSeen:local:film', 'kivRecent:local:film']);
      expect(stored).toMatchObject({
        'kivSeen:local:film': 7000,
        'kivRecent:local:film': [3, 7, 6, 5, 4, 2].map((index) => ({ index })),
      });
    });
    const second = setup();
    second.explain.study.setEpisode(episode());
    second.show(line(7));
    await vi.waitFor(() => expect(second.recent()).toEqual([3, 6, 5, 4, 2]));
    expect(second.book.store.get().seen).toBe(7000);

    second.show(line(1, { episodeId: 'other' }));
    // No waiting here: asking for another episode drops the old records at once, and the list
    // empties with them.
    expect(second.recent()).toEqual([]);
  });

  test('take their text from the episode where another device saved only the place', async () => {
    await storage.local.set({
      'kivRecent:local:film': [
        { index: 1, begin: 1030 },
        { index: 2, begin: 2300 },
      ],
    });
    const { explain, recent } = setup();
    explain.study.setEpisode(episode([line(1), line(2)]));
    await vi.waitFor(() => expect(recent()).toEqual([1]));
    expect(explain.store.get().recent.items[0]).toMatchObject({ begin: 1030, text: 'line 1' });
  });
});

describe('reports about marks', () => {
  const stored = async () => (await storage.local.get('kivReports')).kivReports;

  test('are stored once, and counted', async () => {
    const { explain, show } = setup();
    show(line(1));
    await explain.actions.reportWrong(hit('って'));
    // With a `to` of 101 characters the report is stored with its place but without the details of
    // the mark.
    await explain.actions.reportWrong(hit('ちゃう', { to: 'あ'.repeat(101) }));
    explain.actions.reportMissing();
    show(line(2));
    await vi.waitFor(() => expect(explain.store.get().reports.count).toBe(3));
    const place = { ...EPISODE, index: 1, begin: 1000, text: 'line 1', at: new Date(0).toJSON() };
    expect(await stored()).toEqual([
      { kind: 'wrong', ...place, ruleId: 'r-って', hitText: 'って', to: 'って!', cat: 'casual' },
      { kind: 'wrong', ...place },
      { kind: 'missing', ...place },
    ]);
    expect(explain.store.get().missing).toBe('idle');
    show(line(1));
    const { missing, reported } = explain.store.get();
    expect([missing, reported.has(explain.reportKeyOf(line(1), hit('って')))]).toEqual([
      'done',
      true,
    ]);

    explain.actions.clearReports();
    await vi.waitFor(() => expect(explain.store.get().reports.count).toBe(0));
    // Nothing is left to export, which gives a hint instead of a file.
    explain.actions.exportReports();
    await vi.waitFor(() => expect(explain.store.get().reports.hint).toBe('还没有标注反馈'));
  });

  test('can be tried again after a failure', async () => {
    refused.add('STUDY_ADD_REPORT');
    const { explain, show } = setup();
    show(line(1));
    await expect(explain.actions.reportWrong(hit('って'))).rejects.toThrow('refused');
    explain.actions.reportMissing();
    await vi.waitFor(() => expect(explain.store.get().missing).toBe('failed'));
    // Both marks were set before the save and taken back when it was refused.
    expect(explain.store.get().reported.size).toBe(0);
  });
});

test('the notice about explanations stays closed for the day', async () => {
  const first = setup();
  first.explain.study.setExplain({ state: 'limited' });
  await vi.waitFor(() => expect(first.explain.store.get().noticeDismissed).toBe(false));
  first.explain.actions.dismissNotice();
  const second = setup();
  await vi.waitFor(async () => {
    // A new object each time, since `setExplain` ignores the one it already has. Every attempt
    // thus reads the day again, until the first model's write has arrived.
    second.explain.study.setExplain({ state: 'blocked' });
    expect(second.explain.store.get().noticeDismissed).toBe(true);
  });
});

test('casual speech on the panel counts expressions up to what was played', () => {
  const rude = { cat: 'rude', catLabel: '粗话' };
  const lines = [
    line(1, { hits: [hit('じゃん', { groupKey: 'g' }), hit('やべえ', rude)] }),
    line(2, { hits: [hit('じゃない', { groupKey: 'g' })] }),
    line(3, {
      hits: [hit('じゃない', { groupKey: 'g' }), hit('やべえ', rude), hit('やべえ', rude)],
    }),
  ];
  const view = (seen: number, cat = 'all') => {
    const { sorted, counts } = expressionsOfEpisode(lines, { seen, scope: 'seen', cat });
    return {
      groups: sorted.map(({ sample, items }) => `${sample.text} ${items.length}`),
      counts: [...counts.values()].map(({ label, n }) => `${label} ${n}`),
    };
  };
  expect(view(2000)).toEqual({ groups: ['じゃん 2', 'やべえ 1'], counts: ['口语 2', '粗话 1'] });
  // Now `じゃない` has two of the three places and becomes the sample. Both groups have 3 items, so
  // they stay in the order in which they were met.
  expect(view(3000)).toEqual({ groups: ['じゃない 3', 'やべえ 3'], counts: ['口语 3', '粗话 3'] });
  // The category narrows the groups but not the counts, so the filter can still show numbers for
  // the others.
  expect(view(2000, 'rude')).toEqual({ groups: ['やべえ 1'], counts: ['口语 2', '粗话 1'] });
  expect(view(0)).toEqual({ groups: [], counts: [] });
});

test('names only the spellings of one written form together', () => {
  // The four hits share a group key. The sample is `写真`, said twice; `しゃしん` has the same `to` and
  // is counted, while `切符` has another and is left out of `texts`.
  const said = ['写真', '写真', '切符', 'しゃしん'];
  const hits = said.map((text) =>
    hit(text, { groupKey: 'を', to: text === '切符' ? '切符を' : '写真を' }),
  );
  const all = { seen: 0, scope: 'all', cat: 'all' } as const;
  const [group] = expressionsOfEpisode([line(0, { hits })], all).sorted;
  expect([...(group?.texts ?? [])]).toEqual([
    ['写真', 2],
    ['しゃしん', 1],
  ]);
});

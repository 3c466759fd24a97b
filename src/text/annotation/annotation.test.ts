/*
 * Checks annotated lines, subtext choice and titles on small episodes built in memory. The
 * Japanese episodes are tokenized first, because the annotator takes ready token lists, and one
 * analyser made before the tests serves them all. Saved lines take another path: their annotator
 * asks for tokens and explanations by message, so a stub answers in place of the extension. The
 * interface language outlives a single test and is put back after use.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { installMemoryStorage } from '../../browser/memoryStorage';
import type { Episode } from '../../core/episode';
import { loadLocale, setUiLang } from '../../i18n';
import { LANG_PACKS } from '../../settings/languagesToStudy';
import { type JapaneseAnalyser, tokenizeLine } from '../analyser';
import { currentRules, type RuleHit } from '../rules';
import {
  annotateJapaneseEpisode,
  annotatePlainEpisode,
  localizeEpisodeTitle,
  pickSubtext,
  refreshKatakanaBlocks,
} from '.';
import { createLineAnnotator } from './annotateSavedLines';

let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});

type Kind = NonNullable<Episode['primary']['kind']>;

/** Cues of one second, with a pause after each. */
function episodeOf(texts: readonly string[], pauseMs = 0, kind: Kind = 'manual'): Episode {
  // Cue n begins at n * (1000 + pauseMs): with 500 the second cue runs from 1500 to 2500, and with
  // 0 it begins just where the first ends.
  const cues = texts.map((text, index) => {
    const begin = index * (1000 + pauseMs);
    return { index, begin, end: begin + 1000, text, ruby: [] };
  });
  const primary = { lang: '', label: '', kind, cues };
  return { platform: 'youtube', id: 'a', title: '', primary, secondary: null };
}

const annotate = (episode: Episode, english = {}) => {
  const tokens = episode.primary.cues.map(({ text }) => tokenizeLine(analyser, text));
  return annotateJapaneseEpisode(episode, tokens, currentRules(), english);
};

test.each([
  { pauseMs: 500, kind: 'manual', first: 'teinei next' },
  { pauseMs: 1500, kind: 'manual', first: 'futsu' }, // too long a pause inside one sentence
  { pauseMs: 500, kind: 'asr', first: '' },
] as const)('a sentence over two cues is as polite as its end: %o', ({ pauseMs, kind, first }) => {
  // The first line stops at から and has no polite ending of its own, so `teinei next` can only come
  // from the line after it. A gap of 1500 ms or automatic captions must stop that loan.
  const { cues } = annotate(
    episodeOf(['雨が降っているから、', '今日は行きません。'], pauseMs, kind),
  );
  const politeness = cues.map(({ styles }) =>
    styles
      .filter(({ group }) => group === 'politeness')
      .map(({ tag, via }) => [tag, via].filter(Boolean).join(' '))
      .join(),
  );
  expect(politeness).toEqual([first, 'teinei']);
});

test('English that arrives late goes under the lines that hold the word', () => {
  const episode = episodeOf(['ラテアートだ', '猫だ']);
  // ラテアート is missing from the table on purpose, so its English can come only from the later
  // answers.
  const table = new Map([['ドア', 'door']]);
  const analysis = annotate(episode, { table });
  const answers = new Map([['ラテアート', 'latte art']]);
  const refreshed = refreshKatakanaBlocks(
    analysis,
    episode,
    { table, answers },
    new Set(answers.keys()),
  );
  expect(refreshed.cues[0]?.blocks[0]).toMatchObject({ top: 'ラテアート', bottom: 'latte art' });
  // Identity, not equality: a line without an answered word must stay the same object.
  expect(refreshed.cues[1]).toBe(analysis.cues[1]);
});

const LINES: Readonly<Record<string, string>> = {
  ja: 'ねえ、コーヒーを\n　２杯ください。',
  en: '- It’s 10:30,\n  isn’t it? 😀',
  ar: '\u202bمَرحبًا، كيف حالك؟\u202c',
  hi: 'क्या आप हिन्दी बोलते हैं?',
  th: 'คุณรู้ไหม  ว่าเกิดอะไรขึ้น',
  'zh-Hant': '哥哥不喜歡冬天，OK？',
};

test.each(LANG_PACKS.map(({ id }) => id))('blocks and words of %s fit the text', (id) => {
  const text = LINES[id] ?? 'Où est l’été ? Straße — ça va!  Привет, 안녕.';
  const episode = episodeOf([text, '']);
  const { cues } = id === 'ja' ? annotate(episode) : annotatePlainEpisode(episode, { id });
  const [line, empty] = cues;
  // Blocks joined in order give back the whole text, line breaks and direction marks included, so
  // none may overlap or leave a gap. Words may skip characters, but each slice must equal its
  // surface.
  expect(line?.blocks.map(({ start, end }) => text.slice(start, end)).join('')).toBe(text);
  expect(line?.words.map(({ start, end }) => text.slice(start, end))).toEqual(
    line?.words.map(({ surface }) => surface),
  );
  expect(line?.weights).toHaveLength(line?.blocks.length ?? 0);
  expect(empty).toMatchObject({ text: '', words: [], blocks: [], weights: [], hits: [] });
});

test('a note on a character is shown on one line of an episode', () => {
  const hit = (ruleId: string, start: number, gist: string, priority?: number) =>
    ({ ruleId, start, subtext: { gist, priority } }) as RuleHit;
  const kanji = hit('subtext.kanji.benkyou', 4, 'study', 1);
  const refusal = hit('subtext.refusal', 0, 'no', 2);
  const shownAt = new Map<string, number>();
  // The map is shared by the calls, so their order matters. Cue 3 takes the kanji note first, cue
  // 9 must then fall back to the refusal, and asking for cue 3 again still gives the note.
  const shown = [3, 9, 3].map((cue) => pickSubtext([refusal, kanji], cue, shownAt));
  expect(shown).toEqual(['study', 'no', 'study']);
  // Cue 3 holds the kanji note, yet a hit without a priority wins over its priority of 1.
  expect(pickSubtext([kanji, hit('subtext.vague', 1, 'maybe')], 3, shownAt)).toBe('maybe');
});

test.each([
  ['猫 第2季 第13集', '猫 Season 2, episode 13'],
  ['猫 第 3 集', '猫 Episode 3'],
  ['第 2 部分', 'Part 2'],
  ['猫 第3集', '猫 第3集'],
  ['Tessaline · 手动输入', 'Tessaline · Typed'],
])('shows the title %s as %s', async (title, shown) => {
  await loadLocale('en');
  setUiLang('en');
  expect(localizeEpisodeTitle(title)).toBe(shown);
  // The language is shared state, and later tests would otherwise run in English.
  setUiLang('zh-Hans');
});

test('analyses saved Japanese lines, with explanations unless signed out', async () => {
  installMemoryStorage();
  // The stub reads this at each call, so changing it later changes the next reply.
  let state = 'ok';
  const sendMessage = vi.fn(async ({ type, lines, ids }: Record<string, unknown>) => {
    if (type === 'TOKENIZE_LINES') {
      return (lines as string[]).map((line) => tokenizeLine(analyser, line));
    }
    const notes = Object.fromEntries((ids as string[]).map((id) => [id, { mean: 'explained' }]));
    return { notes, state };
  });
  Object.assign(browser, { runtime: { id: 'tessaline', sendMessage } });
  const annotateLines = createLineAnnotator({ loadKataEn: async () => null });
  const lines = [
    { id: 'a', text: '寝ちゃった' },
    { id: 'b', text: 'I slept', lang: 'en' },
    { id: 'c' },
  ];
  const { byId, colors, lacksNotes } = await annotateLines(lines);
  // Line b is English and c has no text, so only a is analysed.
  expect([[...byId.keys()], lacksNotes]).toEqual([['a'], false]);
  const [hit] = byId.get('a')?.hits ?? [];
  expect(hit).toMatchObject({ text: 'ちゃった', mean: 'explained' });
  expect(colors[hit?.cat ?? '']).toMatch(/^#/);

  state = 'signed-out';
  const plain = await annotateLines(lines);
  // The stub still sends notes here, but a signed-out reply has them dropped, and the state is not
  // a final one, so asking again may bring more.
  expect([plain.byId.get('a')?.hits[0]?.mean, plain.lacksNotes]).toEqual(['', true]);
  // Forgets the earlier calls but keeps the stub's answers, so the last check sees only the call
  // that has no Japanese line.
  sendMessage.mockClear();
  expect((await annotateLines(lines.slice(1))).byId.size).toBe(0);
  expect(sendMessage).not.toHaveBeenCalled();
});

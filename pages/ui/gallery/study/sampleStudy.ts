// A study that plays the sample lines, as the real one would show them.
import type { Cue } from '../../../../src/core/cue';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/allDefaults';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import type { NativeLang } from '../../../../src/settings/languagesToTranslateInto';
import { categoryColors, currentRules } from '../../../../src/text/rules';
import { createAppHost, type Speaker, STUDY_PARTS, type SubtitleBarEvents } from '../../session';
import { createStudyStore, type SubtitleView, type WordCardData } from '../../stores/study';
import { SAMPLE_LINES, type SampleLine } from './sampleLines';
import { showSaved } from './sampleSaved';

/**
 * Only spaces the begin and end times of the cues. How long a line stays while playing depends on
 * its blocks and BLOCK_MS.
 */
const LINE_MS = 5800;
const BLOCK_MS = 420;
/**
 * Stands in for a voice: speaking resolves at once and playing is false throughout, so nothing
 * waits for sound.
 */
const silence: Speaker = { speak: async () => {}, stop() {}, playing: () => false };

// no-i18n: names and what a dictionary says
const EPISODE = { platform: 'local', episodeId: 'sample', title: '潮待ちの町 第 3 集' };

// no-i18n: the same
const WORD: WordCardData = {
  lemma: '考える',
  reading: 'かんがえる',
  pos: '動詞',
  error: null,
  saved: false,
  entry: {
    kanji: ['考える', '勘える'],
    kana: ['かんがえる'],
    pos: [],
    common: true,
    senses: [
      ['to think (about, of)', 'to think over'],
      ['to consider', 'to bear in mind'],
      ['to intend (to do)', 'to plan'],
      ['to predict', 'to expect'],
    ],
  },
  zh: ['想', '考虑', '打算'],
  hits: [],
  colors: {},
  seen: { count: 3, last: '第 1 集 08:41' },
};

/**
 * Shown for a click in any language but Japanese, not just in English.
 */
const ENGLISH_WORD: WordCardData = {
  lemma: 'sleep',
  reading: '/sliːp/',
  pos: '',
  posText: '动词',
  lang: 'en',
  error: null,
  entry: {
    kanji: ['sleep'],
    kana: [],
    pos: [],
    common: true,
    senses: [['be asleep'], ['be able to accommodate for sleeping']],
  },
  zh: [],
  hits: [],
  colors: {},
  saved: true,
  phrases: [{ text: 'sleep on it', gloss: 'delay a decision until the next day' }],
};

/**
 * The mask is off here because show lays the current isMasked over this view.
 */
const viewOf = ({ analysis, translation }: SampleLine): SubtitleView => ({
  primary: analysis.text,
  phraseHighlight: null,
  secondary: translation,
  secondaryMt: false,
  secondaryMasked: false,
  gist: null,
  analysis,
  practice: null,
  dictation: null,
});

/**
 * Wires a store, a panel, a sidebar and a word card to the sample lines of one language. The media
 * element serves only as a clock switch: tick moves on while it isn't paused, and a word click
 * pauses it. No line is on the panel until show is first called, so a caller that wants one at
 * once must call it.
 */
export function createSampleStudy(lang: string, media: HTMLMediaElement) {
  // A language without samples gives an empty list, for which show returns before it touches the
  // panel or the sidebar.
  const lines = SAMPLE_LINES[lang] ?? [];
  const pack = langPackOf(lang);
  const colors = categoryColors(currentRules());
  const store = createStudyStore();
  let settings: Settings = {
    ...DEFAULT_SETTINGS,
    layout: 'below',
    nativeLang: 'zh-Hans' as NativeLang,
  };
  // The line on display. Only show assigns it, so that the panel, the transcript and the study
  // list move together.
  let index = 0;
  let isMasked = false;

  const host = createAppHost(store, {
    createWordSpeaker: () => silence,
    createCasualSpeechModel: STUDY_PARTS.createCasualSpeechModel,
    createExplainModel: STUDY_PARTS.createExplainModel,
    // Asked anew on each call, so it follows a window that is resized.
    drawerMode: () => innerWidth < 1000,
    active: () => true,
    openUrl() {},
    version: '',
  });

  // These handlers use panel, list and card, which are declared further down. That works as long
  // as none of them runs before all three exist.
  const events: SubtitleBarEvents = {
    onControl(id) {
      // Read from the store at each press, so that every toggle flips what is set now and not what
      // was set when the panel was made.
      const { toggles, repeat, lineSaved } = store.get();
      if (id === 'next') show(index + 1);
      else if (id === 'prev') show(index - 1);
      else if (id === 'replay') show(index);
      else if (id === 'repeat') panel.setRepeat(!toggles.repeat, repeat.count);
      else if (id === 'saveLine') panel.setLineSaved(!lineSaved);
      else if (id === 'mode') keep({ layout: settings.layout === 'below' ? 'overlay' : 'below' });
      else if (id === 'subtitleArea') {
        panel.setDisplay({ subtitleArea: !store.get().display.subtitleArea });
      } else if (id === 'sidebar') list.setVisible(!store.get().list.visible);
      else if (id === 'maskSecondary' || id === 'reveal') {
        // The mask control flips the mask, while reveal can only take it off: with the mask on
        // both give false, with it off only maskSecondary gives true.
        isMasked = id === 'maskSecondary' && !isMasked;
        panel.setToggle('maskSecondary', isMasked);
        // The mask is part of the view, so the line has to be put up again. This also closes the
        // card and starts the line from its first block.
        show(index);
      } else if (id === 'mt' || id === 'autoPause') panel.setToggle(id, !toggles[id]);
    },
    onWordClick(_, rect) {
      // Pausing stops tick. Otherwise it would soon reach the next line, and show would close the
      // card just opened.
      media.pause();
      const isOpened = lang === 'ja' ? WORD : ENGLISH_WORD;
      // The card gets the last hit of the current line, whichever word was clicked, or an empty
      // list if the line has none.
      const hits = lines[index]?.analysis.hits.slice(-1) ?? [];
      card.open({ ...isOpened, hits, colors }, rect);
    },
    // Changes only what the panel shows; tick keeps its fixed pace.
    onSpeed: (speed) => panel.setSpeed(speed),
    // Choosing a count also turns repeating on.
    onRepeatCount: (count) => panel.setRepeat(true, count),
    onGate() {},
    onShadowTake() {},
    draft: keep,
    persist: keep,
  };
  // Serves as both draft and persist, so a change lives only in this closure and on the panel. As
  // a function declaration it is hoisted, which lets events name it above.
  function keep(change: Partial<Settings>) {
    settings = { ...settings, ...change };
    panel.setDisplay({ settings });
  }

  const panel = host.createPanel(events);
  const nothing = () => {};
  const list = host.createSidebar(
    {
      // Renamed to line so that it doesn't hide the outer index.
      onPlay: ({ index: line }) => show(line),
      onCue: show,
      onSavedOpen: nothing,
      onCueSave: saveLine,
      onSavedRemove: nothing,
      onLineOpen: nothing,
      onLineRemove: nothing,
      onSavedSegment: (segment) => list.setSavedSegment(segment),
      onStuckOpen: nothing,
      onStuckRemove: nothing,
      onStuckPlay: nothing,
      onLinesSync: nothing,
    },
    pack.caps,
  );
  const card = host.createCard({
    onSave: (isSaved) => card.setSaved(isSaved),
    onSeen: nothing,
    onClose: nothing,
    beforeSpeak: nothing,
    voiceName: () => '',
  });

  const { furigana, rules } = pack.caps;
  panel.setDisplay({
    settings,
    colors,
    reserve: { twoRows: furigana, secondary: true },
    sentence: {
      furigana,
      kanji: furigana,
      colloquial: rules,
      sense: true,
      kanaScale: 1,
      bottomScale: furigana ? 0.8 : 1,
    },
  });
  panel.setRepeat(true, 3);
  panel.setLineSaved(false);

  const beginOf = (at: number) => 760_000 + at * LINE_MS;
  const cues = lines.map(
    ({ analysis: { text } }, index): Cue => ({
      index,
      begin: beginOf(index),
      end: beginOf(index + 1),
      text,
      ruby: [],
    }),
  );
  list.transcript.setCues(
    cues,
    lines.map(({ analysis }) => analysis),
  );

  // Hits and subtext are joined into one list for the episode, while setCurrent gets them apart.
  list.study.setEpisode({
    ...EPISODE,
    duration: 2_442_000,
    lines: lines.map(({ analysis: { text, hits, subtext } }, at) => ({
      index: at,
      begin: beginOf(at),
      text,
      hits: [...hits, ...subtext],
    })),
  });
  showSaved(list, EPISODE, cues);

  function saveLine(at: number) {
    const { savedCues } = store.get().list;
    const others = savedCues.filter((each) => each !== at);
    list.transcript.setSavedCues(others.length < savedCues.length ? others : [...others, at]);
  }

  function show(wanted: number) {
    // Wraps at both ends: with five lines, -1 becomes 4 and 5 becomes 0. Adding the length once is
    // enough because callers step back by one at most.
    index = (wanted + lines.length) % lines.length;
    const line = lines[index];
    if (!line) return;
    // The card belongs to a word of the line that is about to go.
    card.close();
    panel.setView({ ...viewOf(line), secondaryMasked: isMasked });
    // Puts the highlight before the first block, so that the next tick starts its search at block
    // 0.
    panel.highlight(-1);
    list.transcript.setActive(index);
    const { text, hits, subtext, styles } = line.analysis;
    list.study.setCurrent({
      ...EPISODE,
      index,
      begin: beginOf(index),
      state: 'ready',
      text,
      hits,
      subtext,
      styles,
      translation: { text: line.translation, lang: 'zh-Hans', mt: true, source: 'Google 翻译' },
    });
  }

  /** Says the line from its first block on, and then the next one. */
  function tick() {
    if (media.paused) return;
    // How far the line has been said is kept in the store, not here, so this relies on
    // panel.highlight writing it there.
    const { highlight } = store.get();
    const blocks = lines[index]?.analysis.blocks ?? [];
    // Punctuation is passed over: with the highlight on 2 and punctuation at 3, the next block is
    // 4.
    const next = blocks.findIndex(({ kind }, at) => at > highlight && kind !== 'punct');
    // Nothing is left to say in this line. After the last line show wraps round, so the sample
    // plays in a loop.
    if (next < 0) show(index + 1);
    else panel.highlight(next);
  }
  setInterval(tick, BLOCK_MS);

  return { store, host, panel, show };
}

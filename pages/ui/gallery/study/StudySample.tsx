// no-i18n: the names of a film and its files

import { useMemo, useState, useSyncExternalStore } from 'react';
import {
  type AppearanceSettings,
  DEFAULT_SETTINGS,
  defaultAppearance,
} from '../../../../src/settings/allDefaults';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { setStudyLangOverride } from '../../../../src/settings/studyLang';
import { createObservable } from '../../../../src/state/observable';
import { type ArticleDoc, articleStudy } from '../../article';
import { layoutForWindow, TooltipLayer } from '../../kit';
import { StudyContext, useStudyState } from '../../session';
import { parseFloatSettings, readingVariables } from '../../stores/appearance';
import { createMasteredExpressions } from '../../stores/masteredExpressions';
import {
  createAiExplainer,
  type FilmSource,
  FilmStudyPage,
  LearningPanel,
  type StudyPageParts,
  type StudyPagePlace,
  VideoAndArticleStudyPage,
} from '../../study';
import { EVENING_PICTURE } from './eveningPicture';
import { createSampleFilm } from './sampleFilm';
import { createSampleStudy } from './sampleStudy';

/**
 * Kept outside the component so that it is the same function at each drawing. A new one each time
 * would make React unsubscribe and subscribe again.
 */
const watchSize = (listener: () => void) => {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
};

/**
 * Stands in for an opened film with its subtitles. The title, files and flags are fixed, and most
 * actions do nothing; the offset is the one value that an action here changes.
 */
function createSampleFilmSource(lang: string, audioOnly: boolean): FilmSource {
  // The same string is the path of the first option and the chosen primary file, so the two match
  // for any language.
  const name = `潮待ちの町.${lang}.srt`;
  const state = createObservable({
    title: '潮待ちの町',
    label: '第 3 集',
    cover: EVENING_PICTURE,
    channel: null,
    notes: null,
    path: null,
    audioOnly,
    offsetMs: 0,
    error: null,
    canRetry: false,
    hint: null,
    hintAction: null,
    nextUp: null,
    subs: {
      studyLang: lang as StudyLang,
      nativeLang: 'zh-Hans' as const,
      primary: name,
      secondary: null,
      encoding: 'auto' as const,
      options: [
        { path: name, name, lang: lang as 'ja', languages: [lang as 'ja'] },
        {
          path: 'b',
          name: '潮待ちの町.bilingual.ass',
          lang: 'bilingual' as const,
          languages: ['ja' as const, 'zh' as const],
        },
      ],
      others: [{ path: 'c', name: '特典映像.srt' }],
      suspicious: false,
      secondaryOff: false,
    },
  });
  const nothing = () => {};
  return {
    ...state,
    video: createSampleFilm(),
    setEncoding: nothing,
    cancelNext: nothing,
    playNext: nothing,
    dismissHint: nothing,
    // Adds to the current offset instead of replacing it: from 0, a step of 500 and then one of
    // -200 leave 300.
    nudgeOffset: (delta) => state.patch({ offsetMs: state.get().offsetMs + delta }),
    swapSub: nothing,
    // Reports success, but the primary file stays as it was.
    chooseSub: async () => true,
  };
}

/** Its lines are the article. */
function SampleArticle({
  video,
  ...props
}: StudyPageParts & StudyPagePlace & { video: HTMLVideoElement }) {
  // Reads the lines from the study in the context, so this must be drawn inside `StudyContext`.
  // The article then has one line for each cue, in the same order.
  const cues = useStudyState(({ list }) => list.cues);
  // Held here because the article only reports a change through `onStyle`; the new value reaches
  // it with the next drawing.
  const [isStyled, setIsStyled] = useState(true);
  const doc: ArticleDoc = {
    key: 'sample',
    title: '潮待ちの町を歩く',
    source: '港のある暮らし',
    link: 'https://a.example/',
    when: ['11月4日', '约 6 分'],
    startLine: 0,
    lines: cues.map(({ text }) => text),
  };
  const source = articleStudy({
    reader: { video },
    doc,
    isStyled,
    canRead: true,
    onStyle: setIsStyled,
    onOpenPage() {},
    onScrolledTo() {},
  });
  return <VideoAndArticleStudyPage source={source} {...props} />;
}

interface StudySampleProps {
  readonly lang: string;
  readonly hasPanel: boolean;
  readonly isArticle: boolean;
  /** Sound alone. */
  readonly isAudio: boolean;
}

/**
 * Writes the variables onto the root element, where styles anywhere on the page can read them.
 * Names that a later look no longer has would stay there.
 */
function showReadingLook(looks: AppearanceSettings) {
  for (const [name, value] of Object.entries(readingVariables(looks))) {
    document.documentElement.style.setProperty(name, value);
  }
}

/** The study page with a film that plays: `?page=study&lang=ar&panel`, or with an article. */
export function StudySample({ lang, hasPanel, isArticle, isAudio }: StudySampleProps) {
  // Made anew only when the language or the sound-alone flag changes. Panel and article are left
  // out of the list on purpose of state: switching either keeps the same film, its position and
  // the study.
  const { film, study, appearance, look, captionLook, known, ai } = useMemo(() => {
    setStudyLangOverride(lang as StudyLang);
    const film = createSampleFilmSource(lang, isAudio);
    const study = createSampleStudy(lang, film.video);
    study.show(1);
    const looks = createObservable({
      ...defaultAppearance('mac'),
      progress: 'ticks' as AppearanceSettings['progress'],
    });
    const appearance = { ...looks, set: looks.patch };
    // The reading variables live outside React, so a change of appearance has to be carried to the
    // document by hand.
    looks.subscribe(() => showReadingLook(looks.get()));
    const settings = createObservable(DEFAULT_SETTINGS);
    const look = {
      appearance,
      settings: { ...settings, save: settings.patch },
      switchTranslation() {},
    };
    const floating = createObservable(parseFloatSettings({}));
    const captionLook = { ...floating, set: floating.patch };
    // Begins with no known expressions, and what is marked as known is not stored, so a reload
    // starts empty again.
    const known = createMasteredExpressions({ known: async () => [], setKnown: async () => {} });
    // The store of answers finds nothing and keeps nothing, so no earlier explanation can come
    // from it.
    const ai = createAiExplainer({
      answers: { get: async () => undefined, put: async () => {} },
    });
    // For whoever looks at it with a script.
    Object.assign(globalThis, { study });
    return { film, study, appearance, look, captionLook, known, ai };
  }, [lang, isAudio]);
  // Null at the first drawing, because the element below does not exist yet. Once React mounts it,
  // the ref sets the state and a second drawing passes it on as `foot`. The setter stays the same
  // function, so later drawings do not call it again.
  const [barSlot, setBarSlot] = useState<HTMLElement | null>(null);
  // Width and height are read separately, as plain numbers. A snapshot that built a new object on
  // each call would look changed every time and make React draw without end.
  const width = useSyncExternalStore(watchSize, () => innerWidth);
  const height = useSyncExternalStore(watchSize, () => innerHeight);
  // One set of props for both kinds of page, so the film and the article get the same size, panel
  // and settings.
  const props: StudyPageParts & StudyPagePlace = {
    appearance,
    look,
    captionLook,
    known,
    width,
    height,
    foot: barSlot,
    copyText: (text) => navigator.clipboard.writeText(text),
    layout: layoutForWindow(width, height),
    panel: hasPanel ? (place) => <LearningPanel {...place} known={known} ai={ai} /> : undefined,
    onBack() {},
  };
  return (
    <StudyContext value={study}>
      {isArticle ? (
        <SampleArticle video={film.video} {...props} />
      ) : (
        <FilmStudyPage film={film} {...props} />
      )}
      <div ref={setBarSlot} />
      <TooltipLayer />
    </StudyContext>
  );
}

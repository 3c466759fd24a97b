/*
 * Turns an open article into the source that the shared study page draws from: the reader's video,
 * titles, flags, the stage and the buttons of the bar. The stage is a function, since the page
 * alone knows height and filling. The buttons read the study state by themselves, while the text
 * style is held by the caller and only passed through.
 */
import { useMemo } from 'react';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import { IconButton, Segmented, useStudyLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { BarButton, type StudyPageSource } from '../../study';
import type { ArticleReader } from '../aloud/articleReader';
import { ArticleView, type ArticleViewProps } from './ArticleView';

/**
 * Height and filling are left out because the page gives them when it calls the stage.
 */
interface ArticleStudyOptions extends Omit<ArticleViewProps, 'height' | 'isFilled'> {
  readonly reader: Pick<ArticleReader, 'video'>;
  readonly onStyle: (isStyled: boolean) => void;
}

/** An article, as the study page takes it. */
export function articleStudy(options: ArticleStudyOptions): StudyPageSource {
  // The options are also spread whole into the view, so a new prop of ArticleView has to be passed
  // in by the caller.
  const { reader, doc, isStyled, canRead, onStyle, onOpenPage } = options;
  const { link } = doc;
  return {
    video: reader.video,
    title: doc.title,
    channel: doc.source,
    loading: false,
    noSubs: false,
    blocked: doc.summary === true,
    article: { read: canRead },
    stage: (height, isFilled) => <ArticleView {...options} height={height} isFilled={isFilled} />,
    actions: !doc.summary && (
      <>
        <ArticleStyleSwitch isStyled={isStyled} onStyle={onStyle} />
        <ArticlePoints />
        {link && (
          <IconButton
            icon="external"
            label="在浏览器里打开原网页"
            onClick={() => onOpenPage(link)}
          />
        )}
      </>
    ),
  };
}

const STYLES = [
  { value: false, label: '原文' },
  { value: true, label: '澄汐体', title: '逐词带读音' },
];

interface ArticleStyleSwitchProps extends Pick<ArticleStudyOptions, 'isStyled' | 'onStyle'> {
  /** The language of the text; the one in force by default. */
  readonly lang?: string;
}

/** Plain text, or each word with its reading, where the language has readings. */
export function ArticleStyleSwitch({ isStyled, onStyle, lang }: ArticleStyleSwitchProps) {
  // Read even if `lang` is given, as a hook must run at every drawing.
  const inForce = useStudyLang();
  const { furigana } = langPackOf(lang ?? inForce).caps;
  if (!furigana) return null;
  return <Segmented label="文章显示方式" choices={STYLES} value={isStyled} onChoose={onStyle} />;
}

/** How much casual speech the article has. Leads to the list of it. */
function ArticlePoints() {
  const { emit } = useStudy();
  const analyses = useStudyState(({ list }) => list.analyses);
  // The tab alone isn't enough: it can be chosen while both list and drawer are closed, and then a
  // press has to open it.
  const isOpen = useStudyState(
    ({ list, drawer }) => list.tab === 'book' && (list.visible || drawer),
  );
  // Adds up the hits of all lines: 2, 0 and 3 give 5. While no analyses are in, the sum is 0 and
  // the button is absent.
  const count = useMemo(() => analyses.reduce((sum, { hits }) => sum + hits.length, 0), [analyses]);
  if (count === 0) return null;
  return (
    <BarButton
      icon="colloquial"
      text={
        <>
          <span>口语点</span> {count}
        </>
      }
      label={`这篇的口语点，${count} 个`}
      isOn={isOpen}
      onClick={() => emit.openTab(isOpen ? 'explain' : 'book')}
    />
  );
}

import { Fragment, useLayoutEffect, useMemo, useRef } from 'react';
import type { ArticleImage } from '../../../../src/reader/records';
import { Button, Icon, StudyText, useObservable } from '../../kit';
import type { StudyHost } from '../../session';
import { markSavedWords, useSavedLemmas } from '../../stores/saved';
import type { StudyStore } from '../../stores/study';
import { subtitleBarStyle } from '../../study';
import { placeInText, WordCardPlace } from '../../wordCard';
import type { ArticleDoc } from '../reading/articleReader';
import { ArticleLine } from './ArticleLine';
import styles from './ArticleView.module.css';
import { LazyImage } from './LazyImage';
import { useCurrentLine } from './useCurrentLine';

const NOTE_HEIGHT = 51;

export interface ArticleViewProps {
  readonly doc: ArticleDoc;
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
  /** Pixels. */
  readonly height: number;
  /** Nothing stands below it: here the word card opens. */
  readonly isFilled: boolean;
  /** Words stand with their readings. */
  readonly isStyled: boolean;
  /** There is a voice for the language. */
  readonly canRead: boolean;
  readonly onOpenPage: (link: string) => void;
}

const withoutQuery = (address: string) => address.split('?', 1)[0];

export function coverUnlessShown({
  cover,
  images = [],
}: Pick<ArticleDoc, 'cover' | 'images'>): string | null {
  const isShown = images.some(({ src }) => cover && withoutQuery(src) === withoutQuery(cover));
  return cover && !isShown ? cover : null;
}

/** The text of an article, with the sentence that is read lit. */
export function ArticleView(props: ArticleViewProps) {
  const { doc, store, host, height, isFilled, isStyled, canRead } = props;
  const { lines, images } = doc;
  const list = useObservable(store, (state) => state.list);
  const { settings, sentence, colors } = useObservable(store, (state) => state.display);
  const flashText = useObservable(store, (state) => state.flashText);
  const display = useMemo(() => ({ sentence, colors }), [sentence, colors]);
  const imagesByLine = useMemo(() => Map.groupBy(images ?? [], ({ at }) => at), [images]);
  const savedCues = useMemo(() => new Set(list.savedCues), [list.savedCues]);
  const area = useRef<HTMLDivElement>(null);
  const light = useRef<HTMLSpanElement>(null);
  // Until the study has taken the article over, the list is another one's.
  const active = list.cues.length === lines.length ? list.active : -1;
  useCurrentLine(area, light, active);

  const lemmas = useSavedLemmas();
  // biome-ignore lint/correctness/useExhaustiveDependencies: these draw words anew
  useLayoutEffect(() => {
    const rows = area.current?.querySelectorAll('[data-line]') ?? [];
    markSavedWords([...rows], list.analyses, lemmas);
  }, [lemmas, list.analyses, active, savedCues, display, isStyled]);

  const cover = coverUnlessShown(doc);
  const pictures = (at: number) =>
    imagesByLine.get(at)?.map((image) => <Picture key={image.src} {...image} />);
  return (
    <div className={styles.frame} style={{ height, ...subtitleBarStyle({ settings, sentence }) }}>
      {doc.summary && <SummaryNote doc={doc} onOpenPage={props.onOpenPage} />}
      <div className={styles.area} style={{ height: doc.summary ? height - NOTE_HEIGHT : height }}>
        <div ref={area} className={styles.scroller}>
          <article className={styles.column}>
            <header className={styles.head}>
              <h1>
                <StudyText className={styles.title ?? ''}>{doc.title}</StudyText>
              </h1>
              <p className={styles.facts}>
                <StudyText>{doc.by || doc.source}</StudyText>
                {' · '}
                <span>{[doc.when, `${lines.length} 句`].filter(Boolean).join(' · ')}</span>
              </p>
              {!canRead && !doc.summary && (
                <p className={styles.silent}>
                  <Icon name="mute" size={14} />
                  <span>这台电脑上没有这种语言的朗读声音，可以在系统设置里下载</span>
                </p>
              )}
              {cover && (
                <LazyImage in="figure" src={cover} alt="" isEager className={styles.picture} />
              )}
            </header>
            <ol aria-label="文章" className={styles.lines}>
              <span ref={light} className={styles.light} />
              {lines.map((text, index) => {
                const analysis = list.analyses[index];
                const isAnalysed =
                  isStyled && analysis?.text === text && analysis.blocks.length > 0;
                return (
                  // biome-ignore lint/suspicious/noArrayIndexKey: lines never move
                  <Fragment key={index}>
                    {pictures(index)}
                    <ArticleLine
                      {...{ index, text, display, store, host }}
                      analysis={isAnalysed ? analysis : undefined}
                      isActive={index === active}
                      isSaved={savedCues.has(index)}
                      hasTranslation={!doc.summary}
                    />
                  </Fragment>
                );
              })}
              {pictures(lines.length)}
            </ol>
          </article>
        </div>
        {isFilled && (
          <WordCardPlace store={store} emit={host.emit} area={area} placeCard={placeInText} />
        )}
        {isFilled && flashText && (
          <p role="status" className={styles.flash}>
            {flashText}
          </p>
        )}
      </div>
    </div>
  );
}

const Picture = ({ src, alt }: ArticleImage) => (
  <LazyImage in="li" src={src} alt={alt} className={styles.picture} />
);

function SummaryNote({
  doc: { link, blocked },
  onOpenPage,
}: Pick<ArticleViewProps, 'doc' | 'onOpenPage'>) {
  return (
    <aside aria-label="这篇只有摘要" className={styles.note} style={{ height: NOTE_HEIGHT }}>
      <Icon name="lock" size={16} />
      <p>
        <b>这篇只有摘要</b>
        {' · '}
        <span>{blocked ? '这个网站不允许取全文' : '全文要登录网站才能看'}</span>
      </p>
      {link && (
        <Button
          kind="primary"
          size="small"
          aria-label="在浏览器里打开原网页"
          onClick={() => onOpenPage(link)}
        >
          打开原网页
        </Button>
      )}
    </aside>
  );
}

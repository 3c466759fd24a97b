/*
 * Lays out an article in a given height: a note on top if there is only a summary, then one
 * scroller with the head and the lines. The refs to scroller and head are made here and handed to
 * the line list, which needs both to place its rows. Word card and flash text lie beside the
 * scroller, not in it, so they don't count as its content.
 */
import { Fragment, useEffect, useRef } from 'react';
import { SUMMARY_REASONS } from '../../items';
import { Button, Icon, StudyText, takeScrollKeys } from '../../kit';
import { NO_VOICE, useStudyState } from '../../session';
import { subtitleBarStyle } from '../../study';
import { placeInText, WordCardPlace } from '../../wordCard';
import type { ArticleDoc, ScrolledPlace } from '../aloud/articleReader';
import { ArticleLines } from './ArticleLines';
import { ArticlePicture } from './ArticlePicture';
import pictureStyles from './ArticlePicture.module.css';
import styles from './ArticleView.module.css';

/**
 * Used twice, for the note itself and for what is taken off the area below it. At a height of 600
 * the area keeps 549, and the two must agree or the frame overflows or leaves a gap.
 */
const NOTE_HEIGHT = 51;

export interface ArticleViewProps {
  readonly doc: ArticleDoc;
  /** Pixels. */
  readonly height: number;
  /** Nothing stands below it: here the word card opens. */
  readonly isFilled: boolean;
  /** Words stand with their readings. */
  readonly isStyled: boolean;
  /** There is a voice for the language. */
  readonly canRead: boolean;
  readonly onOpenPage: (link: string) => void;
  /** The learner reads there; null at the current line. */
  readonly onScrolledTo: (place: ScrolledPlace | null) => void;
}

/**
 * The same picture is often linked in several sizes: 'a.jpg?w=800' and 'a.jpg?w=200' both give
 * 'a.jpg'.
 */
const withoutQuery = (address: string) => address.split('?', 1)[0];

/**
 * Gives the cover for the head, or null if the text shows the same picture anyway, so that it
 * isn't seen twice. A missing or empty cover gives null, too; without images the cover stays.
 */
export function coverUnlessShown({
  cover,
  images = [],
}: Pick<ArticleDoc, 'cover' | 'images'>): string | null {
  const isShown = images.some(({ src }) => cover && withoutQuery(src) === withoutQuery(cover));
  return cover && !isShown ? cover : null;
}

/** The text of an article, with the sentence that is read lit. */
export function ArticleView(props: ArticleViewProps) {
  const { doc, height, isFilled, isStyled, canRead } = props;
  const { settings, sentence } = useStudyState((state) => state.display);
  // Shown here only when the view is filled.
  const flashText = useStudyState((state) => state.flashText);
  const area = useRef<HTMLDivElement>(null);
  const head = useRef<HTMLElement>(null);
  const cover = coverUnlessShown(doc);
  // Runs once, after the scroller is there. What takeScrollKeys returns is the clean-up for when
  // the view goes.
  useEffect(() => (area.current ? takeScrollKeys(area.current) : undefined), []);
  return (
    <div className={styles.frame} style={{ height, ...subtitleBarStyle({ settings, sentence }) }}>
      {doc.summary && <SummaryNote doc={doc} onOpenPage={props.onOpenPage} />}
      <div className={styles.area} style={{ height: doc.summary ? height - NOTE_HEIGHT : height }}>
        <div ref={area} className={styles.scroller}>
          <article className={styles.column}>
            <header ref={head} className={styles.head}>
              <h1>
                <StudyText className={styles.title}>{doc.title}</StudyText>
              </h1>
              <p className={styles.facts}>
                <StudyText>{doc.by || doc.source}</StudyText>
                {[...(doc.when ?? []), `${doc.lines.length} 句`].map((fact) => (
                  <Fragment key={fact}>
                    {' · '}
                    <span>{fact}</span>
                  </Fragment>
                ))}
              </p>
              {!canRead && !doc.summary && (
                <p className={styles.silent}>
                  <Icon name="mute" size={14} />
                  <span>{NO_VOICE}</span>
                </p>
              )}
              {cover && (
                <ArticlePicture src={cover} alt="" isEager className={pictureStyles.cover} />
              )}
            </header>
            <ArticleLines
              doc={doc}
              isStyled={isStyled}
              area={area}
              head={head}
              onScrolledTo={props.onScrolledTo}
            />
          </article>
        </div>
        {isFilled && <WordCardPlace area={area} placeCard={placeInText} />}
        {isFilled && flashText && (
          <p role="status" className={styles.flash}>
            {flashText}
          </p>
        )}
      </div>
    </div>
  );
}

/**
 * Says that only a summary is there and, if known, why. Without a link both the reason and the
 * button are left out, and the bare note remains.
 */
function SummaryNote({
  doc: { link, why },
  onOpenPage,
}: Pick<ArticleViewProps, 'doc' | 'onOpenPage'>) {
  // Needs link and why together; a reason that stands alone is not shown.
  const reason = link && why && SUMMARY_REASONS[why];
  return (
    <aside aria-label="这篇只有摘要" className={styles.note} style={{ height: NOTE_HEIGHT }}>
      <Icon name="lock" size={16} />
      <p>
        <b>这篇只有摘要</b>
        {reason && ' · '}
        {reason && <span>{reason}</span>}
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

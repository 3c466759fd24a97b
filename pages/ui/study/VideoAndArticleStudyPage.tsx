/*
 * Turns a page source into the props of StudyFrame, which does the drawing; no state is kept here.
 * The remaining props are spread first, so a named prop after them wins over one of the same name.
 * Null for quality, panelEmpty or notice becomes undefined, and the picture goes on top unless the
 * source has an article.
 */
import { StudyText } from '../kit';
import { StudyFrame, type StudyPageParts, type StudyPagePlace } from './StudyFrame';
import styles from './StudyFrame.module.css';
import type { StudyPageSource } from './studyPageSource';

interface VideoAndArticleStudyPageProps extends StudyPageParts, StudyPagePlace {
  readonly source: StudyPageSource;
}

/** The page where a video of a site or an article is studied, line by line. */
export const VideoAndArticleStudyPage = ({ source, ...props }: VideoAndArticleStudyPageProps) => (
  <StudyFrame
    {...props}
    media={source.video}
    title={source.title}
    cover={null}
    subtitle={
      <StudyText isCut className={styles.channel}>
        {source.channel}
      </StudyText>
    }
    actions={source.actions}
    isLoading={source.loading}
    hasNoSubtitles={source.noSubs}
    isBlocked={source.blocked}
    article={source.article}
    quality={source.quality ?? undefined}
    panelEmpty={source.panelEmpty ?? undefined}
    side={source.side}
    renderStage={({ height, isFilled, caption }) => source.stage(height, isFilled, caption)}
    isPictureOnTop={!source.article}
    renderNotice={source.notice ?? undefined}
  >
    {source.tag}
  </StudyFrame>
);

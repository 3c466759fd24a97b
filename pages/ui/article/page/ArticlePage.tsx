/*
 * Opens the study page for the article that the reader holds, and draws nothing while it holds
 * none. The reader is observed for the doc; the doc, the chosen style and whether a voice exists
 * go into a source for the shared study page.
 */
import { useState, useSyncExternalStore } from 'react';
import { useObservable } from '../../kit';
import { getSpeechSynthesis } from '../../session';
import { type StudyPageParts, type StudyPagePlace, VideoAndArticleStudyPage } from '../../study';
import type { ArticleDoc, ArticleReader } from '../aloud/articleReader';
import type { ArticleViewProps } from './ArticleView';
import { articleStudy } from './articleStudy';

interface ArticlePageProps extends StudyPageParts, StudyPagePlace {
  readonly reader: ArticleReader;
  /** Articles open with readings. */
  readonly isStyledAtFirst: () => boolean;
  readonly onOpenPage: (link: string) => void;
  readonly onScrolledTo: ArticleViewProps['onScrolledTo'];
}

/** The page where an article is read and heard, sentence by sentence. */
export function ArticlePage(props: ArticlePageProps) {
  const doc = useObservable(props.reader);
  // The key mounts a new page for another article, so its style is asked for afresh and not taken
  // over from the last one.
  return doc && <OpenArticle key={doc.key} {...props} doc={doc} />;
}

/** Systems load their voices late. */
function onVoices(listener: () => void) {
  // Can be missing; then there is nothing to listen to and nothing to remove.
  const synthesis = getSpeechSynthesis();
  synthesis?.addEventListener('voiceschanged', listener);
  return () => synthesis?.removeEventListener('voiceschanged', listener);
}

function OpenArticle({
  doc,
  reader,
  isStyledAtFirst,
  onOpenPage,
  onScrolledTo,
  ...props
}: ArticlePageProps & { readonly doc: ArticleDoc }) {
  const [isStyled, setIsStyled] = useState(isStyledAtFirst);
  // Asks the reader again whenever the list of voices changes.
  const canRead = useSyncExternalStore(onVoices, reader.canRead);
  const source = articleStudy({
    reader,
    doc,
    isStyled,
    canRead,
    onOpenPage,
    onScrolledTo,
    onStyle: setIsStyled,
  });
  return <VideoAndArticleStudyPage source={source} {...props} />;
}

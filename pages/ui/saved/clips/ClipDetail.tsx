/*
 * Shows a clip with its source, folder, text, surrounding text and points. Once an analysis with
 * blocks is there, the text is drawn from it, and until then as plain text. Saved words are marked
 * afterwards, directly on the rendered heading.
 */
import { useLayoutEffect, useRef } from 'react';
import type { Clip, ClipFolder } from '../../../../src/clips';
import type { LineAnnotations } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { Icon, StudyText } from '../../kit';
import { markSavedWords, useSavedLemmas } from '../../stores/saved';
import { INITIAL_STUDY_STATE } from '../../stores/study';
import { LineInLists } from '../../study';
import detail from '../detail/Detail.module.css';
import { Points } from '../detail/Points';
import styles from './ClipDetail.module.css';
import { ClipSource } from './ClipSource';

/**
 * Taken from the initial study state, so a learner's current display settings do not change how a
 * clip looks.
 */
const { sentence } = INITIAL_STUDY_STATE.display;
/** More than this is read like a page, not like a line. */
const LONGEST_LINE = 60;

interface ClipDetailProps {
  readonly clip: Clip;
  readonly folder: ClipFolder | undefined;
  readonly analysis: CueAnalysis | undefined;
  readonly colors: LineAnnotations['colors'];
}

/** All that is known of a clip. */
export function ClipDetail({ clip, folder, analysis, colors }: ClipDetailProps) {
  // Either side of the context may be empty, and the section is left out only when both are. A
  // text of exactly 60 characters still counts as a line; 61 sets data-long.
  const { exact, prefix, suffix } = clip;
  const text = useRef<HTMLHeadingElement>(null);
  const lemmas = useSavedLemmas();
  // A layout effect runs after the heading is in the page but before it is painted, so the text is
  // not seen unmarked first. It runs again when the analysis arrives, because that replaces the
  // heading's content.
  useLayoutEffect(() => markSavedWords([text.current], [analysis], lemmas), [analysis, lemmas]);
  return (
    <>
      <p className={detail.status}>
        <ClipSource clip={clip} />
        {folder && (
          <span data-no-i18n="" className={styles.folder}>
            <Icon name="folder" size={14} />
            {folder.name}
          </span>
        )}
      </p>
      <h2 ref={text} data-long={exact.length > LONGEST_LINE || undefined} className={detail.line}>
        {analysis?.blocks.length ? (
          <LineInLists analysis={analysis} display={{ sentence, colors }} lang="ja" hasTails />
        ) : (
          <StudyText lang="ja">{exact}</StudyText>
        )}
      </h2>
      {(prefix || suffix) && (
        <section className={detail.found}>
          <h3>前后文</h3>
          <StudyText lang="ja" className={styles.context}>
            {prefix}
            <mark>{exact}</mark>
            {suffix}
          </StudyText>
        </section>
      )}
      <Points analysis={analysis} colors={colors} />
    </>
  );
}

import { type CSSProperties, useLayoutEffect, useRef } from 'react';
import { fontVwOfFraction } from '../../../../src/settings/choices/subtitleBarHeight';
import { Button } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { isLineTyped } from '../../stores/study';
import { placeInArea, placeWordCard, WordCardPlace } from '../../wordCard';
import { HEAD_HEIGHT } from '../studyLayout';
import { BarHeightGrip } from './BarHeightGrip';
import { lineSizeFor } from './fontSize';
import { LineSkeleton } from './LineSkeleton';
import styles from './SubtitleArea.module.css';
import { SubtitleBody } from './SubtitleBody';
import { subtitleBarStyle } from './subtitleBarStyle';
import { useFontFit } from './useFontFit';

/** `height`: what the head of the page and the picture have together. */
const pictureWidth = (height: number) => Math.round(((height - HEAD_HEIGHT) * 16) / 9);

interface SubtitleAreaProps {
  /** The learner's reading size in pixels. */
  readonly readingPx: number;
  /** Pixels, as is `pageHeight`. */
  readonly height: number;
  /** What the area shares with the picture. */
  readonly pageHeight: number;
  readonly isLoading: boolean;
  /** Says nothing about the source: somebody else does. */
  readonly isQuiet: boolean;
  /** No picture stands over it, from which lines would grow down. */
  readonly isAlone: boolean;
  /** Nothing can lie over the picture above. */
  readonly isPictureOnTop: boolean | undefined;
  /** The page changes its layout just now. */
  readonly isMoving: boolean;
  /** Given while the application is switched off, which leaves nothing to show. */
  readonly onSwitchOn?: () => void;
  /** The film has no subtitles, and the learner may have some. */
  readonly onPickSubtitles?: () => void;
}

/** The box below the picture with the current line. */
export function SubtitleArea({
  readingPx,
  height,
  pageHeight,
  isLoading,
  isQuiet,
  isAlone,
  isPictureOnTop,
  isMoving,
  onSwitchOn,
  onPickSubtitles,
}: SubtitleAreaProps) {
  const { emit } = useStudy();
  const display = useStudyState((state) => state.display);
  const view = useStudyState((state) => state.view);
  const gate = useStudyState((state) => state.gate);
  const status = useStudyState((state) => state.status);
  const problems = useStudyState((state) => state.mtFailed);
  const area = useRef<HTMLElement>(null);
  const body = useRef<HTMLDivElement>(null);
  const isTyped = useStudyState(isLineTyped);
  const size = isTyped ? readingPx : lineSizeFor(readingPx, height);
  const hasVoices = useStudyState(({ shadow }) => shadow !== null);
  // Each letter that is typed may begin another row, which has to fit, too.
  const dictation = useStudyState((state) => state.dictation);
  const { subtitleArea, reserve, sentence } = display;
  const shape = [subtitleArea, reserve, sentence, hasVoices, dictation];
  useFontFit(body, size, isMoving, [view, gate, status, problems, ...shape]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the line before may have been scrolled
  useLayoutEffect(() => {
    if (body.current?.hasAttribute('data-tight')) body.current.scrollTop = 0;
  }, [view?.primary]);

  if (onSwitchOn) {
    return (
      <section aria-label="当前字幕" className={styles.area} style={{ height }}>
        <Button icon="plug" onClick={onSwitchOn}>
          启用 Tessaline
        </Button>
      </section>
    );
  }
  if (!subtitleArea) {
    return (
      <section aria-label="字幕区已收起" className={styles.area} style={{ height }}>
        <Button kind="quiet" icon="subtitleArea" onClick={() => emit.control('subtitleArea')}>
          打开字幕区
        </Button>
      </section>
    );
  }
  return (
    <section
      ref={area}
      aria-label="当前字幕"
      className={styles.area}
      style={
        {
          height,
          ...subtitleBarStyle(display, size),
          '--usual': `${size}px`,
          ...(!isAlone && { '--picture': `${pictureWidth(pageHeight - height)}px` }),
        } as CSSProperties
      }
    >
      <BarHeightGrip fontVw={fontVwOfFraction(height / pageHeight)} pageHeight={pageHeight} />
      <div
        ref={body}
        data-rows={reserve.twoRows ? 2 : 1}
        data-translated={reserve.secondary || undefined}
        data-alone={isAlone || undefined}
        data-tagged={isPictureOnTop || undefined}
        className={styles.body}
      >
        {isLoading && !view?.primary ? (
          <LineSkeleton />
        ) : (
          <SubtitleBody
            isQuiet={isQuiet}
            help={
              onPickSubtitles && (
                <Button icon="subtitles" onClick={onPickSubtitles}>
                  选字幕文件
                </Button>
              )
            }
            gate={
              gate && (
                <Button
                  kind="primary"
                  title={gate.hint}
                  className={styles.gate}
                  onClick={emit.gate}
                >
                  {gate.label}
                </Button>
              )
            }
          />
        )}
      </div>
      <WordCardPlace area={area} placeCard={isPictureOnTop ? placeInArea : placeWordCard} />
    </section>
  );
}

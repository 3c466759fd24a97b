import { type ReactNode, useSyncExternalStore } from 'react';
import { togglePlayback, useParkedElement } from '../../kit';
import { StageNotices, type StageNoticesProps } from './StageNotices';
import styles from './VideoStage.module.css';

interface VideoStageProps extends StageNoticesProps {
  readonly video: HTMLVideoElement;
  /** Pixels. */
  readonly height: number;
  /** Lies over the picture. */
  readonly children: ReactNode;
}

const USUAL_RATIO = 16 / 9;

function usePictureRatio(video: HTMLVideoElement): number {
  return useSyncExternalStore(
    (listener) => {
      video.addEventListener('resize', listener);
      return () => video.removeEventListener('resize', listener);
    },
    () => (video.videoHeight > 0 ? video.videoWidth / video.videoHeight : USUAL_RATIO),
  );
}

/** The film lies on the page like a plate in a book. A press on it plays and pauses. */
export function VideoStage({ video, height, children, ...notices }: VideoStageProps) {
  const plate = useParkedElement<HTMLDivElement>(video);
  const ratio = usePictureRatio(video);
  const box = { width: `min(100cqw, 100cqh * ${ratio})`, aspectRatio: ratio };
  return (
    <div className={styles.stage} style={{ height }}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the play button does the same */}
      <div
        ref={plate}
        className={styles.plate}
        style={box}
        onClick={() => notices.error === null && togglePlayback(video)}
      />
      {children && (
        <div className={styles.over} style={box}>
          {children}
        </div>
      )}
      <StageNotices {...notices} />
    </div>
  );
}

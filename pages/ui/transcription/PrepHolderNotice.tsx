/*
 * Watches which job holds the transcriber and shows a notice while that is another one than the
 * screen's own. The speech model as holder gets a plain loading notice; an episode, file or video
 * is named and can be stopped.
 */
import { Button, ProgressRing, StudyText, useObservable } from '../kit';
import styles from './PrepHolderNotice.module.css';
import type { Transcriber } from './transcriber';

const KINDS = { episode: '播客', local: '本地文件', youtube: 'YouTube' } as const;

interface PrepHolderNoticeProps {
  readonly transcriber: Pick<Transcriber, 'holder' | 'stopHolder'>;
  /** The job of the screen itself. */
  readonly ownKey: string;
}

/** Says what a job waits for, and lets the learner stop that. */
export function PrepHolderNotice({ transcriber, ownKey }: PrepHolderNoticeProps) {
  const holder = useObservable(transcriber.holder);
  if (!holder || holder.key === ownKey) return null;
  const { kind, key, title } = holder;
  // KINDS has no entry for 'model', so this return has to come before the lookup below.
  if (kind === 'model') return <ModelWarmupNotice />;
  return (
    <div role="status" className={styles.notice}>
      <span>{`前面在转 · ${KINDS[kind]}`}</span>
      {title ? (
        <StudyText isCut className={styles.title}>
          <span title={title}>{title}</span>
        </StudyText>
      ) : (
        <span className={styles.title}>（无标题）</span>
      )}
      <Button
        size="small"
        icon="stop"
        title="它转好的部分会留着，以后可以接着转"
        onClick={() => {
          // The key is the one this notice was rendered with. A failed stop is just logged, and
          // the notice stays until holder changes.
          transcriber
            .stopHolder(key)
            .catch((error) => console.error('[Tessaline] 前面那个没停下：', error));
        }}
      >
        停掉它，腾出位置
      </Button>
    </div>
  );
}

/**
 * Defined below its use, which works because it is read when the notice renders, after the module
 * has loaded.
 */
const ModelWarmupNotice = () => (
  <div role="status" className={styles.notice}>
    <ProgressRing label="加载中" />
    正在准备转写
  </div>
);

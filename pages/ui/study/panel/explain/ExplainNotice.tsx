/*
 * Tells the learner why explanations are missing when there is a step to take: sign in, wait, or
 * write to support. noticeOf reduces the model's state to one of three notices or null, and the
 * component draws that one. The states offline and off give no notice here; isLater reports them
 * to the notes, which say it in their own place.
 */
import { deployment } from '../../../../../src/settings/serversAndAddresses';
import { Button, useObservable, useUiLang } from '../../../kit';
import type { ExplainModel, ExplainModelState } from '../../../stores/study';
import styles from './ExplainNotice.module.css';
import { untilText } from './untilText';

type Notice = 'signed-out' | 'limited' | 'blocked';

/**
 * Being signed out is told regardless of an earlier dismissal. The other two need noticeDismissed
 * to be exactly false, so a value that is not set yet keeps the notice hidden instead of letting
 * it flash up.
 */
function noticeOf({ view: { state }, noticeDismissed }: ExplainModelState): Notice | null {
  if (state === 'signed-out') return state;
  const isTold = (state === 'limited' || state === 'blocked') && noticeDismissed === false;
  return isTold ? state : null;
}

/** Explanations come later; their place says so by itself. */
export const isLater = ({ view: { state } }: Pick<ExplainModelState, 'view'>): boolean =>
  state === 'offline' || state === 'off';

interface ExplainNoticeProps {
  readonly model: ExplainModel;
  readonly onSignIn: () => void;
}

/** Why lines have no explanations, where the learner can do something about it. */
export function ExplainNotice({ model, onSignIn }: ExplainNoticeProps) {
  useUiLang();
  const notice = useObservable(model.store, noticeOf);
  // Used for the limited notice alone. It is compared with the clock at the moment of rendering,
  // so the text does not count down by itself.
  const until = useObservable(model.store, ({ view }) => view.until);
  if (!notice) return null;
  if (notice === 'signed-out') {
    return (
      <div role="status" className={styles.notice}>
        <p>登录后可看讲解</p>
        <Button size="small" onClick={onSignIn}>
          登录
        </Button>
      </div>
    );
  }
  const { supportAddress } = deployment;
  return (
    <div role="status" className={styles.notice}>
      {notice === 'limited' ? (
        <div>
          <h3>讲解暂时取不到</h3>
          <p>
            {`这个账号今天取讲解的数量远超正常看剧，像是程序在批量下载。看过的讲解照常显示，新的讲解${untilText(until, Date.now())}恢复。如果是误会，请写信到 ${supportAddress}。`}
          </p>
        </div>
      ) : (
        <p>{`这个账号的讲解已停用。如果是误会，请写信到 ${supportAddress}。`}</p>
      )}
      <Button size="small" onClick={model.actions.dismissNotice}>
        知道了
      </Button>
    </div>
  );
}

/*
 * Draws one of three forms for the `feedback` state of a finished answer: a button that opens the
 * reasons, the reasons themselves, or a confirmation. It holds no state of its own: clicks call
 * `ai.pick` or `ai.report`, and the explainer's next view brings the next form.
 */
import { Button, Icon } from '../../../kit';
import type { AiExplainer, AiView } from './aiExplainer';
import styles from './ReportAiExplanation.module.css';

/** What can be wrong, to choose from. */
const REASONS = ['意思不对', '漏了要点', '其他'];

/** Tells that the AI explained a line wrongly, and why. */
export function ReportAiExplanation({
  ai,
  state,
}: {
  readonly ai: AiExplainer;
  readonly state: Extract<AiView, { readonly status: 'done' }>['feedback'];
}) {
  if (state === 'sent') {
    return (
      <p role="status" className={styles.feedback}>
        <Icon name="check" size={14} />
        <span>已反馈</span>
      </p>
    );
  }
  if (state === 'picking' || state === 'sending') {
    // While sending, the reasons stay in place with `isOff` set, and the last button's label tells
    // of the progress.
    const isSending = state === 'sending';
    return (
      // biome-ignore lint/a11y/useSemanticElements: there is no form around the buttons
      <div role="group" aria-label="哪里不对" className={styles.feedback}>
        {REASONS.map((reason) => (
          <Button key={reason} size="small" isOff={isSending} onClick={() => ai.report(reason)}>
            {reason}
          </Button>
        ))}
        <Button size="small" kind="quiet" isOff={isSending} onClick={() => ai.report()}>
          {isSending ? '正在提交…' : '直接提交'}
        </Button>
      </div>
    );
  }
  // Left are 'idle' and 'failed', the two states in which `pick` opens the reasons, so the same
  // button also serves for another try.
  return (
    <p className={styles.feedback}>
      <Button
        size="small"
        kind="quiet"
        icon="flag"
        title="这条讲解哪里不对：记下来给开发者复核"
        className={styles.wrong}
        onClick={ai.pick}
      >
        讲得不对
      </Button>
      {state === 'failed' && <span role="alert">没提交上，再点一次</span>}
    </p>
  );
}

/*
 * Shows the subscribed state as a button that opens a popover with the switches for that kind of
 * source and a way to unsubscribe. Flipping a switch goes through `useSubscriptionSwitches`, while
 * unsubscribing is only announced to the parent. The confirmation dialog is exported separately
 * because the parent decides when it is shown and what confirming does.
 */
import { useRef, useState } from 'react';
import { localizeWith } from '../../../../src/i18n';
import type { ReaderSource, SourceKind } from '../../../../src/reader/records';
import type { SourceSwitches } from '../../../../src/reader/subscriptionSwitches';
import { Button, ConfirmDialog, HelpMark, Popover, Switch } from '../../kit';
import styles from './Subscription.module.css';
import { unsubscribeText } from './unsubscribeText';
import { useSubscriptionSwitches } from './useSubscriptionSwitches';

/**
 * `name` is both the key under which the choice is stored and the React key of its row, so it has
 * to be unique within one kind.
 */
interface SwitchTexts {
  readonly name: keyof SourceSwitches;
  readonly label: string;
  readonly tip?: string;
}

const NOTE: SwitchTexts = { name: 'note', label: '新内容提醒' };
/**
 * The record is keyed by `SourceKind`, so a new kind does not compile until its switches are
 * listed here. A channel offers only the reminder, since nothing of it is prepared ahead.
 */
const SWITCHES: Readonly<Record<SourceKind, readonly SwitchTexts[]>> = {
  podcast: [
    {
      name: 'prep',
      label: '新的一集自动准备',
      tip: '新的一集先下载、转写好。本机转写要先下好语音模型。',
    },
    NOTE,
  ],
  site: [
    {
      name: 'prep',
      label: '新文章提前取全文',
      tip: '全文从原网页取，只存在这台电脑上；要登录才能看的、网站不允许取的不取。',
    },
    NOTE,
  ],
  youtube: [NOTE],
};

function SubscriptionPrefs({ source }: { readonly source: ReaderSource }) {
  // A switch that was never stored is undefined here, and the comparison with true below shows it
  // as off.
  const { switches, flip } = useSubscriptionSwitches(source.key);
  return SWITCHES[source.kind].map(({ name, label, tip }) => (
    <div key={name} className={styles.switch}>
      <span>
        {label}
        {tip && <HelpMark label={`${label}是什么`} text={tip} />}
      </span>
      <Switch label={label} isOn={switches[name] === true} onFlip={() => flip(name)} />
    </div>
  ));
}

interface SubscribedButtonProps {
  readonly source: ReaderSource;
  readonly onUnsubscribe: () => void;
}

/** Says that it is subscribed to. What can be chosen for that opens below. */
export function SubscribedButton({ source, onUnsubscribe }: SubscribedButtonProps) {
  // The popover gets this ref as its opener, so the button has to stay mounted while the popover
  // is open.
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        ref={button}
        icon="check"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        已订阅
      </Button>
      {isOpen && (
        <Popover
          opener={button}
          label="已订阅"
          align="left"
          className={styles.prefs}
          onClose={() => setIsOpen(false)}
        >
          <SubscriptionPrefs source={source} />
          <Button
            kind="quiet"
            className={styles.unsubscribe}
            onClick={() => {
              // The popover closes first, so it is not left open under the confirmation that the
              // parent shows in answer to the next call.
              setIsOpen(false);
              onUnsubscribe();
            }}
          >
            退订
          </Button>
        </Popover>
      )}
    </>
  );
}

/**
 * The dialog holds no state: the parent mounts it to ask and unmounts it on either answer. `kept`
 * only shapes the wording; for a channel `unsubscribeText` ignores it.
 */
interface UnsubscribeConfirmProps {
  readonly source: ReaderSource;
  /** Its items that are there on this machine. */
  readonly kept: number;
  readonly onCancel: () => void;
  readonly onConfirm: () => void;
}

export const UnsubscribeConfirm = ({
  source,
  kept,
  onCancel,
  onConfirm,
}: UnsubscribeConfirmProps) => (
  <ConfirmDialog
    title={localizeWith('退订「{s}」？', { s: source.title })}
    confirmLabel="退订"
    onCancel={onCancel}
    onConfirm={onConfirm}
  >
    <p>{unsubscribeText(source.kind, kept)}</p>
    <p>收的句子还留在收藏里。</p>
  </ConfirmDialog>
);

import { useEffect, useId, useRef, useState } from 'react';
import { acceleratorFromEvent, formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { useEscape } from '../../kit';
import { SettingsRow } from '../rows';
import styles from './ShortcutRecorder.module.css';

interface ShortcutRecorderProps {
  readonly id: string;
  readonly label: string;
  readonly accelerator: string;
  /** Who holds these keys, if it isn't this one. */
  readonly holder: string | undefined;
  /** Lets go of all global shortcuts: the system would take their keys first. Returns its undo. */
  readonly freeKeys: () => () => void;
  readonly onRecord: (accelerator: string) => void;
}

/** A global shortcut, which takes the next keys that are pressed after a click. */
export function ShortcutRecorder(props: ShortcutRecorderProps) {
  const { id, label, accelerator, holder, freeKeys, onRecord } = props;
  const [isRecording, setRecording] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const keys = useId();

  useEscape(isRecording, () => setRecording(false));
  useEffect(() => (isRecording ? freeKeys() : undefined), [isRecording, freeKeys]);
  useEffect(() => {
    if (!isRecording) return;
    function take(event: KeyboardEvent) {
      event.preventDefault();
      event.stopImmediatePropagation();
      const pressed = acceleratorFromEvent(event);
      if (!pressed) return;
      setRecording(false);
      onRecord(pressed);
    }
    /** The keys are meant for what the learner turns to next. */
    function leave({ target }: Event) {
      if (!button.current?.contains(target as Node)) setRecording(false);
    }
    const stop = new AbortController();
    addEventListener('keydown', take, { capture: true, signal: stop.signal });
    addEventListener('pointerdown', leave, { capture: true, signal: stop.signal });
    // In another program the global shortcuts are wanted again.
    addEventListener('blur', () => setRecording(false), { signal: stop.signal });
    return () => stop.abort();
  }, [isRecording, onRecord]);

  return (
    <SettingsRow isSub label={label} mark={`key-${id}`} value={holder}>
      <button
        ref={button}
        type="button"
        title="点一下，再按新的组合键"
        aria-label={`${label}：点一下，再按新的组合键`}
        aria-describedby={keys}
        aria-pressed={isRecording}
        data-takes-keys={isRecording || undefined}
        className={styles.keys}
        onClick={() => setRecording(!isRecording)}
      >
        <span id={keys}>
          {isRecording ? '按下新的组合…' : <kbd data-no-i18n="">{formatShortcut(accelerator)}</kbd>}
        </span>
      </button>
    </SettingsRow>
  );
}

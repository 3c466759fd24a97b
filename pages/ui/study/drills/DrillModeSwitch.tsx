/*
 * Shows both typing drills side by side, the present one as plain text and the other as a button.
 * A press emits the other id; the drawing changes once the parent passes a new `on`.
 */
import { useStudy } from '../../session';
import styles from './DrillModeSwitch.module.css';

const MODES = [
  { id: 'practice', label: '练习', change: '换成练习' },
  { id: 'dictation', label: '听写', change: '换成听写' },
] as const;

interface DrillModeSwitchProps {
  /**
   * Follows `MODES`, whose `as const` keeps the ids literal.
   */
  readonly on: (typeof MODES)[number]['id'];
}

/** Typing what is shown, or what is heard. */
export function DrillModeSwitch({ on }: DrillModeSwitchProps) {
  const { emit } = useStudy();
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div role="group" aria-label="练习还是听写" className={styles.trough}>
      {MODES.map(({ id, label, change }) =>
        id === on ? (
          <span key={id} aria-current="true">
            {label}
          </span>
        ) : (
          <button key={id} type="button" aria-label={change} onClick={() => emit.mode(id)}>
            {label}
          </button>
        ),
      )}
    </div>
  );
}

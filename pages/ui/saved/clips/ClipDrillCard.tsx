/*
 * Runs a typing drill through a clip's sentences. The whole progress is one immutable-style drill
 * value: keys, buttons and a timer each replace it, and the view follows from it. A line that is
 * passed stays for a moment before the next one comes. When there is no line left, a closing
 * message offers to start over.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { TYPED_TEXT_KEY_TEXTS } from '../../../../src/keys/appKeys';
import {
  type ClipDrill,
  clipDrillAt,
  clipDrillPlace,
  isClipLinePassed,
  pressClipDrillKey,
  TYPED_LINE_STAYS_MS,
  typedProgress,
} from '../../drills';
import { Button, escapeStackActive, IconButton, isModalOpen, preventButtonFocus } from '../../kit';
import { HeardLine, TypedUnits, TypingField } from '../../study';
import styles from './ClipDrillCard.module.css';

/** Menus and panels beside the page have keys of their own, while the learner is in them. */
const isElsewhere = (target: EventTarget | null) =>
  (target as Partial<Element> | null)?.closest?.('[popover], aside') != null;

interface ClipDrillCardProps {
  readonly targets: ClipDrill['targets'];
  readonly onExit: () => void;
}

/** The sentences of a clip are typed one after the other. */
export function ClipDrillCard({ targets, onExit }: ClipDrillCardProps) {
  // Targets are read once, when the card mounts. Later steps by timer use the ones held in the
  // drill.
  const [drill, setDrill] = useState(() => clipDrillAt(targets, 0));
  const { index, line } = drill;
  const typed = line && typedProgress(line);
  // Past the last sentence there is no target, so the groups fall back to an empty list.
  const groups = targets[index]?.groups ?? [];
  const goTo = (next: number) => setDrill(clipDrillAt(targets, next));

  const press = useEffectEvent((event: KeyboardEvent) => {
    // A target without closest, such as the window, counts as being on the page, so its keys are
    // handled.
    if (isModalOpen() || isElsewhere(event.target)) return;
    // Escape belongs first to whatever is open on the escape stack, and only then to the drill.
    if (event.key === 'Escape' && escapeStackActive()) return;
    // Null means the key is not one of the drill's, and it goes on to other listeners. A key that
    // is used stops here.
    const next = pressClipDrillKey(drill, event);
    if (next === null) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (next === 'exit') onExit();
    else setDrill(next);
  });
  useEffect(() => {
    // Listening in the capture phase puts this ahead of handlers on the elements below, which
    // stopping the event would otherwise come too late for.
    addEventListener('keydown', press, true);
    return () => removeEventListener('keydown', press, true);
  }, []);

  useEffect(() => {
    if (!isClipLinePassed(drill)) return;
    const timer = setTimeout(
      () => setDrill(clipDrillAt(drill.targets, drill.index + 1)),
      TYPED_LINE_STAYS_MS,
    );
    // Any new drill value cancels the pending step, so going back by hand during the pause does
    // not also jump ahead.
    return () => clearTimeout(timer);
  }, [drill]);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the focus stays where the learner types
    <div className={styles.drill} onMouseDown={preventButtonFocus}>
      <div className={styles.head}>
        <span data-no-i18n="" className={styles.place}>
          {clipDrillPlace(drill)}
        </span>
        <IconButton
          icon="prev"
          label={TYPED_TEXT_KEY_TEXTS.previous}
          size="small"
          isOff={index === 0}
          onClick={() => goTo(index - 1)}
        />
        <IconButton
          icon="next"
          label={TYPED_TEXT_KEY_TEXTS.next}
          size="small"
          isOff={line === null}
          onClick={() => goTo(index + 1)}
        />
      </div>
      {typed ? (
        // biome-ignore lint/a11y/useSemanticElements: no fields
        <div
          role="group"
          aria-label="练习打字"
          data-tone={typed.passed ? 'ok' : typed.error ? 'bad' : undefined}
          className={styles.card}
        >
          <TypingField label="练习打字">
            <HeardLine groups={groups} lang="ja" />
          </TypingField>
          <TypedUnits key={index} groups={groups} typed={typed} lang="ja" />
        </div>
      ) : (
        <div role="status" className={styles.done}>
          <p>全部练完了</p>
          <Button kind="primary" onClick={() => goTo(0)}>
            再练一遍
          </Button>
        </div>
      )}
    </div>
  );
}

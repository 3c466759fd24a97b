/*
 * Listens for keys on the whole window and turns the study actions for previous, next and save
 * into jumps of 15 seconds and time marks. Other keys pass through untouched.
 */
import { useEffect, useEffectEvent } from 'react';
import { type StudyAction, studyActionOf } from '../../../../src/keys/appKeys';
import { isEditableTarget, isModalOpen } from '../../kit';
import type { PodcastPlayer } from '../../listening';

/** How far one press goes back or ahead: there are no lines yet to go to. */
const JUMP_SECONDS = 15;

/** They move and keep as while studying. */
export function useKeysWhileTranscribing({
  player,
  addMark,
}: {
  readonly player: Pick<PodcastPlayer, 'seek' | 'time'>;
  readonly addMark: () => void;
}): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.metaKey || event.ctrlKey || event.altKey) return;
    if (isModalOpen() || isEditableTarget(event.target)) return;
    // From second 40 the jumps lead to 25 or 55, and holding the key goes on jumping. A held save
    // key marks once, though its repeats are still kept from the browser.
    const acts: Readonly<Partial<Record<StudyAction, () => void>>> = {
      prev: () => player.seek(player.time.get() - JUMP_SECONDS),
      next: () => player.seek(player.time.get() + JUMP_SECONDS),
      saveLine: () => event.repeat || addMark(),
    };
    const action = studyActionOf(event);
    const act = action && acts[action];
    if (!act) return;
    event.preventDefault();
    act();
  });
  useEffect(() => {
    window.addEventListener('keydown', press);
    return () => window.removeEventListener('keydown', press);
  }, []);
}

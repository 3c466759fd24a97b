/*
 * Shows the small player in a popout for as long as the tray setting is on, and brings it back
 * after a close. Opening sets hasOpened, closing clears it and starts a timer, and the timer
 * raises the round. As the round is the popout's key, React then mounts a new window.
 */
import { useEffect, useRef, useState } from 'react';
import { MINI_PLAYER_SIZE } from '../../../src/platform/windowSizes';
import type { AppearanceSettings } from '../../../src/settings/allDefaults';
import type { Observable } from '../../../src/state/observable';
import { PopoutWindow, useObservable } from '../kit';
import { MiniPlayer, type MiniPlayerProps } from './MiniPlayer';

interface MiniWindowProps extends MiniPlayerProps {
  readonly appearance: Observable<Pick<AppearanceSettings, 'tray'>>;
}

const RETURN_MS = 500;

const nothing = () => {};

/** The small player in its window, which the host shows beside the tray's icon. */
export function MiniWindow({ appearance, ...player }: MiniWindowProps) {
  const hasTray = useObservable(appearance, ({ tray }) => tray);
  const [round, setRound] = useState(0);
  const hasOpened = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Cancels a return that is still pending at unmount.
  useEffect(() => () => clearTimeout(timer.current), []);

  /** Closed by a key of the system, it would be missed until the next start. */
  function comeBack() {
    // A close without an opening before it starts no timer, so a window that never opened is not
    // mounted again and again.
    if (!hasOpened.current) return;
    hasOpened.current = false;
    timer.current = setTimeout(() => setRound((before) => before + 1), RETURN_MS);
  }
  return (
    hasTray && (
      <PopoutWindow
        key={round}
        title="小播放器"
        frame="tessaline-mini"
        size={MINI_PLAYER_SIZE}
        isClear
        onClose={comeBack}
        onOpen={() => {
          hasOpened.current = true;
          return nothing;
        }}
      >
        <MiniPlayer {...player} />
      </PopoutWindow>
    )
  );
}

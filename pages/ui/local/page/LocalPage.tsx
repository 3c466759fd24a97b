import type { ReactNode } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { Observable } from '../../../../src/state/observable';
import type { PageView } from '../../frame';
import { Toast, useObservable } from '../../kit';
import type { LocalPlayer } from '../player/localPlayer';
import styles from './LocalPage.module.css';
import { SourcePage } from './SourcePage';
import { StartPage } from './StartPage';

interface LocalPageProps extends Pick<PageView, 'lights' | 'sidebar'> {
  readonly player: LocalPlayer;
  /** Files are held over the window. */
  readonly isDragging: Observable<boolean>;
  readonly reveal: Bridge['fs']['reveal'];
  /** Studies an episode of the open source, by its place in the list. */
  readonly onPlay: (index: number) => void;
  readonly onBack: () => void;
  /** Stands below the start page. */
  readonly children?: ReactNode;
}

/** Films of this machine: where to open them, or the episodes of what is open. */
export function LocalPage({ children, isDragging, ...props }: LocalPageProps) {
  const isDropTarget = useObservable(isDragging);
  const { session } = props.player;
  const state = useObservable(session);
  const source = session.source();
  return (
    <div className={styles.page}>
      {state.view === 'play' && source ? (
        <SourcePage {...props} isDropTarget={isDropTarget} state={state} source={source} />
      ) : (
        <StartPage session={session} state={state} isDropTarget={isDropTarget}>
          {children}
        </StartPage>
      )}
      {state.hint !== null && <Toast text={state.hint} onClose={session.dismissHint} />}
    </div>
  );
}

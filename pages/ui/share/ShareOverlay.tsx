// What it needs is loaded when the first picture is made.
import { lazy, Suspense } from 'react';
import { useObservable } from '../kit';
import type { ShareScreens } from '../stores/share';
import type { ImageExports } from './ShareSheet';

const ShareOrWriteSheet = lazy(() => import('./ShareOrWriteSheet'));

interface ShareOverlayProps {
  readonly screens: ShareScreens;
  readonly images: ImageExports;
  /** The system can hand pictures on to other applications. */
  readonly canShare: boolean;
}

export function ShareOverlay(props: ShareOverlayProps) {
  const isOpen = useObservable(props.screens, ({ card, isWriting }) => card !== null || isWriting);
  return (
    isOpen && (
      <Suspense>
        <ShareOrWriteSheet {...props} />
      </Suspense>
    )
  );
}

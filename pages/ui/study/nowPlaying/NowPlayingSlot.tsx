/*
 * Chooses which of three bars stands at the foot of the page. A parked study comes first, then an
 * item in the player, and the idle bar is left for when there is neither. The choice follows the
 * observables passed in, so the bar changes as they do.
 */
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import type { Observable } from '../../../../src/state/observable';
import { useObservable } from '../../kit';
import type { PlayedItem, PodcastPlayer, QueueControl } from '../../listening';
import { IdleNowBar } from './IdleNowBar';
import { OnlineNowBar } from './OnlineNowBar';
import { type ParkedStudy, StudyNowBar } from './StudyNowBar';

interface NowPlayingSlotProps
  extends Omit<Parameters<typeof StudyNowBar>[0], 'parked' | 'hasMarks'> {
  readonly appearance: Observable<Pick<AppearanceSettings, 'progress'>>;
  readonly player: PodcastPlayer;
  readonly queue: QueueControl;
  readonly parked: Observable<ParkedStudy | null>;
  /** Leads to the page of the item that plays. */
  readonly onOpen: (item: PlayedItem) => void;
}

/** The bar at the foot of pages that have none of their own. */
export function NowPlayingSlot(props: NowPlayingSlotProps) {
  const { player, queue } = props;
  // All three observables are read before the first return, since hooks must run in the same order
  // at each render.
  const parked = useObservable(props.parked);
  const hasMarks = useObservable(props.appearance, ({ progress }) => progress === 'ticks');
  const hasItem = useObservable(player.status, ({ item }) => item !== null);
  if (parked) return <StudyNowBar parked={parked} hasMarks={hasMarks} />;
  if (hasItem) return <OnlineNowBar player={player} queue={queue} onOpen={props.onOpen} />;
  return <IdleNowBar queue={queue} />;
}

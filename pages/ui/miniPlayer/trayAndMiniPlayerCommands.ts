import type { GlobalKeyId } from '../../../src/keys/whatGlobalKeysDo';
import type { Observable } from '../../../src/state/observable';
import type { Navigation } from '../frame';
import { togglePlayback } from '../kit';
import type { PodcastPlayer } from '../listening';
import type { AppHost } from '../session';
import { GLOBAL_TOGGLE_EVENT, type ParkedStudy } from '../study';

type Control = Parameters<AppHost['emit']['control']>[0];
const CONTROLS: readonly string[] = [
  'replay',
  'prev',
  'next',
  'saveLine',
  'repeat',
] satisfies Control[];

type Command = GlobalKeyId | 'repeat';

/** What the small player, the tray's menu and the keys in other programs do: from line to line, not episodes. */
export function createTrayCommands({
  navigation,
  study,
  parked,
  player,
  isCovered,
}: {
  readonly navigation: Navigation;
  readonly study: { readonly host: Pick<AppHost, 'emit'> };
  /** A study that goes on while another page is shown. */
  readonly parked: Observable<ParkedStudy | null>;
  readonly player: Pick<PodcastPlayer, 'status' | 'toggle'>;
  /** Something stands before the window: a key pressed now would act later. */
  readonly isCovered: Observable<boolean>;
}): (command: Command) => void {
  return (id) => {
    if (isCovered.get()) return;
    const media = navigation.get().page.media ?? parked.get()?.media;
    if (id === 'global') dispatchEvent(new Event(GLOBAL_TOGGLE_EVENT));
    else if (!media) {
      if (id === 'play' && player.status.get().item) player.toggle();
    } else if (id === 'play') togglePlayback(media);
    else if (CONTROLS.includes(id)) study.host.emit.control(id as Control);
  };
}

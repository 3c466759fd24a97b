import type { DevToolsSession } from './devtools';

/** What the browser tells of a media player, as JSON text. */
interface PlayerEvent {
  readonly event?: string;
}

const STOPS = ['kPause', 'kEnded', 'kWebMediaPlayerDestroyed'];

/** Answers whether the page plays something; a film without sound counts, too. */
export function followSound(session: DevToolsSession): () => boolean {
  const playing = new Set<string>();
  session.on('Media.playerEventsAdded', ({ playerId, events }) => {
    // They come in bundles, and not always in order.
    for (const { value } of events.toSorted((a, b) => a.timestamp - b.timestamp)) {
      const { event = '' } = JSON.parse(value) as PlayerEvent;
      if (event === 'kPlay') playing.add(playerId);
      else if (STOPS.includes(event)) playing.delete(playerId);
    }
  });
  session.on('Page.frameNavigated', ({ frame }) => {
    if (!frame.parentId) playing.clear();
  });
  session.tell('Media.enable');
  return () => playing.size > 0;
}

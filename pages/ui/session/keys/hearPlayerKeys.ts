import { JUMP_KEYS, PLAYER_KEYS, pressOf, SECOND_PLAY_KEY } from '../../../../src/keys/appKeys';
import { latinKeyOf } from '../../../../src/keys/latinKeyOf';
import {
  ARROW_JUMP_SECONDS,
  isInButton,
  type PlayedMedia,
  toggleFullscreen,
  toggleMute,
  togglePlayback,
} from '../../kit';
import { consume, isInField, isPlainPress, listenToKeys } from './keyPress';

/** What the media keys control. */
export interface KeyedPlayer {
  /** Where nothing can be heard, space scrolls. */
  canPlay?(): boolean;
  togglePlay(): void;
  seekBy(seconds: number): void;
  toggleMute(): void;
  toggleFullscreen(): void;
}

/** Set on the page's root element while a drill has the keyboard. */
export const TYPING_MARK = 'data-kiv-practice';

interface MediaKey {
  run(player: KeyedPlayer): void;
  /** Goes on while the key is held. */
  readonly repeats?: true;
}

/**
 * Whoever goes through the page with Tab presses its buttons with Space. After a click Space is the
 * player's, also on a button that code has given the focus to, such as the one that opened a dialog.
 */
function watchTab(page: Window) {
  let isPointing = false;
  const point = () => {
    isPointing = true;
  };
  const press = ({ key }: KeyboardEvent) => {
    if (key === 'Tab') isPointing = false;
  };
  page.addEventListener('pointerdown', point, true);
  page.addEventListener('keydown', press, true);
  return {
    takesSpace: (target: EventTarget | null) => !isPointing && isInButton(target),
    close() {
      page.removeEventListener('pointerdown', point, true);
      page.removeEventListener('keydown', press, true);
    },
  };
}

const isIn = (places: string, { target }: Event) =>
  (target as Partial<Element> | null)?.closest?.(places) != null;

const MEDIA_KEYS: ReadonlyMap<string, MediaKey> = new Map<string, MediaKey>([
  [pressOf(PLAYER_KEYS.play), { run: (player) => player.togglePlay() }],
  [pressOf(SECOND_PLAY_KEY), { run: (player) => player.togglePlay() }],
  [pressOf(JUMP_KEYS.back), { run: (player) => player.seekBy(-ARROW_JUMP_SECONDS), repeats: true }],
  [pressOf(JUMP_KEYS.ahead), { run: (player) => player.seekBy(ARROW_JUMP_SECONDS), repeats: true }],
  [pressOf(PLAYER_KEYS.mute), { run: (player) => player.toggleMute() }],
  [pressOf(PLAYER_KEYS.fullscreen), { run: (player) => player.toggleFullscreen() }],
]);

/** The keys of the page's own media. Returns its undo. */
export function bindPlayerKeys(
  target: Window,
  player: KeyedPlayer,
  isActive: () => boolean,
): () => void {
  const tab = watchTab(target);
  // There the keyboard moves the focus and presses what has it, however it came there. In the
  // settings, too: a press of the mouse never puts it there.
  const isForControl = (event: KeyboardEvent) =>
    event.key === ' '
      ? isIn('[role="menu"], [data-takes-space] button', event) || tab.takesSpace(event.target)
      : event.key.startsWith('Arrow') && isIn('[role="menu"], [role="tablist"]', event);
  const undo = listenToKeys(target, isActive, (event) => {
    if (!isPlainPress(event) || isInField(event) || isForControl(event)) return;
    // A child window has no mark of its own.
    if (document.documentElement.hasAttribute(TYPING_MARK)) return;
    const key = MEDIA_KEYS.get(latinKeyOf(event));
    if (!key || (event.key === ' ' && player.canPlay?.() === false)) return;
    consume(event);
    if (!event.repeat || key.repeats) key.run(player);
  });
  return () => {
    undo();
    tab.close();
  };
}

/** The media keys' player over a media element, where the page has one. */
export const keyedPlayerOf = (findMedia: () => PlayedMedia | null): KeyedPlayer => ({
  canPlay: () => findMedia()?.canPlay !== false,
  togglePlay() {
    const media = findMedia();
    if (media) togglePlayback(media);
  },
  seekBy(seconds) {
    const media = findMedia();
    if (!media) return;
    const end = Number.isFinite(media.duration) ? media.duration : Number.POSITIVE_INFINITY;
    media.currentTime = Math.min(end, Math.max(0, media.currentTime + seconds));
  },
  toggleMute() {
    const media = findMedia();
    if (media) toggleMute(media);
  },
  toggleFullscreen,
});

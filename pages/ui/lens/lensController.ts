/*
 * Carries out wishes to read a text from a selection, a box on the screen or a typed field, and
 * ties the lens window to its card, lookup and overlay. `turnTo` opens the window if needed, makes
 * older wishes outdated and stores the new `pick` and `area`; the text then goes to the card, or
 * recognised lines go to the overlay. Since every step may wait, each wish checks `isCurrent`
 * before it shows anything. `wishes` and `isSnipping` keep the window from being hidden while
 * something is still to come.
 */
import type { Bridge } from '../../../src/bridge/channels';
import type { LensRect, LensShow, SelectionPick } from '../../../src/bridge/channels/lens';
import { clipFromPick, joinAppWindow, saveClips, typedPick } from '../../../src/clips';
import { DEFAULT_SETTINGS, type Settings } from '../../../src/settings/allDefaults';
import type { SettingsStore } from '../../../src/settings/settingsStore';
import { createNewest } from '../../../src/state/newest';
import type { Observable } from '../../../src/state/observable';
import { tidyPickedText } from '../../../src/text/lensText';
import { createWordSpeaker } from '../session';
import { savedItems, savedJapaneseLemmas } from '../stores/saved';
import type { CardRect } from '../stores/study';
import { keepCardSize, readCardSize } from './card/cardSize';
import type { WordInText } from './card/linesOnCard';
import { createTextOnCard, NOTHING_TO_CONVERT, type ShownLens, setKept } from './fillCard';
import { convertLines } from './screen/convertLines';
import { createLensLookup } from './screen/lensLookup';
import { createLensParts } from './screen/lensParts';
import { type LensWindow, openLensWindow } from './screen/lensWindow';
import { recognisedLines } from './screen/recognisedLines';
import {
  conversionFailure,
  convertText,
  prepareText,
  speechOf,
  translateText,
} from './textServices';
import { readingTextCss } from './textWithKana';

const NOTHING_PICKED = '没有选中文字';
const SNIP_WINDOW = '框选认字';
const SIGNED_OUT = '登录后才能查词和收藏';

export interface LensDeps {
  readonly lens: Bridge['lens'];
  readonly settings: Observable<Settings | null>;
  readonly saveSettings: SettingsStore['saveSettings'];
  readonly isSignedIn: Observable<boolean>;
}

/** The texts that are read with the lens, whatever they come from. */
export interface LensController {
  /** A text selected in another program, or the wish to drag a box around one. */
  show(wish: LensShow): Promise<void>;
  /** The learner has turned to another program. */
  leave(): void;
  /** Text typed into a field of the application, which the card then stands beside. */
  readTyped(typed: string, field: LensRect): Promise<void>;
}

/** A box on the screen as the window sees it that covers `area`. */
const anchorAt = ({ x, y, width, height }: LensRect, area: LensRect): CardRect => ({
  width,
  height,
  left: x - area.x,
  top: y - area.y,
  right: x + width - area.x,
  bottom: y + height - area.y,
});

/**
 * The lens has the keyboard unasked. Whoever goes on typing below loses one letter, not a sentence;
 * what is copied is the text that was selected there.
 */
const isForOtherProgram = ({ key, metaKey }: KeyboardEvent) =>
  key.length === 1 && key !== ' ' && !(metaKey && key === 'c');

export function createLensController({
  lens,
  settings,
  saveSettings,
  isSignedIn,
}: LensDeps): LensController {
  /** What an older wish still brings is dropped. */
  const newest = createNewest();
  // Where the text on the card comes from, used for keeping, copying and the lookup's title. Null
  // after a snip, until `readWhole` fills it from the overlay.
  let pick: SelectionPick | null = null;
  /** The display's part that the window covers. */
  let area: LensRect = { x: 0, y: 0, width: 0, height: 0 };
  let isSnipping = false;
  /** Wishes being carried out: the window waits for what they will show. */
  let wishes = 0;
  let shown: ShownLens | undefined;
  // Given as a function because `shown` is still undefined here and changes whenever the window is
  // built or goes away.
  const onCard = createTextOnCard(() => shown, isSignedIn);
  const current = () => settings.get() ?? DEFAULT_SETTINGS;
  const { speaker, player } = createWordSpeaker({ voiceName: () => current().cvVoice });

  /** An empty window would only stand in the way. */
  function hideWhenIdle() {
    // Waits for the running code to finish. When the card closes to make way for the lookup, its
    // `onClose` comes first; checked at once, the window would look empty and be hidden.
    setTimeout(() => {
      if (!shown || isSnipping || wishes > 0) return;
      const { card, lookup, overlay } = shown;
      if (!card.isOpen() && !lookup.isOpen() && overlay.lines().length === 0) lens.hide();
    });
  }

  async function carryOut(wish: Promise<void>) {
    // A count and not a flag, because wishes can overlap: with two running, the end of the first
    // leaves 1 and the window stays.
    wishes += 1;
    try {
      await wish;
    } finally {
      wishes -= 1;
      hideWhenIdle();
    }
  }

  function clearOverlay() {
    shown?.overlay.clear();
    hideWhenIdle();
  }

  function endSnip() {
    isSnipping = false;
    shown?.snip.end();
    hideWhenIdle();
  }

  /** The recognised lines as if they had been selected somewhere. */
  function screenPick(): SelectionPick | null {
    const lines = shown?.overlay.lines() ?? [];
    // Null tells `keep` and the copy handler that there is nothing to take.
    if (lines.length === 0) return null;
    const text = lines.map((line) => line.text).join('\n');
    return { ...typedPick(text, false), app: '', bundleId: 'screen', window: SNIP_WINDOW };
  }

  /** So that Escape, or a click in another program, closes what is shown. */
  function takeKeyboard(isCurrent: () => boolean) {
    // A card that is pinned or being typed in is left alone, and an outdated wish must not take
    // the focus from a newer one.
    if (isCurrent() && !shown?.card.isHeld()) lens.focus();
  }

  function leave() {
    // While a box is being drawn or the card is held, turning to another program closes nothing.
    if (!shown || isSnipping || shown.card.isHeld()) return;
    shown.card.close();
    shown.lookup.close();
    clearOverlay();
  }

  async function keep(kept: SelectionPick | null, showKept: () => void) {
    if (!kept) return;
    const isCurrent = newest.join();
    try {
      await saveClips([clipFromPick(kept)]);
      // Saving takes time, and by then the card may show another text, which must not be marked as
      // kept. If saving fails, the button stays unmarked.
      if (isCurrent()) showKept();
    } catch (error) {
      console.error('[Tessaline] 摘录没存上：', error);
    }
  }

  function showSettings() {
    // Settings can change while there is no window. `open` calls this again after building one, so
    // nothing is missed.
    if (!shown) return;
    shown.card.setSettings(current());
    shown.overlayStyle.textContent = readingTextCss(current());
  }

  function showSavedWords() {
    const lemmas = savedJapaneseLemmas(savedItems.get().words);
    shown?.card.setSavedLemmas(lemmas);
    shown?.overlay.setSavedLemmas(lemmas);
    shown?.lookup.savedChanged();
  }

  function lookUp({ word, line, el }: WordInText) {
    if (!shown) return;
    // The word's own box is the anchor for the lookup, or for the message that asks to sign in.
    const place = el.getBoundingClientRect();
    if (isSignedIn.get()) shown.lookup.open(word, line, place);
    else onCard.tell(SIGNED_OUT, place);
  }

  function build(window: LensWindow): ShownLens {
    const lookup = createLensLookup(window.document, {
      speaker,
      // Worked out when asked for, as `pick` changes while the lookup lives on. Without a pick or
      // a name, the title for snips is used.
      title: () => (pick && joinAppWindow(pick.app, pick.window)) || SNIP_WINDOW,
      targetLang: () => current().nativeLang,
      isSignedIn: isSignedIn.get,
      onClose: hideWhenIdle,
    });
    const parts = createLensParts(window, {
      card: {
        player,
        translate: (text) => translateText(text, current().nativeLang),
        onSpeak: speechOf,
        typingSamples: async () =>
          (await import('../../../src/practice/practiceSamples')).PRACTICE_SAMPLES,
        onWord: lookUp,
        onKeep() {
          const { keepButton } = parts.card;
          // A text already marked as kept is not saved a second time.
          if (keepButton.ariaPressed === 'true') return;
          // The overlay's lines stand in when no pick is stored.
          void keep(pick ?? screenPick(), () => setKept(keepButton, true));
        },
        // The lookup has its own host outside the card. Without this, a press in it would close
        // the card, whose `onClose` closes the lookup as well.
        keepsOpen: (path) => path.includes(lookup.host),
        onTranslateToggle(cvTranslate) {
          saveSettings({ cvTranslate }).catch((error) =>
            console.error('[Tessaline] 机翻开关没存上：', error),
          );
        },
        onResize(size) {
          keepCardSize(size ?? undefined).catch((error) =>
            console.error('[Tessaline] 卡片大小没存上：', error),
          );
        },
        onClose() {
          // Its word may still be looked up.
          lookup.close();
          hideWhenIdle();
        },
      },
      overlay: {
        word: lookUp,
        whole: () => void readWhole(),
        keep: () => void keep(screenPick(), parts.overlay.setKept),
        close: clearOverlay,
      },
      // A finished box runs as a wish, so the window is not hidden during recognition. No box
      // means the snip was given up.
      box: (box) => (box ? void carryOut(recognise(box)) : endSnip()),
    });
    setKept(parts.card.keepButton, false);
    // Before the card hears it: one press closes one thing.
    window.window.addEventListener(
      'keydown',
      (event) => {
        if (event.isComposing) return;
        if (event.key !== 'Escape') {
          // Until the window has been touched, a letter such as "a" closes the lens. Cmd+C does
          // not, so that the copy handler can answer it, and neither do Space or keys with longer
          // names such as "ArrowDown".
          if (!window.isTouched() && isForOtherProgram(event)) leave();
        } else if (isSnipping) endSnip();
        else if (!parts.card.isOpen() && !lookup.isOpen()) clearOverlay();
      },
      { capture: true },
    );
    window.document.addEventListener('copy', (event) => {
      const copied = pick ?? screenPick();
      // Once the learner has touched the window, copying works as usual and takes what is selected
      // there.
      if (window.isTouched() || !copied) return;
      // The stored text is incomplete here, so it is not put on the clipboard.
      if (copied.truncated) return leave();
      event.clipboardData?.setData('text/plain', copied.text);
      event.preventDefault();
    });
    return { ...parts, window, lookup };
  }

  function open(): ShownLens | undefined {
    if (shown) return shown;
    const window = openLensWindow(
      lens,
      () => isSnipping,
      () => {
        // The next `open` then builds a new window with new parts instead of using those of the
        // old one.
        shown = undefined;
      },
    );
    if (!window) return undefined;
    // Assigned before the two calls below, which read `shown` and would otherwise do nothing.
    shown = build(window);
    showSettings();
    showSavedWords();
    const { card } = shown;
    // The size arrives later, so `card` is held on its own: `shown` may be empty or refer to
    // another window by then.
    readCardSize().then(
      (size) => card.setSize(size ?? null),
      (error) => console.error('[Tessaline] 读不到卡片大小：', error),
    );
    return shown;
  }

  /** The recognised lines as one text beside where they stand. */
  async function readWhole() {
    const lines = shown?.overlay.lines() ?? [];
    const text = prepareText(tidyPickedText(lines.map((line) => line.text).join('\n')));
    // The card may outlive the lines, and can still be kept.
    pick = screenPick();
    // `begin` makes older work outdated, so a result still on its way does not replace this text.
    if (shown) await onCard.show(text, shown.overlay.place(), newest.begin());
  }

  async function recognise(box: LensRect) {
    const isCurrent = newest.begin();
    await showRecognised(box, isCurrent);
    takeKeyboard(isCurrent);
  }

  async function showRecognised(box: LensRect, isCurrent: () => boolean) {
    // Held for the whole run, because `shown` can change during the waits below.
    const to = shown;
    if (!to) return;
    // The box is measured within the window, recognition wants the display. With `area.x` at 100,
    // a box at 20 becomes 120, and `anchorAt` later subtracts the 100 again.
    const region = { ...box, x: box.x + area.x, y: box.y + area.y };
    to.snip.end();
    // A rejected call becomes an ordinary failed result, so both kinds of failure reach the card
    // in the same way.
    const result = await lens.ocr(region).catch((error: unknown) => {
      console.error('[Tessaline] 框选认字失败：', error);
      return { ok: false, reason: '认字没成功' } as const;
    });
    // Leaves before `isSnipping` is touched: a newer snip may have set it, and clearing it here
    // would end that one's protection.
    if (!isCurrent()) return;
    isSnipping = false;
    const anchor = anchorAt(region, area);
    await to.window.present(area, false);
    if (!isCurrent()) return;
    if (!result.ok) return onCard.tell(result.reason, anchor);
    const lines = recognisedLines(result);
    if (lines.length === 0) return onCard.tell(NOTHING_TO_CONVERT, anchor);
    try {
      const converted = await convertLines(
        lines.map(({ text }) => text),
        convertText,
      );
      if (!isCurrent()) return;
      // Lines and conversions are paired by index, so `convertLines` has to keep the order it was
      // given.
      to.overlay.show(
        lines.map((line, index) => ({ ...line, line: converted[index] })),
        area,
      );
    } catch (error) {
      if (isCurrent()) onCard.tell(conversionFailure(error), anchor);
    }
  }

  /** Makes room for a text that comes from outside. */
  function turnTo(next: SelectionPick | null, nextArea: LensRect) {
    const to = open();
    const isCurrent = newest.begin();
    pick = next;
    area = nextArea;
    to?.overlay.clear();
    to?.lookup.close();
    return { to, isCurrent };
  }

  async function snip(nextArea: LensRect) {
    const { to } = turnTo(null, nextArea);
    if (!to) return;
    // From here until the box is recognised or given up, `hideWhenIdle` and `leave` do nothing.
    isSnipping = true;
    to.card.close();
    to.lookup.close();
    to.snip.begin();
    await to.window.present(area, true);
    // So that Escape reaches it.
    lens.focus();
  }

  async function show(wish: LensShow) {
    if (wish.mode === 'snip') return snip(wish.area);
    // Prepared before the window is, so the conversion can run while the window is being
    // presented.
    const text = wish.pick && prepareText(wish.pick);
    const { to, isCurrent } = turnTo(wish.pick, wish.area);
    if (!to) return;
    // A selected text replaces a snip that is still being drawn.
    endSnip();
    await to.window.present(area, false);
    if (!isCurrent()) return;
    const anchor = anchorAt(wish.anchor, area);
    if (text) await onCard.show(text, anchor, isCurrent);
    else onCard.tell(NOTHING_PICKED, anchor);
    // Comes last, because whether the card is held is asked of the card as it then stands.
    takeKeyboard(isCurrent);
  }

  async function readTyped(typed: string, field: LensRect) {
    const { text, truncated } = tidyPickedText(typed);
    // Text that is empty after tidying does not ask for a place. Without a place the method ends
    // before `turnTo`, so what is already shown stays.
    const place = text ? await lens.typed(field) : null;
    if (!place) return;
    const prepared = prepareText({ text, truncated });
    const { to, isCurrent } = turnTo(typedPick(text, truncated), place.area);
    if (!to) return;
    endSnip();
    await to.window.present(area, false);
    if (!isCurrent()) return;
    // The last argument lets a single typed word go straight to the lookup when the learner is
    // signed in.
    await onCard.show(prepared, anchorAt(place.anchor, area), isCurrent, true);
    if (isCurrent()) lens.focus();
  }

  // Both subscriptions last as long as the controller and serve whichever window is there.
  settings.subscribe(showSettings);
  savedItems.subscribe(showSavedWords);

  return {
    // Wrapped here so that the wish is counted from its first step, and the window is checked for
    // being idle even if it fails.
    show: (wish) => carryOut(show(wish)),
    leave,
    readTyped: (typed, field) => carryOut(readTyped(typed, field)),
  };
}

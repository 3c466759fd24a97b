import { createObservable, type Observable } from '../../../src/state/observable';
import type { SettingsPlace } from './settingsGroups';

interface PanelState {
  readonly isOpen: boolean;
  readonly place: SettingsPlace;
}

/** Whether the settings stand beside the page, and with which group. */
export interface SettingsPanel extends Observable<PanelState> {
  open(place?: SettingsPlace): void;
  close(): void;
  /** Opens this group, or closes the settings. */
  toggle(place?: SettingsPlace): void;
}

/** Where they open when nobody names a group. */
const FIRST_PLACE: SettingsPlace = 'general';

/** They can be asked for in another window, and `toFront` brings theirs forward. */
export function createSettingsPanel(toFront: () => void): SettingsPanel {
  const state = createObservable<PanelState>({ isOpen: false, place: FIRST_PLACE });
  function open(place = FIRST_PLACE) {
    toFront();
    state.set({ isOpen: true, place });
  }
  const close = () => state.patch({ isOpen: false });
  return {
    get: state.get,
    subscribe: state.subscribe,
    open,
    close,
    toggle: (place) => (state.get().isOpen ? close() : open(place)),
  };
}

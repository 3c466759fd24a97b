import { SETTINGS_GROUP_AT_FIRST } from '../../../src/settings/allDefaults';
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

/** They can be asked for in another window, and `toFront` brings theirs forward. */
export function createSettingsPanel(toFront: () => void): SettingsPanel {
  const state = createObservable<PanelState>({ isOpen: false, place: SETTINGS_GROUP_AT_FIRST });
  function open(place: SettingsPlace = SETTINGS_GROUP_AT_FIRST) {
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

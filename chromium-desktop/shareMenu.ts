/*
 * Hands the sharing item to `record` at each popup and shows nothing itself.
 */
import type { SharingItem } from 'electron';
import { record } from './records';

/** Only macOS has one. */
export class ShareMenu {
  readonly #item: SharingItem;

  constructor(item: SharingItem) {
    this.#item = item;
  }

  popup(): void {
    record('shareMenu.popup', this.#item);
  }
}

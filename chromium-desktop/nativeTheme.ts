// Light or dark, as the pages see it.
import { EventEmitter } from 'node:events';

let isDark = false;

export const nativeTheme = Object.assign(new EventEmitter(), {
  get shouldUseDarkColors() {
    return isDark;
  },
});

export function noteTheme(isDarkNow: boolean): void {
  if (isDarkNow === isDark) return;
  isDark = isDarkNow;
  nativeTheme.emit('updated');
}

/*
 * Records each notice that is shown and, where a display and notify-send are found, passes it to
 * the desktop too. The notice shown last is remembered, so that a simulated click can reach its
 * listeners.
 */
import { spawn } from 'node:child_process';
import { EventEmitter } from 'node:events';
import type { NotificationConstructorOptions } from 'electron';
import { createEvent } from './events';
import { findOnPath, hasDisplay } from './options';
import { record } from './records';

let last: Notification | undefined;

export class Notification extends EventEmitter {
  readonly title: string;
  readonly body: string;

  constructor({ title = '', body = '' }: NotificationConstructorOptions = {}) {
    super();
    this.title = title;
    this.body = body;
  }

  static isSupported = (): boolean => true;

  show(): void {
    record('notification.show', this.title, this.body);
    last = this;
    const program = hasDisplay() ? findOnPath(['notify-send']) : undefined;
    if (program) {
      // The double dash keeps a title that begins with a hyphen from being read as an option.
      // Without the error listener a failed start would throw in the host.
      spawn(program, ['--', this.title, this.body], { stdio: 'ignore' }).on('error', () => {});
    }
  }

  close(): void {
    this.emit('close', createEvent({}));
  }
}

/** Plays the user, who clicks the notice shown last. */
export function clickNotification(): void {
  if (!last) throw new Error('No notice was shown');
  last.emit('click', createEvent({}));
}

import { EventEmitter } from 'node:events';

/** What `app` tells; windows tell through it, too. */
export const appEvents = new EventEmitter();
appEvents.setMaxListeners(0);

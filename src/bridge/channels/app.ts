import type { ExtrasConfig, GlobalKeyId } from '../../keys/whatGlobalKeysDo';
import { call, event, lastingEvent, send } from '../channel';

export type AuthReturn =
  | { readonly state: string; readonly code: string }
  | { readonly failed: true; readonly state: string | null };

export type NativeAuthResult =
  | { readonly ok: true; readonly callbackUrl: string }
  | { readonly ok: false; readonly reason: 'unavailable' | 'canceled' }
  | { readonly ok: false; readonly reason: 'failed'; readonly message: string };

/** This start is the first one of a new version. */
export interface UpdatedNotice {
  readonly kind: 'updated';
  readonly version: string;
  readonly notes: string | null;
}

/** One step of a whole-application update. */
export type UpdateState =
  | UpdatedNotice
  | ({ readonly kind: 'checking' } & Asked)
  /** `version` is the newest one, and it runs here. */
  | ({ readonly kind: 'latest'; readonly version: string } & Asked)
  /** `percent` is a whole number. */
  | ({ readonly kind: 'downloading'; readonly version: string; readonly percent: number } & Asked)
  /** Installs at the next restart. */
  | ({ readonly kind: 'ready'; readonly version: string; readonly notes?: string } & Asked)
  | { readonly kind: 'installing'; readonly version: string }
  | ({ readonly kind: 'failed'; readonly reason: string } & Asked)
  /** Older builds than `version` no longer work with the servers. */
  | {
      readonly kind: 'mustUpdate';
      readonly version: string;
      /** The newest installer's address. */
      readonly url: string;
      /** Why this build can't update itself. */
      readonly error?: string;
    };

/** The first result after a check that the user asked for. */
interface Asked {
  readonly asked?: true;
}

/** What the application page reports to the host's menu. */
export type MenuState = Readonly<Record<string, unknown>>;

/** What the tray's menu shows of the studied line. */
export interface TrayState {
  /** The episode's. */
  readonly title: string;
  /** Empty while it is covered in the application, as the next one. */
  readonly line: string;
  /** The line in the learner's own language; may be empty. */
  readonly zh: string;
  readonly playing: boolean;
  readonly saved: boolean;
}

/** These stand on the bridge object itself, not in a family of their own. */
export const app = {
  onAuthReturn: lastingEvent<[result: AuthReturn]>('auth:return'),
  openPage: send<[address: string]>('open-page'),
  onRoute: event<[path: string]>('route:open'),
  nativeAuth: call<[address: string], NativeAuthResult>('native-auth:start'),
  toFront: send('window:front'),
  /** Whether the window can be seen, or is minimised or hidden. Told when it changes. */
  onShown: lastingEvent<[isShown: boolean]>('window:shown'),
  keepAwake: send<[on: boolean]>('keep-awake'),
  /** The machine goes to sleep. */
  onSleep: event('sleep'),
  appVersion: call<[], string>('app:version'),
  openNotices: call('app:notices'),
  feedback: call('app:feedback'),
  onOpenFeed: event<[link: string]>('open-feed'),
  /** Files and links that the page can't open yet: should the application restart, it gets them again. */
  keepWaiting: send<[things: readonly string[]]>('open:waiting'),
  onUpdateState: event<[state: UpdateState]>('update:state'),
  /** The download or the installation under way, or the update that waits for a restart. */
  updateCurrent: call<[], UpdateState | null>('update:current'),
  checkUpdate: send('update:check'),
  installUpdate: send('update:install'),
  /** Answers the notice once. */
  updatePending: call<[], UpdatedNotice | null>('update:pending'),
  setMenu: send<[state: MenuState]>('menu:enabled'),
  /** A command that the learner chose in the application menu. */
  onMenu: event<[id: string]>('menu'),
  /** Opens the menu at a point of the page, where the window has no menu bar. */
  popupMenu: send<[point: { readonly x: number; readonly y: number }]>('menu:popup'),
  /** Sets the tray icon and the global shortcuts, and answers the shortcuts it could not take. */
  setExtras: call<[config: ExtrasConfig], readonly GlobalKeyId[]>('extras:config'),
  /** Null while nothing is studied. */
  trayState: send<[state: TrayState | null]>('extras:state'),
  hideMini: send('extras:hide-mini'),
  /** A global shortcut, or a command of the tray's menu. */
  onGlobalKey: event<[id: GlobalKeyId]>('global-key'),
};

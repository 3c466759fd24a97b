// What a channel between the pages and the host is made of. The host's handlers, the bridge
// script's object and the pages' types all come from the one table in channels.ts.

/** Carries the types of a channel; never present at run time. */
declare const types: unique symbol;

/** The page waits for the host's answer. */
export interface CallChannel<Args extends readonly unknown[], Result> {
  readonly kind: 'call';
  readonly name: string;
  readonly [types]?: { args: Args; result: Result };
}

/** Nothing comes back; a refused send is dropped. */
export interface SendChannel<Args extends readonly unknown[]> {
  readonly kind: 'send';
  readonly name: string;
  readonly [types]?: { args: Args };
}

/** The host tells pages. A lasting listener stays for the page's life and has no undo. */
export interface EventChannel<Args extends readonly unknown[], Lasting extends boolean = false> {
  readonly kind: 'event';
  readonly name: string;
  readonly lasting: Lasting;
  readonly [types]?: { args: Args };
}

export type Channel =
  | CallChannel<readonly unknown[], unknown>
  | SendChannel<readonly unknown[]>
  | EventChannel<readonly unknown[], boolean>;

export const call = <Args extends readonly unknown[] = [], Result = void>(
  name: string,
): CallChannel<Args, Result> => ({ kind: 'call', name });

export const send = <Args extends readonly unknown[] = []>(name: string): SendChannel<Args> => ({
  kind: 'send',
  name,
});

export const event = <Args extends readonly unknown[] = []>(name: string): EventChannel<Args> => ({
  kind: 'event',
  name,
  lasting: false,
});

export const lastingEvent = <Args extends readonly unknown[] = []>(
  name: string,
): EventChannel<Args, true> => ({ kind: 'event', name, lasting: true });

/** What pages see of a channel. */
export type Member<C> =
  C extends CallChannel<infer Args, infer Result>
    ? (...args: Args) => Promise<Result>
    : C extends SendChannel<infer Args>
      ? (...args: Args) => void
      : C extends EventChannel<infer Args, infer Lasting>
        ? (listener: (...args: Args) => void) => Lasting extends true ? void : () => void
        : never;

export type Members<Family> = { readonly [Name in keyof Family]: Member<Family[Name]> };

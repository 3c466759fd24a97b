// What a request to the background page is made of. Each subject writes its own in one table: pages call
// them there, and the handlers in pages/background/ get their types and their checks from it.
import { callBackground, type STILL_RUNNING } from './callBackground';

/** Carries types; never present at run time. */
declare const types: unique symbol;

type Guard<T> = (value: unknown) => value is T;
/** A field for which pages send a `T`. */
interface FieldFor<T> {
  readonly [types]?: { sent: T };
}

/** Tells for each field whether a value can be one. */
export type FieldChecks = Readonly<Record<string, (value: unknown) => boolean>>;

/** Lists are only lent. */
type Lent<T> = T extends readonly (infer Item)[] ? readonly Item[] : T;
type Received<Check> = Check extends Guard<infer T> ? Lent<T> : unknown;
type Promised<Check> = Check extends FieldFor<infer T> ? T : unknown;
type Sent<Check> = unknown extends Promised<Check> ? Received<Check> : Promised<Check>;

type SentFields<Checks> = {
  readonly [Name in keyof Checks as undefined extends Sent<Checks[Name]> ? never : Name]: Sent<
    Checks[Name]
  >;
} & {
  readonly [Name in keyof Checks as undefined extends Sent<Checks[Name]> ? Name : never]?: Sent<
    Checks[Name]
  >;
};

/** What a handler gets. */
export type ReceivedFields<Checks> = {
  readonly [Name in keyof Checks]: Received<Checks[Name]>;
};

/** A field whose handler checks it: it has words of its own for a wrong one, or does without it. */
export const unchecked =
  <T>(): FieldFor<T> & ((value: unknown) => boolean) =>
  () =>
    true;

/** A check of something that pages can't promise: they send what is only a `Wide` to them. */
export type Narrows<Wide, T extends Wide> = FieldFor<Wide> & Guard<T>;

const CLOSED = Symbol('closed');
/** Refuses all other fields, which are overlooked elsewhere. */
export const nothingBut = <Checks extends FieldChecks>(checks: Checks): Checks => ({
  ...checks,
  [CLOSED]: true,
});

/** Whether the fields of a request are what its table says. */
export function areFieldsRight(
  checks: FieldChecks,
  { type: _, ...fields }: Readonly<Record<string, unknown>>,
): boolean {
  return (
    Object.entries(checks).every(([name, isRight]) => isRight(fields[name])) &&
    (!(CLOSED in checks) || Object.keys(fields).every((name) => Object.hasOwn(checks, name)))
  );
}

interface Answer<Reply, Result> {
  /** What the sender gets of the reply; null when it is no answer. */
  readonly read: (reply: Reply) => Result | null;
}

/** Says what a handler replies, and where needed what its sender makes of that. */
export function gives<Reply>(): Answer<Reply, Reply>;
export function gives<Reply, Result>(read: (reply: Reply) => Result | null): Answer<Reply, Result>;
export function gives(read: (reply: never) => unknown = (reply) => reply): Answer<never, unknown> {
  return { read };
}

/** Who may send a request. */
export type Askers = 'anyone' | 'pages' | 'host';

/** A request as its handler and its sender know it. */
export interface BackgroundRequest<Checks extends FieldChecks = FieldChecks, Reply = unknown> {
  /** Its name on the way, in capitals. */
  readonly type: string;
  readonly checks: Checks;
  readonly askers: Askers;
  /** What everyone else is told. */
  readonly refusal: string;
  readonly [types]?: { reply: Reply };
}

/** Sends the request. Fails with a text for the user, also where no answer comes. */
type Ask<Checks, Result> = (
  ...fields: keyof Checks extends never
    ? []
    : Partial<SentFields<Checks>> extends SentFields<Checks>
      ? [fields?: SentFields<Checks>]
      : [fields: SentFields<Checks>, signal?: AbortSignal]
) => Promise<Result>;

/** What a handler may answer instead: why not, in words for the user, or that it takes longer. */
export type Instead = { readonly error: string; readonly code?: string } | typeof STILL_RUNNING;

// The background page may be restarting.
const NO_ANSWER = '后台没有回应，请稍后再试';

function requestFrom(askers: Askers, refusal: string) {
  /** Without `answer` the request is only carried out. */
  function request<Checks extends FieldChecks = Record<never, never>>(
    type: string,
    checks?: Checks,
  ): BackgroundRequest<Checks> & Ask<Checks, void>;
  function request<Checks extends FieldChecks, Reply, Result>(
    type: string,
    checks: Checks,
    answer: Answer<Reply, Result>,
  ): BackgroundRequest<Checks, Reply> & Ask<Checks, Result>;
  function request(
    type: string,
    checks: FieldChecks = {},
    answer?: Answer<never, unknown>,
  ): object {
    async function ask(fields?: object, signal?: AbortSignal) {
      const reply = await callBackground({ type, ...fields }, signal);
      if (!answer) return undefined;
      const result = reply === undefined || reply === null ? null : answer.read(reply as never);
      if (result === null) throw new Error(NO_ANSWER);
      return result;
    }
    return Object.assign(ask, { type, checks, askers, refusal });
  }
  return request;
}

const PAGES_ONLY = '此操作只能在插件页面里进行';
export const OWN_INTERFACE_ONLY = '此操作只能在 Tessaline 自己的界面里进行';

export const fromAnyone = requestFrom('anyone', '');
export const fromPages = requestFrom('pages', PAGES_ONLY);
/** Also from the application's own pages, with other words for everyone else. */
export const fromOwnInterface = requestFrom('pages', OWN_INTERFACE_ONLY);
export const fromHost = requestFrom('host', PAGES_ONLY);

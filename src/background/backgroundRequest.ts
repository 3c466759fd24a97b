import { callBackground } from './callBackground';

/** Carries the types of a request; never present at run time. */
declare const types: unique symbol;

/** One request to the background page. Each subject keeps its own in a table that both pages know. */
export interface BackgroundRequest<Fields extends object, Answer> {
  /** Its name on the way, in capitals. */
  readonly type: string;
  /** Null for what is no answer. */
  readonly read: (reply: unknown) => Answer | null;
  readonly [types]?: (fields: Fields) => void;
}

type NoFields = Record<never, never>;

export const backgroundRequest = <Fields extends object = NoFields, Answer = unknown>(
  type: string,
  read: (reply: unknown) => Answer | null,
): BackgroundRequest<Fields, Answer> => ({ type, read });

/** For a request that is only carried out. */
export const done = (): true => true;

const NO_ANSWER = '后台没有回应，请稍后再试';

/** Fails with a text for the user, also where the answer is none: the page may be restarting. */
export async function askBackground<Answer>(
  request: BackgroundRequest<NoFields, Answer>,
): Promise<Answer>;
export async function askBackground<Fields extends object, Answer>(
  request: BackgroundRequest<Fields, Answer>,
  fields: Fields,
): Promise<Answer>;
export async function askBackground<Answer>(
  request: Pick<BackgroundRequest<NoFields, Answer>, 'type' | 'read'>,
  fields?: object,
): Promise<Answer> {
  const answer = request.read(await callBackground({ type: request.type, ...fields }));
  if (answer === null) throw new Error(NO_ANSWER);
  return answer;
}

export type AskBackground = typeof askBackground;

/** Opens one of the application's own pages. */
export const openOwnPage = backgroundRequest<{ page: 'account' | 'player'; hash?: string }, true>(
  'OPEN_PAGE',
  done,
);

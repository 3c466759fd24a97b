/** `refused`: a server has just not taken this one, so it is renewed. Null when nobody is signed in. */
export type TokenSource = (refused?: string) => Promise<string | null>;

/** Asks one of the product's servers, and once more with a new token where it refuses this one. */
export async function askWithToken<Answer extends { readonly status: number }>(
  token: string,
  renewed: TokenSource,
  ask: (token: string) => Promise<Answer>,
): Promise<Answer> {
  const answer = await ask(token);
  if (answer.status !== 401) return answer;
  const next = await renewed(token).catch(() => null);
  return next && next !== token ? ask(next) : answer;
}

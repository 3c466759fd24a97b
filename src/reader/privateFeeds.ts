/** Parameters of an address that may open something. */
export const SECRET_NAME = /token|key|auth|secret|sig|pass|session|uid/i;

/** The address is a credential: such a feed never leaves this machine. */
export function isPrivateFeed(address: string): boolean {
  const url = URL.parse(address);
  if (!url || url.username || url.password) return true;
  return [...url.searchParams.keys()].some((name) => SECRET_NAME.test(name));
}

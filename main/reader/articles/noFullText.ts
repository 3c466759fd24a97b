import { hostOf } from '../../network';

/** Sites that want their articles read on their own pages only. */
export const NO_FULL_TEXT: readonly string[] = ['note.com'];

/** A host on the list also stands for its sub-domains. */
export function noFullText(address: string, hosts: readonly string[]): boolean {
  const host = hostOf(address);
  return host !== null && hosts.some((entry) => host === entry || host.endsWith(`.${entry}`));
}

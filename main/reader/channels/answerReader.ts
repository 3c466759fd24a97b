// The pages' way to the reader; preparation and books answer their own channels.
import { createAnswer, type HostIpc } from '../../bridge/hostChannels';
import { answerDiscovery } from './discoveryChannels';
import { answerExports } from './exportChannels';
import { answerItems } from './itemChannels';
import { answerSearch } from './searchChannels';
import { answerSubscriptions } from './subscriptionChannels';
import { answerSynced } from './syncedChannels';

/**
 * Takes the type of a function's second parameter. With `never` as the first, the pattern fits
 * whatever that function wants there.
 */
type DepsOf<Register> = Register extends (answer: never, deps: infer Deps) => void ? Deps : never;

/**
 * One object serves all groups, so it must satisfy each of them at once. Search adds no type here,
 * as it gets the store alone.
 */
export type ReaderChannelDeps = DepsOf<typeof answerSubscriptions> &
  DepsOf<typeof answerItems> &
  DepsOf<typeof answerDiscovery> &
  DepsOf<typeof answerExports> &
  DepsOf<typeof answerSynced>;

export function answerReader(ipc: HostIpc, deps: ReaderChannelDeps): void {
  const answer = createAnswer(ipc);
  answerSubscriptions(answer, deps);
  answerItems(answer, deps);
  answerSearch(answer, deps.store);
  answerDiscovery(answer, deps);
  answerExports(answer, deps);
  answerSynced(answer, deps);
}

import type { ReaderPolicy, ReaderSource } from '../../../reader/records';
import type { SourceSwitches } from '../../../reader/subscriptionSwitches';
import { call, event } from '../../channel';

export const subscriptions = {
  sources: call<[], readonly ReaderSource[]>('reader:sources'),
  /** Answers the source's key. Refused with "sources-full:<limit>" once the list is full. */
  subscribe: call<[address: string], string>('reader:subscribe'),
  unsubscribe: call<[sourceKey: string]>('reader:unsubscribe'),
  /** One source, or all of them. A source that fails says so itself. */
  refresh: call<[sourceKey?: string]>('reader:refresh'),
  setPolicy: call<[policy: ReaderPolicy]>('reader:setPolicy'),
  sourcePref: call<[sourceKey: string], SourceSwitches>('reader:sourcePref'),
  /** Switches that are not given stay as they are. */
  saveSourcePref: call<[sourceKey: string, switches: SourceSwitches]>('reader:saveSourcePref'),
  /** The lists are to be read again. */
  onChanged: event('reader:changed'),
  /** The learner wants to see this source. */
  onOpenSource: event<[sourceKey: string]>('reader:openSource'),
};

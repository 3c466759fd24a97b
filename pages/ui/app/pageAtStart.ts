import type { Bridge } from '../../../src/bridge/channels';
import type { Navigation } from '../frame';

/** Home opens first, unless the start asks for something else. */
export function openFirstPage(
  { sample, startPage = sample ? 'local' : 'reader' }: Bridge,
  navigation: Navigation,
): void {
  if (startPage === 'local') navigation.go('local');
  else if (startPage === 'podcasts' && navigation.has('podcasts')) navigation.go('podcasts');
  else navigation.go('reader', { kind: 'today' });
}

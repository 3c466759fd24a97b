/*
 * Builds the tools object for shows by handing on parts of the frame: recommendations are loaded
 * with the bridge's reader and the current subscription addresses, and shows, sources and videos
 * open through `navigation` and `opener`.
 */
import { createRecommendationCache, loadRecommendations, type ShowTools } from '../shows';
import type { AppFrame } from './appFrame';

/** Leads from shows to everything that can be done with them. */
export const createShowTools = ({
  bridge,
  navigation,
  opener,
  player,
  subscriptions,
  isSignedIn,
  signIn,
}: Pick<
  AppFrame,
  'bridge' | 'navigation' | 'opener' | 'player' | 'subscriptions' | 'isSignedIn' | 'signIn'
>): ShowTools => ({
  player,
  subscriptions,
  isSignedIn,
  signIn,
  reader: bridge.reader,
  recommendations: createRecommendationCache({
    subscriptions,
    load: (lang, hear) =>
      loadRecommendations(
        lang,
        {
          reader: bridge.reader,
          subscribed: () => subscriptions.get().sources.map(({ url }) => url),
        },
        hear,
      ),
  }),
  open: (show) => navigation.go('show', show),
  openSource: (key) => navigation.go('reader', { kind: 'source', key }),
  openUrl: bridge.openPage,
  // Asked anew at each call, so openers added later count; null means no room opens videos.
  watcher: () =>
    opener.canOpen('video') ? (url) => void opener.open({ kind: 'video', url }) : null,
});

/*
 * Holds the text of a search field and the answer to it, which is a feed preview for a link and a
 * list of shows for words. Both ways in, type after a pause and look at once, end in run, which
 * marks the request as the newest, asks, and stores the answer if no later request has begun.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { FeedPreview, ListedShow } from '../../../../src/reader/records';
import { TYPING_PAUSE_MS } from '../../../../src/reader/searchLimitsAndPauses';
import { typedUrl } from '../../../../src/reader/typedAddress';
import { createNewest } from '../../../../src/state/newest';
import { studiedStorefront } from './searchedDirectory';

export type LookupAnswer =
  | { readonly kind: 'feed'; readonly found: FeedPreview }
  | { readonly kind: 'shows'; readonly shows: readonly ListedShow[]; readonly words: string };

export interface Lookup {
  readonly text: string;
  /** Null where nothing was looked up, `failed` where words were and the directory can't be reached. */
  readonly answer: LookupAnswer | 'busy' | 'failed' | null;
  /** Words are looked up soon after; a link waits for Enter. */
  type(text: string): void;
  /** Looks it up at once. */
  look(text: string): void;
}

/** One field for links and for words. Only what was asked last is shown. */
export function useLookup(
  { preview, searchShows }: Pick<Bridge['reader'], 'preview' | 'searchShows'>,
  initial: string,
): Lookup {
  const [text, setText] = useState(initial);
  // Starts as busy when there is text to look up, so the first render doesn't show an empty state
  // before the effect has run.
  const [answer, setAnswer] = useState<Lookup['answer']>(initial.trim() ? 'busy' : null);
  const [lookups] = useState(createNewest);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // Being async, it turns anything thrown on the way into a rejection, which run catches.
  async function ask(typed: string): Promise<LookupAnswer> {
    if (typedUrl(typed) !== null) return { kind: 'feed', found: await preview(typed) };
    const words = typed.trim();
    return {
      kind: 'shows',
      shows: await searchShows(words, studiedStorefront(), false, true),
      words,
    };
  }

  async function run(typed: string) {
    // A waiting timer would otherwise ask once more for text that is out of date, for example when
    // Enter is pressed during the pause.
    clearTimeout(timer.current);
    // Comes before the check for blank text, so that clearing the field also outdates a request
    // still under way.
    const isNewest = lookups.begin();
    if (!typed.trim()) {
      setAnswer(null);
      return;
    }
    setAnswer('busy');
    const next = await ask(typed).catch((error): LookupAnswer | 'failed' => {
      console.error('[Tessaline] 没查到：', error);
      // Words that fail give 'failed'; a link becomes a feed answer with the status 'broken', so
      // it is shown like other previews without a feed.
      if (typedUrl(typed) === null) return 'failed';
      return { kind: 'feed', found: { status: 'broken', url: typed } };
    });
    if (isNewest()) setAnswer(next);
  }

  // An effect event reads initial without being a dependency, so a later change of initial starts
  // no new lookup.
  const begin = useEffectEvent(() => {
    if (initial.trim()) void run(initial);
  });
  useEffect(() => {
    begin();
    return () => clearTimeout(timer.current);
  }, []);

  return {
    text,
    answer,
    type(typed) {
      setText(typed);
      clearTimeout(timer.current);
      // Blank text skips the pause and clears the answer at once. A link starts no timer and waits
      // for look.
      if (!typed.trim()) void run('');
      else if (typedUrl(typed) === null) {
        timer.current = setTimeout(() => void run(typed), TYPING_PAUSE_MS.podcasts);
      }
    },
    look(typed) {
      setText(typed);
      void run(typed);
    },
  };
}

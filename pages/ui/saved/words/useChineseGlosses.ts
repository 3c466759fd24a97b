import type { GlossTable } from '../../../../src/text/glossTable';
import { useLoaded } from '../../kit';
import { loadChineseGlosses } from '../../stores/saved';

let lastGlosses: GlossTable | null = null;

/** Short Chinese glosses of Japanese words, for learners who read Chinese. */
export function useChineseGlosses(): GlossTable | null {
  const glosses = useLoaded(async () => {
    // Where it fails, the English meaning stands there too.
    lastGlosses = await loadChineseGlosses();
    return lastGlosses;
  }, []);
  return glosses === undefined ? lastGlosses : glosses;
}

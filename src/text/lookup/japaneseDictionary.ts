/*
 * Looks up words in a gzipped Japanese dictionary, with one side that holds the data and one that
 * asks. The holding side reports a failure in the reply's error field and does not throw. The
 * asking side checks the whole list, waits until the other is ready, and sends one batch after
 * another; the first bad reply rejects the whole call.
 */
import { loadOnce } from '../../state/loadOnce';
import { withTimeout } from '../../state/withTimeout';
import {
  buildJmdictIndex,
  type JmdictEntry,
  type JmdictIndex,
  type LookupQuery,
  lookupJmdict,
  type RawJmdictEntry,
} from './jmdict';

const DICTIONARY = '/dict/jmdict-lite.json.gz';
const MOST_QUERIES = 20_000;
const BATCH_SIZE = 500;
const BATCH_TIMEOUT_MS = 60_000;

export interface LookupReply {
  readonly results?: readonly (JmdictEntry | null)[];
  readonly error?: string;
}

async function loadIndex(fetchFile: typeof fetch): Promise<JmdictIndex> {
  const response = await fetchFile(DICTIONARY);
  if (!response.ok || !response.body) throw new Error(`词典加载失败（HTTP ${response.status}）`);
  const unpacked = response.body.pipeThrough(new DecompressionStream('gzip'));
  return buildJmdictIndex((await new Response(unpacked).json()) as RawJmdictEntry[]);
}

/** The background page's side: loads the dictionary on the first lookup and keeps it. */
export function createJapaneseLookup(fetchFile: typeof fetch = (...request) => fetch(...request)) {
  const getIndex = loadOnce(() => loadIndex(fetchFile));

  return async (queries: readonly LookupQuery[]): Promise<LookupReply> => {
    try {
      const loaded = await getIndex();
      // A word without an entry becomes null and keeps its place, since the client matches answers
      // to queries by position and count.
      return { results: queries.map((query) => lookupJmdict(loaded, query) ?? null) };
    } catch (error) {
      return { error: (error instanceof Error && error.message) || '查词失败' };
    }
  };
}

function isQuery(value: unknown): value is LookupQuery {
  // The optional chaining lets null fail the check and not throw. Empty strings pass.
  const query = value as Partial<Record<keyof LookupQuery, unknown>> | null;
  return [query?.lemma, query?.reading, query?.pos].every((field) => typeof field === 'string');
}

export interface LookupClient {
  /** One entry or null for each query, in their order. */
  lookupMany(queries: unknown): Promise<(JmdictEntry | null)[]>;
}

export function createLookupClient(deps: {
  readonly ready: () => Promise<void>;
  readonly send: (queries: readonly LookupQuery[]) => Promise<LookupReply | undefined>;
}): LookupClient {
  return {
    async lookupMany(queries) {
      if (!Array.isArray(queries) || queries.length > MOST_QUERIES || !queries.every(isQuery)) {
        throw new Error('查词请求格式不对');
      }
      if (queries.length === 0) return [];
      await deps.ready();
      const results: (JmdictEntry | null)[] = [];
      for (let start = 0; start < queries.length; start += BATCH_SIZE) {
        const batch = queries.slice(start, start + BATCH_SIZE);
        const reply = await withTimeout(deps.send(batch), BATCH_TIMEOUT_MS, '查词');
        // One comparison catches a missing reply, an error reply and a wrong count, because a
        // batch is never empty. Results of earlier batches are dropped then.
        if (reply?.results?.length !== batch.length) throw new Error(reply?.error || '查词失败');
        results.push(...reply.results);
      }
      return results;
    },
  };
}

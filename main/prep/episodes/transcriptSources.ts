import { readFile } from 'node:fs/promises';
import { cuesToSrt, parseVtt } from '../../../src/core/subtitles';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import type { SourceRecord, StoredItem, TranscriptRef } from '../../../src/reader/records';
import { replaceFile } from '../../data/durableFiles';
import type { Aligner } from '../alignment';
import { decodeSignature } from '../audio';
import type { PrepSettings } from '../prepSettings';
import { shareable, type TranscriptShare } from '../sharing';
import { type Transcript, transcribeHant, transcribeLanguage } from '../transcription';
import type { EpisodeFiles } from './episodeFiles';

export interface EpisodeTranscript {
  readonly srt: string;
  /** With the time of each character; not from a feed. */
  readonly vtt?: string;
  readonly from: 'feed' | 'others' | 'here';
  /** What it was transcribed in; others find it under that. Not known of a feed's. */
  readonly lang?: string;
}

interface TranscriptDeps {
  readonly store: {
    /** The source of an episode; null where it is not known. */
    source(key: string): Pick<SourceRecord, 'url' | 'title'> | null;
  };
  /** The feed's own transcript as SubRip text. */
  readonly fetchTranscript: (reference: TranscriptRef) => Promise<string | null>;
  readonly share?: TranscriptShare;
  readonly aligner?: Aligner;
  settings(): PrepSettings;
}

function readReference(stored: string | null): TranscriptRef | undefined {
  const reference = parseJson(stored ?? '');
  const { url, type } = isRecord(reference) ? reference : {};
  return typeof url === 'string' && typeof type === 'string' ? { url, type } : undefined;
}

/** What an episode would be transcribed in now. Both Chinese scripts are transcripts of their own. */
export function transcriptLang(settings: PrepSettings, item: Pick<StoredItem, 'language'>): string {
  const language = transcribeLanguage(settings, item.language);
  if (language !== 'zh') return language;
  return transcribeHant(settings, item.language) ? 'zh-Hant' : 'zh-Hans';
}

export function createTranscriptSources(deps: TranscriptDeps) {
  const { store, fetchTranscript, share, aligner, settings } = deps;

  function canShare({ key, audioUrl, sourceKey }: StoredItem): boolean {
    const source = store.source(sourceKey);
    return shareable({
      key,
      audioUrl,
      feedUrl: source?.url ?? null,
      showTitle: source?.title ?? '',
    });
  }

  async function ofFeed({ transcript }: StoredItem): Promise<EpisodeTranscript | undefined> {
    const reference = readReference(transcript);
    const srt = reference && (await fetchTranscript(reference).catch(() => null));
    return srt ? { srt, from: 'feed' } : undefined;
  }

  /** One that was made for another copy of the same recording. */
  async function ofOthers(
    item: StoredItem,
    files: EpisodeFiles,
  ): Promise<EpisodeTranscript | undefined> {
    if (!share || !aligner) return undefined;
    try {
      if (!canShare(item)) return undefined;
      const shared = await share.get(item.key);
      if (shared?.lang !== transcriptLang(settings(), item)) return undefined;
      const standard = decodeSignature(shared.sig);
      const cues = parseVtt(shared.vtt);
      if (!standard || cues.length === 0) return undefined;
      if (!(await aligner.matches(files.playable, standard))) return undefined;
      await aligner.reset(files);
      await replaceFile(files.wqsg, shared.sig);
      return { srt: cuesToSrt(cues), vtt: shared.vtt, from: 'others', lang: shared.lang };
    } catch (error) {
      console.warn('[Tessaline] 共享文稿没拿成，自己转：', files.dir, error);
      return undefined;
    }
  }

  return {
    /** The first that there is: the feed's, one by others, one made here. */
    async transcriptFor(
      item: StoredItem,
      files: EpisodeFiles,
      transcribe: () => Promise<Transcript>,
    ): Promise<EpisodeTranscript> {
      const found = (await ofFeed(item)) ?? (await ofOthers(item, files));
      if (found) return found;
      // The learner may choose another language while this one is written down.
      const lang = transcriptLang(settings(), item);
      const { srt, vtt } = await transcribe();
      // The feed's may only have been out of reach for a moment.
      return (await ofFeed(item)) ?? { srt, vtt, from: 'here', lang };
    },

    /** Offers a transcript that was made here to the others. Never fails. */
    async shareOut(item: StoredItem, files: EpisodeFiles, lang: string): Promise<void> {
      if (!share || !aligner) return;
      try {
        if (!canShare(item)) return;
        const [vtt, sig] = await Promise.all([readFile(files.vtt, 'utf8'), readFile(files.wqsg)]);
        await share.put(item.key, { lang, vtt, sig });
      } catch (error) {
        console.warn('[Tessaline] 文稿没传上去：', files.dir, error);
      }
    },
  };
}

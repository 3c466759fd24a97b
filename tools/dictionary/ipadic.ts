// Reads the word list of the analyser's own dictionary, which tells how common a spelling is.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';

export interface AnalyserWord {
  readonly surface: string;
  /** Lower means more often met. */
  readonly cost: number;
  readonly pos: string;
  /** The second level of the part of speech: `固有名詞`, `非自立` … */
  readonly kind: string;
  readonly lemma: string;
  /** In katakana; empty where the dictionary has none. */
  readonly reading: string;
}

const folder = fileURLToPath(new URL('../../node_modules/kuromoji/dict/', import.meta.url));
const RECORD_BYTES = 10;

export function readAnalyserWords(): AnalyserWord[] {
  const records = gunzipSync(readFileSync(`${folder}tid.dat.gz`));
  const features = gunzipSync(readFileSync(`${folder}tid_pos.dat.gz`));
  const words: AnalyserWord[] = [];
  for (let at = 0; at + RECORD_BYTES <= records.length; at += RECORD_BYTES) {
    // The file is padded with empty records.
    if (at > 0 && records.readInt32LE(at + 6) === 0) break;
    const start = records.readInt32LE(at + 6);
    const text = features.toString('utf8', start, features.indexOf(0, start));
    const [surface = '', pos = '', kind = '', , , , , lemma = '', reading = ''] = text.split(',');
    words.push({ surface, cost: records.readInt16LE(at + 4), pos, kind, lemma, reading });
  }
  return words;
}

/*
 * Compares turning an episode into words with what the bare kuromoji analyser needs for the same
 * lines. Both analysers are loaded before any timing, so loading doesn't count. Each round times
 * both over the whole episode and yields their ratio: 1.5 means that our way takes half as long
 * again.
 */
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import type { IpadicFeatures, Tokenizer } from 'kuromoji';
import { tokenizeLine } from '../../src/text/analyser';
import { mergeTokensIntoWords } from '../../src/text/words';
import { type Measurement, median } from '../measurement';
import { nodeAnalyser } from '../nodeAnalyser';

const LINES = `
ねえ、昨日の夜、どこに行ってたの？
別に。友達とご飯食べてただけ。
この店、すごく人気があるんだって。
会議は10時から11時半までです。
もう十分だ、やめてくれ。
彼女の頬を一筋の涙が伝った。
気象庁によりますと、午後2時15分ごろ、地震がありました。
何が起きたのか、誰にも分からなかった。
4月1日から値段が300円上がります。
お客さんが三人来られました。
まだ食べてないなら、唐揚げを買ってこようか。
ふざけんな、この野郎！
日本一高い山は富士山だ。
長い間お世話になりました。
コーヒーカップを二つください。
一日中、本を読んで過ごした。`
  .trim()
  .split('\n');

/**
 * The 16 lines repeat in turn: 62 full passes, then the first eight once more.
 */
const episode = Array.from({ length: 1000 }, (_, at) => LINES[at % LINES.length] ?? '');

const require = createRequire(import.meta.url);

const bareAnalyser = () =>
  new Promise<Tokenizer<IpadicFeatures>>((resolve, reject) => {
    const { builder }: typeof import('kuromoji') = require('kuromoji');
    // The dictionary lies beside the package's own package.json, so resolving that finds it
    // wherever the package is installed.
    const dicPath = `${dirname(require.resolve('kuromoji/package.json'))}/dict`;
    builder({ dicPath }).build((error, analyser) => (error ? reject(error) : resolve(analyser)));
  });

function timeOf(work: () => void): number {
  const begin = performance.now();
  work();
  return performance.now() - begin;
}

export const measurements: readonly Measurement[] = [
  {
    name: 'an episode of 1,000 lines into words, against the bare analyser',
    unit: '×',
    atMost: 1.5,
    async measure() {
      const [bare, ours] = await Promise.all([bareAnalyser(), nodeAnalyser()]);
      const ratio = () => {
        const words = timeOf(() => {
          for (const line of episode) mergeTokensIntoWords(tokenizeLine(ours, line));
        });
        return words / timeOf(() => episode.forEach((line) => void bare.tokenize(line)));
      };
      // The first rounds also measure the compiler and the reading of the tables.
      await median(3, ratio);
      // A median keeps one disturbed round from deciding the result.
      return median(9, ratio);
    },
  },
];

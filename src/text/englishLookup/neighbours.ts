// What stands around a word calls for one of its senses.
import type { WordUse } from './wordUse';

/** "be" stands for each of its forms, + for "it" and its like, * for up to three words. */
const WILDCARDS: Readonly<Record<string, string>> = {
  '+': '(?:it|them|him|her|me|us|you|this|that|these|those)',
  be: "(?:\\S+'(?:m|re|s)|am|is|are|was|were|be|been|being|get|gets|got|getting)",
  '*': "([\\w'-]+(?: [\\w'-]+){0,2}?)",
  '|': '\\|',
};

const isOpen = (neighbours: string) => neighbours.startsWith('~ *');

/** Whether the neighbours of the word, written ~, stand in the line; | is a mark. */
function isAround(neighbours: string, { around, actions }: WordUse): boolean {
  const pattern = neighbours
    .split(' ')
    .map((word) => WILDCARDS[word] ?? word.replace(/[.?+^$[\]\\(){}|]/g, '\\$&'))
    .join(' ');
  const found = around.match(new RegExp(` ${pattern} `));
  if (!found) return false;
  // "Keep the dog out", but in "keep dropping out" the second verb has the "out".
  const [, between = ''] = isOpen(neighbours) ? found : [];
  return !between.split(' ').some((word) => actions.has(word));
}

/** "Is crazy" says less than "crazy about". */
const COMMON = /^(?:am|are|be|is|so|too|very|was|were|i'm|it's|he's|she's|the|a) ~$/;
/** "A talk about" is a noun's, but "talk about" is not. */
const VAGUE = /^~ (?:a|about|against|and|at|between|by|for|from|in|is|are|on|the|to|with)$/;

/** What the neighbours of a word say about one of its senses. */
export interface Call {
  /** How well they fit: "be used to" better than "used to"; 0 where they are others. */
  readonly fit: number;
  /** How much they prove the part of speech. */
  readonly proof: number;
}

export function callOf(neighbours: readonly string[], use: WordUse, isNoun = false): Call {
  const calls = neighbours
    .filter((each) => isAround(each, use))
    .map((each) => {
      // What stands between says nothing.
      const fit = COMMON.test(each) ? 1.5 : each.split(' ').length - Number(isOpen(each));
      const isProof = fit >= 2 && !isOpen(each) && !(isNoun && VAGUE.test(each));
      return { fit, proof: isProof ? fit : 0 };
    });
  return {
    fit: Math.max(0, ...calls.map(({ fit }) => fit)),
    proof: Math.max(0, ...calls.map(({ proof }) => proof)),
  };
}

/** "（figure out）弄明白" is what "figure" means before "out". */
function neighboursIn(gloss: string, word: string): readonly string[] {
  const written = gloss.match(/^（([a-z ']+)）/)?.[1]?.split(' ') ?? [];
  if (!written.includes(word)) return [];
  const phrase = written.map((each) => (each === word ? '~' : each)).join(' ');
  return [phrase, phrase.replace(/~ (?=\w+$)/, '~ * ')];
}

/** What the word means in a phrase comes last where that doesn't stand. */
export function callOfPhrase(gloss: string, word: string, use: WordUse): Call {
  const neighbours = neighboursIn(gloss, word);
  const call = callOf(neighbours, use);
  return { ...call, fit: neighbours.length > 0 && call.fit === 0 ? -1 : call.fit };
}

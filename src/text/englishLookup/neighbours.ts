// What stands around a word calls for one of its senses.

import type { Kind } from './taggedWord';
import { isOwnAdverb } from './verbParticles';
import type { WordUse } from './wordUse';

const NUMBERS =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen ' +
  'sixteen seventeen eighteen nineteen twenty thirty forty fifty sixty seventy eighty ninety';

/** In their company a charge is no fee, and a field no meadow. */
const MATTER =
  'acid(?:s|ic)? alkaline atom(?:s|ic)? axis catalyst chemical compressed copper density ' +
  'dissolve[ds]? electrons? friction galax(?:y|ies) gravity helium hydrogen infrared liquids? ' +
  'magnet(?:s|ic)? methane molecules? neutrons? nitrogen nucleus orbit(?:s|ed|ing)? oxygen ' +
  'particles? photons? physics protons? radiation tectonic sediment universe velocity voltage';
/** A host cell is no prison among them. */
const LIFE =
  'antibod(?:y|ies) bacteri(?:a|al|um) enzymes? genes? genetic hormones? larvae membrane ' +
  'microscope molecules? neurons? organisms? parasites? proteins? toxins? virus(?:es)?';
/** Who speaks of samples may still look for the solution to a budget, or go home in spring. */
const SCIENCE =
  `${MATTER} ${LIFE} biologists? carbon dna evolution fossils? laboratory mammals? physicists? ` +
  'planets? researchers scientists species telescope';

const oneOfThese = (words: string) => `(?:${words.replaceAll(' ', '|')})`;

/**
 * "be" stands for each of its forms, "one's" for "my" and its like, "-ing" for any such form, # for
 * a number, MATTER, LIFE and SCIENCE for a word of such texts, + for "it" and its like, * for up to three words, VERB for a verb of the line,
 * THING behind the word for what it may belong to, "her old car", and before it for a thing of the
 * line: "the car which broke down".
 */
const WILDCARDS: Readonly<Record<string, string>> = {
  '+': '(?:it|them|him|her|me|us|you|this|that|these|those|some|(?:any|every|some)(?:body|one|thing))',
  '#': `(?:[$£€]?\\d\\S*|${NUMBERS.replaceAll(' ', '|')})`,
  '-ing': '\\w+ing',
  "one's": '(?:my|your|his|her|its|our|their)',
  be: "(?:\\S+'(?:m|re|s)|am|is|are|was|were|be|been|being|get|gets|got|getting)",
  '*': "([\\w'-]+(?: [\\w'-]+){0,2}?)",
  '|': '\\|',
  MATTER: oneOfThese(MATTER),
  LIFE: oneOfThese(LIFE),
  SCIENCE: oneOfThese(SCIENCE),
};

/** "Looked out of the window", "holds up to ten people": nobody looks out or is held up. */
const notBefore: Readonly<Record<string, string>> = {
  '~ out': '(?! of )',
  '~ up': `(?! to ${WILDCARDS['#']} )`,
};

const escaped = (word: string) => word.replace(/[.?+^$[\]\\(){}|]/g, '\\$&');

const isOpen = (neighbours: string) => neighbours.startsWith('~ *');

/** They speak of no course, case or way. */
const ASIDES = / (?:of course|in (?:any |that )?case|by the way|at last|all right)(?= )/g;

/** What stands between the word, written ~, and its neighbours; undefined where they are others. */
function findBetween(neighbours: string, use: WordUse): string | undefined {
  const oneOf = (words: ReadonlySet<string>) => `(?:${[...words].map(escaped).join('|')})`;
  const written = neighbours
    .split(' ')
    .map((word, place) => {
      if (word === 'VERB') return oneOf(use.verbs);
      if (word === 'THING' && place === 0) return oneOf(use.things);
      if (word === 'THING') return use.isBeforeThing ? "[\\w'-]+" : '(?!)';
      return WILDCARDS[word] ?? escaped(word);
    })
    .join(' ');
  // What stands anywhere: "phone" in "my phone's about to die".
  const isAnywhere = /^\w+$/.test(neighbours);
  const pattern = isAnywhere ? `${written}(?:'s)?` : written;
  const around = isAnywhere ? use.around.replace(ASIDES, '') : use.around;
  const found = around.match(new RegExp(` ${pattern}${notBefore[neighbours] ?? ''} `));
  if (!found) return undefined;
  // "Keep the dog out", but in "keep dropping out" the second verb has the "out".
  const [, between = ''] = isOpen(neighbours) ? found : [];
  if (isOwnAdverb(between.split(' ').at(-1), neighbours.split(' ')[2])) return undefined;
  return between.split(' ').some((word) => use.actions.has(word)) ? undefined : between;
}

/** "Is crazy" says less than "crazy about". */
const COMMON = /^(?:am|are|be|is|so|too|very|was|were|i'm|it's|he's|she's|the|a) ~$/;
/** "A talk about" is a noun's, but "talk about" is not. */
const VAGUE = /^~ (?:a|about|against|and|at|between|by|for|from|in|is|are|on|the|to|with)$/;

/** "Ordered the": what the verb means is told by who orders what. */
const ANY_OBJECT = /^~ (?:an?|the|some|any|my|your|his|its|our|their)$/;
/** "Tear this place apart": only a verb has an object. */
const OBJECT = /^(?:an?|the|my|your|his|her|our|their|this|that|these|those) /;
const ENDS_IN_PARTICLE = / (?:apart|around|away|back|down|off|out|over|through|up)(?: \|)?$/;

/** They call for what a verb means with its particle. */
const PARTICLE_ONLY =
  /^~ (?:across|around|by|down|in|into|off|on|over|round|through|up)(?: (?:an?|the))?$/;

/** What the neighbours of a word say about one of its senses. */
export interface Call {
  /** How well they fit: "be used to" better than "used to"; 0 where they are others. */
  readonly fit: number;
  /** How much they prove the part of speech. */
  readonly proof: number;
}

export function callOf(neighbours: readonly string[], use: WordUse, kind?: Kind): Call {
  const calls = neighbours.flatMap((each) => {
    // "The gun down" and "the report a teacher wants": nobody guns or reports.
    if (kind === 'v' && use.isOwned && each.startsWith('~ ')) return [];
    if (use.leadsToPlace && PARTICLE_ONLY.test(each)) return [];
    if (use.isBeforePlace && /^~ (?:by|on)$/.test(each)) return [];
    if (use.path === 'leads' && kind === 'r') return [];
    const between = findBetween(each, use);
    if (between === undefined) return [];
    // But "I didn't mean to."
    const isProof = kind !== 'v' || use.certain === 'v' || !use.tags.has('Adjective');
    // What stands between says nothing.
    // "Pick him up" says more than "pick + up".
    const isLoose = each.includes('+');
    const fit = COMMON.test(each)
      ? 1.5
      : each.split(' ').length - Number(isOpen(each)) - (isLoose ? 0.1 : 0);
    const isClose =
      !isOpen(each) || (kind !== 'n' && ENDS_IN_PARTICLE.test(each) && OBJECT.test(between));
    return {
      fit: kind === 'v' && ANY_OBJECT.test(each) ? 0.9 : fit,
      proof: fit > 1.5 && isClose && isProof && !(kind === 'n' && VAGUE.test(each)) ? fit : 0,
    };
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
  const call = callOf(neighbours, use, 'v');
  return { ...call, fit: neighbours.length > 0 && call.fit === 0 ? -1 : call.fit };
}

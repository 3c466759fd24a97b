// Words that make a phrase elsewhere, but mean themselves in this line: "in the wrong" of "in the
// wrong lane", and "sank in" of "sank in an hour".
import { lazy } from '../../state/lazy';

/** Behind a phrase that is whole: "on the whole I agree", "for a second there". */
const BEGINS_ANEW =
  'a|about|after|again|all|also|although|am|an|and|are|as|at|because|before|but|by|can|could|did|' +
  'do|does|during|everyone|for|from|had|has|have|he|her|here|his|how|i|if|in|is|it|its|just|last|' +
  'like|my|next|not|now|of|off|on|or|our|please|right|she|should|since|so|than|that|the|their|' +
  'then|there|these|they|this|those|though|to|today|together|tomorrow|tonight|too|until|up|upon|was|' +
  'we|were|what|when|where|which|while|who|will|with|without|would|yesterday|yet|you|your|\\w+ly';
const THING = `(?!(?:${BEGINS_ANEW})\\b)[\\p{L}\\d]`;
const THE = '(?:the|my|your|his|her|its|our|their|this|that|these|those|every|an?)';
const NUMBER =
  '(?:\\d+|two|three|four|five|six|seven|eight|nine|ten|twelve|fifteen|twenty|thirty|forty|fifty|sixty|seventy|eighty|ninety)';
const SPAN = '(?:second|minute|moment|hour|day|week|month|year)s?';

/** What things are used to do. */
const MADE_FOR =
  'attach|be|build|buy|calculate|carry|catch|clean|connect|control|cook|create|cut|describe|' +
  'determine|do|explain|feed|find|fix|fund|generate|get|give|heat|help|hold|identify|indicate|keep|' +
  'kill|make|mark|measure|move|pay|power|predict|prevent|produce|protect|provide|refer|remove|' +
  'represent|say|sell|send|separate|serve|show|sign|store|support|teach|tell|test|track|train|treat|write';

/** The phrase stands in brackets between its neighbours. */
const PATTERNS = [
  // What the last word says is said of the thing behind it.
  `in the (?:black|clear|dark|lead|main|open|red|wrong)\\] ${THING}`,
  `on the (?:quiet|right|whole)\\] (?!side)${THING}`,
  `\\[on \\S+ own\\] ${THING}`,
  `an? (?:cold|heart|second)\\] ${THING}`,
  `(?:for good|got high|in public|made good|the like)\\] ${THING}`,
  'so\\] (?:many|much)',
  'for \\[so long\\]',
  '\\[on the surface\\] of',
  `in (?:full|general|private|public|secret|short|uniform)\\] ${THING}`,
  `(?:for long|old school)\\] ${THING}`,
  `(?:the|her|his|my|our|their|your) \\[(?:first class|old school)\\]`,
  '\\[great deal\\] (?:better|easier|less|more|of|worse)',
  '\\[so what\\] (?!if)\\w',
  "\\[what's the time\\] (?:difference|frame|zone)",

  // "The largest to date", but "to date the bones"; "an hour or so", but "or so she thought".
  `\\[to (?:boot|date|spare|taste)\\] (?:up|her|him|it|me|them|us|you|${THE}|${THING})`,
  '\\[or so\\] (?:he|her|his|i|it|my|she|the|they|we|you) ',
  `\\[after all\\] (?:that|${THE}) `,
  '\\[at the moment\\] (?:of|that|when) ',
  '\\[just as\\] (?:\\w+ as|bad|easy|good|hard|important|likely|long|many|much|often|well) ',
  `\\[a range of\\] (?:${NUMBER}|an?|about|almost|nearly|over|several|up) `,
  // "Give it back when you're done", but "back when I was a boy".
  '(?:\\w+s|\\w+ed|c[ao]me|g[eo]t|go|went|her|him|it|me|money|them|us|you) \\[back when\\]',
  '(?:an?|any|little|long|quite|some) \\[way to go\\]',
  // "Two steps back", "a given", "how kind of you".
  `(?:${NUMBER}|few|heard|the) \\[steps \\w+`,
  'a \\[given that\\]',
  '(?:been|still|stop(?:ped)?) \\[seeing that\\]',
  '\\[kind of\\] (?:her|him|them|you) ',
  '\\[ha(?:d|s|ving) a seat\\]',

  // "He had got lost" has nothing, and in "it takes minutes to cook" nobody writes.
  "(?:\\S+'d|had) got\\] ",
  "\\[(?:\\S+'d|had) got to\\] ",
  `(?:\\S+'(?:s|ve)|has|have) got\\] (?:\\w{3,}ed|across|along|around|away|back|caught|down|hold|into|lost|off|on|out|rid|round|stuck|through|together|up) `,
  '\\[t(?:ake|akes|aking|ook) minutes\\] (?:and|but|instead|not|or|rather|to) ',
  '\\[t(?:akes|ook) minutes\\] (?!at|for|in|of)',
  '(?:can|could|it|may|might|often|only|that|this|usually|which|\\w+s) \\[t(?:ake|akes|ook) minutes\\]',
  `\\[for most of\\] (?:them|these|those|us|you|${THE} (?:\\w+ )?(?!hours|days|weeks|months|years)\\p{L}+s) `,
  // "That won't cut it", but "where you cut it".
  "(?<!(?:n't|just|not) )\\[cut(?:ting|s)? it\\]",
  "(?<!(?:\\S+'(?:m|re|s)|all|are|is|just|was|were) )\\[out to get\\]",
  "(?<!(?:\\S+'s|are|is|was|were) )\\[the pits\\]",
  '\\[(?:have|has|had|got) to go\\] (?!and|because|but|now|or|so|soon|too)\\w',
  '\\[g[eo]t(?:ting)? caught\\] (?:between|in|on|up) ',

  // The particle has a thing, a place, a time or an amount of its own.
  `\\[(?:go|goes|going|gone|went|turn|turned|walk|walked|walking) in\\] (?:any|circles|every|search|silence|the (?:opposite|other|park|rain|right|same|snow|sun|wrong)) ?`,
  `(?<!put |putting )in\\] (?:an?|less than an?|${NUMBER}|the next|under) (?:few |${NUMBER} )?${SPAN} `,
  `(?:by|down|up)\\] (?:an? (?:\\w+ )?(?:margin|majority)|${NUMBER} ?(?:%|per ?cent|points|votes)) `,
  `\\[in line for\\] (?:an hour|hours|${NUMBER}) `,
  '\\[pick(?:ed|ing|s)? up after\\] (?:an?|the (?!kids|children)|\\w+ing) ?',
  '\\[so far\\] (?:away|from) ',
  `\\[(?:bang(?:ed|ing)?|caught|dead|h[au]ng(?:ing)?|look(?:ed|ing|s)?|push(?:ed|ing)?|right|spot) on\\] (?!a (?:bit|minute|mo|moment|sec|second|tick) )${THE} `,
  // "Went live on Instagram."
  "(?:\\S+'(?:m|re|s)|am|are|be|go|goes|going|gone|is|was|went|were) \\[live on\\]",
  // "In talks to sell", "at work on a film".
  '(?:at|in) \\[(?:talks|work) \\w+\\]',
  'in\\] which ',
  'an? \\[break in\\]',
  // "A kind of bird", but "I kind of like it".
  '(?:all|an?|another|any|certain|different|each|every|my|new|no|one|other|particular|right|same|some|the|these|those|two|what|wrong|your) \\[(?:kind|sort) of\\]',
  // But "this kind of sucks".
  '(?:that|this) \\[(?:kind|sort) of\\] (?!(?:feels?|hurts?|makes?|sucks?)|\\w+ed )\\w',
  // "I told you to move it."
  "(?:to|can|could|must|should|will|would|\\w+'ll) \\[(?:hold|move) it\\]",
  '\\[(?:held|holding|moved|moving) it\\]',
  // "Show up here": the "up" is the verb's.
  '(?:c[ao]m(?:e|es|ing)|end(?:ed|ing|s)?|show(?:ed|ing|n|s)?|turn(?:ed|ing|s)?|w[ao]ke) \\[up (?:here|there)\\]',
  '\\[g[eo]t(?:ting)? in\\] (?:line|shape|the (?:end|middle|mood|way)|touch|trouble)',
  '(?!c[ao]m(?:e|es|ing) )\\w+ \\[down with\\]',
  '\\[c[ao]m(?:e|es|ing) down with\\] (?:her|him|me|my|them|us|you)',
  '\\[going to ground\\] (?:her|him|me|them|us|you)',
  // "Make it clear", "make it a habit", but "make it to the top".
  '\\[ma(?:de|ke|kes|king) it\\] (?:an?|as|awkward|clear|difficult|easier|easy|hard|harder|happen|impossible|less|look|more|my|plain|possible|safe|seem|so|sound|up to|worse|your) ',
  '\\[h(?:e|o)ld it\\] (?!for a|right|still|there)\\w',
  // "Don't be mean to Tom."
  `\\[mean to\\] (?:me|him|us|them|${THE}|mrs?|ms|dr) `,

  // What follows makes another phrase: "in order to", "have got to", "so as to".
  '\\[in order\\] (?:for|that|to) ',
  '\\[as well\\] as ',
  '\\[(?:in place|on the side)\\] of ',
  '\\[way out\\] of (?:control|hand|line|my|your|his|her|our|their) ',
  "\\[(?:\\S+'(?:s|ve)|had|has|have) got\\] to ",
  "(?:\\S+'(?:d|s|ve)|had|has|have) \\[got to\\] (?!a|her|him|me|my|the|them|us|you)\\w",
  'so \\[as to\\]',
  '\\[in all\\] (?!and|but|he|i|it|or|she|so|there|they|we|when)\\w',
  `(?<!i )\\[for one(?:'s\\]|\\] (?!thing)${THING})`,
  '\\[does one\\] \\w',
  'a man\\] of ',
  '\\[g[eo]t(?:s|ting)? it\\] (?:all|at|back|done|fixed|for|from|home|in|made|off|on|out|over|right|to|working|wrong) ',
  '\\[c[ao]m(?:e|es|ing) on\\] (?:as|my|our|stage|to|your) ',

  // The particle is that of the verb before it: "came up to me", "closed in on us".
  `(?:back|bend|bent|c[ao]me|comes|coming|g[eo]t|go|goes|going|gr[eo]w|kneel|knelt|look(?:ed|ing|s)?|owned|r[au]n|s[ai]t|scroll(?:ed)?|set|sign(?:ed)?|stand|stepped|stood|straight|talk(?:ed|ing|s)?|walk(?:ed|ing|s)?|went) \\[(?:down|up) to(?: \\w+)?\\] (?!${NUMBER})`,
  '(?:burst|clos(?:ed|es|ing)|cut|walk(?:ed|ing|s)?|zeroed) \\[in on\\]',
  '(?:bid|closed?|mortgage|offer|roof|work(?:ed|ing|s)?) \\[on the house\\]',

  '\\[\\S+ due\\] to ',
  // "Looked out of the window", but "dropped out of college".
  '\\[(?!way|(?:back|crash|drop|opt|pull)\\w*)\\w+ out\\] of ',
  '(?!no|oh|please|sir)\\w+ \\[after you\\]',
  // "Holds up to ten people."
  `\\[\\w+ up\\] to (?:${NUMBER}|an? (?:dozen|hundred|million|quarter|third|thousand|${SPAN})) `,
  '\\[as it is\\] (?!and|because|but|he|i|now|there|we)\\w',
  '\\[c(?:ame|omes|oming) again\\]',
  `\\[(?:chuck|jack|pack)(?:ed)? it in\\] ${THE} `,
  `\\[ke(?:ep|pt) (?:her|him|me|them|us) in\\] (?!the hospital)${THE} `,
  '\\[g[eo]t it on\\] (?!with)\\w',
  `\\[(?:got|had|has|have) (?:any|some)thing on\\] ${THE} `,
  '(?:be|been|being|is|was|were) \\[(?:driven|passed) by\\]',

  // "Is used to make films", but "is used to making films", "to hard work".
  `(?:\\S+'(?:re|s)|am|are|be|been|being|is|was|were) \\[?used to\\] (?:${MADE_FOR}) `,
  `(?:am|are|be|been|being|is|was|were) \\[?used to\\] (?!\\w+ing |${THE} )\\w+ (?:all|any|${THE}) `,
];
const ownMeaning = lazy(() => new RegExp(`(?<![\\w'])(?:${PATTERNS.join('|')})`, 'u'));

/** Says whether the words from `start` to `end` mean only themselves there. */
export function hasOwnMeaning(words: readonly string[], start: number, end: number): boolean {
  // "So what's your name?" is "so what" with an "is" behind it.
  const last = words[end] ?? '';
  const short = /(?<!one)'s$/.test(last) ? [last.slice(0, -2), 'is'] : [last];
  const phrase = [...words.slice(start, end), short[0]].join(' ');
  const next = [...short.slice(1), ...words.slice(end + 1, end + 5)].join(' ');
  return ownMeaning().test(`${words[start - 1] ?? ''} [${phrase}] ${next} `);
}

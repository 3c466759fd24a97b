// Whether a verb stands in the past.
import { NO_TAGS } from '../englishTagger';
import { PASTS } from './grammarFrames';
import { tagOf, type Word } from './taggedWord';
import type { IsMarked } from './verbParticles';

const listOf = (words: string) => new Set(words.split(' '));

/** In the past they are written alike and said otherwise. */
const UNCHANGED = /^(?:mis|proof|re)?read$/;

const HAVE_OR_BE =
  /^(?:ha(?:ve|s|d|ving)|am|are|is|was|were|be(?:en|ing)?|g[eo]t|\w+'(?:d|m|re|s|ve))(?:n't)?$/;
/** "Did he read it?", "made him read it". */
const HELPERS = listOf(
  "to do does did can can't cannot could will won't would shall should may might must gonna gotta wanna please " +
    'let lets make made help helped hear heard see saw watch watched',
);
const isHelper = (text: string) =>
  text.endsWith("'ll") || HELPERS.has(text.replace(/(?:n't|'s)$/, '')) || HELPERS.has(text);
const JOINING = listOf('and but nor or then');
/** What they begin may be still to come: "if you read the contract". */
const CONDITION = listOf('after as before if once unless until when whenever while');
const WHEN_PAST = listOf('ago already earlier just last recently yesterday');
const WHEN_ALWAYS = listOf('always daily each every mostly often sometimes usually');
const SINGULAR = /^(?:he|she|it|(?:every|some|any|no)(?:body|one))$/;
/** "I read your letter" is over, "I read novels" and "I read a lot" are habits. */
const DEFINITE =
  /^(?:(?:about|all|in|on|through) )?(?:an?(?! (?:bit|great|little|lot)\b)|her|him|his|it|its|my|our|some(?:thing|where)|that|the|their|them|this|those|us|your)\b/;
const SUBJECT = listOf('Noun Plural ProperNoun Pronoun Possessive Determiner Adjective Value');

const THIRD_PERSON = listOf('he she it who that');
const isAdverb = (word: Word) => tagOf(word) === 'Adverb' || word.text === 'not';
const isFinitePast = ({ text, tags }: Word, before: Word | undefined) =>
  /^(?:was|were|did)(?:n't)?$/.test(text) ||
  (text === 'lay' && THIRD_PERSON.has(before?.text ?? '')) ||
  (tags.has('PastTense') && !tags.has('Participle') && !HAVE_OR_BE.test(before?.text ?? ''));

/** "She read it", "have you read it?", "I sat down and read". */
function isReadInPast(words: readonly Word[], at: number, isMarked: IsMarked): boolean {
  const near = words.findLastIndex((word, place) => place < at && !isAdverb(word));
  const before = words[near];
  const text = before?.text ?? '';
  if (isHelper(text)) return false;
  if (HAVE_OR_BE.test(text)) return true;
  const earlier = words.slice(0, at);
  const hasPast = (all: readonly Word[]) =>
    all.some((word, place) => word !== words[at] && isFinitePast(word, all[place - 1]));
  if (!before || JOINING.has(text) || isMarked(at - 1)) return hasPast(earlier);
  // "A good read."
  if (/^(?:Adjective|Determiner)$/.test(tagOf(before))) return false;

  // What stands before the subject: "has anyone read it?", "did he read it?"
  const start = earlier.findLastIndex(
    (word) => !SUBJECT.has(tagOf(word)) && !isAdverb(word) && word.text !== 'of',
  );
  const opening = words[start]?.text ?? '';
  if (isHelper(opening)) return false;
  if (/^ha(?:ve|s|d)(?:n't)?$/.test(opening)) return true;
  // "Who read my diary?", but "kids who read".
  if (/^(?:who|that|which)$/.test(text)) return near === 0 || hasPast(words);
  const isOne = ['Singular', 'ProperNoun'].some((tag) => before.tags.has(tag));
  if (SINGULAR.test(text) || (isOne && !before.tags.has('Plural'))) return true;

  if (words.some((word) => WHEN_ALWAYS.has(word.text))) return false;
  if (hasPast(words) || words.some((word) => WHEN_PAST.has(word.text))) return true;
  const object = words.slice(at + 1, at + 4).map((word) => word.text);
  return !CONDITION.has(opening) && DEFINITE.test(object.join(' '));
}

/** "Too thick to saw", "it will wound him": none of them is a past here. */
const BEFORE_INFINITIVE =
  /^(?:to|(?:can|could|may|might|must|shall|should|will|would)(?:n't)?|can't|won't|\w+'ll)$/;

/** "He lay": what looks like the present can't be it. */
export function isPast(words: readonly Word[], at: number, isMarked: IsMarked): boolean {
  const { text = '', tags = NO_TAGS } = words[at] ?? {};
  if (UNCHANGED.test(text)) return isReadInPast(words, at, isMarked);
  if (PASTS.has(text) && BEFORE_INFINITIVE.test(words[at - 1]?.text ?? '')) return false;
  // The tagger takes "used to" for an auxiliary, also in "used to make paper".
  if (tags.has('PastTense') || tags.has('Participle') || text === 'used') return true;
  const before = words[at - 1];
  const isOne = before && (THIRD_PERSON.has(before.text) || before.tags.has('Singular'));
  if (isOne && PASTS.has(text) && before.tags.has('Noun')) return true;
  return Boolean(isOne) && tags.has('Verb') && !text.endsWith('s') && !tags.has('Auxiliary');
}

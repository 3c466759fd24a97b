// Where an English line may be cut, told by its words and their parts of speech.

/** A word in lower case with straight apostrophes, and what the tagger says about it. */
export interface TaggedWord {
  readonly text: string;
  readonly tags: ReadonlySet<string>;
}

const wordsOf = (list: string) => new Set(list.trim().split(/\s+/));
const expressionsOf = (list: string) =>
  new Set(
    list
      .trim()
      .split(/,\s+/)
      .map((each) => each.replace(/\s+/g, ' ')),
  );

/** Nothing comes between the words of these. */
const PAIRS = expressionsOf(`
  out of, because of, instead of, ahead of, due to, thanks to, according to, close to, next to,
  along with, together with, as for, as to, apart from, except for, regardless of, prior to,
  similar to, contrary to, owing to, but for, lots of, plenty of, half of, none of, deal with,
  depend on, wait for, listen to, talk about, think about, care about, worry about, make sure,
  make sense, used to, even though, even if, so that, such as, rather than, more than, less
  than, as if, as though, no matter, not only, not just, if only, only if, just because, just
  like, right now, at once, at least, at most, at first, at last, at all, after all, of course,
  in fact, on purpose, in general, in particular, in public, in private, on time, in time, by
  chance, by mistake, for example, for instance, sort of, kind of, all that`);
const TRIPLES = expressionsOf(`
  in front of, on top of, in spite of, as a result, in terms of, by means of, in case of, in
  place of, in charge of, in favor of, in need of, in search of, in addition to, in contrast to,
  in relation to, on behalf of, on account of, a lot of, sort of like, kind of like, a couple
  of, a bit of, a piece of, a kind of, a sort of, a few of, a little of, one of the, some of
  the, most of the, all of the, any of the, each of the, both of the`);

const CLAUSE_WORDS = wordsOf(`
  that which who whom whose where when while whether why how what because if unless until
  since although though as before after and but or so yet nor`);
const PREPOSITIONS = wordsOf(`
  of in on at to for with from by about into onto over after before under between through
  during without against among around across behind beyond toward towards upon within like
  than as despite per via`);
const DETERMINERS_AND_PRONOUNS = wordsOf(`
  the a an this these those my your his her its our their i you he she it we they me him us
  them some any no every each`);

/** What stands between these and their verb stays with them: "you might as well go". */
const MODAL =
  /^(?:(?:can|could|may|might|must|shall|should|will|would|won|shan)(?:'t|n't|not)?|gonna|.+'ll)$/;
/** But "if I could" may end before these. */
const NEW_CLAUSE = wordsOf('because but if unless until though although');

const VERB_FORMS = ['Verb', 'Gerund', 'Participle'];

/** Whether a sense group may begin at the word; it is never the line's first. */
export function isEnglishBreak(words: readonly TaggedWord[], at: number): boolean {
  const textAt = (index: number) => words[index]?.text ?? '';
  const isTagged = (index: number, ...tags: readonly string[]) =>
    tags.some((tag) => words[index]?.tags.has(tag));
  const word = textAt(at);
  const pair = `${textAt(at - 1)} ${word}`;

  if (DETERMINERS_AND_PRONOUNS.has(word)) return false;
  if (PAIRS.has(pair) || TRIPLES.has(`${textAt(at - 2)} ${pair}`)) return false;
  const followsModal =
    MODAL.test(textAt(at - 1)) || (textAt(at - 1) === 'to' && textAt(at - 2) === 'going');
  if (followsModal && !NEW_CLAUSE.has(word)) return false;

  const contracted = word.match(/^(.+)'(?:s|re|ll|d|ve|m)$/)?.[1] ?? '';
  if (contracted === 'it' || CLAUSE_WORDS.has(contracted)) return true;
  if (CLAUSE_WORDS.has(word)) {
    if (word === 'so') return !isTagged(at, 'Adverb');
    const next = Math.min(at + 1, words.length - 1);
    return !(word === 'that' && isTagged(at, 'Determiner') && isTagged(next, 'Noun'));
  }

  // "want to", "glad to", "tell him to": what follows completes the verb.
  const followsVerb = isTagged(at - 1, ...VERB_FORMS, 'Adjective');
  const followsObject = isTagged(at - 1, 'Noun', 'Pronoun');
  if (word === 'to') return !followsVerb && !(isTagged(at - 2, 'Verb') && followsObject);

  const isFiniteVerb =
    isTagged(at, 'Verb') &&
    isTagged(at, 'PresentTense', 'PastTense') &&
    !isTagged(at, 'Gerund', 'Participle', 'Infinitive');
  const followsSubject =
    isTagged(at - 1, 'Noun') && !isTagged(at - 1, 'Pronoun', 'Determiner', 'Auxiliary', 'Adverb');
  if (at >= 3 && isFiniteVerb && followsSubject) return true;

  if (!PREPOSITIONS.has(word) && !isTagged(at, 'Preposition')) return false;
  return !followsVerb && !(isTagged(at - 2, ...VERB_FORMS, 'Infinitive') && followsObject);
}

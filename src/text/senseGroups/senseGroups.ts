// Sense groups: the few words that are read in one breath.

import type { RubyBlock } from '../words';
import { groupPlaces } from './groupPlaces';
import { LEAST_WEIGHT, LEAST_WORDS, LONG_RUN, MOST_WORDS } from './howManyWordsTogether';
import { SENSE_GROUP_RULES } from './whereGroupsBegin';
import { groupWordUnits, unitsAfterPauses, type WordUnit } from './wordUnits';

/** Languages grouped by their words; the others here need the breaks of a phrase breaker. */
const WORD_LANGS = ['en', 'fr', 'de', 'es', 'it', 'pt', 'ko', 'ru', 'vi', 'nl', 'sv', 'ar', 'hi'];

/** The language to group a study language's lines by, where its words are enough for it. */
export const senseLangOf = (lang: string): string | undefined =>
  WORD_LANGS.includes(lang) ? lang : undefined;

export interface GroupingOptions {
  /** A sense-group language, or `ja`, `th` or `zh`. */
  readonly lang: string;
  /** Per block; 1 each when absent. */
  readonly weights?: readonly number[];
  /** The start of every character in milliseconds. */
  readonly times?: readonly number[];
  /** Least and greatest size of a group. */
  readonly min?: number;
  readonly max?: number;
  /** Blocks before which a group may begin. */
  readonly breaks?: ReadonlySet<number>;
}

/** The index of each block's group, or nothing when the line has no word. */
export function assignSenseGroups(
  blocks: readonly RubyBlock[],
  { lang, weights, times, breaks, ...sizes }: GroupingOptions,
): readonly number[] | undefined {
  const units = groupWordUnits(blocks);
  if (units.length === 0) return undefined;

  const rules = SENSE_GROUP_RULES[lang];
  const leastWeight = LEAST_WEIGHT[lang];
  const min = sizes.min ?? leastWeight ?? LEAST_WORDS;
  const hasPlaces = Boolean(rules ?? breaks ?? leastWeight);
  const max = sizes.max ?? rules?.max ?? (hasPlaces ? Infinity : MOST_WORDS);

  const weightOf = ({ head }: WordUnit) => Math.max(1, weights?.[head] ?? 1);
  const sizeOf = (from: number, to: number) =>
    leastWeight ? units.slice(from, to).reduce((sum, unit) => sum + weightOf(unit), 0) : to - from;

  const words = units.map(({ head }) => ({
    text: blocks[head]?.top ?? '',
    isAfterBlank: blocks[head - 1]?.top === ' ',
    isBreak: breaks?.has(head),
  }));
  const { mayBegin, isBound, hasContent } = groupPlaces(lang, words);

  const starts = new Set([0]);
  /** Records a group, in pieces of about the same size when it is too long. */
  function addGroup(from: number, to: number) {
    starts.add(from);
    if (sizeOf(from, to) <= max) return;
    const count = to - from;
    const pieces = Math.ceil(count / max);
    for (let piece = 1; piece < pieces; piece++) {
      const middle = from + Math.round((count * piece) / pieces);
      const places = [middle, middle + 1, middle - 1].filter((at) => at > from && at < to);
      starts.add(places.find((at) => !isBound(at)) ?? middle);
    }
  }
  function groupStretch(from: number, end: number) {
    let begin = from;
    for (let at = from + 1; at < end; at++) {
      if (!mayBegin(at) || sizeOf(begin, at) < min || sizeOf(at, end) < min) continue;
      const isLong = rules !== undefined && sizeOf(begin, end) > LONG_RUN;
      if (!isLong && !(hasContent(begin, at) && hasContent(at, end))) continue;
      addGroup(begin, at);
      begin = at;
    }
    addGroup(begin, end);
  }

  const afterPause = times?.length
    ? unitsAfterPauses(units, blocks, weightOf, times)
    : new Set<WordUnit>();
  let from = 0;
  units.forEach((unit, at) => {
    if (at > 0 && (units[at - 1]?.hardAfter || afterPause.has(unit))) {
      groupStretch(from, at);
      from = at;
    }
  });
  groupStretch(from, units.length);

  const groups: number[] = [];
  let group = -1;
  units.forEach((unit, at) => {
    if (starts.has(at)) group++;
    for (const block of unit.blocks) groups[block] = group;
  });
  return groups;
}

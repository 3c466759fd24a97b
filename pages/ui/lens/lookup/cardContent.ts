/*
 * Builds the DOM nodes of a word card from plain card data. `cardContent` derives the display
 * texts once and hands them, beside the raw data, to one builder per block. A builder with nothing
 * to show gives a falsy value, which the last step filters out, so the order of the list is the
 * order on screen. Nothing here listens for clicks: buttons carry `data-control`, which the owner
 * of the card reads to pick an action and to restore focus after a rerender.
 */
import { MT_LABEL, SAVE_VERB, uiLang } from '../../../../src/i18n';
import { categoryLabelOf, type RuleHit } from '../../../../src/text/rules';
import { iconSvg, stampStyle } from '../../kit';
import type { CategoryColors, WordCardData } from '../../stores/study';
import { wordCardTexts } from '../../wordCard';
import { iconButton, type MakeElement } from '../makeElement';

/** Texts that the interface's tables don't know, in the learner's script. */
const CONTENT = { 'data-i18n-content': true };

type Texts = ReturnType<typeof wordCardTexts>;

/** `data-control` names what a button is for. */
export type CardControl = 'say' | 'close' | 'seen' | 'save';

const control = (name: CardControl) => ({ type: 'button', 'data-control': name });
const tool = (name: CardControl) => ({ ...control(name), class: 'tool' });

/**
 * A reading equal to the lemma, as with a word written in kana, is passed as `false` instead of
 * being shown twice. The speak button is built in either case but handed on only when `canSay`
 * holds.
 */
function head(
  make: MakeElement,
  { lemma, reading, lang = 'ja', saying }: WordCardData,
  canSay: boolean,
) {
  const speak = iconButton(make, 'speak', '读这个词', {
    ...tool('say'),
    'aria-pressed': String(saying === true),
  });
  return make(
    'header',
    {},
    make('span', { class: 'lemma', lang }, lemma),
    make('span', { class: 'reading', lang }, reading !== lemma && reading),
    make(
      'span',
      { class: 'tools' },
      canSay && speak,
      iconButton(make, 'close', '关闭', tool('close')),
    ),
  );
}

/**
 * Three outcomes: nothing without a lookup text, a plain paragraph when no last place is known,
 * and otherwise a button that leads to the `seen` action.
 */
function seenBefore(make: MakeElement, { seen }: WordCardData, { lookups }: Texts) {
  if (!lookups) return null;
  const times = make('span', {}, lookups);
  if (!seen?.last) return make('p', { class: 'fact' }, times);
  const place = make('span', { 'data-no-i18n': true }, seen.last);
  return make(
    'button',
    { class: 'fact', ...control('seen') },
    times,
    ' · ',
    make('span', {}, '上次'),
    ' ',
    place,
  );
}

function senseList(make: MakeElement, { senses, sensesLang, problem, isUnknown }: Texts) {
  if (senses.length > 0) {
    const rows = senses.map((sense) => make('li', {}, sense));
    return make('ol', { ...CONTENT, lang: sensesLang }, ...rows);
  }
  // A problem takes precedence over the note that the word wasn't found, so a failed lookup isn't
  // reported as a missing entry. With neither, `note` is false and the block is left out.
  const note = problem ?? (isUnknown && '词典里没有找到这个词');
  return note && make('p', { class: 'note' }, note);
}

function phraseList(make: MakeElement, { phrases, lang }: Texts) {
  if (phrases.length === 0) return null;
  const rows = phrases.map(({ text, gloss }) =>
    make('p', {}, make('b', { lang }, text), ' ', make('span', CONTENT, gloss)),
  );
  return make('section', {}, make('h3', {}, '短语'), ...rows);
}

function machineTranslation(
  make: MakeElement,
  { fallback }: WordCardData,
  { senses, translator }: Texts,
) {
  // Dictionary senses win: a fallback that is present stays hidden as soon as there is one sense.
  if (senses.length > 0 || !fallback) return null;
  const name = make('span', { 'data-no-i18n': true }, MT_LABEL[uiLang()]);
  const stamp = make('span', { class: 'stamp', title: translator }, name);
  return make('p', { class: 'hit' }, stamp, make('span', CONTENT, fallback.text));
}

function expression(make: MakeElement, hit: RuleHit, colors: CategoryColors) {
  const stamp = make('span', { class: 'stamp' }, categoryLabelOf(hit));
  const color = colors[hit.cat];
  // A category without a colour keeps the look that the stylesheet gives `.stamp`.
  if (color) Object.assign(stamp.style, stampStyle(color));
  return make(
    'div',
    { class: 'hit' },
    stamp,
    make(
      'div',
      {},
      make('span', { lang: 'ja' }, `${hit.text} → ${hit.to}`),
      hit.noted && hit.written && make('span', {}, `　书面语：${hit.written}`),
      hit.noted && hit.mean && make('p', CONTENT, hit.mean),
    ),
  );
}

function foot(make: MakeElement, { saved }: WordCardData) {
  const save = make('button', {
    class: 'save',
    'aria-pressed': String(saved),
    ...control('save'),
  });
  // The icon has to come before the label: setting `innerHTML` replaces all children, so the other
  // order would wipe the text.
  save.innerHTML = iconSvg(saved ? 'saved' : 'unsaved');
  save.append(
    saved
      ? make('span', {}, '已收藏')
      : make('span', { 'data-no-i18n': true }, SAVE_VERB[uiLang()]),
  );
  return make('footer', {}, save);
}

/** All that the card of a word shows, from top to bottom. */
export function cardContent(
  make: MakeElement,
  card: WordCardData,
  canSay: boolean,
): readonly Node[] {
  const texts = wordCardTexts(card);
  const parts = [
    head(make, card, canSay),
    card.sayNote && make('p', { class: 'note', role: 'status' }, card.sayNote),
    make('p', { class: 'fact' }, texts.pos),
    seenBefore(make, card, texts),
    card.base && make('p', { class: 'fact' }, `原形：${card.base}`),
    card.zh.length > 0 &&
      make('p', { class: 'gloss', lang: 'zh-Hans', ...CONTENT }, card.zh.join('；')),
    senseList(make, texts),
    phraseList(make, texts),
    machineTranslation(make, card, texts),
    ...card.hits.map((hit) => expression(make, hit, card.colors)),
    foot(make, card),
  ];
  return parts.filter((part) => !!part);
}

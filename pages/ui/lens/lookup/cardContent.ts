import { MT_LABEL, SAVE_VERB, uiLang } from '../../../../src/i18n';
import { posLabelOf } from '../../../../src/text/posLabel';
import { categoryLabelOf, type RuleHit } from '../../../../src/text/rules';
import { iconSvg, stampStyle } from '../../kit';
import type { CategoryColors, WordCardData } from '../../stores/study';
import { iconButton, type MakeElement } from '../elements';

const SHOWN = 3;
/** Texts that the interface's tables don't know, in the learner's script. */
const CONTENT = { 'data-i18n-content': true };

/** `data-control` names what a button is for. */
export type CardControl = 'say' | 'close' | 'seen' | 'save';

const control = (name: CardControl) => ({ type: 'button', 'data-control': name });
const tool = (name: CardControl) => ({ ...control(name), class: 'tool' });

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

function seenBefore(make: MakeElement, { seen }: WordCardData) {
  if (!seen || seen.count < 2) return null;
  const times = make('span', {}, `第 ${seen.count} 次查`);
  if (!seen.last) return make('p', { class: 'fact' }, times);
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

function senses(make: MakeElement, { entry, error, zh, lang = 'ja' }: WordCardData) {
  if (entry) {
    const rows = entry.senses.slice(0, SHOWN).map((glosses) => make('li', {}, glosses.join('; ')));
    return make('ol', { ...CONTENT, lang: lang === 'en' ? 'zh-Hans' : 'en' }, ...rows);
  }
  if (error) return make('p', { class: 'note' }, `词典暂时用不了：${error}`);
  return zh.length === 0 && make('p', { class: 'note' }, '词典里没有找到这个词');
}

function phraseList(make: MakeElement, { phrases = [], lang = 'ja' }: WordCardData) {
  if (phrases.length === 0) return null;
  const rows = phrases
    .slice(0, SHOWN)
    .map(({ text, gloss }) =>
      make('p', {}, make('b', { lang }, text), ' ', make('span', CONTENT, gloss)),
    );
  return make('section', {}, make('h3', {}, '短语'), ...rows);
}

function machineTranslation(make: MakeElement, { entry, fallback }: WordCardData) {
  if (entry || !fallback) return null;
  const title = fallback.source && `由 ${fallback.source} 机翻`;
  const name = make('span', { 'data-no-i18n': true }, MT_LABEL[uiLang()]);
  const stamp = make('span', { class: 'stamp', title }, name);
  return make('p', { class: 'hit' }, stamp, make('span', CONTENT, fallback.text));
}

function expression(make: MakeElement, hit: RuleHit, colors: CategoryColors) {
  const stamp = make('span', { class: 'stamp' }, categoryLabelOf(hit));
  const color = colors[hit.cat];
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
  const parts = [
    head(make, card, canSay),
    card.sayNote && make('p', { class: 'note', role: 'status' }, card.sayNote),
    make('p', { class: 'fact' }, card.posText ?? posLabelOf(card.pos)),
    seenBefore(make, card),
    card.base && make('p', { class: 'fact' }, `原形：${card.base}`),
    card.zh.length > 0 &&
      make('p', { class: 'gloss', lang: 'zh-Hans', ...CONTENT }, card.zh.join('；')),
    senses(make, card),
    phraseList(make, card),
    machineTranslation(make, card),
    ...card.hits.map((hit) => expression(make, hit, card.colors)),
    foot(make, card),
  ];
  return parts.filter((part) => !!part);
}

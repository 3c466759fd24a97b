import type { ReadingRule } from './readingRules';

/** The word, its reading in the dictionary, the one in this phrase, and what follows it there. */
const PHRASES: readonly (readonly [surface: string, from: string, to: string, then: RegExp])[] = [
  ['側', 'がわ', 'そば', /^に(い[たてるなれろよま]|おい|置|来|座|寄|居)|^で(見|寝|待|聞|笑|泣)/],
  ['傍', 'はた', 'そば', /^(?!から|目|迷惑)/],
  ['身体', 'しんたい', 'からだ', /^([がをはにもで、…！？。]|の(調子|具合|中|奥|芯|一部)|$)/],
  ['直に', 'じかに', 'じきに', /^(分か|わか|来|着|終わ|慣れ|治|戻|会え|始ま|なる|届)/],
  ['目下', 'もっか', 'めした', /^(の(者|人)|に)/],
  ['上手', 'じょうず', 'うわて', /^に出/],
  ['下手', 'へた', 'したて', /^に出/],
  ['分', 'ぶん', 'ぶ', /^が(悪|いい|良|ある)/],
  ['面', 'めん', 'つら', /^(を貸|貸せ|貸し|拝)/],
  ['面', 'めん', 'おもて', /^を(上げ|あげ)/],
  ['一足', 'ひとあし', 'いっそく', /^(の(靴|下駄|草履)|しか|買)/],
  ['一月', 'いちがつ', 'ひとつき', /^(だけ|も[経た]|経|ほど|くらい|ぐらい|分の|足らず)/],
  ['心中', 'しんじゅう', 'しんちゅう', /^(、?お?察|穏やか|複雑)/],
  ['町中', 'まちなか', 'まちじゅう', /^(の(人|噂|笑|みんな|男|女)|が|に(知|広))/],
  ['何', 'なに', 'なん', /^な(ん|の|ん?だ)/],
];

/** Words whose reading the next few words tell. */
export const PHRASE_RULES: readonly ReadingRule[] = PHRASES.map(([surface, from, to, then]) => ({
  id: `phrase-${surface}-${to}`,
  name: `${surface} 后面接 ${then.source} 时读 ${to}`,
  surface,
  from: [from],
  to,
  when: ({ following }) => then.test(following),
}));

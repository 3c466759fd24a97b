// no-i18n: the analyser's parts of speech
// What a word beside a particle is, as far as grammar asks: a verb in its plain form, a past, an amount.
import { isCounter, isNumber, isPos, type Token } from '../token';
import { type NounKind, nounKind } from './meaningKinds';

export type WordKind =
  /** Nothing, or a mark. */
  | 'none'
  | 'verb'
  /** ている and てる. */
  | 'doing'
  /** Before ます, そう or a comma, and before て and た. */
  | 'stem'
  | 'order'
  | 'will'
  | 'past'
  | 'polite'
  /** Also ない and たい, which inflect alike. */
  | 'adj'
  | 'te'
  /** The な of 静かな. */
  | 'na'
  | 'copula'
  /** The の between nouns. */
  | 'of'
  | 'particle'
  | 'noun'
  | 'person'
  | 'amount'
  | 'asks'
  | 'pronoun'
  | 'quality'
  /** What is done with する: 合併. */
  | 'deed'
  | NounKind
  | 'other';

const PERSONS =
  /^(?:[私僕俺君]|わたし|あたし|ぼく|おれ|きみ|あなた|お前|おまえ|あんた|彼女?|人|誰|だれ|みんな|みな|皆|子供|子ども|こども|大人|自分|お?[父母兄姉](?:さん)?|[父母]親|弟|妹|親|おや|息子|娘|孫|祖[父母]|夫|妻|旦那|奥さん|おとうさん|おかあさん|おじいさん|おばあさん|おにいさん|おねえさん|ママ|パパ|友達|ともだち|友人|友|親友|先生|せんせい|医者|上司|部長|課長|社長|店長|先輩|後輩|同僚|仲間|隣人|恋人|彼氏|家族|夫婦|男|女|男性|女性|客|お客さん|警官|記者|選手|監督|大臣|首相|市民|国民|住民|神様?|王様?|姫|犬|いぬ|猫|ねこ|くま|うさぎ|きつね|さる|ぞう)$|(?:さん|ちゃん|くん|さま|たち|達|人|者|員|師|[客王神皆奥嬢姫]様|[部課社店校院会村市町船隊館議駅所局班]長|[学先]生|[作画]家|専門家|政治家|[彼僕俺君前]ら|[あこそど]いつら?|記者団)$/;

export const isPerson = (token: Token | undefined): boolean =>
  isPos(token, '名詞-接尾-人名', '名詞-固有名詞-人名') ||
  (isPos(token, '名詞') &&
    (PERSONS.test(token?.lemma ?? '') || PERSONS.test(token?.surface ?? '')));

const QUESTION =
  /^(?:誰|だれ|何|なに|なん|どこ|どっち|どちら|どれ|どなた|いつ|いくつ|いくら|どう|どんな|どの|なぜ|どうして|なんで|何で)$/;

/** In kana the analyser knows them as any other noun. */
const QUALITIES =
  /^(?:しずか|きれい|げんき|ひま|すてき|べんり|ふべん|じょうず|へた|しんせつ|にぎやか|たいせつ|かんたん|ゆうめい|じょうぶ|あんぜん|ふしぎ|へん|だめ)$/;

function kindsOfNoun(token: Token): readonly WordKind[] {
  if (
    isCounter(token) ||
    isNumber(token) ||
    /^(?:半[年日分]|倍|ひとり|ふたり|一人|二人|(?:[一二三四五六七八九]|ひと|ふた|みっ|よっ|いつ|むっ|なな|やっ)つ)$/.test(
      token.surface,
    )
  )
    return ['noun', 'amount', ...(isPerson(token) ? (['person'] as const) : [])];
  if (QUESTION.test(token.surface)) return ['noun', 'asks'];
  const kind = nounKind(token);
  return [
    'noun',
    ...(isPos(token, '名詞-代名詞') ? (['pronoun'] as const) : []),
    ...(isPerson(token) ? (['person'] as const) : []),
    ...(/形容動詞語幹|助動詞語幹/.test(token.posDetail) || QUALITIES.test(token.surface)
      ? (['quality'] as const)
      : []),
    ...(isPos(token, '名詞-サ変接続') ? (['deed'] as const) : []),
    ...(kind ? [kind] : []),
  ];
}

function kindsOfEnding({ lemma, surface, conj }: Token, before: Token | undefined): WordKind {
  // The だ of 飲んだ is a た.
  if (lemma === 'た' || (surface === 'だ' && before?.conj === '連用タ接続')) return 'past';
  if (surface === 'な') return 'na';
  if (lemma === 'ます') return 'polite';
  if (/^(?:だ|です|じゃ|や)$/.test(lemma)) return 'copula';
  // だろう and でしょう want nothing.
  if (lemma === 'う' || lemma === 'よう')
    return /^(?:だ|です)$/.test(before?.lemma ?? '') ? 'copula' : 'will';
  return conj === '基本形' ? 'adj' : 'other';
}

function kindsOfVerb(token: Token): WordKind {
  const { conj = '', lemma } = token;
  if (/^(?:基本形|体言接続特殊|未然特殊)$/.test(conj))
    return isPos(token, '動詞-非自立') && /^(?:いる|[てで]る)$/.test(lemma) ? 'doing' : 'verb';
  if (conj.startsWith('命令')) return 'order';
  // 行こっか
  if (conj.startsWith('未然ウ')) return 'will';
  return conj.startsWith('連用') ? 'stem' : 'other';
}

/** The kinds of the word that stands at a place of the line, as what follows it sees it. */
export function kindsAt(tokens: readonly Token[], at: number): readonly WordKind[] {
  const token = tokens[at];
  if (!token || token.pos === '記号') return ['none'];
  switch (token.pos) {
    case '名詞':
      return kindsOfNoun(token);
    case '動詞':
      return [kindsOfVerb(token)];
    case '形容詞':
      return [token.conj === '基本形' ? 'adj' : 'other'];
    case '助動詞':
      return [kindsOfEnding(token, tokens[at - 1])];
    case '助詞':
      if (isPos(token, '助詞-接続助詞') && /^[てで]$/.test(token.surface)) return ['te'];
      return [isPos(token, '助詞-連体化') ? 'of' : 'particle'];
    default:
      return [QUESTION.test(token.surface) ? 'asks' : 'other'];
  }
}

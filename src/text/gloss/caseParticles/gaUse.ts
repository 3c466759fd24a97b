// no-i18n: study material: Japanese particles and their Chinese glosses
// 雨が降る falls by itself, but in 君が好き, 水が飲みたい and ピアノが弾ける somebody else likes, wants and can.
import { isPos, type Token } from '../../token';
import type { ParticleUse } from '../particles';
import { isPerson } from '../wordKinds';
import { meaning } from './meaning';

const FELT =
  /^(?:大好き|好き|すき|だいすき|大嫌い|嫌い|きらい|だいきらい|苦手|にがて|得意|とくい|上手|じょうず|下手|へた|ほしい|欲しい|恋しい|怖い|こわい|羨ましい|うらやましい|懐かしい|なつかしい)$/;
const KNOWN = /^(?:わかる|分かる|解る|判る)$/;
const CAN = /^(?:できる|出来る)$/;
const ABLE =
  /^(?:話せる|ひける|読める|よめる|書ける|かける|飲める|のめる|歌える|泳げる|作れる|買える|言える|聞ける|乗れる|食べれる|見れる|信じれる|吹ける|描ける|解ける|持てる|選べる|思い出せる)$/;
/** 納豆が食べられない, but 魚が猫に取られた. */
const ABLE_STEMS = /^(?:食べる|たべる|覚える|信じる|考える|見る|着る|思い出す|忘れる|決める)$/;

/** とても好き and 大好き */
const isBetween = (token: Token | undefined) =>
  isPos(token, '副詞', '接頭詞', '助詞-副詞化') ||
  /^(?:すごく|一番|いちばん|大)$/.test(token?.surface ?? '');

/** 妹は絵がうまい, but ラーメンがうまい. */
const SKILLS = /(?:絵|歌|うた|字|運転|料理|話|語|ピアノ|ギター|曲|スポーツ|泳ぎ|教え方|こと)$/;

const isSelf = (noun: Token | undefined) =>
  /^(?:私|わたし|あたし|俺|おれ|僕|ぼく|自分|うち)$/.test(noun?.surface ?? '');

/** 弟が好きな人: he likes somebody, where a noun follows. */
function describesNoun(tokens: readonly Token[], at: number): boolean {
  let next = at + 1;
  while (isPos(tokens[next], '助動詞')) next++;
  return isPos(tokens[next], '名詞') && !isPos(tokens[next], '名詞-非自立');
}

/** 水が飲みたい, 意味がわかる and ピアノが弾ける, but 友達ができた has made one, and 準備ができた is done. */
function isManaged(noun: Token, verb: Token, ending: Token | undefined, isDone: boolean): boolean {
  const { lemma, surface } = verb;
  if (CAN.test(lemma))
    return !isDone && (isPos(noun, '名詞-サ変接続') || SKILLS.test(noun.surface));
  if (/^(?:うまい|上手い)$/.test(lemma)) return SKILLS.test(noun.surface);
  const isWanted = isPos(verb, '動詞-自立') && lemma !== 'いる' && ending?.lemma === 'たい';
  // 魔法が解ける: it ends by itself.
  const endsAlone = lemma === '解ける' && /^(?:魔法|呪い|誤解|緊張|[紐氷雪])$/.test(noun.lemma);
  const isAble =
    ABLE.test(lemma) ||
    // 泡が弾ける bursts.
    (surface.startsWith('弾け') && SKILLS.test(noun.surface)) ||
    (ABLE_STEMS.test(lemma) && ending?.lemma === 'られる');
  return isWanted || (isAble && !endsAlone) || KNOWN.test(lemma);
}

/** What somebody likes, wants, understands or can do; else が names who or what does it. */
export function gaUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  let next = at + 1;
  while (next < at + 4 && isBetween(tokens[next])) next++;
  const [noun, predicate, ending] = [tokens[at - 1], tokens[next], tokens[next + 1]];
  if (!noun || !predicate || isSelf(noun)) return undefined;
  // 用意ができました
  const isDone = tokens.slice(next + 1, next + 3).some(({ lemma }) => lemma === 'た');
  const isFelt = FELT.test(predicate.lemma) || FELT.test(predicate.surface);
  const isObject = isFelt
    ? // 先生が上手に弾く
      ending?.surface !== 'に' && !(isPerson(noun) && describesNoun(tokens, next))
    : !isPerson(noun) && isManaged(noun, predicate, ending, isDone);
  return isObject ? meaning('（表示对象）,（提示主语）', 'indicates sentence subject') : undefined;
}

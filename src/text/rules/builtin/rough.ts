// no-i18n: Japanese grammar
import { anyOf, type RuleBody, table } from './forms';

/**
 * Each row has the plain ending first and the rough one after it. The rough forms feed the pattern
 * and the same table serves as the map, so a new row reaches both at once. 食べやがった loses やが and
 * becomes 食べた; the command 食べやがれ becomes 食べなさい, as a bare stem would be no command.
 */
const yagaru = table(`
  る やがる
  ります やがります
  た やがった
  て やがって
  なさい やがれ
`);

/**
 * A rule gives one replacement in to, or a map when the ending has to survive. Lookarounds keep
 * the neighbouring text out of the match, so only the rough part is replaced. くそ is split over
 * three rules by what follows: alone at an end it is しまった, in くそ暑い it is ものすごく, in クソ上司 it is ひどい.
 * A following word added to one list should not be in the other. ぶっ and ぶん need a listed verb
 * after them: ぶっ壊す gives 思い切り壊す. 黙れ is passed over before ば, where it is the conditional 黙れば.
 */
export const rough = {
  // A prohibition. 行ったんじゃねえの only supposes.
  'nja-nee': {
    re: '(?<=[^たいなだ])んじゃね(?:え|ぇ|ー)(?!ん){NOT_Q}',
    unit: 'ending',
    to: 'んじゃない',
  },
  temee: { re: 'てめ[えぇー]|テメ[エェー]', to: 'お前' },
  omee: { re: 'おめ[えぇー]|オメ[エェー]', to: 'お前' },
  kisama: { re: '貴様|きさま|キサマ', to: 'お前' },
  yagaru: {
    re: `(?<=[いきぎしちにびみりえけげせてでねべめれっん一-龯])${anyOf(yagaru)}`,
    map: yagaru,
  },
  bu: {
    re: 'ぶっ(?=殺|ころ|飛|とば|壊|こわ|倒|たお|潰|つぶ|叩|たた|放|ぱな|続け|通し|ちぎ|刺|切れ|込)|ぶん(?=殴|なぐ|投げ|なげ|回|まわ|取|ど)',
    unit: 'prefix',
    to: '思い切り',
  },
  kuso: { re: '(?:くそ|クソ|糞)(?:[っッ]|[ーぉォ]+)?{END}', to: 'しまった' },
  'kuso-adj': {
    re: '(?:くそ|クソ|糞)(?=[暑熱寒高安重遅早忙眠長不]|あつ|さむ|うま|まず|ねむ|真面目|まじめ|マジメ)',
    to: 'ものすごく',
  },
  'kuso-noun': {
    re: '(?:くそ|クソ|糞)(?=野郎|やろう|ヤロウ|ヤロー|ガキ|がき|ババア|ばばあ|ジジイ|じじい|親父|オヤジ|上司|女|男|ゲー|みたい|ったれ|たれ|な(?!い))',
    unit: 'prefix',
    to: 'ひどい',
  },
  yarou: { re: '(?<!や)(?:野郎|ヤロウ|ヤロー)(?!ども)', to: '男' },
  chikushou: { re: '(?:ちくしょ|畜生|チクショ|ちきしょ)(?:う|ー|ウ|ぉ)*', to: '悔しい' },
  urusee: { re: 'だまれ|黙れ(?!ば)|うるせ[えぇー]?黙れ', to: '静かにして' },
  fuzakenna: {
    re: 'ふざけ(?:んな|るな|やがって)|ざけんな',
    unit: 'any',
    to: '冗談ではない',
  },
  baka: { re: '(?:バカ|馬鹿|ばか)(?:野郎|やろう|ヤロー|たれ)', to: '愚か者' },
} satisfies Record<string, RuleBody>;

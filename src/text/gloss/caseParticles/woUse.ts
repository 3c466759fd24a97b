// no-i18n: study material: Japanese particles and their Chinese glosses
import { isCounter, isPos, type Token } from '../../token';
import type { ParticleUse } from '../particles';
import { BASES, meaning, words } from './meaning';
import { GOING, predicateBehind } from './predicateBehind';

const WAYS = words(`
  渡る わたる 歩く あるく 走る はしる 飛ぶ とぶ 通る とおる 散歩 曲がる まがる 登る のぼる 上る 下る くだる 泳ぐ およぐ 越える こえる 超える 過ぎる すぎる 進む すすむ
  行く いく 巡る 回る まわる 横切る 通過 移動 旅する 旅行 さまよう 駆ける 駆け抜ける 走り抜ける 通り過ぎる 横断 ドライブ 流れる うろつく 歩き回る 上がる 這う 漂う 滑る すべる 駆け上がる 歩ける 飛べる 渡れる 転がる ころがる くぐる かき分ける すり抜ける 駆け下りる
  突っ切る 帰る 引き返す
`);
const LEFT = words(`
  出る でる 降りる 下りる おりる 離れる はなれる 去る さる 卒業 出発 発つ 抜ける ぬける 辞める 退職 退院 脱出 旅立つ 飛び出す 出かける 抜け出す 後にする
`);

const WEATHER = /[雨雪風嵐]$|吹雪|炎天下|暑さ|寒さ|闇|霧/;

/** 橋を渡る crosses it, and 家を出る leaves it: nothing is done to them. */
export function woUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const verbAt = predicateBehind(tokens, at, true);
  const verb = tokens[verbAt];
  // たけをとりに行く: what somebody goes for.
  const isFetched = tokens[at + 2]?.surface === 'に' && GOING.test(verb?.lemma ?? '');
  if (!verb || isFetched) return undefined;
  // 駅を中心に再開発が進む
  if (
    BASES.has(tokens[at + 1]?.lemma ?? '') &&
    /^(?:に|として|と)$/.test(tokens[at + 2]?.surface ?? '')
  )
    return meaning('以…（为）,把', 'indicates direct');
  // 雨の中を歩く
  if (
    /^(?:中|なか)$/.test(tokens[at - 1]?.surface ?? '') &&
    tokens[at - 2]?.surface === 'の' &&
    WEATHER.test(tokens[at - 3]?.lemma ?? '')
  )
    return meaning('（在…之中）', 'indicates an area traversed');
  // 犬を走らせる: the dog is no way.
  if (isPos(tokens[verbAt + 1], '動詞-接尾') && /^さ?せる$/.test(tokens[verbAt + 1]?.lemma ?? ''))
    return undefined;
  // 坂を降りる and 森を抜ける go on; 電車を降りる and 会議を抜ける do not.
  if (isCounter(tokens[at - 1])) return undefined;
  const isWay =
    WAYS.has(verb.lemma) ||
    (/^(?:降りる|下りる|おりる|抜ける|ぬける)$/.test(verb.lemma) &&
      /(?:坂|さか|山|やま|階段|かいだん|石段|はしご|丘|峠|崖|中|なか|間|トンネル|森|もり|林|道|みち|通り|街|町)$/.test(
        tokens[at - 1]?.lemma ?? '',
      ));
  if (isWay) return meaning('（经过的地方）,沿着', 'indicates an area traversed');
  return LEFT.has(verb.lemma) ? meaning('（离开的地方）,从', 'indicates') : undefined;
}

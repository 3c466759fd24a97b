/*
 * Settles whether 行っ is いっ or おこなっ. Three signs speak for おこなっ: を behind something that isn't a
 * path, an undertaking as the topic shortly before, or an undertaking right behind 行った. Without
 * any of them it is いっ.
 */
import { FARTHEST_PARTNER, PATHS } from './partners';
import { type Fix, tokenFix } from './replaceTokens';

const UNDERTAKINGS =
  /^(調査|会見|実験|演説|訓練|検査|研究|取材|講演|発表|会談|協議|試験|アンケート|工事|選挙|攻撃|手術|措置|取引|分析|検証|投票|改革|作業|活動|行為|犯行|演奏|授業|会議|イベント|ライブ|インタビュー)$/;

/** 調査は先週行った: one can't go there. */
const CARRIED_OUT =
  /^(調査|会見|実験|演説|検査|取材|協議|手術|工事|交渉|分析|検証|作業|会議|会談|審査|点検|清掃|打ち合わせ)$/;

/** 行った and 行って: the analyser wavers between いく and おこなう. */
export const fixIku: Fix = tokenFix((tokens, at) => {
  const token = tokens[at];
  if (token?.surface !== '行っ' || !/^行[くう]$/.test(token.lemma)) return undefined;
  const previous = tokens[at - 1];
  const isObject = previous?.surface === 'を' && !PATHS.has(tokens[at - 2]?.surface ?? '');
  const near = tokens.slice(Math.max(0, at - FARTHEST_PARTNER), at);
  const isTopic =
    !/^[にへと]$/.test(previous?.surface ?? '') &&
    near.some(
      ({ surface }, particle) =>
        /^[はも]$/.test(surface) && CARRIED_OUT.test(near[particle - 1]?.surface ?? ''),
    );
  // 先週行った調査 is おこなった; に, へ, まで or と right before the verb rules this sign out.
  const isRelative =
    tokens[at + 1]?.surface === 'た' &&
    UNDERTAKINGS.test(tokens[at + 2]?.surface ?? '') &&
    !/^(に|へ|まで|と)$/.test(previous?.surface ?? '');
  const [reading, lemma] =
    isObject || isRelative || isTopic ? ['おこなっ', '行う'] : ['いっ', '行く'];
  // Reading and base form change together, and not when the reading already agrees.
  return token.reading === reading ? undefined : { ...token, reading, lemma };
});

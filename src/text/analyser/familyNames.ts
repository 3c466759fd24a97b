// no-i18n: Japanese names
// Every first lesson has たなかさん and わたしはさとうです, and the analyser knows most families in kanji only.
import { isAt } from './place';
import type { FindEntries, WordEntry } from './spokenWords';

/** The commonest ones. */
const FAMILIES = `
  さとう すずき たかはし たなか いとう わたなべ やまもと なかむら こばやし かとう よしだ やまだ ささき やまぐち
  まつもと いのうえ きむら はやし しみず さいとう やまざき やまさき もり いけだ はしもと あべ いしかわ やました
  なかじま なかしま いしい おがわ まえだ おかだ はせがわ ふじた ごとう こんどう むらかみ えんどう あおき さかもと
  ふくだ おおた にしむら ふじい かねこ ふじわら おかもと みうら なかの なかがわ まつだ はらだ おの たけうち
  うえだ もりた みやざき みやざわ さかい しばた のだ うちだ たにぐち ほんだ くどう よこやま みやもと かわむら
  くぼ すぎやま おおの おおつか ちば さくらい のぐち まつい きくち おかざき むらた かわかみ たむら たけだ
  やすだ ほしの おざわ きのした のむら すがわら いわさき みずの たかだ たかぎ あらい すぎもと ひらの
`
  .trim()
  .split(/\s+/);

const TITLE = 'さん|くん|ちゃん|さま|せんせい|先生|せんぱい|先輩|ぶちょう|しゃちょう';
/** これはもりです speaks of a wood. */
const ALSO_THINGS = /^(?:もり|はやし|おの|くぼ|ちば)$/;
const SOMEBODY = '(?<=(?:わたし|ぼく|おれ|なまえ|こちら|ひと|せんせい)は)';
const COST = 2500;

/** The names by their first letter, where somebody is called or introduced so. */
export function createFamilyNames(find: FindEntries): (letter: string) => readonly WordEntry[] {
  const like = find('田中').find(({ token }) => token.posDetail.endsWith('人名-姓'));
  const entries = FAMILIES.flatMap((name): WordEntry[] => {
    if (!like) return [];
    const before = ALSO_THINGS.test(name) ? SOMEBODY : '(?<=^|は)';
    const introduced = `${before}${name}(?=です|でし|だ[。よ]|と(?:もう|いい))`;
    return [
      {
        token: { ...like.token, surface: name, reading: name, lemma: name },
        context: like.context,
        cost: COST,
        standsAt: isAt(new RegExp(`${name}(?=${TITLE})|${introduced}`, 'y')),
      },
    ];
  });
  const byLetter = Map.groupBy(entries, ({ token }) => token.surface.charAt(0));
  return (letter) => byLetter.get(letter) ?? [];
}

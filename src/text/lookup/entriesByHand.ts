// no-i18n: Japanese words

/** Which entry is meant; an empty `keb` asks for one that is never written in kanji. */
export interface KanaLemmaPin {
  readonly keb?: string;
  readonly reb?: string;
}

/**
 * Fixed choices for lemmas that the analyser gives in kana, or where the commonest entry is not the
 * one that people mean. Keyed by lemma and part of speech.
 */
const KANA_LEMMA_PINS: Readonly<Record<string, KanaLemmaPin | 'no-entry'>> = {
  // 来るかな wonders, and speaks of no 金.
  'かな|': { keb: '', reb: 'かな' },
  'こと|名詞': { keb: '事' },
  'もの|名詞': { keb: '物' },
  'もん|名詞': { keb: '物' },
  'わけ|名詞': { keb: '訳' },
  'よう|名詞': { keb: '様' },
  'ほう|名詞': { keb: '方' },
  'なん|名詞': { keb: '何' },
  'だれ|名詞': { keb: '誰' },
  'いま|名詞': { keb: '今' },
  'すき|名詞': { keb: '好き' },
  'ほんとう|名詞': { keb: '本当' },
  'かも|名詞': { keb: '' },
  'ん|名詞': 'no-entry',
  'ばり|名詞': 'no-entry',
  'そげん|名詞': 'no-entry',
  'て|助詞': { keb: '', reb: 'で' },
  'いる|動詞': { keb: '居る' },
  'くる|動詞': { keb: '来る', reb: 'くる' },
  '来る|動詞': { reb: 'くる' },
  'いう|動詞': { keb: '言う' },
  'みる|動詞': { keb: '見る' },
  'いける|動詞': { keb: '行ける' },
  'つける|動詞': { keb: '付ける' },
  'とる|動詞': { keb: '取る' },
  'かく|動詞': { keb: '書く' },
  'きく|動詞': { keb: '聞く' },
  'かう|動詞': { keb: '買う' },
  'よむ|動詞': { keb: '読む' },
  'はなす|動詞': { keb: '話す' },
  'はなせる|動詞': { keb: '話せる' },
  'たつ|動詞': { keb: '立つ' },
  'すげる|動詞': 'no-entry',
  'こける|動詞': { keb: '転ける' },
  'しける|動詞': { keb: '湿気る' },
  'きらい|名詞': { keb: '嫌い' },
  'へいき|名詞': { keb: '平気' },
  'うちゅうじん|名詞': { keb: '宇宙人' },
  'かぶ|名詞': { keb: '蕪' },
  'かみがた|名詞': { keb: '髪型' },
  'かいだん|名詞': { keb: '階段' },
  'おうち|名詞': { keb: 'お家' },
  'ようかん|名詞': { keb: '羊羹' },
  'さいご|名詞': { keb: '最後' },
  'せんたく|名詞': { keb: '洗濯' },
  'もも|名詞': { keb: '桃' },
  'ぼうし|名詞': { keb: '帽子' },
  'ふく|名詞': { keb: '服' },
  'はし|名詞': { keb: '箸' },
  'あき|名詞': { keb: '秋' },
  'ちょう|名詞': { keb: '蝶' },
  'あし|名詞': { keb: '足' },
  'かき|名詞': { keb: '柿' },
  'たいこ|名詞': { keb: '太鼓' },
  'こうえん|名詞': { keb: '公園' },
  'せっけん|名詞': { keb: '石鹸' },
  'せき|名詞': { keb: '席' },
  'いしゃ|名詞': { keb: '医者' },
  'すず|名詞': { keb: '鈴' },
  'はり|名詞': { keb: '針' },
  'たけ|名詞': { keb: '竹' },
  'しか|名詞': { keb: '鹿' },
  'ようかい|名詞': { keb: '妖怪' },
  'かいじゅう|名詞': { keb: '怪獣' },
  'かっぱ|名詞': { keb: '河童' },
  'かど|名詞': { keb: '角' },
  'くし|名詞': { keb: '櫛' },
  'みち|名詞': { keb: '道' },
  'かば|名詞': { keb: '河馬' },
  'ぞう|名詞': { keb: '象' },
  'ひつじ|名詞': { keb: '羊' },
  'ぶん|名詞': { keb: '分' },
  'かげ|名詞': { keb: '影' },
  'カネ|名詞': { keb: '金' },
  'カバ|名詞': { keb: '河馬' },
  'ヤク|名詞': { keb: '薬' },
  'カゼ|名詞': { keb: '風邪' },
  'ハメ|名詞': { keb: '羽目' },
  'エス|名詞': { keb: 'Ｓ' },
  'ハイ|名詞': { keb: '', reb: 'はい' },
  'アイ|名詞': { keb: '愛' },
  'カモ|名詞': { keb: '鴨' },
  'ナン|名詞': { keb: '', reb: 'ナン' },
};

export const pinFor = (lemma: string, pos: string) =>
  Object.hasOwn(KANA_LEMMA_PINS, `${lemma}|${pos}`)
    ? KANA_LEMMA_PINS[`${lemma}|${pos}`]
    : undefined;

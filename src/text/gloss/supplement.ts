// no-i18n: study material: Japanese grammar and its Chinese glosses
/** Chinese for Japanese words, one `word=中文` after another. */
const rows = (text: string): ReadonlyMap<string, string> =>
  new Map(
    text
      .split(';')
      .map((row) => row.trim().split('=') as [string, string])
      .filter(([word]) => word),
  );

export interface GlossSupplement {
  /** By lemma or surface: words that the gloss table lacks or that read better this way here. */
  readonly glosses: ReadonlyMap<string, string>;
  /** Proper names, also where the analyser would cut them. */
  readonly names: ReadonlyMap<string, string>;
}

export const literalGlossSupplement: GlossSupplement = {
  glosses: rows(`
    薬屋=药师; 毒見=试毒; 武官=武官; 給金=工钱; 後宮=后宫; におい=气味;
    匂い=气味; 臭い=臭味; 剤=药剂; ひとつ=一个; 媚薬=春药; カカオ=可可;
    まずは=首先; 聡明=聪明; そうめい=聪明; 寵=宠爱; 下女=婢女; 人さらい=人贩子;
    調薬=配药; 主上=皇上; 使える=能用; やぶ医者=庸医; 付き人=随从; 薬草=药草;
    取り押さえる=制服; 御意=遵命; 矜持=自尊; 保てる=能保持; 馬の骨=来历不明的人;
    ソバカス=雀斑; 色目=媚眼; 応接間=会客室; お世話=照顾; 世話=照顾;
    売り飛ばす=卖掉; あげく=结果; 新入り=新人; 運び込む=运进; しびれ=麻木;
    安堵=放心; 花街=花街; 称す=自称; 銀製=银制; 生業=营生; なりわい=营生;
    書ける=能写; もらえる=能得到; 煮えくり返る=气得发抖; 酒代=酒钱; 払える=能付;
    差し引く=扣除; それと=还有; 同額=同额; 毒蛇=毒蛇; 味見=尝味道; 包子=包子;
    討伐=讨伐; 与する=站在…一边; とある=某个; 野営=野营; 石楠花=石楠花;
    シャクナゲ=石楠花; 生木=生木; 女官=女官; 寝所=寝室; 引き入れる=拉进;
    不心得=行为不端; 貞操=贞操; 欲情=情欲; こうして=就这样; ふんだんに=大量地;
    ぜいたく=奢侈; 贅沢=奢侈; 阿る=讨好; 採れる=能采到; よこしま=邪恶;
    売れっ子=红人; 妓女=妓女; 歓心=欢心; やり手=能手; 婆=老婆子; 夜食=夜宵;
    不届き=无礼; ムダ=白费; 意中=心中所想; 煩わせる=麻烦; 作れる=能做; ご用=事情;
    用=事情; お待ち=等候; お呼び=召唤; えっ=诶; げっ=呃; おっ=哦; はあ=哈;
    何だ=什么嘛; 宮=宫;
  `),
  names: rows(`
    孫悟空=孙悟空; 悟空=悟空; 猪八戒=猪八戒; 沙悟浄=沙悟净; 三蔵法師=唐僧; 牛魔王=牛魔王; 花果山=花果山;
    長安=长安; 天竺=天竺
  `),
};

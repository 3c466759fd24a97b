// no-i18n: study material: Japanese words and their Chinese glosses
// Where the line tells which Chinese a word has, its English sense is known, too.

/** `words / Chinese / how the dictionary's sense begins`. */
const ROWS = `
ただいま 只今 ただ今 / 现在 马上 / presently
抜ける / 少根筋 / to be stupid
抜ける / 退出 中途离开 / to leave (e.g.
抜ける / 穿过 / to go through
降ろす 下ろす おろす / 让…下车 卸下 / to drop off
降ろす 下ろす おろす / 取 / to withdraw
降ろす / 撤下 / to remove (someone
切れる きれる / 用完 / to run out (of stock
切れる きれる / 到期 过期 / to expire
切れる きれる / 锋利 / to cut well
切れる きれる / 发火 / to get angry
切れる きれる / 没电 药效过去 失效 / to wear off
切れる きれる / 断线 断开 / to be broken off
切れる / 聪明 头脑敏锐 / to be sharp-minded
明るい / 开朗 / cheerful
知らない / 我不管了 我可不管 / I don't care
明るい / 熟悉 / familiar
明るい / 光明 / encouraging
`;

const senses = new Map(
  ROWS.trim()
    .split('\n')
    .flatMap((row) => {
      const [words = '', chinese = '', sense = ''] = row.split(' / ');
      return words
        .split(' ')
        .flatMap((word) => chinese.split(' ').map((each) => [`${word}|${each}`, sense] as const));
    }),
);

/** How the English sense begins of a word that means this in Chinese. */
export const englishSense = (lemma: string, chinese: string): string | undefined =>
  senses.get(`${lemma}|${chinese}`);

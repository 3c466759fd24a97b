// no-i18n: study material: Japanese grammar and its Chinese glosses
/** A verb whose Chinese depends on the noun it goes with. */
export interface Collocation {
  readonly nouns: readonly string[];
  readonly verbs: readonly string[];
  /** Only after one of these particles. */
  readonly particles?: readonly string[];
  readonly zh: string;
  /** The Chinese stands for the noun as well. */
  readonly whole?: boolean;
}

const LANGUAGES =
  '英語 日本語 中国語 韓国語 フランス語 ドイツ語 スペイン語 イタリア語 ロシア語 ポルトガル語 外国語';

/** `nouns / verbs / particles / Chinese`; a star stands before Chinese that covers the noun too. */
const ROWS = `
電話 / かける 掛ける // 打
電話 / する // *打电话
電話 / 出る でる / に / 接
電話 / 切る きる // 挂断
気 / つける 付ける / を / *小心
気 / つく 付く / が に / *注意到
気 / なる / に / *在意
気 / する / に / *介意
気 / する / が / *感觉
気 / 入る いる / に / *中意
気 / 失う // *昏过去
眼鏡 メガネ めがね サングラス マスク / かける 掛ける // 戴
帽子 手袋 指輪 ネックレス / かぶる 被る する はめる // 戴
鍵 カギ かぎ / かける 掛ける かかる 掛かる // 锁上
時間 お金 手間 / かかる 掛かる // 花费
時間 お金 手間 / かける 掛ける // 花费
迷惑 心配 苦労 / かける 掛ける // 添
声 / かける 掛ける / を / *搭话
エンジン ブレーキ / かける 掛ける // 启动
音楽 レコード CD / かける 掛ける // 放
靴 靴下 ズボン スカート / はく 履く 穿く // 穿
シャワー / 浴びる あびる // 冲
風呂 お風呂 / 入る はいる // 洗
薬 お薬 / 飲む のむ // 吃
たばこ タバコ 煙草 / 吸う すう // 抽
風邪 カゼ かぜ / 引く ひく / を / *感冒
辞書 / 引く ひく // 查
傘 かさ / 差す さす // 撑
写真 / 撮る とる // 拍
年 歳 / 取る とる / を / *上年纪
ピアノ ギター バイオリン / 弾く ひく // 弹
夢 / 見る みる // 做
テレビ 映画 / 見る みる 観る // 看
お茶 コーヒー / 入れる いれる 淹れる // 泡
アルバイト バイト 仕事 / する // 做
宿題 料理 / する // 做
試験 テスト / 受ける うける // 参加
目 / 覚める さめる / が / *醒来
お腹 おなか 腹 / 空く すく 減る へる / が / *肚子饿
腹 / 立つ たつ / が / *生气
約束 / 守る まもる // 遵守
嘘 ウソ うそ / つく 吐く // 说
ため息 溜め息 溜息 / つく 吐く // 叹
電気 明かり / つける 付ける 点ける つく 点く // 打开
${LANGUAGES} / できる 出来る / が は も / 会
`;

const words = (text: string | undefined) => text?.trim().split(/\s+/).filter(Boolean) ?? [];

export const COLLOCATIONS: readonly Collocation[] = ROWS.trim()
  .split('\n')
  .map((row) => {
    const [nouns, verbs, particles, chinese = ''] = row.split('/');
    const after = words(particles);
    const zh = chinese.trim();
    return {
      nouns: words(nouns),
      verbs: words(verbs),
      ...(after.length > 0 && { particles: after }),
      zh: zh.replace(/^\*/, ''),
      ...(zh.startsWith('*') && { whole: true }),
    };
  });

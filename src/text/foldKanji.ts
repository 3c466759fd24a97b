// no-i18n: kanji
/** As they were written until 1946, each before today's form. Those that live on in names stay. */
const OLD = `
  亞亜 惡悪 壓圧 圍囲 醫医 爲為 壹壱 稻稲 飮飲 隱隠 營営 榮栄 衞衛 驛駅 圓円 鹽塩 緣縁 艷艶 應応 歐欧
  毆殴 櫻桜 奧奥 橫横 溫温 穩穏 假仮 價価 畫画 會会 繪絵 壞壊 懷懐 槪概 擴拡 殼殻 覺覚 學学 嶽岳 樂楽
  勸勧 卷巻 寬寛 歡歓 罐缶 觀観 關関 陷陥 巖巌 顏顔 歸帰 氣気 龜亀 僞偽 戲戯 犧犠 舊旧 據拠 擧挙 虛虚
  峽峡 挾挟 敎教 鄕郷 曉暁 區区 驅駆 勳勲 薰薫 徑径 惠恵 揭掲 攜携 溪渓 經経 繼継 莖茎 螢蛍 輕軽 鷄鶏
  藝芸 擊撃 缺欠 儉倹 劍剣 劒剣 圈圏 檢検 權権 獻献 縣県 險険 顯顕 驗験 嚴厳 效効 廣広 恆恒 鑛鉱 號号
  國国 濟済 碎砕 齋斎 劑剤 册冊 雜雑 參参 慘惨 棧桟 蠶蚕 贊賛 殘残 絲糸 齒歯 兒児 辭辞 濕湿 實実 舍舎
  寫写 釋釈 壽寿 收収 從従 澁渋 獸獣 縱縦 肅粛 處処 敍叙 將将 燒焼 奬奨 條条 狀状 乘乗 淨浄 剩剰 疊畳
  孃嬢 讓譲 釀醸 觸触 囑嘱 眞真 寢寝 愼慎 盡尽 圖図 粹粋 醉酔 隨随 髓髄 數数 樞枢 聲声 靜静 齊斉 攝摂
  竊窃 專専 戰戦 淺浅 潛潜 纖繊 踐践 錢銭 禪禅 雙双 壯壮 搜捜 插挿 爭争 總総 聰聡 莊荘 裝装 騷騒 增増
  藏蔵 臟臓 屬属 續続 墮堕 體体 對対 帶帯 滯滞 臺台 擇択 單単 擔担 膽胆 團団 彈弾 斷断 癡痴 遲遅 晝昼
  蟲虫 鑄鋳 廳庁 聽聴 鎭鎮 遞逓 鐵鉄 轉転 點点 傳伝 黨党 盜盗 燈灯 當当 鬪闘 德徳 獨独 讀読 屆届 繩縄
  貳弐 惱悩 腦脳 霸覇 廢廃 拜拝 賣売 麥麦 發発 髮髪 拔抜 蠻蛮 祕秘 濱浜 拂払 佛仏 竝並 變変 邊辺 辨弁
  辯弁 瓣弁 寶宝 豐豊 沒没 飜翻 滿満 默黙 彌弥 藥薬 譯訳 豫予 餘余 與与 譽誉 搖揺 樣様 謠謡 來来 賴頼
  亂乱 覽覧 兩両 獵猟 綠緑 壘塁 勵励 禮礼 隸隷 靈霊 齡齢 戀恋 爐炉 勞労 樓楼 灣湾 瀨瀬 狹狭 淚涙 步歩
  每毎 黑黒 晚晩 歷歴 曆暦 戶戸 姬姫 萬万 鬭闘 穗穂
`;

/** As books and names print them, each before the form that the dictionary has: 噓, 頰, 髙橋. */
const PRINTED = `
  噓嘘 疋匹 𠮟叱 頰頬 剝剥 摑掴 嚙噛 繫繋 瘦痩 麵麺 蟬蝉 蠟蝋 醬醤 禱祷 鹼鹸 吞呑 塡填 俠侠 簞箪 啞唖 鷗鴎
  瀆涜 顚顛 屛屏 焰焔 燄焔 潑溌 驒騨 繡繍 軀躯 囊嚢 蔣蒋 萊莱 麴麹 搔掻 俱倶 姸妍 幷并 攢攅 癎癇 屢屡
  醱醗 𠮷吉 髙高 﨑崎 嵜崎 濵浜 邉辺 栁柳 桒桑 禰祢 舖舗 瑤瑶 賤賎 稱称 晉晋 祿禄 輛輌 襃褒 况況 凉涼
  咒呪 壻婿 妝粧 泪涙 牀床 甞嘗 畧略 皷鼓 脣唇 艸草 莓苺 蘂蕊 譁嘩 豬猪 鄰隣 釼剣 胷胸 柹柿 輭軟 閒間
  雞鶏 靑青 淸清 黃黄 卽即 旣既 硏研 緖緒 甁瓶 錄録 鍊錬 巢巣 涉渉 產産 說説 銳鋭 閱閲 脫脱 稅税 悅悦
  淹入 %％ 內内 吳呉 吿告 查査 减減 凑湊 娛娯 尙尚 彥彦 强強 戾戻 渴渇 絕絶
`;

const DICTIONARY_FORMS: ReadonlyMap<string, string> = new Map(
  `${OLD} ${PRINTED}`
    .trim()
    .split(/\s+/)
    .map((pair) => [...pair] as [string, string]),
);
const ANY = new RegExp(`[${[...DICTIONARY_FORMS.keys()].join('')}]`, 'gu');

const KANJI_DIGITS = '〇一二三四五六七八九';

/** The 2 of 2つ, but not of 12つ or PS2つ. */
const COUNT = /(?<![0-9０-９A-Za-zＡ-Ｚａ-ｚ.．])[1-9１-９](?=つ)/g;

/** Numbers written place by place: 二〇二四, 一九四五年. The 二三 of 二三人 is none. */
const PLACES = new RegExp(
  '(?<!N)N(?:N*〇(?:〇|N)*|N{3}(?=年))'.replaceAll('N', '[一二三四五六七八九]'),
  'g',
);

/** 學校へ來た as 学校へ来た, 2つ as 二つ and 二〇二四年 as 2024年, character for character. */
export const foldKanji = (text: string) =>
  text
    .replace(ANY, (kanji) => DICTIONARY_FORMS.get(kanji) ?? kanji)
    .replace(COUNT, (digit) => KANJI_DIGITS.charAt(Number(digit.normalize('NFKC'))))
    .replace(PLACES, (number) => number.replace(/./g, (kanji) => `${KANJI_DIGITS.indexOf(kanji)}`));

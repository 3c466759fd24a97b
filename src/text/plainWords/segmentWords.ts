// no-i18n: words of the study languages
// The platform's dictionaries for languages without blanks cut some everyday words in two, and take
// some pairs of words for one.

export interface Segment {
  /**
   * Joined pieces run together just as they stood, so the texts of all segments in order give back
   * the whole input.
   */
  readonly text: string;
  readonly isWord: boolean;
}

/**
 * The lists begin with a line break; without trim the split would put an empty entry into the set.
 */
const wordsOf = (list: string) => new Set(list.trim().split(/\s+/));

/**
 * An entry is found only where pieces begin and end exactly at its edges, since cutOverrun looks
 * in the Chinese list alone. เมื่อวาน and the longer เมื่อวานนี้ can both stand here, because
 * joinedLength tries the longest run of pieces first.
 */
const THAI = wordsOf(`
  พรุ่งนี้ เมื่อวาน เมื่อวานนี้ วันนี้ เมื่อคืน ตอนนี้ กลางคืน กลางวัน กลางดึก เที่ยงคืน
  เที่ยงวัน วันจันทร์ วันอังคาร วันพุธ วันพฤหัสบดี วันศุกร์ วันเสาร์ วันอาทิตย์ วันเกิด วันหยุด
  สุดสัปดาห์ เด็กผู้หญิง เด็กผู้ชาย เด็กหญิง เด็กชาย พี่ชาย พี่สาว น้องชาย น้องสาว พี่น้อง
  หลานชาย หลานสาว ญาติพี่น้อง เพื่อนบ้าน เพื่อนร่วมงาน แฟนสาว แม่บ้าน พ่อครัว แม่ครัว คนไทย คนงาน
  คนรัก คนแก่ ช่างตัดผม ช่างภาพ เจ้าหน้าที่ เจ้านาย โรงพยาบาล โรงหนัง โรงภาพยนตร์ โรงอาหาร
  ร้านอาหาร ร้านค้า ร้านกาแฟ ร้านหนังสือ ห้องนอน ห้องครัว ห้องสมุด ห้องประชุม ห้องนั่งเล่น
  ห้องพัก ที่ทำงาน ที่นั่ง ที่นี่ ที่นั่น สถานีรถไฟ สถานีตำรวจ สนามบิน สนามกีฬา สนามหญ้า
  สวนสาธารณะ สวนสัตว์ สระว่ายน้ำ ห้างสรรพสินค้า ตลาดนัด สถานทูต รถไฟใต้ดิน รถบัส รถแท็กซี่
  รถจักรยาน รถพยาบาล รถบรรทุก เครื่องบิน เครื่องดื่ม เครื่องซักผ้า เครื่องปรับอากาศ เครื่องมือ
  เครื่องสำอาง เครื่องแบบ มือถือ ตู้เย็น ไฟไหม้ ไฟแดง น้ำแข็ง น้ำหนัก น้ำท่วม น้ำเปล่า น้ำผลไม้
  ดวงอาทิตย์ ดวงจันทร์ ฤดูหนาว ฤดูร้อน ฤดูฝน ฤดูใบไม้ผลิ ฤดูใบไม้ร่วง หน้าหนาว หน้าร้อน หน้าฝน
  แผ่นดินไหว ผลไม้ ป่าไม้ สัตว์เลี้ยง นกแก้ว ไก่ย่าง ไข่เจียว ไข่ดาว ข้าวผัด ข้าวเหนียว ข้าวสวย
  ผัดไทย ต้มยำกุ้ง ขนมเค้ก ขนมหวาน ของหวาน ของขวัญ ของเล่น ของฝาก อาหารเช้า อาหารกลางวัน
  อาหารเย็น อาหารทะเล มะเขือเทศ พริกไทย ถั่วเหลือง เสื้อเชิ้ต เสื้อยืด เสื้อกันหนาว เสื้อกันฝน
  กางเกงขาสั้น ถุงพลาสติก กระเป๋าเงิน กระเป๋าเดินทาง แว่นกันแดด ผ้าม่าน สีแดง สีขาว สีเขียว
  สีเหลือง สีฟ้า สีน้ำตาล สีส้ม สีม่วง สีเทา ใหญ่โต ประทับใจ ประหลาดใจ แปลกใจ กำลังใจ ไม่สบาย
  สบายดี ไม่เป็นไร ลาก่อน โชคดี โชคร้าย ทำความสะอาด รู้เรื่อง เรียนรู้ พูดคุย ล้อเล่น เดินเล่น
  เดินทาง ตื่นนอน เข้านอน นอนหลับ ลุกขึ้น เกิดขึ้น อาบน้ำ แต่งตัว หย่าร้าง ว่ายน้ำ ถ่ายรูป
  รูปถ่าย ออกกำลังกาย เงินเดือน บัตรเครดิต บัตรประชาชน คำตอบ คำพูด คำสั่ง คำแนะนำ ภาษาไทย
  ภาษาอังกฤษ ภาษาจีน ภาษาญี่ปุ่น ต่างประเทศ ต่างจังหวัด ต่างชาติ เมืองไทย เมืองหลวง ตัวเอง
  ด้วยกัน ร่วมกัน เหมือนกัน เท่ากัน แตกต่าง เท่าไหร่ เมื่อไหร่ ยังไง บางครั้ง ครั้งแรก ในที่สุด
  ทันใดนั้น เดี๋ยวนี้ หลังจาก ต่อมา ต่อไป เป็นห่วง เล็กน้อย นิดหน่อย นิดเดียว อย่างน้อย
  อย่างเดียว คนเดียว เพียงพอ เพราะว่า เพราะฉะนั้น ดังนั้น ถึงแม้ ถึงแม้ว่า นอกจากนี้ อย่างไรก็ตาม
  เกี่ยวกับ ข้างบน ข้างล่าง ข้างนอก ข้างใน ข้างหน้า ข้างหลัง ด้านซ้าย ด้านขวา ใกล้เคียง ห่างไกล`);
/** They make a noun of the next word: ความ + รัก is love. */
const THAI_PREFIXES = wordsOf('ความ การ ผู้ นัก ชาว');

/**
 * Nothing converts between simplified and traditional characters, so each spelling needs its own
 * entry, as 公交车 and 公交車 have.
 */
const CHINESE = wordsOf(`
  那個 這個 哪個 每個 一個 兩個 三個 幾個 公共汽车 公共汽車 公交车 公交車 出租车 出租車 自行车 摩托车 火车站 汽车站 汽車站 地铁站 地鐵站 捷運站 高铁站 高鐵站
  公交站 公交车站 公車站 加油站 飞机场 飛機場 飞机票 飛機票 火车票 停车场 图书馆 体育馆 博物馆 美术馆 咖啡馆 大使馆
  照相馆 办公室 会议室 实验室 卫生间 衛生間 电影院 中學生 小學生 毕业生 幼儿园 动物园 植物园
  游乐园 服务员 服務員 售货员 运动员 飞行员 管理员 管理員 工程师 设计师 摄影师 理发师 科学家
  艺术家 音乐家 音樂家 电视机 洗衣机 照相机 计算机 打印机 录音机 微波炉 电饭锅 電飯鍋 热水器
  充电器 笔记本 笔记本电脑 筆記本電腦 身份证 银行卡 銀行卡 登机牌 登機牌 中秋节 国庆节 圣诞节
  情人节 元宵节 端午节 清明节 儿童节 劳动节 母亲节 父亲节 日語 西班牙语 意大利语 意大利語 普通话
  普通話 广东话 中國人 外国人 美国人 美國人 年轻人 负责人 普通人 大多数 一会儿 一点儿 有点儿
  差点儿 怎么样 怎么办 什么样 什麼樣 不得了 不見 不要紧 有时候 小时候 早上好 再見 上車 下課
  高尔夫球 救护车 消防车 超级市场 超級市場 百货商店 百貨商店 便利店 理发店 面包店 水果店 矿泉水
  三明治 汉堡包 漢堡包 方便面 方便麵 盤子 太阳镜 太陽鏡 洗发水 洗髮水 天气预报 後天 礼拜天 禮拜天
  上个月 上個月 这个月 這個月 责任心 責任心 互联网 互聯網 电子邮件 服务器 服務器 摄像头 攝像頭
  机器人 機器人 志愿者 消费者 独生子女 獨生子女 董事长 心理学 经济学 立交桥 立交橋 从来不 实际上
  事实上 说实话 老实说 比如说 无论如何 不可思议 毫无疑问 难以置信 一模一样 一口气 要不是 河边
  水聲 公共场所 公共場所 同性恋 俱乐部 艺术品 建筑物 纪念日 紀念日 合唱团 演唱会 音乐会 候选人
  继承人 领导人 当事人 目击者 失败者 失敗者 发动机 摄像机 摄影机 战斗机 安全带 心脏病 神经病
  精神病院 委员会 董事会 调查局 电视台 暴风雨 无线电 橄榄球 仅此而已 僅此而已 无关紧要 无处不在
  無處不在 自以为是 胡说八道 有史以来 有史以來 别无选择 別無選擇 无能为力 一家人 一阵子 一块儿
  哥们儿 哥們兒 待会儿 好久不见 好久不見 不用谢 不用謝 不怎么 不怎麼 大不了 事务所 孤儿院 共同点
  共同點 意大利人 西班牙人 刹车 剎車 航班 车牌 芯片 奶酪 披萨 联合国 共产党 老头子 男子汉 男子漢
  胆小鬼 安眠药 控制室 发电机 当晚 黑客 博客 顶级 頂級`);
/** Two words taken for one: 我把, 他在, 很喜欢, and 個人 in 那個人. */
const CHINESE_PAIR = /^(?:[我你他她它您][^们們好人]|很[^多]|[这這那]是|個人$)/;

/**
 * Limits both cutting and joining: a listed word that arrives in five pieces is not put together.
 */
const MOST_PIECES = 4;

/** Some pieces run over the end of a word that began before them: 地铁|站在. */
function cutOverrun(pieces: Segment[], at: number) {
  let before = pieces[at]?.text ?? '';
  for (let next = at + 1; next < Math.min(at + MOST_PIECES, pieces.length); next++) {
    const { text, isWord } = pieces[next] as Segment;
    // Starts one short of the whole piece, which joinedLength can join without a cut. With 地铁
    // before 站在, length 1 gives 地铁站, so the piece becomes 站 and 在.
    for (let length = text.length - 1; length > 0; length--) {
      const word = before + text.slice(0, length);
      // Entries of two characters only join whole pieces. If they could cut too, 当 before 晚上 would
      // give 当晚 and leave 上 alone.
      if (word.length < 3 || !CHINESE.has(word)) continue;
      const parts = [text.slice(0, length), text.slice(length)];
      // Changes the caller's array, which grows by one piece; segmentWords reads its length anew
      // at each turn.
      pieces.splice(next, 1, ...parts.map((part) => ({ text: part, isWord })));
      return;
    }
    before += text;
  }
}

/**
 * Tells how many pieces make one word, at least 1, which keeps segmentWords moving. The count can
 * exceed what is left: with only 地铁 and 站 remaining, the slice for 4 already reads 地铁站 and 4 comes
 * back. Slicing and the caller's loop condition both tolerate that.
 */
function joinedLength(segments: readonly Segment[], at: number): number {
  for (let length = MOST_PIECES; length > 1; length--) {
    const text = segments
      .slice(at, at + length)
      .map((segment) => segment.text)
      .join('');
    if (THAI.has(text) || CHINESE.has(text)) return length;
  }
  const isPrefix = THAI_PREFIXES.has(segments[at]?.text ?? '') && segments[at + 1]?.isWord;
  // The recursion lets a prefix take a whole listed word: การ before เดิน and ทาง, with more text
  // behind, gives 1 + 2 = 3. Before a blank or a mark the prefix stays alone.
  return isPrefix ? 1 + joinedLength(segments, at + 1) : 1;
}

function piecesOf(segmenter: Intl.Segmenter, text: string): Segment[] {
  // The platform sets isWordLike only for word granularity; with any other segmenter nothing would
  // count as a word.
  return Array.from(segmenter.segment(text)).flatMap(({ segment, isWordLike = false }) => {
    const isPair = CHINESE_PAIR.test(segment);
    // 那 and 個人 become 那, 個 and 人, from which joinedLength makes 那個 and 人. cutOverrun could not do
    // this, as 那個 is too short for it.
    const parts = isPair ? [segment.slice(0, 1), segment.slice(1)] : [segment];
    return parts.map((part) => ({ text: part, isWord: isWordLike }));
  });
}

/** Cuts text of a language without blanks into its words and what stands between them. */
export function segmentWords(segmenter: Intl.Segmenter, text: string): readonly Segment[] {
  const pieces = piecesOf(segmenter, text);
  const segments: Segment[] = [];
  for (let at = 0; at < pieces.length; ) {
    // Has to come before joinedLength, which only joins whole pieces and would leave 地铁 and 站在 as
    // they are.
    cutOverrun(pieces, at);
    const length = joinedLength(pieces, at);
    const joined = pieces.slice(at, at + length);
    segments.push({
      text: joined.map((piece) => piece.text).join(''),
      isWord: joined.every((piece) => piece.isWord),
    });
    at += length;
  }
  return segments;
}

// no-i18n: study material: Japanese words and their Chinese glosses
// Where the line tells which Chinese a word has, its English sense is known, too.
import { lazy } from '../../state/lazy';
import { GENERATED_ROWS } from './englishSenses.generated';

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
空く すく / 人少 人变少 / to become less crowded
乗せる のせる / 载（人） 让…坐上 / to give (someone) a ride
高い たかい / 贵 / expensive
悪い わるい / 不好意思 对不起 / sorry
甘い あまい / 天真 / naive
休む / 请假 / to be absent
休む / 休息 / to rest
なめる / 小看 / to look down on
かける 掛ける / 打（电话） / to make (a call)
かける 掛ける / 戴 / to put on (glasses
かける 掛ける / 花费 / to spend (time
かける 掛ける / 锁上 上（锁） / to secure
かける 掛ける / 浇上 泼 撒上 / to pour
かける 掛ける / 坐 坐下 / to take a seat
かける 掛ける / 启动 打开 / to turn on
かける 掛ける / 盖 / to put on (e.g. a blanket
かける 掛ける / 乘以 / to multiply
つける 付ける / 打开 点着 / to turn on
つける 付ける / 戴上 戴 / to wear
つける 付ける / 记 / to keep a diary
出る でる / 接 / to answer (phone
出る でる / 参加 / to attend
出る でる / 出现 出来 / to appear
出る でる / 流 流出来 / to flow
出る でる / 毕业 / to graduate
出る でる / 出版 / to appear (in print
入る はいる / 加入 参加 / to join
入る はいる / 含有 装得下 容纳 / to contain
切る きる / 挂断 / to terminate
切る きる / 关掉 关 / to turn off
切る きる / 断绝 / to sever
切る きる / 沥干 / to shake off
上がる あがる / 上涨 涨价 提高 / to increase
上がる あがる / 紧张 / to get nervous
上がる あがる / 停 / (of rain) to stop
上がる あがる / 进来 / to enter (esp.
上がる あがる / 洗完 洗完出来 / to get out (of water
上げる あげる / 提高 涨 调大 调高 加快 / to increase
上げる あげる / 举行 / to conduct (a ceremony
止める 停める とめる / 停放 停下 / to park
止める / 劝阻 拦住 / to stop (someone
下げる さげる / 降低 调低 降 / to lower
下げる さげる / 撤下 / to clear (plates
落ちる おちる / 没考上 没通过 / to fail
落ちる おちる / 洗掉 褪掉 掉妆 / to fade
落ちる おちる / 下降 变差 减少 / to decrease
落とす おとす / 洗掉 卸 去除 / to clean off
落とす おとす / 降低 压低 / to lower
落とす おとす / 下载 / to download
出す だす / 交 提交 提出 / to submit
出す だす / 寄 发 / to send
出す だす / 端出 端上 / to serve
出す だす / 出版 / to publish
入れる いれる / 泡 / to make (tea
入れる いれる / 打开 / to turn on
引く ひく / 减 减去 扣除 / to subtract
引く ひく / 查 / to look up
引く ひく / 画 划 / to draw (a line
引く ひく / 抽 抽到 / to draw (a card
打つ うつ / 打（字） 打字 / to type
打つ うつ / 钉 / to drive in
送る おくる / 度过 过 / to spend (time
送る / 送 / to take or escort
受ける うける / 接住 / to catch (e.g.
受ける うける ウケる / 好笑 / to find funny
受ける うける / 受欢迎 / to be well-received
当たる あたる / 中奖 中了 抽中 / to be selected
当たる あたる / 被点名 / to be called on
当たる あたる / 吃坏肚子 / to be stricken
当たる あたる / 相当于 / to be equivalent
外す はずす / 离开 离开一下 / to leave
外す はずす / 没打中 打空 没中 / to miss
回す まわす / 传 传阅 传递 传给 / to pass around
回す まわす / 开动 洗（衣服） / to turn on
消す けす / 关掉 关 / to turn off
消す けす / 熄灭 灭 吹灭 掐灭 / to extinguish
取る とる / 预约 / to secure
取る とる / 订 点 叫 / to order
取る とる / 摘下 去掉 去除 消除 / to remove
取る とる / 吃 摄取 / to eat
取る とる / 收（钱） 收 / to charge
取る とる / 记 拍 备份 复印 / to record
取る とる / 占 占用 / to take up
取る とる / 取得 获得 拿到 考取 得 / to get
持つ もつ / 撑得住 耐用 维持得住 / to last
持つ もつ / 有 拥有 / to possess
持つ もつ / 负责 担任 承担 付 付钱 / to take charge
流す ながす / 播放 / to distribute
流す ながす / 冲走 冲掉 冲 冲洗 / to wash away
流れる ながれる / 播放 / to be heard
流れる ながれる / 取消 中止 / to be called off
流れる ながれる / 流逝 / to pass
届く とどく / 送到 寄到 收到 / to be delivered
伸びる のびる / 提高 增长 / to make progress
伸びる のびる / 坨了 变松 / to lose elasticity
直す なおす / 修好 修理 纠正 改正 改 补 / to fix
直す なおす / 翻译 换成 / to convert
上げる / 给 / to give
上げる / 请进来 / to show someone
当社 / 本公司 / (this) company
空く / 空 空着 有空 / to be vacant
ずっと ずーっと / 一直 / continuously
全然 / 完全不 / (not) at all
捕まる つかまる / 被抓住 / to be caught
お帰り / 你回来了 / welcome home
シュート / 射门 / shooting
ピカピカ ぴかぴか / 闪亮 / with a glitter
冷める / 变凉 变冷 冷却 / to cool down
入る はいる / 有（安排） 有 / to enter
入る はいる / 来（客人） / to enter
乗る / 骑 / to get on (train
切る / 关掉 关 / to turn off
困る / 有困难 / to be troubled
下がる / 退 退烧 / to come down
遊び / 玩玩 闹着玩 玩耍 / playing
絆 / 羁绊 / bonds
出来る できる / 好上了 / to become intimate
包む / 笼罩 被笼罩 / to wrap up
負ける まける / 便宜点 / to reduce the price
もう / 再 / further
もう / 该…了 这就 / now
結構 / 不用了 / sufficient
つい / 不知不觉 忍不住 / unintentionally
惜しい / 舍不得 / precious
改札 / 检票口 / ticket gate
快速 / 快车 / rapid-service
助かる / 帮了大忙 / to be helped
気 / 打算 / motivation
動く / 行动 / to make a move
余計 / 多余 / unnecessary
届ける / 上交 / to report
うまい 上手い / 好 好好 / skillful
やばい / 糟了 / awful
通す / 使通过 / to pass (a law
取れる / 消除 / to disappear
頂戴 ちょうだい / 收到 / please
二日 / 两天 / two days
三日 / 三天 / three days
四日 / 四天 / four days
五日 / 五天 / five days
六日 / 六天 / six days
七日 / 七天 / seven days
八日 / 八天 / eight days
九日 / 九天 / nine days
十日 / 十天 / ten days
うち / 我家 我家的 / one's house
間 / 期间 …的时候 / span (
付く / 沾上 沾着 沾到 留下 / to remain imprinted
付く / 长 拉开 养成 增长 / to be acquired
付く / 带有 配有 附赠 附带 / to be attached
付く / 有了 分出胜负 告一段落 定下来 / to be settled
付く / 着火 打开 亮起 点着 / to be lit
付く / 说 能 猜得到 分得清 / to be attached
出る / 发出 长出 得出 出示（牌） / to appear
出る / 打 鼓起 发 / to be produced
出る / 快 / to pick up
出る / 批下来 / to be given
出る / 去上班 / to attend
出す / 办 / to submit
出す / 长出 流出 露出 伸出 提到 使出 / to put out
出す / 发布 登 / to publish
出す / 回（信） 传 / to send
出す / 说出 / to produce
取る / 拿下 夺取 捞到 / to get
取る / 采取 / to adopt
取る / 拔 剔掉 揭开 / to remove
取る / 抢走 / to take away
取る / 捉 捕 / to pick (e.g.
取る / 录用 招 招收 / to take (e.g. a wife
取る / 签下 / to get
入る / 包括在…内 算在内 吃不下 穿得进 夹杂 收录 里面有 / to contain
入る / 开着 来劲 / to get turned on
入る / 入选 进站 介入 洗（澡） / to enter
入れる / 放进 装上 安装 填上 输入 考虑进 / to put in
入れる / 算进 引进 / to include
落ちる / 降低 变慢 瘦掉 减掉 / to decrease
落ちる / 睡着 / to fall (in love
落ちる / 断电 突然关机 断线 / to go down
落とす / 挂掉 丢（分） 刷掉 / to lose (a match
落とす / 减掉 / to lower
落とす / 关掉 / to drop
上がる / 洗好出来 / to get out (of water
上がる / 升高 / to increase
上がる / 没电 / to stop (working
上がる / 炸好 / to be finished
上げる / 举 举出 / to give (an example
上げる / 供…上 / to offer up
上げる / 取得 / to earn
当たる / 撒气 / to treat
当たる / 走访调查 / to feel (something
当てる / 晒 / to expose
当てる / 抽中 赚了一笔 / to make a hit
当てる / 贴 垫上 / to apply
掛かる / 受到 / to be caught in
掛かる / 锁着 / to be fastened
掛かる / 浇着 撒着 笼罩 / to be covered
掛かる / 关系到 系于 赌上 / to depend on
掛かる / 上钩 中了 落入 / to be caught in
掛かる / 着手 / to attend
掛ける / 喊 搭话 / to address
掛ける / 喷 / to pour
掛ける / 给予 / to cause
掛ける / 寄予 倾注 / to hold an emotion
掛ける / 施展 施 / to put an effect
掛ける / 扣上 / to secure
引く / 退去 消退 退 散去 / to lessen
引く / 弹 / to play
引く / 反感 / to move back
引く / 抹 / to apply
抜ける / 漏掉 掉 掉下来 / to come out
抜ける / 褪掉 / to fade
乗る / 坐 / to get on (train
乗る / 上…的当 上当 / to be deceived
乗る / 得意忘形 有兴致 / to get into the swing
乗る / 上色 服帖 / to stick
乗る / 算我一个 / to take part
切れる / 挂断 / to be broken off
切る / 低于 / to reduce
切る / 裁掉 解雇 / to dismiss
打つ / 打（针） / to drive in
打つ / 采取措施 / to do
打つ / 擀 / to make
合う / 合身 准 对 对得上 符合 合口味 合适 适应 / to fit
合う / 合算 / to be profitable
張る / 紧张 胀 发胀 / to fill
組む / 办 / to issue
組む / 安排 组 组成 编排 / to put together
組む / 搭档 / to unite
挟む / 夹到 / to catch
刺す / 叮 / to sting
移る / 染上 沾上 / to be permeated
最高 / 最棒 / best
あっさり / 轻易地 / easily
する / 戴 / to wear
する / 有 / to be sensed
する / 值 / to be worth
する / 选 / to decide on
付ける / 小心 / to keep (an eye
付ける / 写 / to keep a diary
付ける / 打（分） 估计 达到（价位） / to appraise
付ける / 提出 附加 裹上 弄出 烤出 培养 养成 / to attach
下りる / 批下来 / to be granted
敵 / 敌人 / opponent
無理 / 勉强 / unreasonable
回る / 运转 / to function
曲がる / 拐 拐弯 转弯 / to turn
飛ばす / 被刮跑 / to let fly
出来る / 形成 / to be made
発電 / 发电 / generation
電線 / 电线 / electric line
元 / 原来 / origin
紅葉 / 红叶 / autumn colours
おかしい / 不对劲 奇怪 / strange
止まる / 停在 落在 / to alight
張る / 放满 / to fill
手を引く / 牵手 / to lead by
シュート / 投篮 / shooting
遊び / 空隙 / play (margin
もう / 已经 / already
巻き込む / 卷入 / to involve
信号 / 红绿灯 / traffic light
未熟 / 不成熟 / inexperienced
見通し / 前景 / forecast
会計 / 结账 / bill
差別 / 歧视 / discrimination
大黒柱 / 顶梁柱 / mainstay
リビング / 客厅 / living room
指示 / 指示 / instructions
`;

/**
 * Each row becomes one map entry per pairing of a word with a Chinese gloss, so a lookup needs no
 * scan through the rows. The outer `trim` removes the line breaks just inside the template's
 * backticks, which would otherwise turn into empty rows. If a word and gloss pair occurs in two
 * rows of the same text, the later row replaces the earlier one, because `Map` keeps the last
 * value set for a key; row order therefore matters within a table. The same word with different
 * glosses makes separate keys, which is how 明るい can hold cheerful, familiar and encouraging.
 */
const readRows = (rows: string): ReadonlyMap<string, string> =>
  new Map(
    rows
      .trim()
      .split('\n')
      .flatMap((row) => {
        // The separator is a slash with a space on both sides, so a slash without those spaces
        // stays inside its field, and anything after a third separator is dropped. The defaults
        // keep a short row from throwing: an absent field becomes an empty string, and an empty
        // sense is later passed over by the lookup. The sense is not split further, since its
        // spaces belong to the English. Several senses stop in the middle of a parenthesis, as `to
        // run out (of stock` does, so the value is a beginning to match against and not a finished
        // phrase.
        const [words = '', chinese = '', sense = ''] = row.split(' / ');
        // Words and glosses are separated by single spaces, and every word is paired with every
        // gloss in its row. `切れる きれる / 到期 过期 / to expire` gives four keys, `切れる|到期`, `切れる|过期`,
        // `きれる|到期` and `きれる|过期`, all holding `to expire`. A doubled space would add an empty word
        // or gloss and so a key with one side blank. Glosses are stored exactly as written,
        // full-width brackets included: `打（电话）` is found under that whole text, not under `打`.
        return words
          .split(' ')
          .flatMap((word) => chinese.split(' ').map((each) => [`${word}|${each}`, sense] as const));
      }),
  );

/**
 * The order of this array sets the precedence: the rows written out here are consulted before the
 * generated ones. The two stay separate maps because merging them would need the opposite order,
 * as later entries overwrite earlier ones. `map` also passes an index and the array to `readRows`,
 * which ignores them; a second parameter added there would receive the index.
 */
const tables = lazy(() => [ROWS, GENERATED_ROWS].map(readRows));

/** How the English sense begins of a word, known by any of its spellings, that means this in Chinese. */
export function englishSense(spellings: readonly string[], chinese = ''): string | undefined {
  // Candidates are listed table by table and, within a table, in the order of `spellings`, and the
  // first non-empty one is returned. A hit for the last spelling in the first table therefore
  // beats a hit for the first spelling in the second. With `['きれる', '切れる']` and `聪明`, the first
  // table has nothing for きれる, because that row lists only the kanji form, but 切れる gives `to be
  // sharp-minded`. Callers should pass all the spellings they know for this reason.
  // `find(Boolean)` skips misses and empty senses alike, and the result is `undefined` when
  // nothing matches or `spellings` is empty. The Chinese must equal a stored gloss exactly.
  return tables()
    .flatMap((table) => spellings.map((spelling) => table.get(`${spelling}|${chinese}`)))
    .find(Boolean);
}

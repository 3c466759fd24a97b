// no-i18n: study material: Japanese words and their Chinese glosses
/** Written by tools/dictionary/englishSenses.ts: `word / Chinese / how the dictionary's sense begins`. */
export const GENERATED_ROWS = `
あっさり / 轻易地 / lightly
ある限り / 只要有 / as
あんまし / 不太 / too
あんよ / 走路 / toddle
いい / 够了 / sufficient
いいところ / 正好的时候 / the
いい人 / 合适的对象 / (one's)
いざさらば / 那就再见了 / goodbye
いって来る / 去一下（就回来） / to go
いらっしゃい / 欢迎光临 / welcome
いらっしゃる / 在 / to be (doing)
ううん / 不 / nuh-uh
うなり声 / 吼声 / roar
ええ / 嗯… / um
ええ / 好 / good
えー / 嗯… / um
おつりが来る / 绰绰有余 / to be more
おとろしい / 可怕 / terrible
お使い / 使用 / messenger
お兄ちゃん / 小伙子 / lad
お姉さん / 美女 / ma'am
お嬢さん / 小姐 / young
お宅 / 您 / you
お宅 / 您家 / you
お帰り / 你回来了 / return
お帰り / 回去 / return
お愛想 / 结账 / bill
お手伝い / 帮忙 / help
お持ち帰り / 外带 / takeout
お昼 / 中午 / noon
お洒落 / 打扮 / to dress
お玉杓子 / 蝌蚪 / tadpole
お盆 / 托盘 / tray
お祝い / 贺礼 / congratulatory
お荷物 / 累赘 / burden
お返し / 找零 / change
かすかす / 勉强 / barely
かちかち / 硬邦邦 / dry
かちかち / 紧张得僵硬 / dry
かちこち / 硬邦邦 / dry
かち合う / 碰到一起 / to meet
かと思えば / 我当是…呢 / at
かな / 能不能…呢 / I wish
かなぁ / 能不能…呢 / I wish
かなあ / 能不能…呢 / I wish
かなー / 能不能…呢 / I wish
かみ合わせ / 咬合 / occlusion
から / 因为 / because
が / 不管…（还是…） / regardless
がさがさ / 粗糙干裂 / rough (of
がめる / 偷拿 / to swipe
がらん / 空荡荡 / empty
きちんと / 整齐 / neatly
きつい / 严 / (too)
きつい / 吃紧 / (too)
きつい / 强烈 / strong (e.g.
きつい / 浓烈 / strong (e.g.
きつい / 紧 / (too)
きつい / 紧紧地 / (too)
きめ細か / 细致 / meticulous
きゃあきゃあ / 尖叫欢呼 / screeching
きゅうっと / 紧紧地 / tightly
きゅっと / 紧紧地 / tightly
ぎらつく / 闪光 / to glitter
くたくた / 旧得松垮 / withered
くらい / 到…的程度 / to (about)
くらい / 至少 / to (about)
くらっと / 一阵头晕 / to feel
ぐらい / 到…的程度 / to (about)
ぐらい / 至少 / to (about)
ぐるりと / 环绕一圈 / surrounding
ぐんにゃり / 软绵绵 / flaccid
けろっと / 若无其事 / nonchalantly
けろり / 若无其事 / nonchalantly
げっそり / 消瘦 / suddenly
こうべを垂れる / 低下头 / to bow
こそ / 虽然…（却） / although
こちこち / 硬邦邦 / dry
この辺 / 到此 / this point
これ迄 / 到此为止 / that's
ころころ / 咯咯（笑） / pleasant,
ころころ / 圆滚滚 / roller
ころころ / 滚筒粘毛器 / roller
ころっと / 轻易地 / easily
こん畜生 / 混蛋 / you
ご覧 / 看 / (please) look
ご馳走 / 请客 / to treat
さあ / 不知道 / well
さあ / 谁知道呢 / well
さあ / 这个嘛 / well
さえ / 只要…（就） / (if)
ささくれ / 倒刺 / hangnail
さっぱり / 完全不 / completely
さっぱり / 完全（不） / completely
さっぱり / 很差 / neat
さっぱり / 清淡 / frank
さっぱり / 清爽 / neat
さっぱり / 痛快 / neat
さらさら / 丝毫（没有） / smooth and
さらさら / 干爽 / smooth and
さらさら / 柔顺 / smooth and
さらさら / 流畅地 / quickly
さらさら / 潺潺 / rippling
さらさら / 通畅 / quickly
さー / 谁知道呢 / well
ざわざわ / 沙沙响 / rustling
しかない / （不过）只是 / there
したっけ / 那么 / then
しっくり / 合适 / to be fitting
しっとり / 湿润 / damp
しっぽり / 亲密地 / affectionately
しっぽを掴む / 抓住把柄 / to grab
しばく / 揍 / to hit
しゃれっ気 / 幽默感 / humor
しーっ / 嘘 / shoo!
じいんと / 深受感动 / heartrending
じめじめ / 阴郁 / gloomy
じゃ / 是 / be
じゃ無い / 不是…吗 / isn't
じゃ無い / 是不是… / isn't
じんと / 深受感动 / heartrending
じーんと / 深受感动 / heartrending
すっきり / 清楚 / clearly
すっと / 畅快 / to feel
すっと / 轻快地 / quietly
すぽん / 噗地（拔出） / (with
すんなり / 顺利地 / smoothly
すーすー / 呼呼 / sound
ずうっと / 一直 / direct
ずっと / 一直 / direct
ずっと / 很 / much
ずっと / 得多 / much
ずるずる / 哧溜哧溜 / (falling)
ずーっと / 一直 / direct
せせらぎ / 潺潺流水声 / murmuring
ぜってぇ / 绝对 / absolute
ぜってー / 绝对 / absolute
そっくり / 全部 / all
その上 / 在此基础上 / above
その上 / 那上面 / above
その内 / 其中 / of
その分 / 相应地 / accordingly
その場 / 当场 / the spot
その辺 / 那方面 / such
その辺 / 那附近 / or
そろそろ / 慢慢地 / slowly
ただ今 / 现在 / presently
たらたら / 没完没了 / incessantly
たり / …之类的 / doing
だって / 也 / too
だって / 即使…也 / even
だって / 听说 / they
だって / （引用说的内容） / they
だり / …之类的 / doing
だんな様 / 老爷 / master
ちゃんと / 好好地 / perfectly
ちらちら / 时不时地（瞥） / (hear,
って / 听说 / I hear
って / 说 / says
って / 都说了 / I
つなぎ止める / 留住 / to secure
つんと / 刺鼻 / pungent
つんと / 刺鼻地 / pungent
て / 请… / I
て / （没有、不）…的话 / if
でしょう / 吧 / right?
でも / 即使…也 / even
でも / 在…也 / either
でも / 无论…都 / however
でも / 用…也 / either
でも / （做）…也可以 / either
とか / 听说（好像） / I
とか / 说什么… / I
とことん / 彻底 / to the
として / 想要 / thinking
として / 认为…（因此） / thinking
とする / 打算 / to intend
となると / 一旦 / if
と思ったら / 以为…（就） / at
と言う / 多达 / as
どうも / 你好 / greetings
どうも / 大家好 / greetings
どうも / 非常 / quite
どたばた / 手忙脚乱 / in
どっと / 一下子（涌来） / suddenly
どんどん / 不断地 / continuously
どんどん / 咚咚 / drumming
どんぱち / 枪战 / exchange
なして / 为什么 / why?
ならでは / 只有…才有的 / but
ならば / 那么 / if that's
なりを潜める / 销声匿迹 / to cease
にかけて / 以…起誓 / swearing
に就いて / 每 / per
ね / 喂 / hey
ねぇ / 没（有） / not
ねえ / 没（有） / not
ねた / 开玩笑的 / joke
ねた / 梗 / (Internet)
ねた / 食材 / ingredients
ねー / 没（有） / not
の / …呢 / indicates question
の / 呢 / indicates question
のに / 为了 / in
はぁ / 哈 / ha!
はい / 喂（接电话） / present
はい / 好 / now
はい / 好了 / now
はい / 来 / pardon?
はい / 给 / present
はみ出る / 超出 / to go
はやし立てる / 起哄 / to jeer
ばたり / 突然倒下 / suddenly
ばったり / 突然倒下 / suddenly
ばらす / 拆开 / to take
ばりばり / 拼命地 / (working)
ぱくり / 抄袭 / plagiarism
ぱくる / 抄袭 / to steal
ぱたっと / 突然（停止） / suddenly
ぱたり / 突然停止 / suddenly
ぱらぱら / 稀稀拉拉 / sparse
ぱりっと / 脆脆的 / crisp
ぱんぱん / 鼓鼓的 / bulging
ひとつ目 / 第一个 / first
ひょっとこ / 丑男面具 / clown
ひょろひょろ / 细高 / lanky
びしっと / 严厉地 / (reject)
ぴか一 / 首屈一指 / outstanding
ぴっしゃり / 严严实实 / fitting
ぴったし / 正合适 / exactly
ぴりぴり / 紧张 / on
ぴりぴり / 紧张兮兮 / on
ふうふう / 气喘吁吁 / huffing
ふっと / 忽然 / suddenly
ふにゃふにゃ / 软塌塌 / soft
ふわーっと / 轻飘飘地 / softly
ふんぞり返る / 趾高气扬 / to get
ぶうぶう / 抱怨 / grumbling
ぶすっと / 板着脸 / sullenly
ぶっ飛ばす / 揍飞 / to send
ぶつぶつ / 疙瘩 / pimples
ぶらぶら / 闲逛 / strolling
ぷうっ / 噗 / sound
ぷかり / 漂浮 / bobbing
ぷくぷく / 胖乎乎 / cute
ぷー / 噗 / sound
へたる / 没劲 / to be exhausted
へたれ / 窝囊废 / good-for-nothing
へなへな / 瘫软 / weak
べろべろ / 烂醉如泥 / dead
ぺこぺこ / 点头哈腰 / fawning
ぺらぺら / 薄薄的 / thin
ぺらぺら / 说个不停 / incessantly
ほんの気持ち / 一点心意 / just
ぼこぼこ / 坑坑洼洼 / holey
ぼそっと / 小声嘀咕 / in
ぼってり / 厚实 / to apply
ぼっと / 发呆 / in
まあ / 先 / just
まあ / 好了好了 / just
まあ / 还算 / tolerably
まあ / 还行 / tolerably
まあまあ / 好了好了 / now,
まったり / 悠闲 / laid-back
むうっと / 闷热 / to be stuffy
むっつり / 沉默寡言 / taciturn person
も / 只要…（就够） / even if
も / 只要（…就够） / even if
も / 至今还 / even
も / 都 / both
も / （竟）有…之多 / even
もう / 不再 / further
もう / 再 / further
もう / 再也不 / further
もう / 再也（不） / further
もう / 已经 / already
もう / 已经（不） / already
もう / 真是的 / tsk
もう / 该…了 / tsk
もういい / 够了 / I've
もたれ合う / 互相依靠 / to rely
もつれ合う / 纠缠在一起 / to get muddled
やあやあ / 哎呀呀 / oh
やおら / 慢慢地 / slowly
やくざ者 / 流氓 / good-for-nothing
やって来る / 一直做到现在 / to arrive
やっぱ / 还是 / still
やばい / 太棒了 / terrific
やり切れない / 受不了 / unbearable
ゆっくり / 好好休息 / easily
ゆったり / 宽松 / loose
より / 从 / from
より / 从…起 / from
より / 只能… / except
より / 更 / more
より / 更加 / more
よろしくお願いします / 拜托您了 / please do
わきが甘い / 防备不严 / having
アクロバット / 杂技 / acrobatics
アップ / 上传 / uploading
アップ / 热身 / warming
アップ / 特写 / close-up
アバウト / 马虎 / sloppy
アピール / 展示 / emphasizing
アフターケア / 售后服务 / after-sales
アロハ / 夏威夷衬衫 / aloha shirt
アロマ / 香薰 / aromatherapy
アンクル / 脚踝 / ankle
アンチ / 黑粉 / hater
イニシャル / 首字母 / initial
インナー / 内衣 / underwear
ウォーム / 温暖 / warm
エコー / B超 / ultrasound
エスプリ / 机智 / esprit
エネルギー / 劲头 / energy
エレキ / 电吉他 / electric guitar
エレクトーン / 电子琴 / electronic
オーバー / 夸张 / exaggerated
オーバー / 超出 / exceeding
オーバー / 超过 / exaggerated
オーバーラン / 冲出跑道 / overrun (e.g.
オール / 全 / all
オール / 全部 / all
オール / 通宵 / (pulling
オールタイム / 历来 / all-time
カウンター / 吧台 / counter (at
カサカサ / 沙沙响 / rustling
カセット / 游戏卡带 / game
カッと / 勃然大怒 / flying
カット / 删掉 / scene
カット / 镜头 / scene
カバー / 支援 / to compensate
カラッと / 酥脆地 / nicely
カラー / 彩色 / color
カラー / 染发 / hair
カンペ / 小抄 / crib
カード / 对阵 / match
ガタガタ / 哆哆嗦嗦 / trembling
ガタガタ / 哆嗦 / trembling
ガタガタ / 啰里啰嗦 / whining
ガタガタ / 摇晃作响 / rickety
ガチャガチャ / 扭蛋 / capsule
ガラガラ / 拨浪鼓 / rattle
ガラガラ / 沙哑 / raspy
ガラガラ / 空荡荡 / empty
ガラリ / 突然完全地 / completely
ガード / 高架桥 / girder
ガード / （铁路）高架桥 / girder
キャスター / 新闻主播 / newscaster
キャッシング / 现金贷款 / cashing
キャッチ / 拉客的 / shop
キャップ / 盖子 / cap (of
キャブ / 出租车 / cab
キャリア / 携带者 / carrier
キャリア / 精英官僚 / career government
キャリア / 运营商 / carrier
キャリア / 通信运营商 / carrier
キャンペーン / 优惠活动 / campaign
キャンペーン / 宣传活动 / campaign
キャーキャー / 尖叫 / screeching
キロ / 公斤 / kilogram
キロ / 公里 / kilometre
キンキン / 冰凉 / ice-cold
ギガ / 流量 / data
ギャップ / 反差 / difference
ギャラリー / 观众 / spectators
クラシック / 古典风格的 / classic
クリア / 达成 / clearing
クリア / 通关 / clearing
クリア / 通过 / overcoming
クリアー / 通过 / overcoming
クレーム / 投诉 / (general)
クロス / 墙纸 / wallpaper
クロス / 桌布 / wallpaper
クール / 季度（剧集） / season
クール / （电视剧的）季 / season
グチャグチャ / 乱七八糟 / sloppy
グルメ / 美食 / gourmet
グルメ / 讲究吃 / gourmet
ケチ / 小气 / petty
コア / 铁杆 / core
コテコテ / 浓重 / thickly
コピー / 广告词 / catch
コミック / 漫画 / comic
コント / 短剧 / sketch
コース / 套餐 / full-course
コース / 泳道 / lane
コース / 跑道 / course (of action)
コーディネート / 搭配 / matching
コード / 和弦 / chord
コード / 电线 / cord
コードネーム / 代号 / code
コーナー / 专区 / area
コーナー / 专柜 / area
コーナー / 区 / area
コーナー / 栏目 / segment
コーナー / 环节 / segment
コーナー / （节目）环节 / segment
コーン / 玉米 / corn
ゴリゴリ / 硬邦邦 / hard (e.g.
ゴロゴロ / 大块大块的 / something
ゴロゴロ / 有异物感 / having
ゴロゴロ / 轰隆隆 / thunder
ゴールイン / 结婚 / getting
サイン / 信号 / sign
サイン / 征兆 / sign
サイン / 手势 / sign
サイン / 暗号 / sign
サンドバッグ / 沙袋 / sandbag
サーバー / 发球（的）人 / server (tennis,
サーバー / 饮水机 / (water)
サーバー / （啤酒）机 / (water)
サービス / 优惠 / discount
サービス / 免费赠送 / free
サービス / 免费送 / free
サービス / 发球 / service (e.g.
サービス / 赠送的 / discount
シナリオ / 设想 / scenario
シュッと / 嗖地 / swishing
シュプレヒコール / 齐声高呼口号 / chanting
シュート / 射门 / shoot (of
シュート / 投篮 / shoot (of
ショーツ / 女式内裤 / panties
ショート / 游击手 / shortstop
ショート / 短路 / short (circuit)
シリアル / 麦片 / cereal
シルバー / 老年人 / senior
シーズン / 旺季 / season (for
シート / 单子 / sheet
シート / 贴片 / sheet
シール / 贴纸 / sticker
ジャケット / 封面 / book
ジャムる / 卡住 / to jam
ジュース / 饮料 / soft
ジーン / 牛仔裤 / jeans
スイスイ / 顺畅地 / (progressing)
スウェット / 卫衣 / sweatshirt
スエット / 卫衣 / sweatshirt
スクリュー / 螺旋桨 / propeller
スタイル / 方式 / style
スタイル / 风格 / style
スタンド / 加油站 / station
スタンド / 台灯 / desk
スタンプ / 表情贴图 / sticker
ストレート / 不加东西 / neat
ストレート / 直截了当 / straightforward
ストレート / 直球 / straightforward
ストレート / 纯饮（不加冰水） / neat
ストロボ / 闪光灯 / (camera)
スナック / 小酒吧 / snack bar
スナップ / 按扣 / snap fastener
スライダー / 滑球 / slide (e.g.
スラム / 贫民窟 / slum
スレッド / 帖子 / thread (on
セコンド / 场边助手 / assistant
セット / 做发型 / hairdo
セット / 做（发型） / hairdo
セット / （头发）做型 / hairdo
セラー / 酒窖 / cellar
センチ / 伤感 / sentimental
ソフト / 软件 / software
タッチ / 参与 / being
タンブラー / 随行杯 / drinking
ダイエット / 减肥 / losing
ダイヤ / 列车时刻表 / (railway)
ダイヤ / （列车）时刻表 / (railway)
ダウン / 病倒 / down (e.g.
ダウン / 瘫痪 / down (e.g.
ダウン / 累倒 / down (e.g.
ダウン / 羽绒服 / being down
ダック / 鸭子 / duck
ダブる / 重复 / to repeat
ダブル / 双人床房间 / double bed
ダラダラ / 懒散 / sluggishly
ダラダラ / 缓缓（的坡） / leisurely
ダンプ / 自卸卡车 / dump truck
チア / 啦啦队 / cheerleading
チキン / 胆小鬼 / coward
チップ / 木片 / chip
チップ / 筹码 / chip
チップ / 芯片 / chip
チップ / 薄片 / chip
チップ / 薯片 / chip
チャラチャラ / 轻浮 / coquettish
チラッチラッ / 一眼又一眼 / glancing
チーク / 腮红 / cheek rouge
チーズ / 茄子（拍照时） / cheese (said
テキスト / 课本 / textbook
テク / 技巧 / technique
テクノ / 电子舞曲 / techno
テスト / 测试 / test
テスト / 测验 / test
テスト / 试验 / test
テンション / 情绪 / (highness
デモ / 演示 / (giving
トラッキング / 追踪 / tracking
トラック / 跑道 / track
トランクス / 平角内裤 / trunks (underwear)
トランス / 恍惚 / trance
トレーナー / 卫衣 / sweatshirt
トレーラー / 预告片 / trailer (for
トロール / 巨魔 / troll
トーラス / 环面 / torus
ドット / 像素 / pixel
ドライカレー / 干咖喱 / dry
ドライバー / 螺丝刀 / screwdriver
ドライブイン / 路边餐厅 / roadside
ナイン / 棒球队 / team
ナンバー / 车牌 / number plate
ナンバー / 车牌号 / number plate
ニューハーフ / 变性人 / transwoman
ネット / 球网 / net (hair,
ネット / 网 / net (hair,
ネット / 网上 / net (hair,
ネット / 网兜 / net (hair,
ネーム / 分镜草稿 / storyboard
ノート / 笔记 / note
ノート / 笔记本电脑 / notebook computer
ハイ / 兴奋 / high (i.e.
ハッキリ / 明确 / to be clear
ハラハラ / 纷纷飘落 / fluttering
ハロー / 你好 / hello
ハンガー / 衣架 / (coat)
ハンチング / 鸭舌帽 / hunting cap
ハンドメイド / 手工制作 / handmade
ハンドル / 方向盘 / steering
ハンドル / 车把 / handlebar
ハード / 硬件 / hardware
バイキング / 自助餐 / smorgasbord
バスケット / 篮球 / basketball
バタバタ / 乱蹬乱动 / commotion
バック / 倒车 / backing
バック / 倒（车） / backing
バック / 后台 / background
バック / 背景 / background
バック / 返还 / backstroke
バック / 靠山 / backer
バトンタッチ / 交接 / passing the baton
バラード / 抒情歌 / ballad (popular
バン / 面包车 / van
バンカー / 沙坑 / bunker
バール / 撬棍 / crowbar
バーン / 砰 / bang
パイプ / 人脉 / channels,
パイプ / 渠道 / channels,
パス / 传球 / pass (for
パス / 票 / pass (for
パス / 过 / pass (for
パス / 通行证 / pass (for
パス / 通过 / pass (for
パッキン / 密封圈 / non-metallic
パック / 面膜 / face
パッティング / 推杆 / putting
パンク / 应付不过来 / bursting
パンク / 撑爆 / bursting
パンパン / 鼓鼓的 / bulging
パーティ / 队伍（游戏、登山） / party (group,
パート / 兼职 / part-time (work)
ヒアリング / 听力 / (public)
ヒット / 命中 / hit (i.e.
ヒット / 搜到 / hit (i.e.
ヒット / 热卖 / hit (i.e.
ヒット / 走红 / hit (i.e.
ヒヤリング / 听力 / (public)
ビバ / 万岁 / viva
ビート / 节拍 / beat
ピカピカ / 崭新 / brand
ピカピカ / 闪亮 / brand
ピケ / 罢工纠察 / picket
ピチピチ / 紧绷绷 / bursting (e.g.
ピッキング / 撬锁 / lock
ピッタリ / 正合适 / exactly
ピッタリ / 正好 / exactly
ピッタリ / 突然停止 / suddenly
ピッチ / 球场 / pitch (football,
ピッチャー / 大壶 / pitcher (container)
ピル / 避孕药 / birth-control
ピント外れ / 不着边际 / off the
ピンポーン / 叮咚 / ding
ピース / 剪刀手 / peace sign
ピース / 拼图块 / piece
ピース / 比耶 / peace sign
ファクシミリ / 传真 / fax
ファースト / 一垒 / first base
フィギュア / 花样滑冰 / figure skating
フェチ / 癖好 / passion
フェミニスト / 女权主义者 / feminist
フォロー / 帮着补救 / following
フォン / 电话 / phone
フォーム / 表单 / form
フライング / 抢跑 / false
フライング / 提前（抢先） / doing
フラスコ / 烧瓶 / (laboratory)
フリ / 假装 / pretence
フリ / 装 / pretence
フリ / 装作 / pretence
フリー / 自由职业 / freelance
フリーダイヤル / 免费电话 / free
フレッシュ / 奶精 / (liquid)
フロント / 前台 / reception
フロート / 加冰淇淋的饮料 / float (beverage
フワフワ / 松软 / soft
フード / 吃的 / food
フード / 食品 / food
ブラック / 黑咖啡（不加糖奶） / black (coffee)
ブランチ / 早午餐 / brunch
ブレス / 手链 / bracelet
ブレスト / 头脑风暴 / brainstorming
ブレーク / 走红 / suddenly
ブロック / 块 / block
ブロック / 大块 / block
ブロック / 砌块 / block
ブロック / 积木 / concrete
ブロック / 街区 / block
ブロマイド / 明星照片 / publicity
プチプチ / 气泡膜 / bubble
プラン / 套餐 / (payment)
プリント / 讲义 / handout
プレイ / （比赛）表现 / performance
プレイボール / 比赛开始 / starting
プレス / 新闻界 / press (machine)
プロパー / 原价 / regular
ヘディング / 头球 / header
ベア / 熊 / bear
ベスト / 背心 / vest
ベスト / 马甲 / vest
ベニヤ / 胶合板 / plywood
ペケ / 叉 / x
ホクホク / 喜滋滋 / being
ホーク / 鹰 / hawk
ホーム / 主场 / home
ホーム / 主页 / home
ホーム / 养老院 / home
ホーム / 本垒 / home base
ホール / 店堂（服务） / dining
ボックス / 亭 / box (in
ボリューム / 分量 / volume
ボルト / 螺栓 / bolt
ボロい / 破旧 / worn-out
ボーイング / 波音 / Boeing
ボーダー / 分数线 / border
ボール / 坏球 / ball (pitch
ボール / 碗（厨房） / bowl
ポイント / 关键 / points
ポスト / 发帖 / post
ポスト / 职位 / post
ポスト / 门柱 / post
ポップ / 店内手写广告牌 / signage
ポツリ / 滴答一声 / falling
ポテト / 薯条 / French
ポリ / 警察 / police
ポンポン / 肚肚（儿语） / tummy
ポーション / 药水 / potion
ポース / 停顿 / pause
ポーズ / 暂停 / pause
マイナス / 负面 / negative (ion,
マジック / 记号笔 / Magic
マジック / 马克笔 / Magic
マスター / 店主 / proprietor
マスター / 老板（酒吧、咖啡馆） / proprietor
マスト / 必须的 / must
マッチョ / 肌肉男 / muscular
マニキュア / 指甲油 / nail
マネジャー / （社团）后勤 / in
マネージャー / （社团）后勤 / in
マフラー / 消音器 / muffler (for
ママ / 老板娘（酒吧） / female
ママさん / 妈妈 / mother
マルチ / 传销 / multilevel
ミス / 小姐（选美等） / Miss
ミス / （选美）小姐 / Miss
ミスタイプ / 打错字 / typographical
ミリ / 毫米 / millimetre
ムカムカ / 火大 / being
ムース / 慕斯 / mousse
メイン / 主菜 / main dish
メジャー / 大联盟 / the
メール / 短信 / message
メール / （发）消息 / message
メールボックス / 邮箱 / email
モデル / 款 / model (of
モニター / 体验员 / consumer
モニター / 试用体验者 / consumer
モニター / 试用者 / consumer
モード / 时尚 / fashion
モード / 时装 / fashion
モーニング / 早餐套餐 / breakfast
ユニット / 组合（歌手） / (musical)
ユビキタス / 无处不在 / ubiquitous
ユーロ / 欧元 / euro
ライ / 黑麦 / rye
ライト / 右外野（手） / right
ライフライン / 水电煤气等生命线 / lifeline
ライム / 青柠 / lime
ラグ / 延迟 / lag
ラバー / 橡胶 / rubber
ランタン / 提灯 / lantern
リニア / 磁悬浮列车 / linear motor
リピーター / 回头客 / repeat customer
リピート / 回购 / playing
リピート / 重复 / repeat (performance)
リラ / 里拉 / lira
リンク / 冰场 / rink
リード / 牵引绳 / lead (e.g.
リーフ / 叶子 / leaf
ルー / 咖喱块 / (Japanese)
ルート / 渠道 / channel
レア / 三分熟 / rare
レイン / 雨 / rain
レギュラー / 主力 / regular member
レギュラー / 主力（队员） / regular member
レギュラー / 普通汽油 / regular (petrol,
レバー / 肝 / liver
レンジ / 微波炉 / microwave
レース / 蕾丝 / lace
ロス / 洛杉矶 / Los
ロボ / 机器人 / robot
ワゴン / 手推车 / tea
ワゴン車 / 面包车 / minivan
ワンコール / 响一声 / one ring
一人前 / 能独当一面 / adult
一体 / 一个 / one
一体 / 一体 / one
一体 / 融为一体 / one
一切 / 概不 / absolutely
一切 / （完全）不 / absolutely
一口 / 一概 / one
一口 / 一股 / one share
一品 / 一道菜 / dish
一回り / 十二岁 / twelve
一寸 / 一会儿 / just
一寸 / 不太方便 / hey!
一寸 / 不太行 / hey!
一寸 / 喂 / hey!
一座 / 剧团 / troupe
一心 / 一心 / wholeheartedness
一応 / 好歹 / just
一応 / 姑且 / tentatively
一房 / 一串 / one bunch
一斤 / 一条（吐司） / 1 loaf
一方 / 而 / whereas
一旦 / 暂且 / for
一時 / 一度 / once
一時 / 暂时 / for a
一時 / 曾经有段时间 / once
一杯 / 充满 / full
一杯 / 喝一杯（酒） / amount
一杯 / 满 / full
一杯 / 饱 / full
一杯 / （吃）饱 / full
一番 / 最 / best
一番 / 最好 / best
一発 / 一拳 / blow
一発 / 一次就 / win
一筋 / 一心一意 / earnest
一筋縄 / 普通办法 / ordinary
一緒 / 一样 / same
一緒にする / 混为一谈 / to confuse
一般 / 普通（人、民众） / ordinary
一貫 / 一个（寿司） / one piece
一蹴 / 一脚踢开 / a
一躍 / 一跃 / one
一通 / 单行道 / one-way
一通り / 一种 / (more
一部 / 一份 / one copy
一重 / 单眼皮 / single-edged
一面 / 头版 / front
丁寧 / 仔细 / careful
丁寧 / 细致 / careful
万歳 / 万岁 / banzai
丈 / …多少（就）… / as
丈 / 尽（…所能） / as
丈 / 长度 / length
三つ子 / 三胞胎 / triplets
三度 / 三度 / third
上 / 上 / aboard
上 / 上司 / superiority
上 / 上级 / superiority
上 / 上衣 / top
上 / 之后 / since
上 / 外面 / surface
上 / 而且 / on top
上がり / 下班 / finishing
上がり / 刚…完 / completion
上がり / 完成 / completion
上がる / 上 / to enter (a
上がる / 上（楼、台） / to get nervous
上がる / 下班 / to enter (a
上がる / 做好 / to be finished
上がる / 停 / (of
上がる / 出来 / to get
上がる / 抓到 / to go
上がる / 抬起来 / (of
上がる / 提高 / to improve
上がる / 收工 / (of
上がる / 洗完 / to be finished
上がる / 涨价 / to increase
上がる / 紧张 / to get nervous
上がる / 被找到 / to be listed
上がる / 被提出 / to be listed
上がる / 赢 / to win
上がる / 进 / to enter
上がる / 进屋 / to enter
上がる / 进来 / to enter
上がる / （洗完澡）出来 / to get
上がる / （雨）停 / (of
上げる / 上 / to offer
上げる / 上传 / to conduct
上げる / 举行 / to give
上げる / 传 / to conduct
上げる / 传到 / to conduct
上げる / 供…上 / to enrol
上げる / 发出 / to send
上げる / 发出（叫声） / to send
上げる / 发到 / to send
上げる / 发布 / to fly
上げる / 完成 / to complete
上げる / 抓到 / to make
上げる / 捞出来 / (of
上げる / 放 / to give
上げる / 涨 / to increase
上げる / 炸 / to fly
上げる / 给 / to give
上げる / 给（别人做） / to give
上げる / 请进来 / (of
上る / 升起 / to ascend (as
上る / 达到 / to come
上向く / 好转 / to improve
上手 / 嘴甜 / flattery
上流 / 上游 / upstream
上積み / 追加 / extra
下 / 以前 / with
下 / 身边 / (somebody's)
下がる / 后退 / to move
下がる / 挂着 / to hang
下がる / 退 / to move
下がる / 退下 / to move
下がる / 退后 / to move
下げる / 低 / to lower
下げる / 低（头） / to lower
下げる / 拉开 / to demote
下げる / 撤下 / to clear
下げる / 收走 / to clear
下げる / 调低 / to lower
下げる / 降 / to lower
下げる / 降低 / to lower
下げる / 鞠躬 / to keep
下さる / 请… / to kindly
下す / 战胜 / to beat
下す / 拉肚子 / to have
下り / 下山 / down-slope
下る / 下达 / to be handed
下る / 判下 / to be handed
下ろす / 剖开 / to cut
下ろす / 卸下 / to drop off
下ろす / 头一次穿（用） / to use
下ろす / 打掉（孩子） / to expel
下ろす / 拉开 / to remove
下ろす / 撤下 / to withdraw
下ろす / 清除（屋顶积雪） / to clear
下野 / 下野 / going
不可 / 不及格 / failing
不可思議 / 不可思议 / unfathomable
不変 / 不变 / invariant
不幸 / 丧事 / death
不明 / 不明 / unknown
不死 / 不死 / undeath
不毛 / 毫无意义 / unproductive
不細工 / 丑 / plain
不自由 / 有残疾 / disability
不自由 / 缺 / poverty
不足 / 不满 / dissatisfaction
世に出る / 问世 / to go
世俗 / 世俗 / secularity
世界 / 圈子 / sphere
並ぶ / 追平 / to rival
並べる / 列举 / to enumerate
並べる / 罗列 / to enumerate
並べ立てる / 罗列 / to list
中 / 在…之中 / among
中 / 当中 / among
中 / （在…）中 / center
中々 / 迟迟不 / by
中々 / （怎么也）不 / by
中ぶらりん / 悬而未决 / pending
中人 / 中人 / go-between
中毒 / 上瘾 / addiction
中継ぎ / 中继投手 / relaying
中西部 / 中西部 / Midwest
丸 / 整个 / entirety
丸 / 整整 / entirety
丸くなる / 变圆 / to be rounded
丸くなる / 蜷缩 / to huddle
丸で / 完全 / quite
丸で / 完全（不） / quite
丹青 / 丹青 / paints
主人 / 丈夫 / one's
主人 / 主人 / host
主人 / 我先生 / one's
主将 / 队长 / captain
主義者 / 主义者 / socialist
主軸 / 主轴 / principal
丼 / 大碗 / donburi
乍ら / 虽然 / while
乗せる / 刊登 / to load
乗せる / 发布 / to excite
乗せる / 登载 / to load
乗せる / 被哄 / to deceive
乗せる / 装载 / to load
乗せる / 让…坐上 / to give
乗せる / 载（人） / to load
乗っ取る / 劫持 / to hijack
乗り / 兴致 / (getting
乗り切る / 渡过 / to get
乗り換える / 换成 / to change (to
乗り物 / 游乐设施 / ride
乗り越える / 克服 / to surmount
乗り遅れる / 没赶上 / to fail
乗り遅れる / 跟不上 / to fail
乗る / 上当 / to be deceived
乗る / 参与 / to take part
乗る / 参加一份 / to take part
乗る / 得意忘形 / to follow
乗る / 来劲 / to follow
乗る / 爬上 / to get on (e.g.
乗る / 登上 / to get on (e.g.
乗る / 站到…上 / to reach
乗る / 跟着节奏 / to follow
乗る / 跟着（节奏） / to follow
乗る / 随着 / to follow
乗る / 骑 / to get on (e.g.
乗船 / 上船 / ship
乱れる / 混乱 / to be discomposed
乱入 / 闯入 / to barge
乱暴 / 粗暴 / rough
乳液 / 乳液 / milky
了解 / 收到 / OK
予防線 / 预防措施 / precaution
争う / 争吵 / to quarrel
争う / 打官司 / to quarrel
争う / 打斗 / to deny
事 / …这件事 / incident
事 / 不必 / necessity
事 / 应该 / you
事 / （感叹）真…啊 / incident
事 / （要求）要… / necessity
二の足 / 犹豫 / hesitation
二世 / 二世 / the
二度 / 两度 / two degrees
二股をかける / 脚踏两条船 / to play
互換 / 兼容 / compatible
交える / 交战 / to exchange
交わり / 交往 / sexual
亭主 / 丈夫 / husband
人 / 别人 / another
人さらい / 拐子 / kidnapper
人外 / 非人类 / acting
人道 / 人道 / sidewalk
仁 / 仁 / kernel
今度 / 下个 / next
今度 / 最近 / recently
今日 / 如今 / these
仕付ける / 管教 / to train
仕切り / 主持 / directing
仕切り直し / 从头再来 / starting
仕切る / 主持 / to direct
仕掛ける / 安放 / to set
仕掛ける / 安装 / to set
仕掛ける / 挑起 / to challenge
仕掛ける / 设下 / to set
仕掛ける / 设置 / to set
仕方がない / 没用 / it's
仕方ない / 没用 / it's
仕様 / 规格 / (technical)
仕様がない / 没用 / it's
仕置 / 惩罚 / punishment
仕舞う / 收进 / to put away
仕舞う / 收（摊） / to put away
仕込む / 准备 / to prepare
他 / 只好 / nothing
他 / 只有 / nothing
他 / 还有 / besides...
他 / 除了…以外 / besides...
他人 / 不相干的人 / unrelated
他人 / 外人 / outsider
他人 / 陌生人 / outsider
他力本願 / 依赖别人 / relying
他界 / 去世 / to pass
付いている / 分出 / to be attached
付いている / 有了（眉目） / to be attached
付いている / 附带 / to be attached
付いている / 附着 / to be attached
付いてる / 有了（眉目） / to be attached
付いてる / 附带 / to be attached
付いてる / 附着 / to be attached
付き / 附带 / attached
付く / 了结 / to be settled
付く / 产生 / to bear
付く / 产生（力气、结果、差距） / to be acquired
付く / 亮 / to be lit
付く / 亮起 / to be lit
付く / 入（睡） / to become
付く / 养成 / to be acquired
付く / 养成（力气、自信、习惯） / to be acquired
付く / 到 / to be given
付く / 到达 / to side
付く / 增强 / to be acquired
付く / 增长 / to be acquired
付く / 安排 / to become
付く / 定价 / to be given
付く / 带有 / to bear
付く / 打开 / to be lit
付く / 拉开 / to be acquired
付く / 有 / to be given
付く / 有了 / to be acquired
付く / 沾上 / to remain
付く / 点着 / to be lit
付く / 留下 / to remain
付く / 着 / to be lit
付く / 站在…一边 / to side
付く / 给拨 / to be given
付く / 跟得上 / to accompany
付く / 跟着 / to accompany
付く / 跟随 / to accompany
付く / 送 / to accompany
付く / 配有 / to possess
付く / 长 / to be acquired
付く / 附身 / to possess
付く / 陪 / to accompany
付く / 陪伴 / to accompany
付く / 陪同 / to accompany
付く / 陪着 / to accompany
付く / （灯、火）着 / to be lit
付け / 赊账 / tab
代 / 代 / age
代りに / 作为交换 / in exchange
代わり / 作为交换 / compensation
代わり / 作为补偿 / compensation
代わり / 相应地 / another
代わり / 续 / another
代物 / 东西 / fine
以上 / 上述 / above-mentioned
以上 / 以上 / above-mentioned
以上 / 以上（内容） / above-mentioned
以上 / 到此为止 / this
以上 / 完毕 / this
以上 / 既然 / since
以下 / 以下 / the
仮 / 假如 / fictitious
仮 / 假设 / hypothetical
仰ぐ / 请求 / to ask
仲間 / 同党 / member
件 / 起 / counter
任せる / 听凭 / to rely
任せる / 随… / to rely
企てる / 企图 / to attempt
伏せる / 趴下 / to point
伏せる / 隐瞒 / to conceal
伏兵 / 意想不到的对手 / unexpected
休み / 假期 / vacation
休み / 缺席 / vacation
休み / 请假 / vacation
休む / 休息 / to rest
休む / 请假 / to stop
会席 / 宴席 / restaurant
会計 / 买单 / bill
会計 / 会计 / accountant
伝手 / 门路 / connections
伸ばす / 伸出 / to lengthen
伸ばす / 伸展 / to lengthen
伸ばす / 伸长 / to lengthen
伸ばす / 发挥 / to strengthen
伸ばす / 增加 / to lengthen
伸ばす / 延后 / to postpone
伸ばす / 延长 / to prolong
伸ばす / 弄平 / to straighten
伸ばす / 抹开 / to spread
伸ばす / 推迟 / to postpone
伸ばす / 调稀 / to dilute
伸び / 伸懒腰 / stretching
伸び / 延展性 / (ability
伸びる / 伸过来 / to stretch out
伸びる / 坨了 / to lose
伸びる / 挺直 / to straighten
伸びる / 提高 / to make
伺う / 拜访 / to visit
伺う / 观察 / to visit
位 / 地位 / government
位 / 大约 / position
位 / 左右 / position
位 / 第…名 / position
低い / 低沉 / deep
低い / 矮 / short
体位 / 体位 / posture
体裁 / 体面 / appearances
体裁 / 格式 / (proper)
体質 / 风气 / character
何 / 要不 / how
何ぞ / 什么的 / what
何という / 叫什么 / of
何とか / 总会有办法 / somehow
何とか / 想办法 / somehow
何れ / 任一 / both
何れ / 早晚 / sooner
何れ / 来 / well
何処かしら / 某处 / somewhere
何分 / 请多 / please
何分 / 请多（关照） / please
何度 / 多少度 / how many degrees
余 / 我（君主自称） / I
余り / 不太 / too
余り / 余数 / remainder
余り / 剩下的 / remainder
余り / 剩余 / remainder
余り / 太 / too
余り / 太过分 / too
余り / 过于 / too
余波 / 余波 / after-effect
余裕 / 从容 / composure
余裕 / 从容不迫 / composure
余計 / 更加 / abundantly
余韻 / 余韵 / lingering
作り方 / 做法 / recipe
作戦 / 行动 / military
併せる / 一共 / to join
併せる / 合计 / to join
併せる / 合起来 / to join
併せる / 总共 / to join
併せる / 核对 / to compare
併せる / 碰（头） / to cause
併せる / 见面 / to cause
併せる / 见（面） / to cause
使い / 会使（魔法等）的人 / messenger
使い / 派来的人 / familiar
使いこむ / 用惯 / to accustom
使い道 / 用途 / way
使う / 使唤 / to use (a person,
使う / 花 / to use (time,
使う / 费 / to use (time,
使用感 / 使用感受 / signs
例 / 例子 / instance
例 / 那个（大家知道的） / instance
例え / 比喻 / simile
例の / 那个 / said
促す / 促进 / to stimulate
俄 / 半吊子（粉丝） / bandwagon
保守 / 保守 / conservatism
信 / 信任 / trust
信用 / 信用 / credit
俺っち / 俺 / I
俺様 / 本大爷 / self-centered
個 / 个 / individual
個室 / 隔间 / (toilet)
倍 / （…）倍 / times
倍率 / 录取竞争率 / competitiveness
倍率 / 竞争率 / competitiveness
倒す / 打败 / to kill
倒れる / 倒闭 / to go
倒れる / 出局 / to be defeated
倒れる / 晕倒 / to be confined
借りる / 租 / to rent
借りを返す / 报仇 / to have
借り主 / 承租人 / tenant
偉い / 非常 / very
傍ら / 同时 / while
傑作 / 太好笑 / amusing
傘 / 灯罩 / something
備える / 做准备 / to prepare
備える / 具备 / to possess
備える / 准备 / to prepare
備える / 防备 / to prepare
傷 / 划痕 / chip
傷 / 污点 / stain
傷 / 瑕疵 / flaw
傷つく / 被划伤 / to get damaged
傷つける / 划伤 / to damage
傷つける / 弄伤 / to hurt
傷む / 变质 / to be injured
傷む / 坏 / to be injured
傾く / 衰落 / to go
僅か / 仅仅 / only
働き / 作用 / action
働き / 功能 / action
働き / 表现 / achievement
働く / 干（坏事） / to commit
働く / 灵验 / to function
儀 / 事 / matter
儘 / 保持…的状态 / condition
元 / …为基础 / base
元 / 以…为基础 / base
元 / 元（中国钱） / original
元 / 原来 / original
元 / 原样 / original
元 / 根据 / base
元 / 身边 / (somebody's)
元気 / 健康 / healthy
元気 / （身体）好 / healthy
元祖 / 元祖 / progenitor
兄さん / 大哥哥 / brother
兄さん / 小哥 / brother
兄ちゃん / 小伙子 / young
兄貴分 / 大哥 / (like)
先 / 以后 / the future
先 / 前方 / ahead
先 / 前面 / ahead
先 / 头 / head
先 / 对方 / the other party
先 / 将来 / the future
先 / 尖端 / point
先ず / 几乎肯定 / probably
先ず / 基本上 / more
先ず / 大概 / probably
先生 / 医生 / sensei
先立つ / 先于 / to precede
先鋭化 / 尖锐化 / intensification
光束 / 光束 / pencil
免じる / 免除 / to exempt
免ずる / 免除 / to exempt
入り / 上座率 / containing
入り浸る / 泡在 / to be immersed
入る / 到手 / to contain
入る / 到账 / to get
入る / 加入 / to join
入る / 参加 / to join
入る / 含有 / to contain
入る / 容纳 / to contain
入る / 开始 / to get
入る / 开着 / to get
入る / 得到 / to get
入る / 得（分） / to get
入る / 打开 / to get
入る / 收到 / to get
入る / 收到（信号） / to get
入る / 收录 / to get
入る / 有 / to have
入る / 有（安排） / to have
入る / 来 / to get
入る / 来（客人） / to get
入る / 装有 / to have
入れる / 交（给家里） / to pay (one's
入れる / 付 / to pay (one's
入れる / 加入 / to make
入れる / 发 / to send
入れる / 发（消息） / to send
入れる / 填上 / to accept
入れる / 得到 / to make
入れる / 得（分） / to pay (one's
入れる / 打 / to send
入れる / 打开 / to turn
入れる / 打开（开关） / to turn
入れる / 打（电话） / to send
入れる / 投 / to cast
入れる / 投进 / to cast
入れる / 投（票） / to cast
入れる / 沏（茶） / to make
入れる / 泡 / to make
入れる / 用（力） / to admit
入れる / 算进 / to admit
入れる / 能进 / to admit
入れる / 进 / to admit
入浴 / 洗澡 / to bathe
全く / 的确 / indeed
全然 / 完全 / wholly
全然 / 完全没 / wholly
八千代 / 八千代 / eight
公 / 公 / public
公式 / 公式 / formula
共 / 都 / both
共有 / 分享 / sharing (files,
共生 / 共生 / symbiosis
共食い / 自相残杀 / mutually
其処 / 就在那时 / then
其処 / 那一点 / then
其処 / 那（才是） / then
其奴 / 那人 / that
其奴 / 那（东西） / that
其方 / 你 / you
其方 / 你们 / you
其方 / 您 / you
其方 / 那位 / that (one)
其方 / 那边 / there
具 / 配料 / ingredients
具合 / 情况 / circumstance
具合 / 样子 / way
具足 / 甲胄 / (suit
内地 / 内地 / inland
内職 / 偷偷干别的 / (secretly)
内股 / 内八字 / (walking)
円 / 圆 / circle
円 / 圆圈 / circle
再生 / 播放 / playback
冒す / 侵袭 / to harm
写す / 拍 / to film
写す / 转移 / to film
冠 / 冠 / crown
冴える / 没精神 / to look
冴える / 精湛 / to master
冷え込む / 低迷 / to worsen
冷める / 冷却 / to cool off
冷める / 冷淡 / to be cold
冷める / 变冷淡 / to be cold
冷める / 消退 / to cool off
冷める / 醒 / to be cold
冷める / 醒来 / to be cold
冷や / 凉水 / cold
冷やかす / 只看不买 / to window-shop
冷やす / 冷敷 / to be frightened
冷や冷や / 提心吊胆 / nervous
凄い / 可怕的 / terrible
凄い / 好大的 / to a
凄い / 非常 / awfully
凌ぐ / 超过 / to surpass
凝 / 硬块 / lump
凝乎と / 一动不动 / fixedly
凡そ / 完全（不） / completely
処か / 别说…就连 / let
処分 / 处分 / dealing
処置 / 急救 / medical
処置 / 治疗 / medical
凭れる / 胀 / to lie
出 / …地 / attending
出 / 以 / amount
出 / 出身 / origins
出 / 即使…也 / amount
出 / 因为 / amount
出す / …起来 / to put
出す / 交 / to submit
出す / 产生 / to produce
出す / 使出 / to produce
出す / 做出（结果） / to put
出す / 出 / to produce
出す / 出版 / to publish
出す / 出（钱） / to produce
出す / 发 / to send
出す / 发出 / to produce
出す / 发出（声音） / to produce
出す / 发布 / to publish
出す / 发行 / to publish
出す / 回（信） / to submit
出す / 失火 / to produce
出す / 寄 / to send
出す / 开 / to produce
出す / 开出 / to produce
出す / 开始 / to begin
出す / 开（药） / to produce
出す / 开（车） / to produce
出す / 得出 / to produce
出す / 打（转向灯） / to submit
出す / 扔 / to serve
出す / 招待 / to serve
出す / 挂出 / to produce
出す / 推出 / to publish
出す / 提交 / to submit
出す / 提出 / to submit
出す / 提到 / to submit
出す / 放长 / to put
出す / 放（水） / to put
出す / 派 / to send
出す / 派上场 / to send
出す / 派出（车船） / to send
出す / 流出 / to produce
出す / 登 / to publish
出す / 端上 / to serve
出す / 端出 / to serve
出す / 给出 / to produce
出す / 说出 / to produce
出す / 送去 / to send
出す / 长出 / to produce
出す / 露出 / to put
出す / 露馬脚 / to put
出はな / 刚开始 / outset
出る / 上 / to attend
出る / 上市 / to appear (in
出る / 上（垒） / to attend
出る / 上（节目） / to attend
出る / 下来 / to come to
出る / 下来（结果、许可） / to come to
出る / 下达 / to appear (in
出る / 产生 / to come to
出る / 伸出来 / to be given
出る / 冒出 / to move
出る / 出发 / to leave (on
出る / 出来 / to appear
出る / 出没 / to come to
出る / 出演 / to appear
出る / 出版 / to appear (in
出る / 出现 / to appear
出る / 出示（牌） / to appear
出る / 出（题） / to come to
出る / 创出 / to come to
出る / 到（某处） / to come to
出る / 参加 / to attend
出る / 发 / to break
出る / 发作 / to break
出る / 发出 / to leave (on
出る / 发出（声音） / to leave (on
出る / 发售 / to sell
出る / 发布 / to appear (in
出る / 发放 / to be given
出る / 应（门） / to answer
出る / 开 / to break
出る / 开了 / to break
出る / 开出 / to break
出る / 快 / to pick
出る / 打 / to break
出る / 打出 / to come to
出る / 批下来 / to be given
出る / 找到 / to appear
出る / 接 / to answer
出る / 接听 / to answer
出る / 接（电话） / to answer
出る / 推出 / to appear (in
出る / 显现 / to appear
出る / 来到 / to come to
出る / 步入 / to attend
出る / 毕业 / to graduate
出る / 泡出味 / to come to
出る / 流 / to flow
出る / 流出 / to flow
出る / 流出来 / to flow
出る / 突出 / to stick
出る / 站出来 / to appear
出る / 端上来 / to come to
出る / 起 / to appear
出る / 起（风） / to appear
出る / 进入状态 / to attend
出る / 露出 / to appear
出る / 露出来 / to come to
出入り / 出入 / income
出回る / 流通 / to circulate
出場 / 参加 / participation
出場 / 参加（比赛） / participation
出所 / 出狱 / release
出来 / 成果 / grades
出来 / 成色 / quality
出来ばえ / 成品质量 / workmanship
出来る / 做好 / to be ready
出来る / 制成 / to grow
出来る / 好上了 / to be good
出来る / 完成 / to be ready
出来る / 建成 / to grow
出来る / 形成 / to grow
出来る / 懂事 / to grow
出来る / 起 / to grow
出来る / 长出 / to grow
出来上がる / 喝醉 / to be very
出産祝い / 生子贺礼 / gift
出番 / 上场 / one's turn on
出番 / 出场 / one's turn on
出直す / 重新再来 / to call
出足 / 开头 / start
出頭 / 投案 / surrender
出題 / 出题 / setting a theme
分 / 照这样下去 / degree
分かれる / 分开 / to separate
分かれる / 分手 / to separate
分ける / 决定 / to call
分ける / 分享 / to share
切らす / 松懈 / to be out of (e.g.
切らす / 气喘 / to be out of (e.g.
切り / …以后就（再没） / since
切り / 只 / only
切り取り / 剪下 / cutting (for
切り張り / 剪贴 / cut and
切り詰める / 节省 / to cut down
切る / 低于 / to set
切る / 关 / to turn
切る / 关掉 / to terminate
切る / 刷（卡） / to shuffle
切る / 带头 / to turn
切る / 开始 / to start
切る / 开（单据） / to open
切る / 开（罚单） / to open
切る / 打 / to open
切る / 挂断 / to terminate
切る / 断绝 / to sever
切る / 断绝（关系） / to sever
切る / 沥干 / to shake
切る / 洗 / to shuffle
切る / 穿 / to cross
切る / 翘掉 / to act
切る / 规定 / to set
切る / 解雇 / to dismiss
切る / 限定 / to set
切れ / 敏捷 / agility
切れる / …得完 / to be short
切れる / 决口 / to break
切れる / 到期 / to expire
切れる / 发火 / to get
切れる / 坏了 / to be broken
切れる / 失效 / to get
切れる / 头脑敏锐 / to be sharp-minded
切れる / 没了 / to wear off
切れる / 没电 / to wear off
切れる / 用完 / to run out (of
切れる / 精明 / to be sharp-minded
切れる / 耗尽 / to run out (of
切れる / 能干 / to wear off
切れる / 过期 / to expire
切れる / 锋利 / to cut
切れる / （…不）完 / to be short
切実 / 迫切 / pressing
切返す / 反击 / to strike
切返す / 来回打方向盘 / to cut
刑事 / 刑事（案件、责任） / criminal
初め / 以…为首 / first
初乗り / 起步价 / base-fare
初回 / 第一局 / first
別 / 分开 / separate
別 / 另一回事 / separate
別 / 另付 / separate
別 / 另外 / separate
別 / 另算 / separate
別 / 按…分 / separate
別 / 按…分类 / classified
別に / 分开 / separately
別に / 另外 / separately
別に / 按…分别 / separately
別れる / 离婚 / to separate
利かせる / 使发挥作用 / to use
利く / 可以用 / to be possible
利く / 味道足 / to taste
利く / 够味 / to taste
利く / 能活动 / to be possible
利く / 能用 / to be possible
利く / 能硬撑 / to be possible
利く / 行得通 / to work
利益 / 利益 / benefit
利益 / 好处 / benefit
制する / 控制 / to control
制作 / 制作 / production
刺さる / 触动 / to resonate
刺す / 刺痛 / to sting
刺す / 叮 / to sting
刺す / 撑 / to pole
刺す / 蜇 / to sting
刻む / 刻 / to carve
刻む / 打（拍子） / to tick
刻む / 铭刻 / to etch
刻む / 铭记 / to etch
削る / 删掉 / to delete
削る / 削减 / to cut
削る / 缩减 / to cut
前向き / 积极 / forward-looking
前夜 / 前夜 / night
前庭 / 前庭 / vestibule
前後 / 左右 / around
前提 / 前提 / premise
前文 / 前言 / preamble
前触れ / 前兆 / herald
前駆 / 前驱 / harbinger
剣戟 / 刀剑 / fighting
割く / 抽出 / to spare
割ぽう / 日本料理店 / (Japanese)
割り / 划算 / assignment
割り / 合算 / assignment
割り切る / 除尽 / to divide
割り込む / 跌破 / to fall
割る / 劈开 / to cut
割る / 打破 / to break
割る / 打碎 / to break
割る / 稀释 / to dilute
割る / 越过 / to step
割る / 跌破 / to fall
割る / 进（球） / to step
割れる / 分散 / to be divided
割れる / 分歧 / to be divided
割れる / 分裂 / to be divided
割れる / 失真 / to be distorted
割れる / 暴露 / to come
割れる / 裂 / to split
割れる / 裂开 / to split
割れる / 裂开似地痛 / to split
割れる / （身份）查明 / to go
創る / 写 / to draw
創る / 创造 / to create
創る / 制定 / to draw
創る / 办 / to coin
創る / 成立 / to coin
創る / 排成 / to form
創る / 热身投球 / to prepare
創る / 生 / to raise
創る / 种 / to raise
創る / 酿 / to prepare
創る / 锻炼 / to raise
力 / 帮助 / support
力 / 能力 / capability
加える / 施加 / to inflict
加わる / 加入 / to join
加減 / 调整 / adjustment
加減 / 身体状况 / (health)
加減 / 身体（情况） / (health)
助ける / 帮助 / to help
助ける / 救命 / to help
助け舟 / 援手 / friend
助動詞 / 助动词 / auxiliary
動かす / 操作 / to operate
動かす / 调动 / to mobilize
動き / 动向 / trend
動き / 走势 / trend
動く / 动摇 / to change
動く / 变动 / to change
動く / 局势变化 / to change
動く / 走 / to operate
動く / 运行 / to operate
動く / 运转 / to operate
動く / （心）动摇 / to change
勘定 / 结账 / bill
勘所 / 要点 / vital
勝ち越し / 领先 / taking
勝手 / 情况 / financial
勝手 / 用法（陌生、不同） / kitchen
勝手 / 自动 / unauthorised
勝手 / 随便 / convenience
勝負 / 较量 / match
募る / 募集 / to invite
募る / 招募 / to invite
勢い / 势头 / impetus
勤める / 担任 / to serve (as)
勿体ない / 配不上 / too
匂い / 味道 / aura
包む / 笼罩 / to conceal
包む / 被笼罩 / to conceal
匹 / 条（鱼、虫、蛇） / counter for rolls
区 / 区 / district
区域 / 区域 / area
区間 / 区间 / interval
十戒 / 十戒 / Ten
千秋楽 / 最后一天（演出、相扑） / final
半ば / 几乎 / mostly
卑しい / 嘴馋 / greedy
卑怯 / 卑鄙 / unfair
卒業 / 告别 / moving
卒業 / 离开（组合、节目） / moving
卒業 / 退出 / moving
卒業 / 退团 / moving
単位 / 学分 / credit
博士 / 博士 / doctor
印 / 表示 / token
印 / 证明 / evidence
危うく / 差点 / almost
危ない / 好险 / in
即応 / 即时应对 / (immediate)
厄介 / 受照顾 / care
原始 / 原始 / primeval
厭らしい / 下流 / lewd
厭味 / 挖苦 / cutting
厳しい / 困难 / hard
厳しい / 拮据 / hard
去る / 刚过去的 / to pass
去る / 过去 / to pass
参る / 认输 / to be defeated
又 / 也 / also
又 / 另外 / and
又 / 同样 / also
又 / 此外 / and
及ぶ / 比得上 / to compare
反する / 违反 / to act
反対 / 反了 / reverse
反対 / 反过来 / reverse
反対 / 相反 / reverse
反発 / 反弹 / rebounding
収まる / 平息 / to be settled
収める / 交付 / to finish
収める / 取得 / to achieve
収容 / 容纳 / seating
収穫 / 成果 / fruits
収録 / 录制 / recording
収録 / 收录 / recording
取っつく / 着手 / to approach
取っ付き / 最初 / first
取りあう / 争夺 / to scramble
取りあう / 理睬 / to pay
取りあえず / 暂且 / for
取りつける / 取得 / to get
取り上げる / 夺走 / to take away
取り上げる / 报道 / to adopt
取り上げる / 提出来讨论 / to adopt
取り上げる / 提出讨论 / to adopt
取り上げる / 没收 / to take away
取り入れる / 采用 / to adopt
取り押さえる / 制伏 / to hold
取り替える / 更换 / to replace
取り次ぐ / 转接 / to announce
取り次ぐ / 转达 / to convey
取り繕う / 掩饰 / to smooth
取り込む / 导入 / to capture
取り違え / 弄错 / misunderstanding
取る / 休息 / to pick (e.g.
取る / 保持 / to secure
取る / 做 / to record
取る / 偷 / to take away
取る / 占 / to take up
取る / 卸 / to remove
取る / 去掉 / to remove
取る / 去除 / to remove
取る / 取得 / to take (e.g. a joke)
取る / 叫 / to order
取る / 吃 / to eat
取る / 备份 / to secure
取る / 夺走 / to take away
取る / 录用 / to record
取る / 得 / to get
取る / 把 / to take (e.g. a joke)
取る / 抢 / to take away
取る / 抽 / to take up
取る / 抽出 / to take up
取る / 拉 / to compete
取る / 招 / to take (e.g. a wife)
取る / 招收 / to take (e.g. a wife)
取る / 拿下 / to take (e.g. a wife)
取る / 拿到 / to get
取る / 捕 / to pick (e.g.
取る / 捞到 / to pick (e.g.
取る / 掌握 / to take (e.g. a joke)
取る / 摄取 / to eat
取る / 摔（相扑） / to compete
取る / 摘下 / to pick (e.g.
取る / 收 / to charge
取る / 收取 / to charge
取る / 收（钱） / to charge
取る / 消除 / to remove
取る / 点 / to order
取る / 点（名） / to order
取る / 熬 / to pick (e.g.
取る / 理解 / to take (e.g. a joke)
取る / 签下 / to order
取る / 花（时间、地方） / to take up
取る / 获得 / to get
取る / 订 / to subscribe
取る / 讨好 / to charge
取る / 记 / to record
取る / 记（笔记） / to record
取る / 请（假） / to pick (e.g.
取る / 负 / to charge
取る / 采取 / to adopt
取る / 采集 / to pick (e.g.
取る / 除去 / to remove
取る / 预约 / to order
取る / 预订 / to order
取れる / 取得 / to be attained
取れる / 得到证实 / to be obtainable
取れる / 拿到 / to be interpreted
取れる / 拿到（分） / to be interpreted
取れる / 消掉 / to disappear
取材 / 采访 / interview
取違える / 弄错 / to misunderstand
受ける / 上 / to catch
受ける / 上（课） / to catch
受ける / 参加 / to undergo
受ける / 参加（考试） / to undergo
受ける / 受欢迎 / to be well-received
受ける / 好笑 / to find
受ける / 应聘 / to undergo
受ける / 接下 / to undergo
受ける / 接住 / to catch
受ける / 接受 / to undergo
受ける / 接受（治疗、检查等） / to undergo
受ける / 获得 / to obtain
受ける / 迎着 / to be struck
受ける / 遭受 / to sustain
受け取る / 理解 / to take
受け合う / 保证 / to assure
受け止める / 接受 / to react
受け止める / 看待 / to react
受け身 / 被动 / the passive
口 / 口味 / taste
口 / 口子 / opening
口 / 开口 / opening
口 / 说话 / speaking
口がうるさい / 爱唠叨 / nagging
口づて / 口耳相传 / oral tradition
口にする / 说出 / to speak
口に乗る / 上当 / to be taken
口の端 / 嘴角 / corner
口上 / 开场白 / prologue
口伝え / 口耳相传 / oral tradition
口先 / 嘴上 / lips
口説く / 追求 / to seduce
口金 / 灯头 / socket
古い / 不新鲜 / stale
古い / 过时 / old-fashioned
句読 / 句读 / punctuation
叩き台 / 草案 / springboard
叩き台 / 讨论用的草案 / springboard
叩く / 倾囊拿出 / to use
叩く / 抨击 / to abuse
叩く / 花光 / to use
叩く / 说 / to brag
只 / 不过 / only
只 / 但是 / but
只 / 免费 / free
只 / 只 / only
只 / 只是 / only
只 / 白白 / only
只 / 轻易（不会了事） / only
召す / 上年纪 / to catch
召す / 感冒 / to catch
召す / 穿 / to put
可燃性 / 可燃性 / combustible
台 / …多 / level
台 / 辆 / counter
台 / （数目）…多 / level
右傾 / 右倾 / turning
右手 / 右边 / right-hand
叶う / 敌得过 / to match
叶う / 符合 / to suit
叶える / 实现 / to fulfill
司会 / 主持 / chairman
司会 / 主持人 / chairman
合 / 合 / conjunction
合う / 互相 / to do
合う / 合口味 / to fit
合う / 合身 / to fit
合う / 合适 / to fit
合う / 对 / to fit
合う / 对得上 / to fit
合う / 相配 / to fit
合う / 符合 / to fit
合う / 适应 / to fit
合わす / 合在一起 / to join
吊る / 引（怪） / to pucker
同士打 / 自相残杀 / internecine
同大 / 该大学 / the
同志 / 同志 / comrade
同期 / 同一年进公司的同事 / same year
同期 / 同步 / synchronization
同軸 / 同轴 / coaxial
名 / 名 / noun
名 / 名声 / fame
名 / 有名 / fame
吐く / 呼出 / to emit
吐く / 招供 / to confess
吐く / 说 / to give
吐く / 说出 / to emit
向かう / 前往 / to go
向かう / 正在赶去 / to go
向かう / 赶过去 / to go
向き / 适合… / suited
向き合う / 面对 / to confront
向く / 适合 / to be suited
向く / 面向 / to face
向こう / 今后 / future
向こう / 那边 / over
向こう / （国外等）那边 / over
否 / 不客气 / you're
否 / 哎呀 / well
否 / 家 / you're
否 / 没什么 / you're
否 / （感叹） / you're
否む / 否定 / to deny
吸い上げる / 听取 / to take
吸引 / 吸引 / attraction
吹き込み / 录音 / recording
吹き込む / 录（音） / to record
吹き込む / 灌输 / to inspire
吹く / 冒出 / to emit
吹く / 发芽 / to sprout
吹く / 喷 / to emit
吹く / 喷出 / to emit
吹く / 笑喷 / to emit
吾輩 / 吾辈 / we
呆け / 老年痴呆 / dotage
告げる / 表白 / to indicate
周り / 周围 / surroundings
周囲 / 周长 / circumference
周年 / 周年 / n-th
呪法 / 咒术 / magic
味 / 情趣 / charm
味 / 韵味 / charm
味わう / 体会 / to experience
味噌 / 妙处 / key
味方 / 同伴 / taking
味方 / 支持 / taking
味方 / 站在…一边 / taking
味方 / 自己人 / taking
呼び掛ける / 呼吁 / to appeal
呼び起こす / 唤起 / to call
呼ぶ / 引起 / to summon
呼ぶ / 邀请 / to invite
呼応 / 呼应 / agreement
命 / 最重要的 / most
和尚 / 和尚 / monk
和英 / 日英词典 / Japanese-English dictionary
咬む / 嚼 / to chew
咬む / 说话卡壳 / to fumble
咬む / 说错 / to convince
哀れ / 可怜 / pitiable
品 / 品位 / article
品 / 商品 / counter
品 / 物品 / article
品種 / 品种 / breed
唱える / 提出 / to advocate
唸る / 低吼 / to roar
唸る / 轰鸣 / to roar
商売人 / 生意人 / woman
問う / 被追究 / to blame
問う / 追究 / to blame
善哉 / 年糕红豆汤 / zenzai
喫す / 遭受 / to suffer
喫する / 遭受 / to suffer
営む / 举行 / to hold
営業 / 销售 / sales
嗜み / 修养 / knowledge,
嘘 / 真的假的 / no
器 / 才干 / ability
器物 / 器物 / utensil
噺 / 故事 / tale
嚆矢 / 开端 / start
囁く / 传闻 / to rumor
四つ角 / 十字路口 / crossroads
回 / 局 / inning
回 / 局（棒球） / inning
回 / 次 / a
回 / 集 / episode
回 / （连载的）一回 / inning
回す / 传 / to pass
回す / 传给 / to pass
回す / 传递 / to pass
回す / 传阅 / to pass
回す / 安排 / to pass
回す / 开动 / to turn on
回す / 抽 / to turn on
回す / 拍摄 / to move
回す / 拨作 / to dial
回す / 挪到 / to put (an
回す / 挪用 / to invest
回す / 推到 / to put (an
回す / 推迟 / to put
回す / 洗（衣服） / to turn on
回す / 派 / to move
回す / 调去 / to move
回す / 调用 / to move
回す / 转给 / to pass
回り / 周围 / round
回復 / 康复 / recovery (from
回文 / 回文（正反读都一样） / palindrome
回生 / …年级 / university
団塊 / 婴儿潮一代 / baby
困る / 有困难 / to be badly
囲み / 包围 / siege
固まる / 确定 / to become
固まる / 聚在一起 / to gather
固める / 下定 / to make secure
固める / 守住 / to hold
固める / 打牢 / to tie
固める / 收集齐全 / to put
固める / 确定 / to make secure
国 / 家乡 / home
国 / 故乡 / home
国 / 老家 / home
国会 / 国会 / legislative assembly
国体 / 全国运动会 / National
国民党 / 国民党 / Guomindang
土俵際 / 紧要关头 / verge
土地 / 地方 / locality
圧しころす / 压抑 / to stifle (a
圧迫 / 压迫 / oppression
在り / 可以接受 / alright
在る / 有 / to have
地下 / 地下 / underground
地元 / 当地 / local
地元 / 本地 / local
地盤 / 地基 / foundation
地肌 / 皮肤本来面貌 / one's
地雷 / 碰不得的 / topic
坊主 / 一条没钓到 / not
坊主 / 光头 / close-cropped
坊主 / 剃光头 / close-cropped
坊主 / 小家伙 / boy
坊主 / 平头 / close-cropped
垂らす / 垂下 / to suspend
垂れる / 流下来 / to drip
垂れ流し / 随意排放 / discharge
垂涎 / 垂涎 / watering
型 / 套路 / kata
型 / 招式 / form
型 / 模具 / mold
型 / 模子 / mold
型 / （武术、艺术的）套路 / type
垢 / 账号 / account
埋まる / 住满 / to be filled (e.g.
埋まる / 占满 / to be filled (e.g.
埋まる / 坐满 / to be filled (e.g.
埋まる / 填平 / to be filled (e.g.
埋まる / 满 / to be filled (e.g.
埋まる / 满了 / to be filled (e.g.
埋める / 占满 / to fill
埋める / 坐满 / to plug
埋める / 填 / to fill
埋める / 填补 / to plug
埋める / 挤满 / to fill
埋める / 补 / to fill
執拗い / 油腻 / too
基質 / 基质 / matrix
堂 / 堂 / hall
堪える / 经得起 / to support
堪忍 / 饶恕 / forgiveness
堪能 / 尽情享受 / enjoying
報い / 报应 / punishment
場 / 场合 / occasion
場 / 场面 / scene
場 / 当场 / scene
場 / 现场 / scene
場所 / 空间 / room
塊 / 化身 / embodiment
塗り替える / 刷新 / to break
塞がる / 占满 / to be occupied
塞ぐ / 堵上 / to stand
塞ぐ / 挡住 / to stand
塞ぐ / 郁闷 / to feel
填まる / 沉迷 / to be addicted
填まる / 符合 / to be fit for
填まる / 落入 / to fall
境 / 转折点 / turning
墨付き / 权威认可 / (the)
壁 / 障碍 / barrier
壊す / 破坏 / to wreck
壊れる / 告吹 / to fall
声 / 叫一声 / voice
声 / 叫声 / singing
声 / 意见 / voice
声 / 打招呼 / voice
声がする / 有声音 / to hear
売り / 卖点 / selling point
売れる / 出名 / to be well
売れる / 走红 / to be well
壷 / 穴位 / acupuncture
変わり / 特别 / something
変わる / 与众不同 / to be different
変態 / 变态 / sexual
外 / …地 / other
外 / 和 / other
外 / 外人 / other
外 / （称、当）作 / other
外す / 排除 / to drop
外す / 没打中 / to drop
外す / 没投进 / to drop
外す / 离开 / to leave
外す / 离开一下 / to leave
外す / 离开（座位） / to leave
外す / 除名 / to drop
外れ / 不准 / miss
外れ / 没中 / miss
外れ / 落空 / miss
外れる / 不准 / to miss
外れる / 偏离 / to miss
外れる / 出错 / to miss
外れる / 没中 / to miss
外れる / 没抽中 / to miss
外れる / 没猜中 / to miss
外れる / 落空 / to miss
外れる / 被排除在外 / to be removed
外来 / 门诊 / outpatient
外道 / 畜生 / demon
外野 / 外野 / outfielder
外野 / 局外人 / third
外面 / 对外的态度 / outside
多く / 大多数 / majority
多く / 大部分 / majority
多らか / 豁达 / big
多数 / 多数 / majority
多用 / 经常使用 / frequent
大きい / 高 / loud
大きくなる / 变大 / to become big
大きに / 谢谢 / thanks
大ばか / 大笨蛋 / big
大事 / 大事 / serious matter
大会 / 比赛 / tournament
大体 / 本来就 / in
大体 / 说到底 / in
大切 / 宝贵 / beloved
大切 / 爱惜 / beloved
大切 / 珍惜 / beloved
大口 / 大额 / large
大変 / 糟糕 / serious
大変 / 辛苦 / difficult
大将 / 老板（店家） / old
大層 / 夸张 / exaggerated
大抵 / 大部分 / most
大方 / 大概 / probably
大概 / 大概 / probably
大物 / 大鱼 / big game
大略 / 大略 / outline
大綱 / 大纲 / outline
大股 / 大步 / long
天帝 / 天帝 / God
天然 / 天然 / natural
天辺 / 半夜十二点 / twelve
太い / 低沉 / deep
太刀打ち / 较量 / competing
太虚 / 太虚 / taixu
太鼓判 / 保证 / seal
太鼓持 / 拍马屁的人 / flatterer
失せる / 滚开 / to go
失礼 / 借过 / excuse
失礼 / 先走了 / excuse
失礼 / 告辞 / excuse
失礼 / 请问 / excuse
失速 / 势头减弱 / downturn
奇麗 / 完全 / completely
奇麗 / 干净 / clean
奈落の底 / 无底深渊 / abyss
奢り / 请客 / treat
女 / 女朋友 / female lover
女 / 情妇 / female lover
女臭い / 女人气的 / womanly
奴 / 东西 / thing
奴 / 人 / he
奴 / 他 / he
奴 / （那种）东西 / thing
好き / 随便 / the
好き / 随意 / the
好意 / 喜欢 / goodwill
好材料 / 利好因素 / positive
如何して / 为什么 / why
妻 / （垫底的）配菜 / garnish
姉さん / 美女 / ma'am
始める / 开 / to start up
姑息 / 权宜 / makeshift
姿 / 打扮 / appearance
姿 / 样子 / appearance
姿 / 状态 / state
姿 / 面貌 / appearance
姿勢 / 态度 / attitude
威勢 / 气势 / spirits
威圧 / 威吓 / to overpower
娘 / 姑娘 / girl
婆さん / 老太婆 / old
婆や / 奶妈 / wet
婦女子 / 妇女儿童 / woman
婿 / 女婿 / (one's)
嫁 / 媳妇 / (one's)
嫌い / 倾向 / tendency
嬢 / 小姐 / Miss
嬲る / 玩弄 / to play
子 / 幼崽 / young
子守 / 看孩子 / child-minding
字体 / 字体 / type
字面 / 字面 / literal
学年 / 年级 / year
学部 / 本科 / undergraduate
守り / 守护 / protecting
守り / 防守 / protecting
守る / 保守（秘密） / to keep
守る / 保持 / to keep
守る / 遵守 / to keep
安直 / 简单省事 / easy
宗旨 / 宗派 / (religious)
定め / 命运 / destiny
定める / 规定 / to establish
定期 / 定期 / regular
定着 / 扎根 / becoming
定石 / 定式 / joseki
宛 / 指望 / expectations
実り / 收成 / crop
実入り / 收入 / income
実演 / 实际表演 / stage
実質 / 实际上 / real
実際 / 真的 / bhutakoti
実際 / 说真的 / bhutakoti
客 / 乘客 / customer
客 / 观众 / customer
客 / 顾客 / customer
客席 / 观众席 / audience
室 / 室 / scabbard
家 / 家人 / family
家 / 家庭 / family
家 / 家族 / family
家 / 家里 / one's
家 / 我家 / one's
家中 / 满屋子 / all over
家督 / 家业 / family
宿題 / 待解决的课题 / pending
宿題 / 待解决的问题 / pending
宿題 / 遗留课题 / pending
寄せる / 寄予 / to deliver
寄せる / 寄托 / to deliver
寄せる / 寄来 / to deliver
寄せる / 捐来 / to deliver
寄せる / 靠 / to rely
寄せ書き / 集体签名留言 / collection
寄り道 / 绕道 / going
寄る / 顺便去 / to stop
寄越す / 交出来 / to hand
密室 / 密室 / secret
寒天 / 琼脂 / agar-agar
寒露 / 寒露 / "cold
寝る / 上床 / to go
寝る / 卧床 / to go
寝る / 躺下 / to go
寝起き / 刚睡醒 / waking
察す / 体谅 / to sympathize
寥々 / 寥寥 / few
対 / 一对 / versus
対 / 比 / to (e.g.
対応 / 处理 / dealing
対応 / 支持 / compatibility
対極 / 对立面 / other
対等 / 对等 / equivalent
封殺 / 封杀 / force-out
封鎖 / 冻结 / freezing
専用 / 专用 / dedicated
導師 / 导师 / religious
小さい / 小气 / unimportant
小僧 / 小和尚 / young Buddhist
小口 / 小额 / small
小道具 / 小道具 / (stage)
少し / 一会儿 / little while
尚 / 另外 / furthermore
尚 / 更 / more
就く / 了结 / to study
就く / 亮起 / to start
就く / 拉开 / to start
就く / 点着 / to start
尺 / 时长 / length
尺度 / 尺度 / (measuring)
尻が軽い / 轻浮 / careless
尻をあげる / 起身 / to leave
尻軽 / 轻浮 / rash
局 / 台（电视、电台） / office
局 / 电视台 / office
局 / 盘 / game
局 / 邮局 / office
局面 / 局面 / aspect
居る / 保持 / to stay
居る / 有 / to be ...-ing
屈折 / 折射 / refraction
届ける / 上报 / to report
届ける / 报告 / to report
届ける / 申报 / to report
屋台骨 / 支柱 / mainstay
屑 / 人渣 / scum
展開 / 拓展 / expansion
展開 / 部署 / expansion
履く / 附带 / to affix
履歴 / 记录 / log
山 / 一堆 / heap
山 / 关键 / climax
山 / 成堆 / heap
山 / 案子 / criminal
山 / 高潮 / climax
山師 / 骗子 / adventurer
山鳥 / 山鸟 / mountain
岳 / 山岳 / mountain
峠 / 关键时刻 / peak (e.g.
峠を越える / 渡过难关 / to cross
峠を越す / 渡过难关 / to cross
島 / 地盘 / one's
島根 / 岛根 / island
崩す / 失去（平衡） / to disturb
崩す / 弄垮 / to break
崩す / 打乱 / to disturb
崩す / 换成零钱 / to break
崩す / 搞坏 / to break
崩す / 改变 / to break
崩す / 绽开笑容 / to break into
崩れる / 变坏 / to turn
崩れる / 变坏（天气） / to turn
崩れる / 变差 / to turn
崩れる / 失去 / to get
崩れる / 弄乱 / to break
崩れる / 散开 / to get
崩れる / 散架 / to get
崩れる / 能换成零钱 / to break money
崩れる / 走样 / to get
嵌める / 陷害 / to entrap
工作 / 暗中活动 / work
左右 / 影响 / (asserting)
左手 / 左边 / left-hand
左打ち / 左打 / hitting to
巨峰 / 巨峰葡萄 / kyoho
巫女 / 巫女 / medium
差し上げる / 高举 / to lift
差し控える / 避免 / to refrain
差し込む / 照进来 / to flow
差す / 佩带 / to wear
差す / 加 / to pour
差す / 加（水） / to pour
差す / 感到 / to be felt
差す / 插 / to insert
差す / 泛出 / to be felt
差す / 滴 / to put on
差す / 照进来 / to light
巻く / 包 / to outflank
布陣 / 阵容 / lineup
席 / 场合 / location
帯 / 腰带 / band
帰る / 回家 / to get
常住 / 常住 / permanent
常務 / 常务董事 / routine
年 / 年龄 / age
年頃 / 青春期 / marriageable
幸い / 幸好 / luckily
幼い / 幼稚 / childish
幼稚 / 幼稚 / childish
幾つ / 几岁 / how old?
幾ら / 再怎么 / however
幾分か / 多少有些 / somewhat
幾日 / 几天 / what
幾重にも / 一层层地 / several
広げる / 打开 / to unfold
序で / 序 / order
底をつく / 见底 / to hit
度数 / 度数 / degree
延びる / 伸过来 / to stretch out
延びる / 坨了 / to lose
延びる / 延后 / to be postponed
延びる / 挺直 / to straighten
延びる / 推迟 / to be postponed
延びる / （白天）变长 / to be prolonged
延べ / 总计 / total
廻る / 四处走访 / to visit
廻る / 走访 / to visit
廻る / 过 / to pass
廻る / 过了 / to pass
廻る / 过（几点） / to pass
廻る / 逛 / to visit
弁える / 懂得 / to know
式 / …型 / style
式 / …式 / style
式 / 仪式 / ceremony
式 / 婚礼 / ceremony
式 / 算式 / style
引きつり / 抽搐 / spasm
引き上げ / 提高 / raising
引き上げる / 打捞 / to withdraw
引き上げる / 拉上来 / to withdraw
引き上げる / 提高 / to increase
引き上げる / 撤回 / to withdraw
引き上げる / 撤离 / to withdraw
引き伸ばす / 拖延 / to delay
引き伸ばす / 放大 / to enlarge
引き出す / 激发 / to bring out
引き分ける / 打平 / to draw
引き合い / 询购 / inquiry
引き立つ / 显得更好看 / to look
引き起こす / 扶起来 / to pull
引き金 / 导火线 / trigger (for
引く / 举 / to hold
引く / 减 / to subtract
引く / 减去 / to subtract
引く / 划 / to draw (a line,
引く / 反感 / to draw back
引く / 后退 / to draw back
引く / 吓退 / to recede
引く / 吸引 / to draw
引く / 弹 / to play
引く / 感冒 / to catch
引く / 感冒（風邪を引く） / to catch
引く / 扣 / to subtract
引く / 扣掉 / to subtract
引く / 扣除 / to subtract
引く / 抹 / to apply
引く / 抽 / to draw (a card,
引く / 抽到 / to draw (a card,
引く / 接通 / to lay
引く / 撤退 / to draw back
引く / 收 / to haul
引く / 收（刀、兵） / to haul
引く / 散去 / to subtract
引く / 查 / to look
引く / 查（词典） / to look
引く / 消退 / to lessen
引く / 消退（热、痛、水） / to lay
引く / 牵 / to draw back
引く / 画 / to draw (a line,
引く / 画（线） / to draw (a line,
引く / 继承 / to be descend
引く / 退 / to lessen
引く / 退出 / to resign
引く / 退去 / to lay
引っかかる / 上当 / to fall
引っかかる / 觉得不对劲 / to be on
引っかかる / 让人在意 / to be on
引っかけ / 圈套 / snare
引っかけ / 陷阱（题） / snare
引っくり返す / 反转 / to overturn
引っくり返す / 推翻 / to overturn
引っくり返す / 翻倒 / to overturn
引っ張る / 带领 / to lead
引っ掛ける / 挂住 / to hook
引っ掛ける / 溅 / to splash
引出し / 知识储备 / variety
弛む / 松懈 / to slack off
弦 / 琴弦 / string
張る / 发紧 / to stretch
張る / 发胀 / to fill
張る / 拉紧 / to stretch
張る / 搭 / to stretch
張る / 放大（声音） / to stick out
張る / 放满 / to stick out
張る / 监视 / to keep
張る / 紧张 / to stretch
張る / 紧绷 / to stretch
張る / 结 / to form
張る / 胀 / to fill
張る / 蹲守 / to keep
張る / 铺 / to stretch
強い / 擅长 / good
強い / 猛烈 / intense
強い / 耐 / being
強盗 / 抢劫 / robbery
弾く / 排斥 / to repel
弾み / 一瞬间 / moment
弾み / 势头 / momentum
弾む / 急促 / to breathe
当たり / 每 / per
当たり / 每（一人、一次等） / per
当たり / 猜对了 / guess
当たり / 选对 / situation
当たる / 中奖 / to be selected
当たる / 中毒 / to be a relative
当たる / 中（奖） / to be selected
当たる / 从事 / to undertake
当たる / 准 / to be right
当たる / 吃坏肚子 / to be stricken
当たる / 对上 / to touch
当たる / 对待 / to treat
当たる / 成功 / to be successful
当たる / 手感好 / to feel (something)
当たる / 打听 / to be successful
当たる / 抽中 / to be selected
当たる / 撒气 / to feel (something)
当たる / 是（亲属） / to feel (something)
当たる / 晒到 / to face
当たる / 正好是 / to be right
当たる / 猜中 / to be right
当たる / 相当于 / to be equivalent
当たる / 碰 / to touch
当たる / 被点名 / to be called
当たる / 走访调查 / to be a relative
当たる / （拿人）出气 / to feel (something)
当て / 下酒菜 / snack
当て / 依靠 / something
当て / 指望 / expectations
当てる / 抽中 / to make
当てる / 敷 / to apply
当てる / 晒 / to expose
当てる / 点名 / to allot
当てる / 猜中 / to guess
当てる / 被点名 / to allot
当てる / 配音 / to allot
当初 / 当初 / at
当山 / 本寺 / this temple
当社 / 本公司 / (this) company
当選 / 抽中 / winning
形 / 容貌 / visage
彩る / 点缀 / to decorate
彫る / 纹（身） / to tattoo
影 / 踪影 / trace
彼 / 男朋友 / boyfriend
彼女 / 女朋友 / girlfriend
彼方 / 那位 / that (one)
彼此 / 差不多 / around
征伐 / 讨伐 / chastisement
待ち受け / 桌面壁纸 / standby
待合 / 等候 / waiting
待望 / 期待已久 / long-awaited
後 / 以后 / after
後 / 以后再 / after
後 / 其余 / remainder
後 / 再（有） / more
後 / 剩下的 / more
後 / 剩下的事 / more
後 / 后来 / after
後 / 离开 / more
後 / 还剩 / more
後 / 还有 / also
後ろ向き / 消极 / backward-looking
後を引く / 留下后患 / to have lingering
後継 / 继任 / successor
後退 / 衰退 / recession
徐に / 慢慢地 / deliberately
従う / 随着 / to follow (a
得意 / 客户 / frequent
得意 / 老主顾 / frequent
御上 / 官府 / the government
御免 / 才不要 / not
御身 / 您 / you
御輿 / 神轿 / palanquin
復活 / 复活 / restoration
復活 / 恢复 / restoration
復調 / 恢复状态 / recovery
微塵 / 丝毫 / not
微妙 / 难说 / difficult
必携 / 必备 / essential
必要 / 需要 / necessity
忍び / 忍者 / ninja
忍ぶ / 忍耐 / to endure
忘れ形見 / 遗孤 / orphan
応える / 吃不消 / to affect
応える / 够受的 / to affect
快く / 欣然 / willingly
念 / 心情 / attention
念じる / 默念 / to pray silently
思い / 心意 / feelings
思い / 感受 / feelings
思い / 感情 / feelings
思い / 愿望 / desire
思い切り / 果断 / resolution
思う / 想念 / to recall
思惑 / 意图 / purpose
急 / 急 / urgent
急 / 急（转弯、水流） / urgent
急 / 紧急 / urgent
急 / 陡 / steep
急きょ / 突然 / sudden
急に / 突然 / suddenly
急所 / 裆部 / male
急浮上 / 突然冒出 / sudden increase
急行 / 快车 / express
怨み節 / 牢骚话 / resentful
怪しい / 要变坏 / ominous
怪しい / 要变天 / ominous
怪しい / 靠不住 / untrustworthy
恐ろしい / 惊人的 / surprising
悔やむ / 后悔 / to be sorry
悟る / 意识到 / to understand
悪い / …不对 / at
悪い / 不好意思 / sorry
悪い / 对不起 / sorry
悪くなる / 坏掉 / to spoil
悪どい / 恶毒 / crooked
情緒 / 情调 / atmosphere
惑う / 困惑 / to be puzzled
惚け茄子 / 傻瓜 / slow-witted,
惜しむ / 依依惜别 / to be unwilling
惜しむ / 惋惜 / to regret
惜しむ / 珍惜 / to value
惰弱 / 懦弱 / physically
愁え / 忧虑 / anxiety
愈々 / 终于 / at
愈々 / 终于要 / at
意識 / 观念 / becoming
感応 / 感应 / induction
慎む / 节制 / to do
慣れる / 能变得 / to become skilled
慣れる / 能成为 / to become skilled
慶祝 / 庆祝 / celebration
懐に入る / 赢得信任 / to curry
懐刀 / 心腹 / confidant
懐抱 / 怀抱 / embrace
懸かる / 上 / to attend
懸かる / 发出 / to start
懸かる / 发动起来 / to start
懸かる / 取决于 / to depend
懸かる / 垂到 / to come
懸かる / 打来 / to get
懸かる / 挂着 / to hang
懸かる / 溅到 / to come
懸かる / 盖着 / to overlap
懸かる / 着手 / to start
懸かる / 要付 / to come under
懸かる / 遮住 / to be covered
成り立つ / 维持下去 / to be viable
成る / 结（果） / to result
成形 / 成型 / forming
成形 / 成形 / forming
成長 / 增长 / growth (of
我 / 你这家伙 / you
我が儘 / 任性 / self-indulgent
戒める / 告诫 / to admonish
或いは / 也许 / maybe
或は / 或者 / or
戦う / 交手 / to struggle
戦う / 对抗 / to struggle
戦う / 打（一仗） / to struggle
戦力 / 能派上用场的人手 / ability
戦国 / 战国 / Warring
戦火 / 战火 / war
戯け / 蠢货 / fool
戴く / 吃 / to eat
戻す / 吐 / to vomit
戻す / 吐出 / to vomit
戻す / 复合 / to recover
戻す / 恢复 / to recover
戻る / 恢复 / to recover
戻る / 返回 / to return
戻る / 退回 / to return
房 / 串 / bunch
房 / 瓣 / segment
所 / 刚…的时候 / was
所 / 刚刚 / was
所 / 即使…也 / was
所 / 差一点 / point
所 / 正在 / was
所 / 正要 / point
所で / 即使…也 / even
扇形 / 扇形 / sector
手 / 办法 / means
手 / 手段 / means
手 / 招 / move (in
手 / 招数 / move (in
手 / 类 / kind
手 / 花招 / means
手 / （那）种 / kind
手が出る / 忍不住伸手去拿 / to reach
手ごろ / 大小合适 / suitable
手にかける / 亲手 / to do
手のうち / 底牌 / one's
手をだす / 勾搭 / to seduce
手をだす / 招惹 / to seduce
手をだす / 插手 / to get
手をつける / 挪用 / to embezzle
手をひく / 撒手不管 / to lead
手をひく / 牵着手 / to lead
手伝い / 帮忙 / help
手入れ / 突击搜查 / (police)
手引き / 指南 / guide
手当て / 治疗 / medical
手形 / 手印 / handprint
手応え / 效果 / reaction
手書き / 手写 / handwritten
手書き / 手绘 / handwritten
手本 / 榜样 / model
手洗い / 手洗 / hand-washing
手習い / 学习 / study
手配 / 通缉 / search
打ち上げ / 庆功宴 / closing
打ち上げる / 冲上（岸） / (of
打ち切り / 停播 / end of
打ち取る / 击败 / to defeat
打ち合わせる / 商量 / to arrange
打ち払う / 击退 / to repel
打ち止め / 封顶 / closing a
打ち込む / 埋头 / to practice
打ち込む / 打进 / to hit
打ち込む / 输入 / to input
打つ / 发 / to type
打つ / 打动 / to move
打つ / 打字 / to type
打つ / 擀 / to make
打つ / 演（骗局） / to do
打つ / 编上 / to make
打つ / 跳动 / to beat (rhythmically,
打つ / 采取措施 / to do
打つ / 附和 / to pay
打つかる / 碰到 / to encounter
打付ける / 发泄 / to express
打付ける / 提出 / to throw
打付ける / 砸 / to throw
打刻 / 打卡 / to stamp
打診 / 试探 / sounding
払う / 付出 / to make
払う / 修剪 / to brush
払う / 扫 / to sweep
払う / 拂去 / to brush
払う / 掸掉 / to brush
払う / 给予 / to pay (e.g. attention)
払う / 驱除 / to drive
扱う / 使用 / to operate
扱う / 出售 / to deal in
扱う / 报道 / to cover
扱う / 操作 / to operate
扱う / 经营 / to operate
扱う / （节目、文章）涉及 / to deal with (a problem)
扶植 / 扶植 / support
承知 / 同意 / consent
承知 / 饶不了 / consent
承知 / 饶（你） / forgiving
承知 / （不）饶 / forgiving
抑 / 说到底 / after
抑える / 压制住 / to hold back
抑える / 压制（对手） / to hold back
抑える / 守住 / to hold back
抑える / 抓住 / to hold back
投げる / 投向 / to cast (a
投げる / 提出 / to cast (a
投げる / 放弃 / to give
投げ出す / 抛弃 / to abandon
折り返し / 折返 / going
折り返す / 回（电话） / to turn back
折り返す / （稍后）回电 / to turn back
折る / 叠 / to fold
折る / 弯 / to fold
折る / 打断 / to interrupt
折る / 折叠 / to fold
折れる / 拐弯 / to turn
折れる / 让步 / to give
折れ線 / 折线 / broken
折角 / 特意 / specially
折角 / 难得 / rare
抜かす / 胡说 / to say
抜き出す / 抽出 / to extract
抜く / 偷取 / to pilfer
抜く / 偷走 / to pilfer
抜く / 到底 / to do
抜く / 去掉 / to remove
抜く / 去除 / to remove
抜く / 彻底 / to do
抜く / 放掉 / to let
抜く / 放掉（水、气） / to let
抜く / 放松 / to let
抜く / 模切 / to cut
抜く / 省掉 / to omit
抜く / 赶上 / to pass
抜く / 超过 / to pass
抜く / 过掉 / to pass
抜ける / 中途离开 / to leave
抜ける / 忘掉 / to leave
抜ける / 消失 / to fade
抜ける / 消退 / to exit
抜ける / 离开（团体） / to leave
抜ける / 穿过 / to go
抜ける / 穿透 / to be clear
抜ける / 缺心眼 / to be stupid
抜ける / 褪掉 / to fade
抜ける / 退出 / to exit
抜ける / 通到 / to go
抜け穴 / 漏洞 / loophole
抱える / 有 / to have
抱える / 背负 / to have
抱える / 雇用 / to employ
抱える / 面临（问题） / to have
抱く / 孵 / to sit
抵抗 / 电阻 / resistor
抵触 / 抵触（法规） / conflict
押さえる / 压低 / to cover
押さえる / 扶住 / to get
押さえる / 抓住 / to grasp
押さえる / 抓住（证据、要点） / to grasp
押さえる / 抓到 / to grasp
押さえる / 按住 / to cover
押さえる / 捂住 / to cover
押さえる / 掌握 / to grasp
押さえる / 预留 / to grasp
押し付ける / 强加 / to foist
押す / 不顾 / to do
押す / 受…鼓舞 / to do
押す / 叮嘱 / to press (someone
押す / 打包票 / to stamp
押す / 盖 / to stamp
押す / 超时 / to be pressed
担任 / 班主任 / class
拍子 / …的一刹那 / the
拙い / 拙劣 / unskillful
招く / 招致 / to bring
拠り所 / 依靠 / support
拠る / 因…而异 / to be based at
拠る / 根据 / to be based
括る / 扎起 / to tie-dye
拭う / 消除 / to get
拭き / 擦 / cleaning
持ち / 承担费用 / charge
持ち / 耐用 / wear
持ち上げる / 吹捧 / to flatter
持ち出す / 提起 / to mention
持ち味 / 特色 / distinctive
持つ / 主持 / to take charge
持つ / 承担 / to take charge
持つ / 承担（费用、责任） / to take charge
持つ / 抱有 / to possess
持つ / 担任 / to take charge
持つ / 拥有 / to possess
持つ / 撑 / to maintain
持つ / 撑不住 / to maintain
持つ / 撑得住 / to take charge
持つ / 有 / to possess
持つ / 维持 / to maintain
持つ / 维持得住 / to maintain
持つ / 耐用 / to last
持つ / 负责 / to take charge
指す / 下 / to play
指す / 下（棋） / to play
指す / 感到 / to play
指名 / 任命 / calling
指名 / 点（名） / calling
指折り / 屈指可数的 / counting
指針 / 方针 / guiding
挙がる / 下班 / to be finished
挙がる / 举起 / (of
挙がる / 停 / (of
挙がる / 抓到 / to go
挙がる / 抬起来 / (of
挙がる / 提高 / to improve
挙がる / 洗完 / to be finished
挙がる / 被找到 / to be listed
挙がる / 进 / to enter
挙げる / 上 / to increase
挙げる / 上传 / to conduct
挙げる / 举行 / to give
挙げる / 传 / to conduct
挙げる / 传到 / to conduct
挙げる / 发出 / to send
挙げる / 往上推 / to nominate
挙げる / 抓到 / to arrest
挙げる / 放 / to give
挙げる / 炸 / to fly
挟む / 中间隔着 / to put
挟む / 夹 / to put
挨拶 / 讲话 / speech
振り / 挥（棒） / swing
振り / 摆动 / swing
振り / 时隔… / after
振り / 舞蹈动作 / move
振り出し / 起点 / starting
振り切る / 用力挥到底 / to swing
振る / 下 / to turn
振る / 分派 / to cast
振る / 分派给 / to cast
振る / 分派（活） / to cast
振る / 分配 / to cast
振る / 抛（话题） / to sprinkle
振る / 拒绝 / to turn
振る / 掷 / to sprinkle
振る / 撒 / to sprinkle
振る / 撒上 / to sprinkle
振る / 甩 / to turn
振る / 甩掉 / to turn
振る / 甩（恋人） / to turn
振る舞う / 款待 / to entertain
振分ける / 分配 / to apportion
挽く / 磨 / to grind
挿す / 佩带 / to wear
捌く / 剖 / to prepare
捌く / 剖开 / to prepare
捌く / 剖开处理 / to deal
捌く / 脱手 / to sell
捌け口 / 发泄口 / outlet (e.g. for excess
捕まえる / 打 / to catch hold
捧ぐ / 献上 / to give
捧げる / 献上 / to give
捨てる / 抛弃 / to abandon
捨てる / 放弃 / to abandon
捩る / 戏仿 / to distort
捲る / 掀开 / to tear
捻くる / 摆弄 / to fiddle
授かる / 喜得 / to be blessed
授ける / 传授 / to teach
掛ける / 上 / to pour
掛ける / 上（锁） / to pour
掛ける / 乘以 / to multiply
掛ける / 使落入 / to catch
掛ける / 倾注 / to pour
掛ける / 别到 / to make
掛ける / 加以 / to apply
掛ける / 包上 / to put
掛ける / 发动（引擎） / to turn
掛ける / 受到 / to make
掛ける / 启动 / to turn
掛ける / 坐 / to take
掛ける / 坐下 / to take
掛ける / 定 / to turn
掛ける / 寄予 / to hold an
掛ける / 戴 / to put on (glasses,
掛ける / 戴（眼镜） / to put on (glasses,
掛ける / 打 / to wager
掛ける / 打（招呼） / to wager
掛ける / 打（电话） / to cause
掛ける / 披在 / to put
掛ける / 押在…上 / to multiply
掛ける / 拿去（拍卖） / to hold
掛ける / 提交 / to argue
掛ける / 搭话 / to pun
掛ける / 撒 / to pour
掛ける / 撒上 / to pour
掛ける / 播放 / to turn
掛ける / 擦 / to apply
掛ける / 放 / to turn
掛ける / 放在火上 / to put
掛ける / 放（火上） / to put
掛ける / 放（音乐） / to turn
掛ける / 施 / to put an
掛ける / 施展 / to put
掛ける / 施（魔法、咒语） / to put an
掛ける / 架 / to take
掛ける / 泼 / to pour
掛ける / 浇 / to pour
掛ける / 浇上 / to pour
掛ける / 添 / to cause
掛ける / 添（麻烦） / to cause
掛ける / 用 / to spend
掛ける / 用…加热 / to spend
掛ける / 用…吸尘 / to spend
掛ける / 用…打碎 / to spend
掛ける / 用（熨斗、吸尘器） / to spend
掛ける / 盖 / to put
掛ける / 盖上 / to put
掛ける / 给予 / to hold an
掛ける / 罩上 / to put
掛ける / 花费 / to spend
掛ける / 花（时间、钱） / to spend
掛ける / 让人（担心） / to cause
掛ける / 许（愿） / to pour
掛ける / 设 / to turn
掛ける / 赌上 / to wager
掛ける / 锁上 / to secure
掠める / 掠过 / to appear
掠れる / 沙哑 / to get hoarse
採る / 做 / to assume
採る / 剔掉 / to pick
採る / 去掉 / to extract
採る / 录用 / to take on
採る / 得 / to pick
採る / 抽 / to draw
採る / 抽出 / to extract
採る / 拔 / to extract
採る / 招收 / to take on
採る / 捉 / to pick
採る / 摄取 / to extract
採る / 摘下 / to pick
採る / 订 / to draw
採る / 采集 / to pick
採る / 领取 / to draw
探る / 探查 / to investigate
接続 / 换乘 / changing
接続 / 换乘衔接 / changing
接続 / 接驳 / changing
控え / 副本 / duplicate
控え / 存根 / duplicate
控える / 临近 / to be in a
控える / 等候 / to be in
控える / 记下 / to make
控える / 退下 / to make
控える / 面临 / to be in
推定 / 估计 / estimation
掲げる / 刊登 / to publish
掲げる / 高举 / to hold
掴まる / 抓住 / to hold
掴まる / 抓好 / to hold
掴まる / 抓紧 / to hold
掴まる / 拦到 / to find
掴まる / 被抓住 / to hold
掴む / 得到 / to obtain
掻き込む / 扒（饭） / to carry
掻く / 出 / to perspire
掻く / 铲 / to shovel
揃う / 齐 / to be equal
揃える / 修剪整齐 / to make
揃える / 备齐 / to arrange
揃える / 弄整齐 / to make
揃える / 摆整齐 / to arrange
揉む / 按摩 / to massage
揉む / 经受磨练 / to have various
揉む / 被推来挤去 / to jostle
描く / 描绘 / to depict
提げる / 挂着 / to hang
提供 / 赞助 / sponsoring
提供 / 赞助播出 / sponsoring
揚がる / 炸好 / to be deep
揚げる / 放 / to give
揚げる / 炸 / to deep-fry
握り / 把手 / handle
握り / 握寿司 / nigirizushi
握る / 捏 / to make
揮う / 施展 / to exercise
携帯 / 手机 / mobile
摘み / 下酒菜 / snack
摘む / 下酒菜 / to pick up and
撒く / 甩掉 / to give
撒く / 甩掉（跟踪的人） / to give
撤去 / 拆除 / demolition
撥ね / 溅起 / splashes
撥ねる / 溅 / to flip
撥ねる / 翘起来 / to point
撥ねる / 跳 / to jump
撮る / 录音 / to record
操 / 贞操 / chastity
操る / 精通 / to have
操作 / 操作 / manipulating
操作 / 操纵 / manipulating
擦れ擦れ / 勉强 / barely
擽ったい / 难为情 / embarrassing
擽る / 勾起 / to tickle (one's
攫う / 独占 / to take
改まる / 正式 / to stand
改める / 改正 / to reform
改める / 查看 / to examine
改める / 查验 / to examine
放つ / 放出 / to emit
放る / 丢下不管 / to neglect
放流 / 放流 / banishment
故障 / 受伤 / damage
救い / 唯一的安慰 / salvation
救い / 安慰 / salvation
教える / 告诉 / to tell
散らし / 传单 / leaflets
散る / 散开 / to scatter
敬遠 / 故意四坏球 / giving the
数 / 数量 / quantity
整える / 备好 / to get
整備 / 建设 / putting
整地 / 平整土地 / preparation
整理 / 清理掉 / liquidation
整理 / 裁减 / liquidation
敵 / 敌人 / menace
敵わない / 受不了 / unbearable
文句 / 词句 / phrase
文学者 / 文学家 / writer
斜め上 / 出人意料 / (going
断ち切る / 切断 / to sever
断り / 拒绝 / rejection
断る / 事先声明 / to inform
断る / 事先打招呼 / to inform
断る / 打招呼 / to inform
断絶 / 断绝 / to sever
新米 / 新手 / novice
新陳代謝 / 新陈代谢 / metabolism
方 / 一方 / side
方 / 那边 / side
方 / （两个中）那个 / side
方向性 / 方向性 / directionality
方面 / 方面 / field
施設 / 养老院 / home
旅立つ / 去世 / to die
旗印 / 旗号 / banner
日 / 太阳 / sun
日 / 日 / day
日 / 阳光 / sun
日産 / 日产汽车 / Nissan
旦那 / 丈夫 / husband
旦那 / 先生（称呼客人、主人） / sir
旦那 / 老板 / sir
旨 / 意思 / purport
早々 / 早早 / hurriedly
早い / 早 / early
早く / 快点 / quickly
明かす / 透露 / to reveal
明るい / 亮 / bright
明るい / 令人高兴的 / cheerful
明るい / 开朗 / cheerful
明るい / 明亮 / bright
明るい / 熟悉 / familiar
星 / 嫌犯 / perp
星 / 嫌疑人 / perp
昭和 / 昭和风 / reminiscent
是非 / 对错 / right
是非 / 是非 / right
昼 / 午饭 / lunch
昼 / 白天 / daytime
時代 / …的时候 / the
時短 / 省时 / time-saving
時間 / 小时 / hour
時間 / 节（课） / period
晒す / 浸泡 / to rinse
普通 / 一般 / normally
普通 / 慢车（普通电车） / local
普通 / 每站都停的慢车 / local
普通 / 通常 / normally
晴れる / 消散 / to refresh
晴れる / 消除 / to be cleared
晴れる / 舒畅 / to refresh
晴れる / （嫌疑、郁闷）消除 / to refresh
暇 / 休假 / time off
暇 / 时间 / time
暈す / 含糊其辞 / to obscure
暑い / 激动 / on
暗い / 不熟悉 / unfamiliar
暗い / 暗淡 / dark (in
暗礁に乗り上げる / 陷入僵局 / to reach
暫く / 一会儿 / for a while
暫く / 一段时间 / for the
暫く / 好久 / for a while
暫く / 好久（不见） / for a while
暫く / 暂时 / for the
暮れ / 年底 / year-end
暮れる / 不知所措 / to end
暮れる / 到年底 / to end
暮れる / 日落 / to end
暴走 / 失控 / runaway
曇り / 雾气 / fog
曇る / 变得阴沉 / to be gloomy
曇る / 起雾 / to cloud up
曰く / 说 / according
曲 / 曲子 / tune
曲がる / 不正直 / to be awry
曲がる / 拐 / to turn
曲がる / 歪 / to be awry
曲がる / 歪（心） / to be awry
曲がる / 转弯 / to turn
曲げる / 改变 / to yield
曲げる / 歪曲 / to bend (the
曲目 / 曲目 / (musical) program
書く / 画 / to draw
書写 / 书法 / handwriting
書取 / 听写 / transcription
書房 / 书店 / bookstore
書面 / 书面 / writing
替える / 交换 / to exchange
替える / 兑换 / to exchange
替える / 换 / to exchange
替わる / 变灯 / to be exchanged
替わる / 换 / to be exchanged
替わる / 换…接听 / to be exchanged
替わる / 换（人） / to take
替わる / 改变 / to be exchanged
最低 / 恶劣 / awful
最後 / 一旦…就完了 / no
最後 / 最后 / last
最後っ屁 / 临走使出的最后一招 / final
最悪 / 糟透了 / horrible
月 / 月份 / month
月 / 每月 / month
月並 / 平庸 / trite
有 / 有 / possession
望む / 希望 / to wish
望む / 眺望 / to see
期す / 期望 / to expect
期する / 期望 / to expect
期限 / 期限 / time limit
木 / 木头 / wood
末 / 经过…之后 / (finally)
末広がり / 越来越兴旺 / becoming
本 / 通（电话） / counter
本 / 部（电影） / counter
本丸 / 核心 / core
本体 / 主体 / main
本命 / 第一志愿 / one's
本土 / 本土 / native
本場 / 正宗产地 / place of
本字 / 本字 / original
本当 / 真实 / genuine
本当 / 真正（的） / genuine
本当 / 真的 / genuine
本格 / 正宗 / serious
本流 / 主流 / mainstream
札 / 牌子 / sign
札付き / 臭名昭著 / notorious
朴念仁 / 木头人 / obstinate
材料 / 依据 / basis
材料 / 因素 / (market)
材料 / 素材 / material (for
来る / 有感觉 / to come back
東方 / 东方 / the
松柏 / 松柏 / pine
果たして / 究竟 / really
果皮 / 果皮 / skin
枠 / 名额 / limit
染まる / 沾手 / to be tainted
染みる / 刺痛 / to sting
染色 / 染色 / dyed
株 / 株 / strain
株 / 植株 / root
栴檀 / 栴檀 / Indian
根 / 本性 / one's
根絶やし / 根除 / eradication
格好 / 局面 / state
格好 / 帅 / state
格好 / 样子 / appearance
格好 / 正合适 / suitable
格好 / 装样子 / appearance
格好 / 面子 / state
案内 / 通知 / information
桜 / 托儿 / fake
梯子 / 连着去几家 / going
椅子 / 位子 / post
椅子 / 职位 / post
業火 / 业火 / raging
極道 / 黑道 / organized
楼 / 楼 / turret
楽 / 容易 / easy
楽 / 舒服 / (economically)
楽しみ / 期待 / anticipation
楽屋落ち / 圈内人才懂的笑话 / inside
構う / 理睬 / to keep
構え / 姿态 / posture
構える / 端起 / to have
構える / 紧张 / to stiffen
様に / 愿 / hoping
様に / （要求）做到… / hoping
様子 / 样子 / appearance
様子 / 神情 / appearance
様子 / 迹象 / sign
模様 / 似乎 / indicates
模様 / 情形 / conjecture
模様 / 看来 / indicates
横 / 旁边 / side (of
横に / 横着 / across
横転 / 侧翻 / barrel
機 / 机器 / machine
機微 / 微妙之处 / subtle
機関 / 机关 / agency
機関 / 机构 / agency
欠く / 缺少 / to lack
欠ける / 缺 / to be insufficient
欠ける / 缺乏 / to be insufficient
欠ける / 缺了一块 / to be lacking
欠ける / 缺口 / to be lacking
欠ける / 缺少 / to be lacking
欠ける / （月亮）亏 / to be insufficient
欠ける / （月）亏 / to be insufficient
次元 / 层次 / perspective
次第 / 一…就 / as
次第 / 经过 / circumstances
次第 / 缘由 / circumstances
歌謡曲 / 流行歌曲 / (Western)
止まる / 仅为 / to be limited
止まる / 停在 / to stop (doing,
止まる / 落在 / to stop (doing,
止める / 停放 / to park
止める / 别住 / to fix
止める / 劝阻 / to stop (someone
止める / 取消 / to cancel
止める / 固定 / to fix
止める / 屏住 / to prevent
止める / 戒 / to cancel
止める / 扣上 / to fix
止める / 禁止 / to stop (someone
止める / 被禁止 / to stop (someone
止める / 记住 / to notice
止める / 阻止 / to prevent
正しく / 正是 / just
正味 / 实际 / real
正直 / 说实话 / honestly
正視 / 正视 / looking squarely
此の前 / 上次 / last
此処 / 到了这个时候 / the next
此処 / 最近 / these
此奴 / 这个 / this
此奴 / 这（东西） / this
此方 / 我 / I
此方 / 我们这边 / here
此方 / 我（这边） / I
此方 / 这个 / this (one)
此方 / 这位 / this (one)
此方 / 这边 / here
歩み / 历程 / course
歩み / 步伐 / pace
歩み寄る / 走近 / to step
歯がうく / 牙根发酸松动 / to get
歯をくいしばる / 咬紧牙关 / to clench
歯切れ / 口齿 / manner
歯止め / 遏制 / restraint
死線 / 死线 / deadline
死角 / 死角 / dead
残す / 保留 / to save
残す / 剩下 / to save
殺す / 压住 / to suppress (a
殺す / 压抑 / to suppress (a
毎度 / 每次谢谢惠顾 / thank
毒のある / 恶毒的 / malicious
氏 / 他 / he
氏 / 氏 / clan
民間 / 民间 / folk
気 / 心情 / mood
気 / 性格 / nature
気 / 脾气 / nature
気がぬける / 跑气 / to become
気が付く / 细心周到 / to be scrupulous
気が付く / 苏醒过来 / to recover
気抜け / 泄气 / becoming
気持ち / 一点点 / slightly
気持ち / 稍微 / slightly
気軽 / 轻松随意 / ease
水分補給 / 补充水分 / to hydrate
水菓子 / 水果 / fruit
水雷 / 水雷 / (sea)
汁 / 汤 / soup
求む / 征求 / to request
求める / 寻求 / to seek
求める / 要求 / to request
汚い / 卑鄙 / dastardly
汚い / 粗俗 / indecent
江湖 / 江湖 / rivers
汲む / 倒 / to pour
決まり / 定了 / countenance
決まり / 说定了 / countenance
決まる / 命中 / to be well
決まる / 定下来 / to be a fixed
決まる / 帅 / to look
決まる / 帅气 / to look
決まる / 惯例 / to be a fixed
決まる / 成功 / to be well
決まる / 调好 / to look
決まる / （打扮）有型 / to look
決まる / （招式、射门）成功 / to be well
決める / 定胜负 / to clinch
決める / 帅气 / to carry
決める / 成功 / to carry
決める / 成功完成 / to carry
決める / 打扮得帅气 / to dress
決める / 打进 / to carry
決める / 确定 / to clinch
決める / 进 / to persist
決める / （动作）做成功 / to carry
沈む / 落下 / to go down
沖漬 / 船上腌的海鲜 / seafood
沙汰 / 消息 / notice
沙汰 / 音信 / notice
沢 / 沼泽 / wetlands
沸く / 欢腾 / to get
治す / 修好 / to fix
治す / 修理 / to fix
治す / 再 / to do
治す / 换成 / to convert
治す / 改 / to convert
治す / 改掉 / to fix
治す / 改正 / to fix
治す / 纠正 / to fix
治す / 补 / to fix
治す / 补妆 / to fix
治す / 重新 / to do
治す / 重新整理 / to do
治まる / 平息 / to subside
治まる / 止住 / to subside
沿う / 按照 / to follow
沿う / 符合 / to meet
泊まる / 停泊 / to be docked
波 / 起伏 / ups
波打つ / 起伏 / to wave
波立つ / 起浪 / to wave
泥々 / 狗血 / to be in
注ぐ / 倾注 / to concentrate
注ぐ / 投向 / to concentrate
注文 / 要求 / request
洋画 / 西洋电影 / Western film
洗い出す / 查出 / to discover
洗う / 彻查 / to inquire
洗う / 调查 / to inquire
津 / 津 / ferry
活用 / 词形变化 / conjugation
活躍 / 活跃 / to flourish
派出所 / 派出所 / police
流 / 流派 / school
流し / 沿街揽客 / cruising
流す / 传播 / to distribute
流す / 冲掉 / to wash
流す / 冲洗 / to wash
流す / 播放 / to distribute
流す / 通电 / to distribute
流れ / 势头 / flow (of people,
流れ / 局势 / flow (of people,
流れ / 局面 / flow (of people,
流れ / 形势 / flow (of people,
流れ / 流程 / course
流れ / 经过 / course
流れ / 趋势 / flow (of people,
流れ / 过程 / course
流れ / 顺序 / course
流れる / 划过 / to be heard
流れる / 取消 / to be called
流れる / 流传 / to sweep
流れる / 通电 / to pass
流出 / 泄露 / leak
流石 / 到底还是 / still
流石 / 真行 / still
流石 / 连…也 / even
浄化槽 / 化粪池 / septic
浅い / 少 / short
浪人 / 复读 / high
浮かす / 省下 / to save
浮かせる / 省下 / to save
浮かび上がる / 浮现 / to come
浮かぶ / 想出 / to come
浮かぶ / 想到 / to come
浮かぶ / 想起 / to come
浮かぶ / 浮现 / to rise
浮かべる / 想出 / to recall
浮かべる / 露出 / to show
浮き / 浮子 / lifebuoy
浮き草 / 浮萍 / greater
浮く / 不合群 / to feel
浮く / 省下 / to have
浮上 / 浮现 / emerging
浮気 / 出轨 / infidelity
浴びる / 吸引 / to suffer
浴びる / 赢得 / to suffer
浴びる / 遭受 / to suffer
浸かる / 腌好 / to be pickled
消す / 关 / to turn
消す / 关掉 / to turn
消す / 吹灭 / to extinguish
消す / 掐灭 / to extinguish
消す / 灭 / to extinguish
消す / 熄灭 / to extinguish
消化 / 完成 / consumption
消化 / 用掉 / consumption
深い / 密切 / close
深い / 浓 / dense
清算 / 了结 / ending
清算 / 清算 / liquidation
済まない / 对不起 / sorry
渋い / 小气 / stingy
渋る / 不情愿 / to be reluctant
減点 / 扣分 / points
渡す / 交给 / to hand
湧く / 产生 / to feel
湧く / 冒出来 / to appear
湯通し / 焯水 / blanching
満たす / 填饱 / to fill
満ちる / 涨 / to rise
満員御礼 / 座无虚席 / full
満喫 / 尽情享受 / fully
満足 / 充分地 / sufficient
満身 / 浑身 / all
溝 / 胎纹 / groove
溝 / 隔阂 / gap
溶ける / 溶解 / to dissolve
溶け込む / 融入 / to blend
溺れる / 沉溺 / to indulge
滑らか / 流畅 / smooth (of an
滑らす / 错开 / to put
滑り止め / 保底学校 / taking
滑る / 没考上 / to fail
滲む / 涌出 / to ooze
滲む / 渗出 / to ooze
漁る / 翻找 / to look
漂う / 弥漫 / to be in
漂う / 流露 / to be in
漏らす / 吐露 / to give
漏らす / 泄露 / to let out (a
漏らす / 流露 / to give
漏らす / 透露 / to give
漏れ / 遗漏 / omission
演習 / 演习 / exercises
漕ぎつける / 好不容易达到 / to reach
漕ぐ / 荡 / to swing
漕ぐ / 骑 / to pedal
漢和 / 汉日词典 / dictionary
漢語 / 汉语 / (ancient)
漬ける / 腌 / to pickle
漲る / 充满 / to be filled
漸と / 勉强 / barely
漸と / 勉强才能 / barely
潜める / 压低 / to lower
潜る / 去打（排位） / to hide
潜る / 钻进 / to get
潮時 / 时机 / right
潰す / 修掉 / to kill (time)
潰す / 弄破 / to wreck
潰す / 打死 / to kill (time)
潰す / 挤破 / to wreck
潰す / 搞垮 / to shut
潰す / 消磨 / to kill (time)
潰れる / 倒闭 / to go
潰れる / 泡汤 / to become
潰れる / 白白耗掉 / to become
激しい / 厉害 / extreme
激しい / 激烈 / extreme
濁す / 含糊其辞 / to make ambiguous
濃い / 浓 / strong
濃い / 浓密 / thick
濃い / 浓重 / thick
濃い / 重 / strong
濃厚 / 很可能 / very
火力 / 火力 / firepower
火種 / 导火线 / cause
火箭 / 火箭 / rocket
炉 / 炉子 / furnace
炊く / 煮（饭） / to boil
炙る / 烤 / to toast
炭酸 / 汽水 / baking
点 / 分 / point (in
点 / 分数 / mark (in
点 / 地方 / point
点 / 地方（方面） / point
点 / 得分 / point (in
点く / 分得清 / to catch
点く / 抓住 / to catch
点数 / 件数 / number
点滴 / 输液 / intravenous
為 / 因为 / consequence
為す / 做 / to do
為せる / 让 / to allow
為に / 因为 / because
為る / 使…变得 / to cause
為る / 使…成为 / to cause
為る / 值 / to be worth
為る / 值（多少钱） / to be worth
為る / 化 / to transform
為る / 发 / to serve
為る / 定在 / to be (in
為る / 对待 / to judge
為る / 就（到此）… / to be just
為る / 当 / to serve
為る / 得 / to be worth
為る / 想要 / to feel
為る / 感到 / to be sensed
為る / 感觉 / to feel
為る / 戴 / to wear
為る / 改在 / to be (in
為る / 放 / to place,
為る / 有 / to be sensed
為る / 有着 / to wear
為る / 穿着 / to wear
為る / 经历 / to pass
為る / 认为 / to judge
為る / 调成 / to cause
為る / 过（…之后） / to pass
為る / 选 / to decide
為る / （不）想 / to judge
為替 / 汇率 / exchange
焚く / 打（闪光灯） / to use
無い / 不 / not
無い / 不行 / not
無い / 没有 / not
無きゃ / 必须 / have
無くす / 消除 / to get
無くなる / 没了 / to disappear
無体 / 无理 / by
無償 / 免费 / free
無差別 / 无差别 / indiscriminate
無機質 / 冰冷的 / cold
無残 / 凄惨 / pitiful
無法 / 无法无天 / outrageous
無理 / 做不到 / impossible
無理 / 勉强 / forcible
無理 / （难）怪 / no
無用 / 不必 / unnecessary
焦げ付く / 收不回来 / to become
焦る / 慌 / to get
焼く / 冲洗 / to print
焼く / 吃醋 / to be jealous
焼く / 晒黑 / to tan
焼く / 烤 / to roast
煩い / 唠叨 / fussy
煩い / 讲究 / fussy
煩う / 烦恼 / to worry
煮詰まる / 接近结论 / to approach
煽る / 吹动 / to flap
煽る / 激起 / to instigate
煽る / 煽动 / to instigate
熟す / 完成 / to finish
熟れる / 成熟 / to mature
熱 / 体温 / fever
熱 / 劲头 / zeal
熱 / 发烧 / fever
熱 / 热情 / zeal
熱々 / 热恋 / madly
熱い / 激动 / passionate
熱い / 热烈 / passionate
熱に浮かされる / 着迷 / to be crazy
爆発 / 爆发 / eruption (of
爪牙 / 爪牙 / pawn
爽やか / 阳光 / clear
片す / 收拾 / to tidy
片付く / 了结 / to be finished
片付く / 出嫁 / to be married
片付く / 处理完 / to be finished
片付ける / 处理完 / to finish
片寄る / 偏颇 / to be partial
物 / 不该… / used
物 / 嘛（说明理由） / reason
物 / 因为 / cause
物 / 真想…啊 / really
物 / 真是…啊 / really
物 / 绝不 / reason
物 / 货 / stolen
物 / （回忆从前）常常 / really
物にする / 掌握 / to learn
物見 / 瞭望 / watchtower
物貰い / 针眼 / sty
犯す / 侵袭 / to break
狂い / 偏差 / irregularity
狂う / 出错 / to go wrong
狂う / 打乱 / to go wrong
独り / 一个人 / by
独り / 独自 / by
独り歩き / 独自行走 / walking
独走 / 遥遥领先 / having
狸 / 老狐狸 / sly
狼藉 / 胡作非为 / violence
猫じゃらし / 逗猫棒 / cat
玉 / 子弹 / bullet
玉 / 弹珠 / bead
玉 / 棵 / pile
玉 / 灯泡 / bulb
玉 / 珠子 / bead
玉 / 硬币 / coin
玉 / （一团）面 / pile
玉砕 / 被拒绝 / trying
玉虫色 / 模棱两可 / equivocal
玻璃 / 玻璃 / glass
現役 / 应届 / student
現物 / 实物 / (in)
球状 / 球状 / spherical
瑠璃 / 琉璃 / glass
甘い / 不够紧 / insufficient
甘い / 天真 / naive
甘い / 太天真 / naive
甘い / 宽松 / insufficient
甘い / 松 / insufficient
甘い / 诱人的 / tempting
甘く / 顺利地 / successfully
甘味 / 甜食 / sweets
甘茶 / 甜茶 / sweet
生 / 现场 / live
生 / 生啤 / unpasteurized
生 / 直播 / live
生かす / 让…活着 / to let
生きる / 发挥作用 / to be safe
生きる / 派上用场 / to be safe
生きる / 起作用 / to be in
生きる / 还能用 / to be in
生き残り / 幸存者 / survivor
生き続ける / 继续活着 / to keep
生まれ / …出生的 / born
生まれ / 出生 / born
生まれ / 出身 / born
生保 / 低保 / livelihood
生地 / 面团 / dough
生業 / 生计 / livelihood
生理 / 月经 / menstruation
産する / 出产 / to produce
産む / 产生 / to produce
産声をあげる / 呱呱坠地 / to be born
用紙 / 纸张 / sheets
男 / 情人 / male lover
男 / 男朋友 / male lover
町 / 街上 / street
町医者 / 街坊诊所的医生 / town
画す / 划分 / to demarcate
画する / 划分 / to demarcate
留守 / （心思）没放在…上 / being left
畜生 / 畜生 / brute
畝る / 起伏 / to undulate
番 / 看守 / watch
番 / 看着 / watch
番 / 第… / pieces
番 / 轮到 / (one's)
異邦人 / 异乡人 / stranger
異音 / 异响 / strange
畳む / 关门停业 / to close
畳む / 关闭 / to close
疎い / 不熟悉 / poorly
疎か / 疏忽 / negligent
疑似 / 疑似 / suspected
病む / 心情抑郁 / to suffer
病む / 精神崩溃 / to suffer
痛い / 尴尬 / cringy
痛い / 让人尴尬 / cringy
痣 / 淤青 / bruise
痩せる / 贫瘠 / to be barren
痺れる / 令人激动 / to be excited
癒着 / 勾结 / collusion
癖 / 毛病 / crease
癖 / 自来卷 / crease
発散 / 发泄 / letting
発熱 / 发烧 / (attack
発電 / 发电 / sending
白 / 无罪 / innocence
白 / 清白 / innocence
白々しい / 明摆着是假的 / pure
白星 / 胜利 / victory
白白 / 渐渐发白 / pale
白紙 / 白卷 / blank
白身 / 白肉鱼 / white-fleshed
百科 / 百科 / encyclopedia
的中 / 应验 / proving
皮 / 假面具 / mask
盆暗 / 笨蛋 / blockhead
盛り / 最热的时候 / (being
盛り / 鼎盛时期 / prime
盛る / 下 / to administer
盛る / 夸大 / to exaggerate
盛ん / 热烈 / enthusiastic
監督 / 导演 / director
監督 / 教练 / director
盤 / 棋盘 / grid
目がくらむ / 被…迷了心窍 / to be lost
目を細くする / 眯眼 / to squint
目当て / 目标 / purpose
目指す / 朝…前进 / to go
目玉 / 重头戏 / special program
目茶目茶 / 非常 / very
目茶苦茶 / 乱七八糟 / disorderly
目茶苦茶 / 非常 / incredibly
目覚める / 觉醒 / to awaken
目鼻 / 眉目 / looks
盲腸 / 阑尾（炎） / (vermiform)
直 / 直接 / direct
直ぐ / 动不动就 / right (near)
直ぐ / 容易 / easily
直ぐ / 就在（很近） / soon
直ぐ / 就在（近处） / soon
直る / 变好 / to return
直る / 恢复 / to return
直る / 改掉 / to be corrected
直る / 痊愈 / to return
直る / 纠正 / to be corrected
直球 / 直球 / direct
直面 / 面临 / to face
相当 / 很 / considerably
相当 / 相当 / considerably
相当 / 相当于 / considerably
相手 / 对手 / opponent
相手 / 对方 / other
省 / 省 / saving
看板 / 打烊 / closing
真っ青 / 苍白 / ghastly
真似 / 举动 / behavior
真似 / 行为 / behavior
真剣 / 真刀 / real
真諦 / 真谛 / essence
真逆 / 没想到 / something
真面 / 正常 / decency
眠る / 沉睡 / to lie idle
眼 / 可能性 / chance
眼 / 点数 / point
眼 / 目光 / notice
眼 / 眼力 / eyesight
眼 / 视线 / eyesight
眼 / 遭遇 / an
着 / 到达 / arriving
着ける / 了断 / to bring
着ける / 了结 / to place
着ける / 估计 / to appraise
着ける / 佩戴 / to wear
着ける / 养成 / to keep (an
着ける / 写 / to keep
着ける / 分出 / to produce
着ける / 取（名字） / to appraise
着ける / 安排 / to place
着ける / 安装 / to appraise
着ける / 定价 / to appraise
着ける / 弄出 / to produce
着ける / 戴 / to wear
着ける / 戴上 / to wear
着ける / 打开 / to turn
着ける / 打开（灯、电器） / to turn
着ける / 打开（电器） / to turn
着ける / 打（分数） / to appraise
着ける / 排 / to place
着ける / 提出 / to furnish
着ける / 放弃 / to load
着ける / 派 / to follow
着ける / 派有 / to place
着ける / 烤出 / to produce
着ける / 留下 / to keep (an
着ける / 盯上 / to keep (an
着ける / 着手 / to appraise
着ける / 穿上 / to wear
着ける / 结 / to produce
着ける / 记（账、日记） / to keep
着ける / 起 / to appraise
着ける / 起（名字） / to appraise
着ける / 跟踪 / to follow
着ける / 达到（价位） / to appraise
着ける / 送 / to load
着ける / （做个）了断 / to bring
着せる / 嫁祸 / to accuse
着地点 / 妥协点 / common
着服 / 侵吞 / embezzlement
睨みあう / 对峙 / to confront
睨む / 盯上 / to stare
睨む / 认定 / to estimate
瞳 / 眼睛 / eye
矢っ張し / 果然 / as expected
矢っ張り / 还是 / still
矢先 / 正要…的时候 / the
矢張り / 也 / too
矢張り / 到底还是 / still
矢張り / 同样 / even
矢張り / 还是 / still
知らず / 不知… / I know
知らない / 我可不管 / I
知能犯 / 智能犯 / intellectual criminal
知行 / 俸禄领地 / territory
破る / 击败 / to defeat
破る / 打败 / to defeat
破る / 违反 / to violate
破る / 违背 / to violate
破棄 / 废除 / annulment
硬い / 僵硬 / stiff
硬い / 坚决 / strong
硬い / 坚定 / strong
硬い / 死板 / stiff
硬い / 牢固 / strong
硬い / 生硬 / stiff
硬い / 紧 / stiff
硬い / 紧张 / stiff
硬い / 紧张僵硬 / stiff
確か / 可靠 / reliable
確か / 好像 / If
確か / 好像是 / If
確か / 我记得 / If
確り / 可靠 / reliably
確り / 好好地 / properly
確り / 结实 / properly
示す / 指示 / to point
礼 / 敬礼 / reward
礼 / 礼 / reward
礼 / 礼节 / manners
礼 / 礼貌 / manners
礼 / 鞠躬 / bow
祝い / 礼金 / congratulatory
祝い / 贺礼 / congratulatory
祝儀 / 礼金 / congratulatory
福音 / 福音 / gospel
禿び / 矮子 / short
科 / …吧 / course
移す / 传染给 / to infect
移す / 拍 / to spend
移る / 传染 / to be infected
移る / 染上 / to be permeated
移る / 沾上 / to be infected
移設 / 迁移 / to relocate
程 / 像…这样（的） / about
程 / 像…那样 / as
程 / 左右 / about
程 / 越…越 / the more
程 / 越是…越 / (span
程 / 限度 / limit
程よい / 恰到好处 / proper
税率 / 税率 / tax
稚児 / 幼儿 / baby
種 / 源头 / cause
種 / 窍门 / trick
種 / 缘由 / cause
種 / 话题 / material
種 / 起因 / cause
種 / 食材 / ingredient
種 / （魔术）机关 / trick
稼ぐ / 争取 / to score
稼ぐ / 攒 / to score
積む / 积累 / to acquire
積む / 装 / to load
積む / 装载 / to load
積む / 装（货） / to load
積分 / 积分 / integral
穏やか / 温和 / moderate
穴 / 亏空 / deficit
穴 / 坑 / pit
穴 / 空缺 / vacancy
穴をあける / 开窟窿 / to make
穴をあける / 打洞 / to make
空き / 空闲 / free
空く / 张开 / to open (one's
空く / 空 / to be empty
空く / 空出 / to be empty
空く / 空着 / to be vacant
空く / 隔了一段 / to have a
空ける / 不在家 / to be away
空ける / 喝干 / to empty
空ける / 开 / to make (a
空ける / 开门营业 / to make (a
空ける / 弄破 / to make (a
空ける / 张开 / to make (a
空ける / 新年到来 / to begin
空ける / 睁开 / to make (a
空ける / 空出 / to empty
空ける / 结束 / to end
空ける / 腾出 / to leave (one's
空ける / 让出 / to empty
空ける / 隔 / to begin
空ける / 隔开 / to empty
突き出す / 扭送 / to hand
突き合せる / 对照 / to compare
突き当たる / 碰到 / to run into (difficulties,
突き当たる / 走到尽头 / to come
突く / 啄 / to peck
突く / 戳 / to poke
突く / 拄 / to use
突く / 捣 / to attack
突く / 撑 / to use
突く / 攻击 / to attack
突く / 敲 / to poke
突く / 直击 / to poke
突く / （夹着）吃 / to peck
突っ張る / 绷紧 / to push
突っ込む / 冲进 / to plunge
突っ込む / 冲进去 / to plunge
突っ込む / 深入 / to delve
突っ込む / 追问 / to press
突入 / 进入（阶段） / plunging
突出し / 酒馆开胃小菜 / hors
窮屈 / 拘束 / constrained
窶す / 装扮成 / to disguise
窺う / 观察 / to await
立ち上がる / 创立 / to rise
立ち上がる / 启动 / to take
立ち往生 / 进退两难 / being stumped
立ち退く / 搬出 / to move
立つ / 传开 / to depart
立つ / 出发 / to depart
立つ / 出发离开 / to depart
立つ / 定下来 / to depart
立つ / 有 / to depart
立つ / 离开 / to depart
立てる / 冒起 / to make
立てる / 制定 / to make
立てる / 发出 / to make
立てる / 建 / to make
立てる / 开（游戏房间） / to make
立てる / 弄起 / to make
立てる / 打出（泡） / to make
立てる / 找人当 / to put up (a
立てる / 散布 / to make
立てる / 沏 / to make tea
立てる / 立下 / to make
立て直す / 重整 / to restore
立て込む / 繁忙 / to be piled
立入禁止 / 禁止入内 / off-limits
立案 / 起草方案 / drafting
立法府 / 立法机构 / legislature
立派 / 十足的 / undeniable
立派 / 完全称得上 / undeniable
端 / 从一开始就（根本不） / beginning
端 / 从头一个个地 / beginning
端正 / 端正 / decent
笊 / 漏洞百出 / something
笑う / 嘲笑 / to sneer
笑える / 好笑 / to be funny
笛 / 哨声 / whistle
笛 / 哨子 / whistle
第一 / 再说 / above
筆 / 写作 / writing (composing
筆算 / 笔算 / writing
筆頭 / 首位 / first
等 / 比如… / for
筋 / 剧情 / plot
筋 / 天分 / aptitude
筋 / 天赋 / aptitude
筋 / 情节 / plot
筋 / 方面 / source
筋 / 消息来源 / source
筋 / 道理 / reason
筋違い / 不合情理 / illogical
管見 / 管见 / my
篭る / 充满 / to be filled
篭る / 发闷 / to fill
篭る / 散不出去 / to fill
篭る / 闷 / to fill
篭る / 闷着的 / to fill
粋 / 贴心 / considerate
粒々 / 颗粒 / granulated
粗方 / 大致 / roughly
粘る / 坚持 / to persevere
精 / 精力 / energy
精一杯 / 勉强才能 / with
糊付け / 用糨糊粘 / pasting
糞 / 大便 / feces
糞 / 屎 / feces
糞 / 死（热、累） / damn
糞 / 该死 / damn
糞 / 非常 / very
糟 / 人渣 / dregs (e.g.
糟 / 碎屑 / dregs (e.g.
糶り / 竞拍 / auction
糸口 / 线索 / clue
系統 / 类型 / group
系統 / 路（公交线路） / lineage
紅白 / 红白歌会 / Red
紅葉 / 红叶 / leaves turning
納得 / 明白 / understanding
納得 / 理解 / understanding
紐 / 小白脸 / man
純 / 纯 / pure
素 / 以…为基础 / base
素直 / 坦率 / honest
素直 / 老实 / honest
素見 / 只看不买 / merely
素顔 / 真实的一面 / true
素食 / 素食 / vegetarian
紡ぐ / 编织 / to spin (a
細々 / 勉强维持 / barely
細かい / 抠门 / careful
細かい / 琐碎 / minor
細かい / 细 / fine
細かい / 细小 / fine
細かい / 细节 / fine
細かい / 计较 / minor
細かい / 详细 / fine
細やか / 细腻 / meticulous
細工 / 手脚（做手脚） / artifice
組み / 班 / group
組み / 组 / group
組み / （学校的）班 / group
組み合わせ / 对阵 / matching
組む / 办 / to set
組む / 安排 / to set
組む / 安排（日程等） / to set
組む / 打（水） / to grapple
組む / 组 / to put
組む / 组成 / to put
組む / 组装 / to put
組む / 编写 / to braid
組む / 编排 / to braid
絆 / 羁绊 / tether
経済面 / 经济方面 / financial aspects
経過 / 经过 / progress
経過 / 进展 / progress
結う / 扎 / to tie
結ぶ / 结果 / to bear
結ぶ / 缔结 / to close
結構 / 出色 / splendid
結構 / 可以 / well
結構 / 很好 / splendid
結構 / 行 / well
結界 / 结界 / barrier
絞り / 光圈 / aperture
絞る / 收紧 / to gather
絞る / 缩小 / to narrow
絞る / 训斥 / to chew
絞る / 调小 / to chew
絡む / 找碴儿 / to pick
絡む / 牵涉 / to be involved
絵になる / 如画 / picture-perfect
絶える / 断 / to cease
絶つ / 戒 / to abstain
絶対 / 绝对 / absolute
続き / 接连不断 / succession
続く / 下接 / to come
続く / 不断 / to continue (without
続く / 接下来 / to come
続く / 接连 / to lead
続く / 接连不断 / to continue (without
続く / 接连发生 / to occur
続く / 跟着 / to come
綴じる / 浇蛋液勾浓 / to top
綻びる / 绽放 / to begin
綻びる / 露出微笑 / to smile
綻ぶ / 露出微笑 / to smile
総決算 / 总结 / summing
総統 / 总统 / president
緑 / 绿树 / greenery
線 / 方向 / line (of
線 / 方案 / line (of
締まる / 勒紧 / to tighten
締まる / 紧实 / to be firm
締まる / 紧致 / to tighten
締め / 截止 / end
締め / 收尾（吃的） / last
締め / 结束 / end
緩い / 平缓 / gentle
緩む / 松弛 / to become less
緩む / 松懈 / to become less
緩む / 缓和 / to become softer
緩やか / 平缓 / gentle
練る / 推敲 / to polish
縄張り / 地盘 / territory (of
縛り / 限制 / regulation
縛りプレイ / 限制条件玩法 / self-imposed
縛る / 束缚 / to restrict
縦走 / 山脊纵走 / walking
縫う / 穿过 / to weave
繊細 / 敏感 / sensitive
繋がる / 关系到 / to be related (by
繋がる / 导致 / to lead
繋がる / 有血缘关系 / to be related (by
繋がる / 连着 / to be related (by
繋ぐ / 传 / to transfer
繋ぐ / 拴 / to tie
繋ぐ / 撑（场） / to maintain
繋ぐ / 维系 / to maintain
繋ぐ / 转接 / to transfer
織り姫 / 织女 / Vega
繕う / 掩饰 / to keep
繰り出す / 成群出动去 / to head
繰り返し / 反复 / repeatedly
繰る / 翻页 / to turn
纏まる / 谈拢 / to be collected
纏める / 总结 / to summarize
纏わる / 有关 / to be related
缶詰め / 关在里面 / confining
置く / 事先…好 / to do
置く / 留下 / to leave
置く / 设置 / to establish
置く / 隔（一段时间） / to separate
美味い / 好吃 / delicious
美味い / 好喝 / delicious
美味い / 好好 / fortunate
美味い / 好（巧妙） / fortunate
美味い / （进展）好 / fortunate
美形 / 美貌 / beauty
義理 / 人情 / in-law
義理 / 姻亲 / in-law
義理 / 没有血缘 / in-law
羽 / 翅膀 / wing
羽根 / 叶片 / blade
羽虫 / 飞虫 / small
習慣 / 习俗 / (social)
習慣 / 风俗 / (social)
翳す / 贴近感应 / to hold over
翻す / 改变 / to change
考え / 主意 / idea
考え / 打算 / intention
耳 / 听力 / hearing
耳 / 面包边 / edge
耳 / （面包）边 / edge
耳かき / 挖耳勺 / ear cleaning
耽る / 沉迷 / to be engrossed
聖夜 / 圣夜 / holy
聖母 / 圣母 / Virgin
聞き返す / 反问 / to ask
聞く / 听从 / to follow
聞く / 听话 / to follow
聞く / 答应 / to hear (e.g.
聞く / 问 / to ask
聞く / 闻 / to smell
職能 / 职能 / function
肉質 / 肉质 / meat
肌 / 脾气 / disposition
肘鉄 / 拒绝 / rejection
肥える / 肥沃 / to grow fertile
肥大 / 肥大 / hypertrophy
肩身 / 面子 / honour
育てる / 培养 / to promote
育む / 培育 / to cultivate
胆 / 关键 / crux
背 / 个子 / height
背 / 身高 / height
背中を追う / 追随 / to follow
胸 / 内心 / heart
胸 / 心 / heart
胸 / 心里 / heart
能 / 能乐 / noh
脅かす / 威胁 / to threaten
脈 / 希望 / hope
脚 / 腿 / leg
脱線 / 跑题 / digression
腐る / 灰心 / to be depressed
腐れ / 腐烂 / rotten
腐敗 / 腐烂 / corruption
腕 / 本领 / skill
腰 / 嚼劲 / body
腰 / 筋道 / body
腰 / （面的）筋道 / body
腰掛 / 临时过渡 / temporary
腰砕け / 半途而废 / breaking
腹 / 内心 / one's
腹 / 心思 / one's
腹 / 心里 / one's
腹 / 气 / courage
腹の中 / 心里 / in one's
膝 / 腿上 / lap
膨れる / 噘嘴生气 / to get
臥竜 / 卧龙 / reclining
臨む / 出席 / to attend
臨む / 参加 / to attend
臨む / 迎战 / to attend
臨む / 面临 / to face
臨む / 面向 / to face
自ら / 亲自 / for
自分 / 你（关西话） / you
自分 / 你（关西） / you
自分 / 我 / I
自然 / 理所当然 / naturally
自然 / 自然而然 / naturally
臭い / 可疑 / suspicious
臭わす / 暗示 / to hint
臭わせる / 暗示 / to hint
至る / 导致 / to lead
至尊 / 至尊 / the
興す / 创办 / to establish
興す / 发动 / to establish
興す / 扶起 / to establish
興す / 支起 / to establish
舎 / 宿舍 / boarding
舐める / 小看 / to look
舞台 / 发生地 / scene
舞台 / 故事背景 / scene
舞台 / （故事）背景 / scene
舟をこぐ / 打瞌睡 / to nod
船乗り / 船员 / sailor
良い / 够了 / sufficient
良い / 行 / OK
良き / 好的 / good
良く / 居然 / (you
良く / 竟然 / (you
良く / 经常 / frequently
良く / 非常（了解、相似） / frequently
色 / 神色 / look
色 / 脸色 / complexion
色づく / 变红 / to turn
色気 / 性感 / sex
芯 / 最里面 / core
花形 / 明星 / star
花梨 / 榠楂 / quince
若い / 小 / low
若干 / 有点 / somewhat
苦しい / 拮据 / straitened
苦しい / 牵强 / strained
苦しい / 艰难 / distressing
苦手 / 不喜欢 / not one's
英和 / 英日词典 / English-Japanese dictionary
英気 / 精力 / strength
茫々 / 杂草丛生 / rampant
草分け / 先驱 / pioneer
草臥れる / 穿旧的 / to become worn
荒い / 大手大脚 / immoderate
荒っぽい / 粗暴 / rough (e.g.
荒れる / 学坏 / to be in
荒れる / 粗糙 / to be rough (of
荒れる / 闹脾气 / to be in
菌 / 细菌 / germ
菩提樹 / 菩提树 / sacred
落ち / 下场（往往是） / outcome
落ち / 包袱 / outcome
落ち / 结尾 / outcome
落ち / 结尾包袱 / outcome
落ち / 结局 / outcome
落ちる / 下线 / to log
落ちる / 减少 / to decrease
落ちる / 减掉 / to fail
落ちる / 变差 / to fall (into
落ちる / 变慢 / to fall (into
落ちる / 坠入 / to fall (in love,
落ちる / 掉线 / to log
落ちる / 收尾 / to become
落ちる / 没考上 / to fail
落ちる / 没通过 / to fail
落ちる / 消除 / to fade
落ちる / 熄灭 / to die
落ちる / 理解 / to consent
落ちる / 瘫痪 / to go down
落ちる / 落选 / to fail
落ちる / 闪退 / to go down
落ちる / 陷入（爱情等） / to decrease
落ちる / 陷落 / to fall (into
落ち着いた / 稳定下来 / settled
落ち着いた / 素雅的 / unobtrusive
落ち着く / 安顿 / to settle down (in
落ち着く / 定居 / to settle down (in
落ち着く / 平息 / to settle down (in
落ち着く / 稳定下来 / to settle down (in
落ち着く / 舒心 / to settle down (in
落ち込む / 下滑 / to be in a
落とす / 下载 / to download
落とす / 剪掉 / to clean
落とす / 卸 / to clean
落とす / 压低 / to lower
落とす / 去除 / to clean
落とす / 垂头丧气 / to lower
落とす / 攻陷 / to fall into (e.g.
落とす / 沮丧 / to lower
落とす / 花（钱） / to fall into (e.g.
落とす / 调低 / to lower
落とす / 调成 / to finish (a
落とす / 输掉 / to lose (a
落とす / 降低 / to lower
落水 / 落水 / falling
蒔く / 撒 / to sprinkle
蒔く / 洒 / to sprinkle
蒲魚 / 装天真 / someone
蒸す / 闷热 / to be hot
蒸発 / 失踪 / disappearance
蓄える / 留 / to grow
蓄える / 积累 / to accumulate
蓋し / 想必 / possibly
蔓延る / 蔓延 / to spread
薄い / 冷淡 / weak
薄い / 小 / slim
薄い / 少 / slim
薄い / 浅 / pale
薄い / 淡 / weak
薄い / 稀疏 / sparse
薬 / 毒品 / (illegal)
薬物中毒 / 吸毒成瘾 / drug addiction
藍 / 蓝靛 / indigo
蘇る / 重新浮现 / to be recalled
虎の子 / 珍藏的宝贝 / one's
虚脱 / 虚脱 / (physical)
虫 / …虫 / worm
蜜 / 蜜 / honey
蜻蜒 / 大蜻蜓 / dragonfly
血 / 血统 / blood
血 / 血缘 / blood
血が通う / 有人情味 / to be humane
行き違い / 误会 / difference
行く / 进行 / to proceed
行く / （照这样）继续下去 / to proceed
行列 / 矩阵 / matrix
行方 / 走向 / outcome
行旅 / 行旅 / traveler
衝突 / 冲突 / conflict
衣魚 / 蠹虫 / Oriental
表 / 正面 / front
表わす / 表达 / to express
表示 / 显示 / display
表裏 / 表里不一 / duplicity
表象 / 表象 / mental
袖 / 舞台侧面 / wing
被る / 承担 / to bear
被る / 承担（别人的） / to bear
被る / 淋 / to be covered
被る / 落满 / to be covered
被る / 蒙上 / to be covered
被る / 蒙受 / to bear
被る / 被浇 / to be covered
被る / 重叠在一起 / to overlap
被覆 / 覆盖 / cover
裂く / 剖开 / to cut
装う / 假装 / to pretend
裏 / 下半局 / bottom (of
裏 / 内幕 / in the
裏 / 后面 / rear
裏 / 幕后 / in the
裏 / 查证 / proof
裏 / 背后 / rear
裏 / 背后的 / rear
裏 / 背后的一面 / rear
裏 / 背地里 / rear
裏 / 证据 / proof
裏 / （棒球）下半局 / bottom (of
裏目 / 适得其反 / opposite
裏金 / 黑钱 / secret
補欠 / 替补 / substitute
西暦 / 公历 / Western
要件 / 必要条件 / requirement
見える / 光临 / to look
見える / 来 / to come
見える / 看起来 / to look
見ず知らず / 素不相识 / unfamiliarity
見せ場 / 精彩场面 / show-off
見どころ / 有出息 / good
見られる / 被看到 / to see
見る / 尝 / to try
見る / 照顾 / to look after
見る / 试试 / to try
見る / 遭受 / to experience
見上げる / 令人钦佩 / to look up to
見事 / 完全 / utter
見事 / 彻底 / utter
見切る / 放弃 / to abandon
見合わせる / 暂缓 / to postpone
見方 / 看的方法 / way
見立て / 判断 / judgement
見計らう / 把握 / to choose when
見込み / 预报 / expectation
見込み / 预计 / expectation
見込む / 信任 / to place
見込む / 被看好 / to find
見送る / 放过不坐 / to let
見送る / 放过不打 / to let
見送る / 暂不… / to shelve
見送る / 暂缓 / to shelve
見逃す / 放过 / to let
見通し / 预计 / forecast
覗く / 看 / to peep
覗く / 顺便看看 / to examine
覚える / 学会 / to learn
覚える / 感到 / to feel
覚ます / 醒酒 / to sober
覚ます / 醒（酒） / to sober
覚める / 醒酒 / to become
覚束無い / 靠不住 / unreliable
親 / 庄家 / dealer
親愛 / 亲爱 / dear
親衛隊 / 亲卫队 / Schutzstaffel
親身 / 亲切 / kind
解く / 打散 / to dissolve
解く / 梳 / to comb
解く / 消除 / to dispel
解く / 溶开 / to dissolve
解く / 解除 / to dissolve
解ける / 松开 / to loosen
解ける / 消除 / to dissipate
解ける / 融化 / to dissipate
解ける / 解除 / to be removed
解す / 拆碎 / to break
解す / 放松 / to relax
解す / 缓和 / to relax
解散 / 解散 / dissolving
触る / 刺激 / to be harmful
触れ / 接触 / touch
触れる / 提到 / to touch on
触れる / 触犯（法律） / to be in
触れる / 谈到 / to touch on
触れる / 谈及 / to touch on
触れる / 违反 / to be in
触発 / 受启发 / touching
言い伝える / 流传 / to spread
言い分 / 说辞 / complaint
言い始める / 开始说 / to start
言い習わす / 习惯地说 / to have
言う / 叫 / to name
言う / 叫做 / to name
言う / 响 / to go
言付ける / 借口 / to use
言葉 / 字眼 / word
言葉 / 词 / word
言葉 / 词语 / word
言葉 / 话 / word
計 / 总计 / (in)
訓読 / 训读 / reading
訪れ / 来临 / arrival
訪れる / 到来 / to arrive
訪れる / 来到 / to arrive
訪れる / （季节、时刻）来临 / to arrive
設ける / 设立 / to set
設置 / 安装 / installation
設置 / 放置 / installation
許 / 光是 / just
許す / 原谅 / to forgive
許す / 让对方得到 / to give
許り / 光是 / just
許り / 几乎要…似的 / as
許り / 刚刚 / just
許り / 大约 / approximately
許り / 就因为 / just
許り / （好像在说）…似的 / as
訴える / 呼吁 / to appeal
訴える / 诉说 / to appeal
訴える / 诉诸 / to resort
評価 / 肯定 / appreciation
評価 / 认可 / appreciation
詠じる / 吟咏 / to recite
詠む / 咏 / to recite
試験 / 试验 / trial
詩歌 / 诗歌 / poetry
詮議 / 审问 / investigation
詰まり / 堵塞 / clogging
詰まる / 堵 / to be blocked
詰まる / 堵塞 / to be blocked
詰まる / 打得不扎实 / to hit
詰まる / 缩小 / to shorten
詰む / 将死 / to be checkmated
詰める / 守候 / to do
詰める / 改短 / to shorten
詰める / 改短（小） / to shorten
詰める / 敲定 / to go
詰める / 缩小 / to reduce
詰める / 缩短 / to shorten
詰める / 节省 / to cut
詰め腹 / 被迫引咎辞职 / to be forced
詰らない / 无关紧要的 / insignificant
話 / 事 / tale
話 / 事情 / tale
話 / 传闻 / rumor
話 / 故事 / tale
話 / 话题 / topic
話す / 告诉 / to tell
認め / 便章 / private
認める / 允许 / to approve
認める / 批准 / to approve
認める / 认可 / to approve
誘い / 诱惑 / temptation
誘い水 / 诱因 / cause
誘う / 引发 / to induce
語調 / 语调 / intonation
誠 / 真诚 / sincerity
誤魔化す / 搪塞 / to dodge
読み / 预测 / reading (e.g.
読み解く / 解读 / to decipher
読み込む / 加载 / to fetch
読み込む / 熟读 / to fetch
読む / 猜透 / to guess
読む / 看穿 / to guess
読む / 看透 / to guess
読む / 预判 / to guess
読む / 预测 / to guess
誰も / 没有人 / no
課 / 科 / section
課 / 科室 / section
課 / 科（室） / section
課題 / 作业 / homework
調べ / 旋律 / tune
調べ / 曲调 / tune
調子 / 劲头 / impetus
調子 / 状况 / condition
調子 / 状态 / condition
調子を合わせる / 附和 / to go
諄い / 油腻 / heavy
論 / 论 / theory
諸君 / 诸位 / gentlemen
謀る / 图谋 / to plot
譲る / 让 / to yield
譲る / 让步 / to yield
豚 / 猪肉 / pork
負ける / 便宜 / to reduce
負ける / 便宜点 / to reduce
負ける / 屈服 / to succumb
負ける / 过敏 / to break
負ける / 降低 / to reduce
貧しい / 贫乏 / lacking
貫く / 坚持 / to stick
貰う / 被传染 / to contract
貰う / 赢定了 / to have
貴方 / 亲爱的 / dear
買い / 值得买 / purchase
買収 / 贿赂 / bribery
貸し / 人情 / favor
貸し / （别人欠的）人情 / favor
貸す / 出租 / to rent
貸す / 帮（忙） / to rent
貼る / 发紧 / to stretch
貼る / 搭 / to stretch
貼る / 放满 / to stick out
貼る / 监视 / to keep
貼る / 紧张 / to stretch
貼る / 结 / to form
貼る / 铺 / to stretch
質 / 性情 / nature
質 / 性质 / nature
贔屓 / 喜爱的 / favourite
赤 / 灯 / red light
走る / 划过 / to flash
走る / 行驶 / to run (of
走る / 闪过 / to flash
起きる / 发生 / to occur
起きる / 醒来 / to wake
起きる / 醒着 / to wake
起こす / 做 / to cause
起こす / 写成 / to transcribe
起こす / 创办 / to start
起こす / 发作 / to start
起こす / 发动 / to start
起こす / 叫醒 / to wake
起こす / 吵醒 / to wake
起こす / 引起 / to cause
起こす / 翻（地） / to turn
越える / 超过 / to exceed
越す / 度过 / to pass
越す / 抢先 / to pass
越す / 搬家 / to move
越す / 超过 / to surpass
趣味 / 品味 / tastes
趣旨 / 宗旨 / goal
足 / 交通工具 / means
足 / 交通（工具） / means
足 / 腿 / leg
足す / 办 / to take
足ならし / 热身 / warm-up
足る / 值得 / to be worth
足取り / 行踪 / trace
足掻く / 挣扎 / to struggle
足止め / 被困住 / being
跡 / 旧址 / site
跡 / 遗址 / site
跨る / 横跨 / to extend
跳ね上がる / 猛涨 / to jump (market,
踊り場 / 楼梯平台 / landing
踏み絵 / 忠诚测试 / allegiance
踏み込む / 深入 / to come
踏む / 估计 / to estimate
踏む / 押 / to rhyme
踏む / 按…办 / to follow
踏む / 经历 / to experience
蹴る / 拒绝 / to refuse
躍る / 跳动 / to pound
躓く / 受挫 / to fail
身 / 立场 / one's
身 / 肉 / main
身 / （鱼、贝的）肉 / main
身につける / 穿戴 / to carry
身になる / 站在…的立场想想 / to stand
身の上 / 身世 / one's lot
身をやつす / 乔装 / to be disguised
軌跡 / 轨迹 / locus
軌道 / （上）正轨 / (right)
軟らかい / 灵活 / informal
転がる / 躺 / to lie
転がる / 随便放着 / to be scattered
転移 / 转移 / transfer
軸 / 中心 / center
軽い / 流畅 / easy
軽い / 稍微 / slight
軽い / 简单 / easy
軽い / 轻微 / slight
軽い / 轻快 / light (i.e. of
載せる / 刊登 / to publish
載せる / 发布 / to publish
載せる / 登 / to publish
載せる / 登载 / to publish
載せる / 装载 / to load
辛口 / 严厉 / harsh
辞する / 辞去 / to resign
辰 / 流逝 / third
辺り / 之类 / for
辺り / 四周 / around
辺り / 大概 / around
込み込み / 全包价 / all-inclusive
込める / 倾注 / to put
迄 / 甚至 / to (an
迄 / 甚至（不惜） / to (an
迎える / 接 / to receive
迎える / 迎接 / to receive
迎える / 迎来 / to receive
近い / 亲近 / close (relationship)
近い / 将近 / close (in
近い / 快到了 / close (in
近く / 不久 / shortly
近く / 将近 / nearly
返す / 再（读） / to do again
返す / 回复 / to respond
返す / 扳回 / to do
返す / 报 / to pay
返す / 翻脸 / to turn
返す / 顶嘴 / to do
迚も / 根本（不） / (not)
迫る / 逼迫 / to press
迷う / 犹豫 / to waver
追い越す / 超过 / to surpass
追い風 / 有利因素 / favorable condition
追う / 忙于 / to be pressed
追う / 被赶下（职位） / to drive
追っかけ / 追星族 / obsessive
退く / 辞职 / to resign
退場 / 被罚下场 / leaving
退学 / 开除 / expulsion
送る / 传 / to pass
送る / 度过 / to spend
送る / 投去 / to pass
送る / 过 / to pass
逃がす / 错过 / to miss
逃げ切る / 守住领先 / to hold
逃す / 放跑 / to set
透視 / 透视 / fluoroscopy
途中 / 中途 / in
通う / 上 / to go to (school,
通う / 上（课） / to go to (school,
通う / 相通 / to circulate
通う / 通 / to circulate
通じる / 传达到 / to flow
通じる / 听懂 / to be honored
通す / 从头到尾 / to (look,
通す / 坚持 / to continue
通す / 打招呼 / to convey
通す / 放行 / to let
通す / 熟 / to spread
通す / 穿 / to (look,
通す / 穿进 / to go
通す / 让…先过 / to let
通す / 让…过去 / to let
通す / 过目 / to do to the end
通す / 透过 / to pass
通す / 通过 / to (look,
通す / 通（风） / to go
通す / 领进 / to lead
通り / 来往 / coming
通り / 正如 / the
通る / 下（单） / to be passed
通る / 传到位 / to pass (a
通る / 出名 / to go by (a
通る / 响亮 / to carry
通る / 开通 / to run
通る / 打中 / to penetrate
通る / 挺直 / to be straight
通る / 熟 / to do
通る / 经过 / to pass (a
通る / 考上 / to pass (a
通る / 获得通过 / to pass (a
通る / 行得通 / to pass (a
通る / 说得通 / to be coherent
通る / 通 / to run
通る / 通气 / to pass (a
通る / 通过 / to pass (a
通行券 / （高速）通行卡 / pass
通訳 / 口译 / interpreter
逞しい / 健壮 / robust
速攻 / 马上 / right
造り / 假装 / forced
連帯 / 连带 / joint
連打 / 连击 / consecutive
連接 / 连接 / link
連絡 / 换乘 / connection
連絡 / 消息 / contacting
進む / 升入 / to make
進む / 走快 / to be fast
進む / 进展 / to make
進む / （钟表）快 / to be fast
進行 / 前进 / advance
進行 / 发展 / progress (of
進行 / 进展 / advance
進行 / 进行 / advance
進行 / （病情）恶化 / progress (of
進行形 / 进行时 / in
逸れる / 偏离 / to deviate
逸早く / 抢先 / before
逼迫 / 紧张 / being
遅い / 晚 / late
遅れる / 延迟 / to fall behind (in
遅れる / 落后 / to fall behind (in
遅れる / 落后于 / to fall behind (in
遅れる / 走慢 / to be slow
遊び / 游戏 / play (margin
遊び / 玩 / play (margin
遊び / 玩玩 / play (margin
遊び / 玩玩（不认真） / play (margin
遊び / 玩耍 / play (margin
遊び / 空隙 / play (margin
遊び / 间隙 / play (margin
遊び / 闹着玩 / play (margin
遊撃 / 游击 / shortstop
遊離 / 游离 / extrication
運ぶ / 前往 / to go (well,
運ぶ / 进展 / to go (well,
運動 / 活动 / appeal
運動 / 运动 / motion
運動 / （社会）运动 / motion
運用 / 运营 / operation
運転 / 开车 / driving
運転 / 驾驶 / driving
過ぎ / 太 / too
過ぎ / 太…了 / too
過ぎる / 只不过（…に過ぎない） / to be no
過ぎる / 太 / to be excessive
過ぎる / 好得配不上的 / to exceed
過ぎる / 流逝 / to pass (of
過ぎる / 经过（时间、地点） / to pass (of
過ぎる / 超过 / to exceed
過ぎる / 过 / to pass (of
過ぎる / 过了 / to pass (of
過ぎる / 过于 / to pass (of
過ぎる / 过分 / to be excessive
過ぎる / 过去 / to pass (of
過ぎる / 过去的 / to pass (of
過ぎる / （时间）过去 / to pass (of
道 / 出路 / way (of
道 / 办法 / means
道化 / 小丑 / clown
道行き / 私奔 / eloping
達磨 / 达摩不倒翁 / Bodhidharma
達者 / 精通 / skilled
違う / 不一样 / to be different
違う / 不对 / to not match
違う / 不是 / isn't
違うくない / 没错吧 / no,
違える / 弄错 / to make
遣る / 吸（毒） / to run
遣る / 喂 / to have
遣る / 喝 / to have
遣る / 弄伤 / to give
遣る / 抽 / to have
遣る / 放 / to put
遣る / 相处 / to live
遣る / 经营 / to run
遣る / 给 / to give
遣る / 给（别人做） / to give
遣る / 营业 / to run
適宜 / 酌情 / appropriately
適当 / 敷衍 / perfunctory
適当 / 随便 / perfunctory
部 / 份 / counter
部 / 社团 / club
部長 / 社长（学校社团） / head of
郵便 / 邮件 / mail
都合 / 筹措 / to lend
配偶 / 配偶 / spouse
配当 / 分红 / dividend
配給 / 配给 / food
酒代 / 酒钱 / tip
酒倉 / 酒窖 / wine
酔う / 晕 / to feel
酔う / 晕（车船） / to feel
酷い / 很差 / very
酷い / 糟糕 / very
酷い / 过分 / excessive
酷い / 非常 / very
醒ます / 醒酒 / to sober
采の目 / 骰子点数 / small
采配 / 指挥 / order
采配を振るう / 指挥 / to lead
里親 / 领养人 / (pet)
重い / 严重 / serious (punishment,
重い / 卡 / slow
重い / 慢 / slow
重い / 沉重 / heavy (feeling)
重い / 沉闷 / heavy (feeling)
重い / 让人有压力 / heavy (feeling)
重い / 重大 / important
重い / （电脑、网络）卡 / slow
重なる / 接连发生 / to come
重なる / 重叠 / to overlap
重ねる / 反复 / to repeat
重ねる / 反复进行 / to repeat
重ねる / 积累 / to repeat
重犯 / 重犯 / felon
重畳 / 重叠 / superimposition
野太い / 粗犷 / throaty
野戦 / 野战 / battlefield
野火 / 野火 / bush
野良 / 流浪 / stray
野郎 / 混蛋 / bastard
金 / 金色 / metal
金券 / 代金券 / tradeable
金型 / 模具 / (metal)
金的 / 裆部 / male
金貸し / 放债人 / moneylender
針 / 指针 / hand
針 / 订书钉 / staple
針 / 鱼钩 / hook
釣り / 找零 / change
釣り / 零钱 / change
釣り合う / 般配 / to suit
釣る / 引诱 / to lure
釣る / 引（怪） / to lure
鈍い / 慢 / slow
鈍い / 暗淡 / dull (sound,
鈍い / 沉闷 / dull (sound,
銀盤 / 银盘 / silver
鋭い / 剧烈 / sharp (pain)
鋭い / 尖锐 / sharp (pain)
錆びつく / 锈住 / to rust
録れる / 能录 / to be able
鍵 / 上锁 / lock
鍵 / 锁 / lock
鍼 / 针灸 / acupuncture
鎮まる / 平息 / to calm
長い / 久 / long (time)
長い / 长久 / long (time)
長ずる / 擅长 / to be good
閃き / 灵感 / insight
閃く / 想出 / to flash into
閉まる / 紧实 / to tighten
閊える / 堵 / to feel
開き / 剖开晒的鱼干 / dried
開く / 举办 / to hold
開く / 举行 / to hold
開く / 剖开 / to cut
開く / 差距拉大 / to bloom
開く / 开 / to open (for
開く / 开拓 / to open up
開ける / 不在家 / to be away
開ける / 亮 / to dawn
開ける / 喝干 / to empty
開ける / 弄破 / to make (a
開ける / 新年到来 / to begin
開ける / 空出 / to empty
開ける / 结束 / to end
開ける / 腾出 / to leave (one's
開ける / 让出 / to empty
開ける / 隔 / to begin
開ける / 隔开 / to empty
開幕 / 开幕 / opening
開拓 / 开拓 / pioneering
間 / …的时候 / time
間 / 一段时间 / time
間 / 停顿 / time
間 / 房间 / room
間 / （很）久 / time
間が悪い / 不凑巧 / unlucky
間に合う / 够用 / to serve
間に合わせる / 赶上 / to get
間抜け / 蠢货 / fool
関わる / 有关 / to be concerned
関係 / 有关 / related
関係 / 相关 / related
関係 / （不）关…的事 / participation
閲覧 / 浏览 / browsing
闇 / 非法 / black
闇 / 黑市 / black
防ぐ / 防止 / to prevent
降りる / 下车 / to alight
降りる / 发放 / to be granted
降りる / 退出 / to step
降る / 突然落到头上 / to visit
降板 / 退出（节目） / resignation
限り / 仅限 / ...
限り / 到…为止 / ...
限り / 只要 / as
限る / …最好 / to be best
限る / 最好是 / to be best
限る / 最好（是） / to be best
院 / 研究生院 / graduate
院 / 院 / institution
陣 / 阵 / camp
陣容 / 阵容 / lineup
除く / 除了 / to exclude
陰 / 后面 / behind
陰 / 暗中 / gloom
陰 / 背后 / behind
陰険 / 阴险 / sinister
険しい / 严厉 / grim
陽気 / 天气 / weather
階級 / 军衔 / rank
随時 / 随时 / at
障壁 / 壁垒 / obstacle
障害 / 残疾 / handicap
隣 / 邻居 / house
集約 / 汇总 / collecting
雑婚 / 杂婚 / mixed
離れ / 独立的小屋 / separation
離れる / 离不开 / to leave
離れる / 离开 / to leave (a
離れる / 移开 / to leave
離散 / 离散 / discrete
難しい / 难对付 / impossible
雨降り / 下雨 / rainy
雪おろし / 扫屋顶的雪 / removing
雪おろし / 清除屋顶积雪 / removing
雪肌 / 雪白的肌肤 / lily-white
雲行き / 形势 / situation
零す / 发 / to grumble
零れる / 流 / to escape
零れる / 流下 / to escape
電気 / 灯 / (electric)
電気 / 电灯 / (electric)
電源 / 关机 / power
電源 / 开机 / power
電線 / 电线 / telephone
電話 / 打电话 / telephone (device)
霊感 / 通灵的能力 / ability
霞む / 朦胧 / to get
青 / 灯 / green light
青 / 绿灯 / green light
青い / 幼稚 / pale
青い / 稚嫩 / pale
青い / 绿 / green
青い / 苍白 / pale
静か / 平静 / calm
静か / 平静地 / calm
非常 / 非常 / extraordinary
面 / 方面 / aspect
面 / 面具 / mask
面倒 / 照顾 / care
面子 / 成员 / attendees
面白い / 不痛快 / amusing
面白い / 滑稽 / amusing
響き / 听感 / quality
響き / 声响 / sound
響く / 影响 / to have
響く / 影响到 / to have
響く / 造成影响 / to have
頂戴 / 收下 / receiving
頂戴 / 收到 / receiving
預かる / 接手处理 / to take upon
頭 / 头发 / hair
頭 / 头脑 / mind
頭 / 开头 / beginning
頭 / 脑子 / mind
頼み / 依靠 / reliance
頼む / 叫 / to call
頼む / 叫（外卖） / to call
頼む / 托付 / to entrust
頼む / 点 / to call
頼む / 点（菜） / to call
頼む / 请 / please
額 / 金额 / amount
顔 / 名声 / influence
顔 / 神色 / look
顔 / 表情 / look
顔出し / 露面 / showing one's
顔見世 / 露面 / (just)
願い / 拜托 / request
願い / 申请（书） / (written)
願い / 请求 / request
願う / 拜托 / to beg
願う / 祈求 / to beg
願う / 请 / to beg
顧みる / 顾及 / to consider
風 / …式 / manner
風 / 方式 / manner
風 / 样子 / manner
風呂桶 / 洗澡用的小桶 / small
風通し / 沟通氛围 / communication
飛ばす / 使挥发 / to get
飛ばす / 喷 / to spray
飛ばす / 开 / to spread
飛ばす / 溅 / to spray
飛ばす / 被刮跑 / to run
飛ばす / 说 / to say
飛ばす / 调到 / to transfer
飛ばす / 调到（外地） / to transfer
飛ばす / 跳过 / to skip
飛ばす / 跳过不吃 / to skip
飛び出す / 离开 / to run
飛び出す / 突出来 / to protrude
飛び出る / 冲出 / to jump
飛び火 / 波及 / spread
飛び込み / 没预约直接上门 / appearing
飛ぶ / 不打招呼就不来了 / to break
飛ぶ / 丢失 / to disappear
飛ぶ / 岔开 / to be missing
飛ぶ / 散掉 / to spatter
飛ぶ / 断掉 / to break
飛ぶ / 泡汤 / to break
飛ぶ / 消散 / to disappear
飛ぶ / 漏（针） / to be missing
飛ぶ / 烧断 / to break
飛ぶ / 被刮跑 / to flee
飛ぶ / 被吹走 / to break
飛ぶ / 跳 / to jump
飛ぶ / 跳下 / to jump
飛ぶ / 飞奔 / to hurry
飛ぶ / 飞溅 / to spatter
食い込む / 占用 / to eat
食う / 咬 / to bite
食う / 挨 / to receive
食う / 糊口 / to live
食う / 维持生活 / to live
食う / 耗 / to encroach
食う / 耗费 / to encroach
食事 / 饮食 / diet
食通 / 美食家 / gourmet
飢える / 渴求 / to be starved
飲み込む / 吞没 / to engulf
飲み込む / 弄明白 / to understand
飲み込む / 理解 / to understand
飲む / 抽 / to smoke
飲む / 接受 / to accept
飲む / 被吞没 / to engulf
飾る / 做作 / to affect
飾る / 取得 / to mark
飾る / 摆放 / to display
飾る / 登上 / to mark
養う / 培养 / to cultivate
養う / 抚养 / to bring
養生 / 养生 / curing
餌 / 诱饵 / bait
餌 / 鱼饵 / bait
首 / 头 / head
首 / 炒鱿鱼 / dismissal
首 / 解雇 / dismissal
首 / 领口 / head
首 / 首级 / head
首尾 / 结果 / result
首謀 / 主谋 / ringleader
馬鹿 / 荒唐 / stupid
馬鹿 / 蠢 / stupid
駆け足 / 匆匆忙忙 / doing
騎士 / 骑士 / (medieval)
騒ぐ / 不安 / to feel
騒ぐ / 激动 / to feel
騒ぐ / （心里）不安 / to feel
騒動 / 风波 / feud
骨 / 力气 / backbone
骨 / 费劲 / laborious
骨 / 骨气 / backbone
骨を折る / 骨折 / to break
骨無し / 没骨气 / boneless
高い / 贵 / expensive
高専 / 高等专科学校 / higher
高度 / 高级 / high-degree
高速 / 高速公路 / highway
鬱陶しい / 烦人 / irritating
鬼 / 狠心的人 / spirit
鬼 / 超级 / very
鬼 / 鬼 / spirit
鬼 / 魔鬼 / spirit
鬼 / （捉迷藏）抓人的人 / it
魅了 / 迷住 / to charm
鳥 / 鸡肉 / bird meat
黄色い / 尖叫的 / high-pitched
黒 / 有罪 / guilt
鼓吹 / 鼓吹 / advocacy
鼻が利く / 鼻子灵 / to have a good
鼻をならす / 哼鼻子 / to snort
鼻持ちならない / 令人厌恶 / intolerable
Ｈ / 色 / (having)
ＯＵＴ / 不行 / no
ＯＵＴ / 越线了 / front
`;

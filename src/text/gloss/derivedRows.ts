// no-i18n: study material: Japanese endings and their Chinese and English glosses
// What endings and beginnings make of a word.

/** Endings, and what they make of a word: {} is its own gloss. */
export type Row = readonly [endings: string, chinese: string, english: string, verbs?: RegExp];

/** They go on for a while: 立ちっぱなし is standing all the time. */
const POSTURES = /^(?:立つ|座る|寝る|待つ|乗る|開く|開ける|つける|点ける|持つ|着る|履く)$/;
const LASTING =
  /^(?:歩く|走る|喋る|しゃべる|話す|笑う|泣く|働く|鳴る|負ける|勝つ|押す|飲む|食べる|怒る|怒られる|叫ぶ|驚く|褒める|降る|動く|揺れる|流れる|漏れる|回る|光る|もらう|散らかる|られる)$/;
/** They happen at once: nobody is half dead in 死にかける. */
const SUDDEN =
  /^(?:発狂|結婚|離婚|失敗|破産|倒産|気絶|失神|遭難|絶望|死ぬ|忘れる|落ちる|倒れる|転ぶ|消える|諦める|溺れる|壊れる|切れる|終わる|治る|冷める|沈む|腐る|なる|折れる|枯れる|萎れる|しおれる|潰れる|わすれる|こわれる|たおれる|おちる|しぬ)$/;
const OUTWARD =
  /^(?:引っ張る|引っぱる|引く|つかむ|掴む|抜ける|ぬける|抜く|拾う|掘る|運ぶ|連れる|取る|追う|吸う|押す|持つ|呼ぶ|逃げる|飛ぶ|選ぶ|絞る|掻く|吐く|助ける|探る|這う)$/;
const STATES =
  /^(?:疲れる|困る|弱る|冷える|冷める|分かる|わかる|慣れる|信じる|腐る|乾く|澄む|伸びる|変わる|枯れる|安心|油断|緊張|任せる|頼る|なる)$/;
/** 諦めきれない: not a matter of amounts. */
const INNER =
  /^(?:諦める|信じる|忘れる|分かる|わかる|抑える|隠す|我慢|納得|曲がる|否定|満足|耐える|待つ|守る|断る|押さえる)$/;
const SIDES = /^(?:[こそあど]っち|[右左内外裏表片両東西南北]|向こう|反対)$/;
const NO_NUMBER = /^[^一二三四五六七八九十百千数何0-9０-９]/;
const PLACES =
  /^(?:学校|会社|家|町|街|村|世界|国|日本|部屋|体|身体|クラス|店|病院|建物|ホテル|東京|頭|顔|近所)$/;
/** 希望通り is no street, as 銀座通り is. */
const FORESEEN =
  /(?:[予計企]定?[定画想測告期]|希望|期待|指示|命令|約束|想像|言葉|注文|普段|いつも|従来|文字|時間|定刻|期日|期限|型|ルール|規則|法律|手順|順番|筋書き|シナリオ|台本|説明|説明書|写真|見本|評判|噂|うわさ|名前|理想|図面|マニュアル|レシピ|思惑|狙い|要望|要求|見た目|イメージ|目標|目安|通常|例年|額面|筋|教科書|お告げ|占い|作戦|スケジュール|見立て|読み|割|データ|公約|契約|依頼|設定|仕様|地図|ガイド|標準|常識|平常|本来|元|もと|想定|計算|前回|前日|昨日|昨年|去年|今まで|これまで|推測|推理|宣言|史実|原作|勘|伝説|診断|証言|報告|見込み|予感|手本|言い伝え)$/;
const STREETS =
  /(?:座|町|山|川|田|京|条|央|谷|橋|坂|本|崎|島|野|宮|寺|神社|港|海岸|公園|大学|学校|学園|駅|駅前|並木|見世|国道|[東西南北]|桜|さくら|けやき|いちょう|昭和|明治|大正|市場|オフィス|商店街)$/;
const ORDERS =
  /^(?:指示|命令|注文|説明|手順|マニュアル|ルール|規則|法律|ナビ|契約|図面|設計図|作戦|仕様|段取り)$/;
/** 気まずさ is a feeling, and has no degrees. */
const MEASURED =
  /^(?:高い|低い|長い|短い|大きい|小さい|重い|軽い|広い|狭い|深い|浅い|厚い|薄い|太い|細い|速い|早い|遅い|強い|弱い|硬い|固い|柔らかい|濃い|明るい|暗い|辛い|甘い|多い|少ない|近い|遠い|うるさい)$/;
/** Chinese says with a verb of its own what one does: 宿題できない is no 不能作业. */
const DONE_WITH: readonly (readonly [verb: string, nouns: RegExp])[] = [
  [
    '做',
    /^(?:宿題|料理|手術|体操|家事|商売|手品|ダンス|内職|工作|お?弁当|セックス|対策|イメージ|味付け|プレゼン|動作|ストレッチ|夢|テスト|実験|ゲーム)$/,
  ],
  ['打', /^(?:お?電話|卓球|テニス|野球|バスケ|ゴルフ|麻雀|バドミントン|パンチ)$/],
  ['发', /^(?:メール|ライン|LINE|メッセージ|サーブ)$/],
  ['提', /^(?:ご?質問|ご?意見)$/],
  ['开', /^(?:会議|ミーティング|会見|会談)$/],
  ['拿', /^(?:優勝|勝利)$/],
  ['签', /^契約$/],
  ['办', /^お?手続き?$/],
  ['送', /^プレゼント$/],
  ['上', /^(?:夜勤|日勤)$/],
];

const EFFORTS = /^(?:耐える|守る|逃げる|押す|隠す|戦う|闘う|我慢|頑張る|粘る)$/;

export const AFTER_VERBS: readonly Row[] = [
  ['っぱなし ぱなし っ放し', '一直{}着', 'to {} all the time', POSTURES],
  ['っぱなし ぱなし っ放し', '一直{}', 'to {} all the time', LASTING],
  ['っぱなし ぱなし っ放し', '{}了不管', 'to {} and leave it at that'],
  ['かける', '快要{}', 'to be about to {}', SUDDEN],
  ['かける', '{}到一半', 'to {} halfway'],
  ['きる 切る', '完全{}', 'to {} completely', STATES],
  ['きる 切る', '{}到底', 'to {} to the end', EFFORTS],
  ['きる 切る', '{}到顶', 'to {} to the top', /^(?:上る|登る|昇る|のぼる|上がる)$/],
  ['きる 切る', '{}完', 'to {} to the end'],
  ['きれる 切れる', '能{}完', 'to be able to {} to the end'],
  ['きれない 切れない', '没法完全{}', 'to be unable to {} completely', INNER],
  ['きれない 切れない', '{}不完', 'to be unable to {} completely'],
  ['損ねる 損なう そこねる そこなう そびれる', '没{}成', 'to fail to {}'],
  ['やまない 止まない', '{}个不停', 'to {} without end'],
  ['続ける つづける', '一直{}', 'to go on to {}'],
  ['出す だす', '{}出来', 'to {} and bring out', OUTWARD],
  ['始める はじめる 出す だす', '开始{}', 'to begin to {}'],
  ['終わる 終える おわる おえる', '{}完', 'to finish: to {}'],
  ['直す なおす', '重新{}', 'to {} again'],
  ['合う あう', '互相{}', 'to {} each other'],
  [
    '過ぎる すぎる 過ぎ すぎ',
    '{}太多',
    'to {} too much',
    /^(?:買う|使う|作る|入れる|頼む|食べる|飲む|持つ|払う|集める|働く|考える|撮る|見る|もらう)$/,
  ],
  ['過ぎる すぎる 過ぎ すぎ', '{}过头', 'to {} too much'],
  ['尽くす つくす', '{}尽', 'to {} all there is'],
  ['抜く ぬく', '{}到底', 'to {} to the end'],
  ['慣れる なれる', '{}惯', 'to be used to: to {}'],
  ['忘れる わすれる', '忘了{}', 'to forget to {}'],
  ['間違える まちがえる', '{}错', 'to {} wrongly'],
  ['遅れる おくれる', '{}晚', 'to {} too late'],
  ['飽きる あきる', '{}腻', 'to {} until one is tired of it'],
  ['疲れる つかれる くたびれる', '{}累', 'to {} until one is tired'],
  ['回る まわる 歩く', '到处{}', 'to {} all over the place'],
  ['まくる', '不停地{}', 'to {} like mad'],
  ['得る うる', '有可能{}', 'may possibly {}'],
  ['得ない', '不可能{}', 'cannot possibly {}'],
  ['かねる', '难以{}', 'to find it hard to {}'],
  ['かねない', '说不定会{}', 'might well {}'],
  ['がたい 難い', '难以{}', 'hard to {}'],
  [
    'にくい',
    '不容易{}',
    'not easy to {}',
    /^(?:冷める|燃える|壊れる|割れる|溶ける|汚れる|切れる|起こる|起きる|落ちる|折れる|腐る|疲れる|滑る|乾く|太る|なる|かかる|伝わる)$/,
  ],
  ['にくい づらい 辛い', '不好{}', 'hard to {}'],
  ['やすい 易い', '容易{}', 'easy to {}'],
  ['がち', '往往{}', 'to tend to {}'],
  ['たて', '刚{}', 'only just: to {}'],
  ['方', '{}的方式', 'how to {}'],
  ['がい 甲斐', '值得{}', 'worth it: to {}'],
  ['放題', '随便{}', 'to {} as much as one likes'],
];

export const AFTER_NOUNS: readonly Row[] = [
  ['だらけ', '满是{}', 'full of {}'],
  ['まみれ', '沾满{}', 'covered with {}'],
  ['ずくめ', '全是{}', 'nothing but {}'],
  ['済み ずみ', '已{}', 'already done: {}'],
  ['切れ', '{}用完', 'running out of {}'],
  ['漏れ', '漏了{}', 'missing {}'],
  [
    'ごと',
    '连{}一起',
    'together with the {}',
    /^(?:皮|骨|箱|袋|頭|車|家|根|種|殻|容器|服|鍋|財布|鞄|かばん|丸|本体)$/,
  ],
  ['ごと', '每{}', 'each {}'],
  ['連れ', '带着{}', 'accompanied by {}'],
  ['通り どおり', '按{}', 'according to the {}', ORDERS],
  ['通り どおり', '和{}一样', 'just as the {}', FORESEEN],
  ['通り', '{}街', 'street: {}', STREETS],
  ['通り どおり', '和{}一样', 'just as the {}'],
  ['離れ', '疏远{}', 'loss of interest in {}'],
  ['続き', '接连{}', 'one {} after another'],
  ['気味', '有点{}', 'a touch of {}'],
  ['疲れ', '{}的疲劳', 'tiredness from {}'],
  ['明け', '{}刚结束', 'just after {}'],
  ['同士', '{}之间', '{} among themselves'],
  ['三昧', '整天{}', 'nothing but {}'],
  ['代わり がわり', '当作{}', 'in place of {}'],
  ['嫌い', '讨厌{}', 'disliking {}'],
  ['好き', '喜欢{}', 'fond of {}'],
  ['っぽい', '好像要下{}', 'looks like {}', /^[雨雪]$/],
  ['っぽい', '像{}似的', 'like {}'],
  ['待ち', '等{}', 'waiting for {}'],
  ['頼み', '指望{}', 'relying on {}'],
  ['沿い', '沿着{}', 'along the {}'],
  ['付き', '带{}', 'with {}'],
  [
    '入り',
    '进入{}',
    'entering {}',
    /^(?:[政財角官]界|芸能界|業界|日本|東京|現地|会場|球団|チーム|決勝|病院|殿堂|ランキング|トップテン|スタジオ|楽屋)$/,
  ],
  ['入り', '含{}', 'containing {}'],
  [
    '抜き',
    '不吃{}',
    'without {}',
    /^(?:[朝昼夕晩]食|[朝昼晩夕][ご御]?[飯は]ん?|昼飯|朝飯|晩飯|夕飯|おやつ)$/,
  ],
  ['抜き', '不含{}', 'without {}'],
  ['込み', '含{}', 'including {}'],
  ['向け', '面向{}', 'meant for {}'],
  ['帯び', '带{}', 'with a touch of {}'],
  ['できる 出来る', '{}好', 'to get done: {}', /^(?:準備|用意|支度|仕度)$/],
  ...DONE_WITH.flatMap(([verb, nouns]): Row[] => [
    ['できる 出来る', `能${verb}{}`, 'to be able to do: {}', nouns],
    ['できない 出来ない', `没法${verb}{}`, 'to be unable to do: {}', nouns],
  ]),
  ['できる 出来る', '能{}', 'to be able to do: {}'],
  ['できない 出来ない', '无法{}', 'to be unable to do: {}'],
  ['中', '整个{}', 'all over the {}', PLACES],
  ['中', '{}之内', 'within {}', /^(?:今日|今週|今月|今年|今年度|年度|年|午前|午後|数日|夏|冬)$/],
  ['中', '{}中', 'in the middle of {}'],
  ['内', '{}内', 'inside the {}'],
  ['側', '{}', 'the side: {}', SIDES],
  ['側', '{}一方', 'the side of the {}'],
  ['力', '{}能力', 'the ability of {}'],
  ['室', '{}室', 'the room for {}'],
  ['係', '负责{}的人', 'who is in charge of {}'],
  ['量', '{}量', 'the amount of {}'],
  ['行き', '开往{}', 'bound for {}'],
  ['化', '{}化', 'turning into {}'],
  ['不能', '无法{}', 'impossible: to {}'],
  ['的', '{}的', 'of {}'],
  ['性', '{}性', 'being {}'],
  ['用', '{}用', 'for {}'],
  ['時', '{}时', 'at the time of {}'],
  ['後', '{}后', 'after {}', NO_NUMBER],
  ['前', '{}前', 'before {}', NO_NUMBER],
  ['費 代 料', '{}费', 'the money for {}'],
  ['率', '{}率', 'the rate of {}'],
  ['風', '{}风格', 'in the style of {}'],
  ['製', '{}制', 'made of, made in {}'],
  ['産', '{}产', 'produced in {}'],
  ['類', '{}类', '{} and the like'],
  ['目当て', '冲着{}去', 'with an eye to {}'],
  ['並み', '和{}差不多', 'on the level of {}'],
  ['貸し', '借出{}', 'lending {}'],
  ['終わり 終わる', '{}结束后', 'after {}'],
  ['発', '从{}出发', 'departing from {}', NO_NUMBER],
  ['着', '到达{}', 'arriving at {}', NO_NUMBER],
  ['巡り めぐり', '{}巡游', 'a tour of {}'],
  ['忘れ', '忘了{}', 'forgetting {}'],
  ['塗り', '涂{}', 'painting, painted: {}'],
  ['日和', '适合{}的天气', 'weather for {}'],
  ['越し', '隔着{}', 'through, across the {}'],
  ['校', '{}学校', 'school: {}'],
  ['国', '{}国', 'country: {}'],
  ['作', '{}作品', 'work: {}'],
  ['者', '{}者', 'who does or has: {}'],
  ['客', '{}的客人', 'guest, customer: {}'],
  ['額', '{}金额', 'the sum of {}'],
  ['数', '{}数', 'the number of {}'],
  ['陣', '{}阵容', 'the team of {}'],
  ['派', '{}派', 'who is for {}'],
  ['層', '{}阶层', 'the people: {}'],
  ['歴', '{}经历', 'past experience of {}'],
  ['員', '{}人员', 'who works at {}'],
  ['権', '{}权', 'the right to {}'],
  ['案', '{}方案', 'the plan for {}'],
  ['型', '{}型', 'type: {}'],
  ['系', '{}系', 'kind: {}'],
  ['版', '{}版', 'edition: {}'],
  ['式', '{}式', 'style: {}'],
  ['圏', '{}圈', 'area: {}'],
  ['比', '比{}', 'compared with {}'],
  ['品', '{}品', 'article: {}'],
  ['職', '{}工作', 'job: {}'],
  ['店', '{}店', 'shop: {}'],
  ['街', '{}街', 'street, quarter: {}'],
  ['日', '{}日', 'the day of {}', /^(?!通り)/],
  ['地', '{}地', 'the place of {}'],
  ['先', '{}的地方', 'where one goes for {}', /^(?![我目鼻指舌]|.*つ$)/],
  ['元', '{}方', 'the source of {}'],
  ['組', '{}一组', 'the group: {}'],
];

export const AFTER_ADJECTIVES: readonly Row[] = [
  ['過ぎる すぎる', '太{}', 'too {}'],
  ['さ', '{}的程度', 'how {} it is', MEASURED],
  ['さ', '{}', 'being {}'],
  ['げ', '看起来{}', 'looking {}'],
  ['がる', '觉得{}', 'to feel: {}'],
];

/** What stands before a noun: 再 in 再起動. */
export const BEFORE_NOUNS: readonly Row[] = [
  ['大', '大{}', 'great {}'],
  ['小', '小{}', 'small {}'],
  ['超', '超{}', 'super {}'],
  ['再', '再次{}', 'once more: {}'],
  ['未', '未{}', 'not yet: {}'],
  ['非', '非{}', 'not {}'],
  ['不', '不{}', 'not {}'],
  ['無', '无{}', 'without {}'],
  ['全', '全{}', 'all the {}'],
  ['各', '各{}', 'each {}'],
  ['当', '本{}', 'this {}'],
  ['両', '两边{}', 'both {}'],
  ['片', '一边{}', 'one {}'],
  ['半', '半{}', 'half {}'],
  ['新', '新{}', 'new {}'],
  ['元', '前{}', 'former {}'],
  ['旧', '旧{}', 'old {}'],
  ['現', '现任{}', 'present {}'],
  ['初', '第一次{}', 'first {}'],
  ['最', '最{}', 'most {}'],
  ['猛', '猛烈{}', 'fierce {}'],
  ['総', '总{}', 'total {}'],
  ['副', '副{}', 'vice {}'],
  ['反', '反{}', 'against {}'],
  ['脱', '摆脱{}', 'away from {}'],
  ['同', '同一{}', 'the same {}'],
  ['諸', '各种{}', 'various {}'],
  ['準', '准{}', 'semi-{}'],
];

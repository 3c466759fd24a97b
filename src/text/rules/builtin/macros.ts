// no-i18n: Japanese grammar
import { oneOf } from './forms';

/** Pieces that several patterns share. `{NAME}` inside a macro stands for another macro. */
export const macros = {
  /** Kana, the long mark and kanji. */
  JP: '[ぁ-んァ-ヶー一-龯々]',
  /** The end of the line, a blank, punctuation or a message's laughter (w) comes next. */
  END: '(?=$|[wｗ笑]+$|[\\s。、，．,.!！?？…‥・「」『』（）()〜～―—♪♡♥☆])',
  /** No Japanese character before; none after. */
  NB: '(?<!{JP})',
  NA: '(?!{JP})',
  /** After the stem of a te-form that keeps て: 食べ, 行っ, 書い, 話し, 見. */
  VT: '(?<=[っいしえけげせてねべめれきぎじちにびみりッレケゲ見来寝出着似得煮])',
  /** After the stem of a te-form in で: 飲ん, 泳い. */
  VD: '(?<=[んい])',
  /** The row of a negative stem: 行か, 話さ, 言わ. */
  AROW: '[あかさたなはまやらわがざだばぱ]',
  /** Where an offer or a question is answered: at the beginning, or after いえ and the like. */
  OFFER_AT: '(?<=^|[\\s。、！!？?…「]|い[いえや]え?|あ|もう|私は|俺は|僕は|今日は)',
  /** What makes ちゃ a てしまう and no ては. */
  CHAU_TAIL: oneOf(`
    う っ(?:た|て|ち) い(?=ま[すしせ]|そう|た[いくか]|な(?:さい|よ|{END})|つつ|がち|{END}) お(?=う|っか|っと|{END})
    え(?=ば|よ|る|{END}) わ(?=な|ね|れ)
  `),
  GREET_NASAI: '(?:ごめん|ゴメン|ご免|御免|おやすみ|お休み|おかえり|お帰り)なさい',
  SAY_THINK: '思[わいうえおっ]|おも[わいうっ]|考え|感じ(?:[たてる]|ない|ます)|信じ',
  SAY_CORE: oneOf(`
    言[わいうえおっ] いっ[てた] い[うわ](?=[なれよねの、。]|{END}) ゆっ[てた] ゆう 聞[いかきくけこ] 聴い 伝え 答え 叫[んびぶ] 頼[んまみむ] 呼[んばびぶ]
    書[いかきく] 約束し {SAY_THINK}
  `),
  SAY: '(?:、?{SAY_CORE})',
  /** What という leads to. */
  TOIU: oneOf(`
    人 ひと 方 やつ 奴 ヤツ 子 男 女 こと 事 もの 物 もん わけ 訳 店 ところ とこ 場所 町 街 村 国 話 はなし 意味 感じ かんじ 気 名前 名 曲 歌 本 映画
    番組 ゲーム 会社 学校 先生 理由 噂 ウワサ 設定 言葉 ことば 単語 字 時 とき 時点 案 提案 説 ルール 発想 伝説 言い方 計画 作戦 状況 事件 事故 病気 罪 職業 手(?=も|が) 顔(?=し|で|だ) 連絡 通報 苦情 依頼 約束 自覚 証拠 夢 報告 知らせ 情報 可能性 タイプ 条件 のは のが のも のを のに のか のさ
    のよ だけ の{END} [ぇえ]の ん(?:だ|なら|じゃ)
  `),
  /** No question comes of it. */
  NOT_Q: '(?!(?:の|ん)?(?:か(?!ら)|だろ|でしょ)|の{END}|[？?])',
  /** What may follow an imperative. */
  IMP_TAIL: '(?:よ|や|って|ってば|っつ|と(?=言|命|叫|怒)|[ー〜～っ!！。、…\\s」』]|$)',
  /** Verbs for what nobody decides: な after them is no prohibition. */
  NONVOL: oneOf(`
    ある いる 居る できる 出来る 分かる わかる 見える 聞こえる 違う ちがう 似る 似合う 困る 疲れる つかれる 降る ふる 足りる 要る かかる 掛かる なる 思う おもう
    痛む 光る 冷える 見つかる 始まる 終わる 続く 合う 間に合う すぎる 過ぎる がる れる られる 売れる 増える 減る 照れる 助かる やる 腹立つ むかつく
    モテる もてる てくれる くれる
  `),
  /** Verbs that tell a state or course: 見てる, 飲んでる, しとる. */
  ASPECT: '(?:てる|でる|とる|どる|おる)',
  /** よく食べるな admires; it forbids nothing. */
  EXCLAIM: oneOf(`
    よく よくも ほんと ホント 本当に マジで まじで ずいぶん 随分 やけに なんか いつも 相変わらず さすが やっぱ すごく めっちゃ 結構 けっこう 意外と たくさん いっぱい
    (?:いい|うまい|面白い|おもしろい|すごい|変な|妙な|嬉しい)こと [がも](?:出る|食う)な 涙(?:が)?出るな か迷うな
  `),
} as const;

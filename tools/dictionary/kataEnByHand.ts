/**
 * Holds the decisions made by hand that overrule the dictionary when the English of katakana words
 * is built. The helper turns "word=English" rows, parted by semicolons, into an object: blank rows
 * fall out, a later row replaces an earlier one for the same word, and text after a second equals
 * sign would be lost. The English may contain spaces and a slash between two meanings. The two
 * plain lists are split at white space, so their words cannot contain any; a repeated word is
 * harmless there. A word in the table wins even if a list bans it.
 */
const table = (text: string): Record<string, string> =>
  Object.fromEntries(
    text
      .trim()
      .split(/\s*;\s*/)
      .filter(Boolean)
      .map((row) => row.split('=') as [string, string]),
  );

/** Everyday loanwords whose first sense in the dictionary is not the one that people mean. */
export const KATAKANA_ENGLISH: Readonly<Record<string, string>> = table(`
コーヒー=coffee; ラーメン=ramen; ドル=dollar; ガス=gas; ガラス=glass; ページ=page; マイル=mile; ヤード=yard;
メートル=meter; インチ=inch; トン=ton; ゼロ=zero; ゴム=rubber; ブリキ=tin; コンクリート=concrete;
オフ=off; アウト=out; ダース=dozen; キス=kiss; ボタン=button; タバコ=cigarette; ブラボー=bravo;
アーメン=amen; ラテン=Latin; レモン=lemon; コップ=cup; サンキュー=thank you; イエス=yes; キー=key;
シーン=scene; ワオ=wow; キリスト=Christ; カトリック=Catholic; ユダヤ=Jewish; イスラム=Islam;
アイス=ice cream; ビル=building; ソール=sole; アップ=up; ホーム=home/platform; ハロー=hello;
リバー=river; カバー=cover; フード=food/hood; サンド=sandwich; ジェリー=Jerry/jelly; オール=all/oar;
トランク=trunk; マッド=mad; ビッチ=bitch; クロス=cross; グランド=ground; ベリー=berry; ピース=peace/piece;
カラー=color; ホーク=hawk; ベット=bet; パス=pass; パンク=flat tire/punk; スタイル=style/figure;
レース=race/lace; フライ=deep-fried food; スマート=slim/smart; フォン=phone; マックス=max; トロール=troll;
シリアル=cereal/serial; パーツ=parts; クォーター=quarter; ケータイ=cell phone; コーン=corn/cone;
シャトル=shuttle; ラップ=rap/plastic wrap; パーカー=hoodie; チャック=zipper; メーカー=maker;
サークル=club/circle; コンセント=power outlet; マンション=apartment; クレーム=complaint; ガム=gum;
ホチキス=stapler; テンション=excitement; ドラマ=TV drama; レジ=cash register; サイダー=soda pop;
アンケート=survey; リフォーム=renovation; ワンピース=dress; ストーブ=heater; カンニング=cheating on a test;
バイキング=buffet/Viking; ミス=mistake; テスト=test; マイク=microphone; オープン=open; ゲット=get;
シュート=shoot; カップ=cup; ロー=low; ラム=lamb/rum; ハード=hard; ソフト=soft; シート=seat/sheet;
ボックス=box; パック=pack; キャンセル=cancel; プロポーズ=marriage proposal; ブロック=block; ネット=the Internet;
ビスケット=biscuit; スポーツ=sports; オーバー=over; スペル=spelling; シーツ=bed sheet; モデル=model;
クール=cool; トイレ=toilet; アパート=apartment; リハビリ=rehab; アプリ=app; セット=set; ガード=guard;
ライン=line; チェンジ=change; サイド=side; ランチ=lunch; ライス=rice; スタンド=stand; スプリング=spring;
ワット=watt; コネ=connections; シナリオ=script; マナー=manners; ジーンズ=jeans; ジーパン=jeans;
デパート=department store; コンビニ=convenience store; エアコン=air conditioner; リモコン=remote control;
パソコン=computer; スマホ=smartphone; メール=email; ノート=notebook; ペット=pet; カメラマン=photographer;
サラリーマン=office worker; アルバイト=part-time job; バイト=part-time job; ガソリンスタンド=gas station;
ファミレス=family restaurant; ベランダ=balcony; クーラー=air conditioner; コインランドリー=laundromat;
アメリカ=America; イギリス=Britain; フランス=France; ドイツ=Germany; イタリア=Italy; スペイン=Spain;
ポルトガル=Portugal; オランダ=the Netherlands; ベルギー=Belgium; スイス=Switzerland; オーストリア=Austria;
ギリシャ=Greece; ポーランド=Poland; ノルウェー=Norway; スウェーデン=Sweden; フィンランド=Finland;
デンマーク=Denmark; アイルランド=Ireland; スコットランド=Scotland; ロシア=Russia; ウクライナ=Ukraine;
トルコ=Turkey; エジプト=Egypt; イスラエル=Israel; イラク=Iraq; パキスタン=Pakistan; アフガニスタン=Afghanistan;
インド=India; インドネシア=Indonesia; マレーシア=Malaysia; シンガポール=Singapore; フィリピン=the Philippines;
ベトナム=Vietnam; モンゴル=Mongolia; オーストラリア=Australia; ニュージーランド=New Zealand; カナダ=Canada;
メキシコ=Mexico; キューバ=Cuba; ブラジル=Brazil; ペルー=Peru; アルゼンチン=Argentina; コロンビア=Colombia;
パナマ=Panama; ハワイ=Hawaii; アジア=Asia; アフリカ=Africa; ヨーロッパ=Europe; ニューヨーク=New York;
ワシントン=Washington; ロサンゼルス=Los Angeles; ラスベガス=Las Vegas; ハリウッド=Hollywood; シアトル=Seattle;
ロンドン=London; パリ=Paris; ベルリン=Berlin; ローマ=Rome; ウィーン=Vienna; モスクワ=Moscow; シドニー=Sydney;
カラン=faucet; デノミ=redenomination; フレンチフライ=French fries; ランダムジッタ=random jitter; ロシアンティー=Russian tea;
カレーライス=curry rice; フルパワー=full power; オリオンズ=Orions; クラブ=club; サイン=signature/sign; ポール=Paul/pole;
ロス=L.A./loss; バン=van; リック=Rick; ラリー=Larry/rally; ブルース=Bruce/blues; センター=center; キロ=kilo; ピート=Pete;
マット=Matt/mat; トロイ=Troy; イヴ=Eve; イブ=Eve; カム=come/cam; マック=McDonald's/Mac; ルー=roux/Lou;
スタン=Stan/stun; レイン=rain; サクラメント=Sacramento; フォード=Ford; ロボ=robot; ジャー=jar; シン=sin;
ハンドル=steering wheel; マスコミ=mass media; ドライバー=driver/screwdriver; キャノン=cannon; フロント=front desk/front;
エール=cheer/ale; リンチ=lynching; バスケット=basketball/basket; トレーナー=sweatshirt/trainer; クリーク=creek;
バーク=Burke; ラング=Lang; コム=.com; バル=bar; モー=Moe; スパー=spar; ボーグ=Borg; シス=Sith; ワンダ=Wanda;
ネル=flannel/Nell; バド=Bud; パット=Pat/putt; ウィリー=Willy/wheelie; トール=tall/Thor; レバー=lever/liver;
ポーチ=pouch/porch; マント=cloak; パート=part-time job/part; アール=R; アポロ=Apollo; レンジ=microwave/range;
マーガレット=Margaret; プライム=prime; エンゲージ=engage; アルカディア=Arcadia; ウイル=Will; ドリアン=Dorian/durian; バーン=bang;
ラック=luck/rack; ロール=roll/role; ケイン=Kane; テキスト=textbook/text; ブリー=Brie/Bree; ディ=D
`);

/** Japanese words and names that are written in katakana: a translator would only confuse. */
export const NATIVE_IN_KATAKANA: readonly string[] = `
オレ ボク キミ アンタ アナタ アイツ コイツ ソイツ ヤツ ウチ ワタシ アタシ オマエ テメエ テメー
オッサン オヤジ オフクロ ガキ ワケ コト モノ トコ トコロ カネ キップ クルマ クスリ
ニオイ ウワサ ナニ ヤバ キモ ウザ スゴ ズル ダサ デカ ハメ フリ イイ アル ナイ マジ マズ チョー コレ ソレ アレ ドレ
ココ ソコ アソコ ドコ メシ ケツ クチ ハラ アタマ カラダ ココロ ヒミツ ワナ ジャマ ニセ ホシ シロ クロ アカ アオ
チクショウ チクショー クソッタレ オーイ ハーイ ハッ ハァ ウー フフッ オォ オゥ ワォ ゼッタイ ダイジョウブ
タイ ガン ハイ カタ ツイ トコ サムライ カワイイ カワイ
`
  .trim()
  .split(/\s+/);

/** Names that the dictionary only knows as some rare word. */
export const NAMES_IN_KATAKANA: readonly string[] = `
サラ サム ジョー ヘンリー フランク フィンチ アラン ニック ディーン ウェイン キャリー ホームズ ケビン ルーク エリカ
エリス ネルソン マリー パティ ビクター オマール リディア ジュリー エバ シラ アラン モス コル ジェス ソル ホン カーン
ハン スー レックス ドム アナ セス エル ポチ エス タン ジーン ペック パイク ラス ユリア タリー サボ ウィル レオ ドリー
ルース リリアン ジル ミッシー ソーン アーチー ヘイズ トレント ラッセル テイラー レイ ボブ ロブ カール フィル ダン
キャロル ウォーカー ローレル フィリップ サリー ザック ホリー チャド ゲイル デューク ジョージア ヘザー マール ポーラ
スタイン カーク クラーク オースティン ソフィア ジャネット ノートン グロリア ホーマー エリオ ブッチ メリー マヤ
シンシア コリン グラント ガードナー フィッシャー ロビン ブルック ジャスパー デイジー ブラッド テリー
`
  .trim()
  .split(/\s+/);

// no-i18n: words of the study languages
// Where the words of a language tell that a sense group may begin.

/** Says whether a word, in lower case with straight apostrophes, is one of a kind. */
type WordTest = (word: string) => boolean;

/**
 * How a language tells its breaks. `leads` and `follows` come first: where either binds two words,
 * no group begins between them, whatever the other tests say. After that one yes from `opens`,
 * `closes` or `closesAtBlank` is enough. A leading word directly before an opening one opens the
 * group in its place. `opens` and `others` are also tried with the part before an apostrophe, the
 * remaining tests only with the whole word, which is why French lists "jusqu'à" under `leads`.
 * Without `others` every stretch counts as having content.
 */
export interface SenseGroupRules {
  /** A group may begin with it. */
  readonly opens?: WordTest;
  /** A group may end with it. */
  readonly closes?: WordTest;
  /** A group may end at a blank, which is written between phrases only. */
  readonly closesAtBlank?: true;
  /** It belongs to the next word: no group ends with it. */
  readonly leads: WordTest;
  /** It belongs to the word before: no group begins with it. */
  readonly follows?: WordTest;
  /** Like the words that open a group it has no content: no group is made of such words alone. */
  readonly others?: WordTest;
  /** The most words of a group. */
  readonly max?: number;
}

/**
 * Trimming matters here: the line break at the start of a list would otherwise leave an empty
 * entry, and in `endingIn` an empty ending matches every word.
 */
const wordsOf = (list: string) => list.trim().split(/\s+/);

/**
 * Matches whole words only. The set is built once, when the table is made, and the returned test
 * just looks the word up. Entries must be in lower case, with straight apostrophes and composed
 * accents, since words arrive in that form, and none can contain a blank, because the list is
 * split there.
 */
function anyOf(list: string): WordTest {
  const words = new Set(wordsOf(list));
  return (word) => words.has(word);
}

/**
 * Matches the tail of a word, and also a word that is nothing but the ending: 的 catches both 的 and
 * 我的. An entry of one character therefore reaches far; a word that should match only as a whole
 * belongs in `anyOf`.
 */
function endingIn(list: string): WordTest {
  const endings = wordsOf(list);
  return (word) => endings.some((ending) => word.endsWith(ending));
}

/**
 * Joins two tests into one for rules that a single list cannot express: Korean adds a pattern for
 * verb stems to its fixed words, Chinese adds whole words to its endings. The second test is asked
 * only when the first says no.
 */
const either =
  (one: WordTest, other: WordTest): WordTest =>
  (word) =>
    one(word) || other(word);

/**
 * These close a group whatever the length of the word. One hit is enough, so neither the order nor
 * an overlap matters: 으면서 is caught by 면서 as well. 니다 is needed beside ㅂ니다 because in a word like
 * 합니다 the ㅂ is part of the syllable 합 and no character of its own.
 */
const KOREAN_ENDINGS = wordsOf(`
      지만 는데 은데 니까 으니까 면서 으면서 려고 으려고 려면 으려면 다가 도록 듯이 거나 든지 자마자 어서 아서 느라고 더라도 으면서도 으면 습니다 ㅂ니다
      니다 습니다만 에서 에게 한테 께서 에게서 한테서 으로 부터 까지 처럼 보다 밖에 마다 조차 마저 커녕 이랑`);
/** These end a word that is at least two syllables longer. */
const KOREAN_SHORT_ENDINGS = wordsOf('은 는 이 가 에 도 만 와 과 의 로 랑 서 고 며 께 요');

/** Where parts of speech tell the breaks, long groups are still cut by number: not behind these. */
export const ENGLISH_LEADS = anyOf(`
  a an the this that these those my your his her its our their some any no every each very not
  of in on at to for with from by into and or but can could may might must shall should will
  would can't couldn't shouldn't won't wouldn't have has had be been is are was were am do does did
  ever never`);

/**
 * English is absent: its breaks come from outside and `ENGLISH_LEADS` guards the cuts by number.
 * An entry also changes the limits: the default of four words no longer applies, and without `max`
 * a group may be of any length unless the caller sets one. In French "habitait près de la gare",
 * "près" leads to the opening "de", so the group begins at "près"; "de" and "la" are then bound to
 * the words before them. Where the caller passes breaks, a place outside them is refused, so
 * `closes` in Japanese and Chinese can say yes to everything.
 */
export const SENSE_GROUP_RULES: Readonly<Record<string, SenseGroupRules>> = {
  fr: {
    opens: anyOf(`
      à avec chez dans de depuis derrière devant durant en entre hors jusque jusqu malgré par
      parmi pendant pour sans selon sous sur vers après avant contre comme que qu qui quoi dont
      où quand si mais ou donc or ni car parce puisque puisqu lorsque lorsqu et puis ensuite alors`),
    others: anyOf(`
      le la les l un une des du au aux mon ma mes ton ta tes son sa ses notre nos votre vos
      leur leurs ce cet cette ces ça cela celui celle ceux celles il elle ils elles on nous
      vous je tu me te se moi toi lui eux y en ne pas plus jamais rien aucun très bien aussi
      encore déjà toujours souvent parfois tout tous toute toutes même autre est sont était
      étaient être avoir a ont avait avaient eu fait peut peuvent doit doivent va vont`),
    leads: anyOf(`
      ce à de en et ou ni mais le la les un une très près loin jusqu'à est-ce qu'est-ce parce
      pendant tandis alors afin`),
    follows: anyOf('est-ce'),
  },
  de: {
    opens: anyOf(`
      in im am an auf für mit von vom zu zum zur bei beim nach über unter vor hinter neben
      zwischen aus durch gegen ohne um seit während wegen trotz statt dass ob weil wenn als
      wie obwohl damit sodass aber oder und denn sondern doch also auch`),
    others: anyOf(`
      der die das den dem des ein eine einen einem einer eines keiner keine kein ich du er
      sie es wir ihr mich dich ihn uns euch mir dir ihnen mein dein sein ihr unser euer
      dieser diese dieses diesen diesem jener jene jenes ist sind war waren bin bist hat
      haben hatte hatten habe wird werden wurde wurden sein gewesen kann können muss müssen
      will wollen soll sollen darf dürfen mag möchte nicht nichts sehr noch schon nur mehr
      so dann hier da dort jetzt`),
    leads: anyOf('und oder aber sowie ein eine einen einem'),
  },
  es: {
    opens: anyOf(`
      al de del en con por para sin sobre entre desde hasta según durante contra hacia como
      que quien cual donde cuando si pero sino aunque porque pues tras ante bajo mientras`),
    others: anyOf(`
      a el la los las un una unos unas mi tu su nuestro nuestra vuestro vuestra este esta
      estos estas ese esa esos esas aquel aquella yo tú él ella nosotros vosotros ellos
      ellas me te se nos os lo le les es son era eran fue fueron está están estaba estaban
      ser estar tener ha han había he hemos no muy más también ya aún solo siempre nunca
      nada todo todos otra otro`),
    leads: anyOf(`
      a de en y e o u ni pero que el la los las un una lo muy cerca lejos antes después
      dentro fuera encima debajo delante detrás`),
  },
  it: {
    opens: anyOf(`
      ad al all alla allo agli alle di del della dello dell degli delle in nel nella nello nell negli
      nelle con per su sul sulla sullo sugli sulle tra fra da dal dalla dallo dagli dalle
      come che chi cui dove quando se ma però perché poiché affinché e ed o od oppure mentre
      dopo prima senza sotto sopra verso durante contro`),
    others: anyOf(`
      a il lo la i gli le un uno una mio tua suo sua nostro vostro questo questa questi
      queste quello quella quelli quelle io tu lui lei noi voi loro è sono era erano fu ha
      hanno aveva essere avere non più molto anche già ancora solo sempre mai niente tutto
      tutti altro altra`),
    leads: anyOf(`
      a di in e o ma che il lo la i gli le un uno una molto vicino lontano davanti dietro
      dentro fuori accanto fino sino insieme`),
  },
  pt: {
    opens: anyOf(`
      ao aos à às de do da dos das em no na nos nas com por para pelo pela pelos pelas sem
      sobre entre desde até contra como que quem qual onde quando mas porém porque pois
      embora enquanto depois antes após perante`),
    others: anyOf(`
      se o os um uma uns umas meu teu seu nossa vosso este esta estes estas esse essa esses
      essas aquele aquela eu tu ele ela nós vós eles elas me te se nos lhe lhes é são era
      eram foi foram há está estão estava estavam ser estar ter tem tinha tive não muito
      mais também já ainda só sempre nunca nada tudo todo todos outro outra`),
    leads: anyOf(`
      a de em e ou mas que o os as um uma muito perto longe antes depois dentro fora diante
      atrás além frente ir`),
  },
  nl: {
    opens: anyOf(`
      in op aan bij van voor met naar over onder tussen uit door tegen zonder om sinds
      tijdens na naast boven achter als dat die wie wat waar wanneer waarom of maar want
      omdat hoewel terwijl en dus`),
    others: anyOf(`
      de het een mijn jouw zijn haar ons onze deze dit dat die ik jij hij zij wij jullie ze
      is zijn was waren heeft hebben had wordt worden werd kan kunnen zal zou niet geen ook
      al nog heel zeer meer dan zo hier daar nu`),
    leads: anyOf('en of maar een de'),
  },
  sv: {
    opens: anyOf(`
      i på till av för med från om under över genom mot utan sedan vid mellan efter före hos
      kring som att när där vem vad hur varför men eftersom fast och eller så medan`),
    others: anyOf(`
      den det de en ett min din hans hennes vår er deras denna detta dessa jag du han hon vi
      ni dem mig dig honom henne oss är var varit har hade haft kan kunde ska skulle vill
      ville måste inte ingen inget mycket mer också redan bara nu här`),
    leads: anyOf('och eller men en ett'),
  },
  ru: {
    opens: anyOf(`
      в во на с со к ко по о об обо от ото до из за под подо над надо при про без безо для
      через между около после перед передо вместо кроме среди вдоль возле вокруг мимо сквозь
      согласно благодаря что чтобы который которая которое которые кто где когда почему как
      если хотя потому но а или либо и тоже также`),
    others: anyOf(`
      я ты он она оно мы вы они меня тебя его её нас вас их мне тебе ему ей нам вам им мой
      твой свой наш ваш этот эта это эти тот та то те такой такая такие был была было были
      есть будет будут может могут можно нельзя не ни нет очень уже ещё только даже вот вон
      так там тут тогда сейчас здесь всегда никогда всё все весь вся`),
    leads: anyOf('и а но или что в на с к о из за от до по не очень'),
  },
  vi: {
    opens: anyOf(`
      của và hoặc nhưng mà nên vì nếu khi ở tại trong ngoài trên dưới trước sau giữa từ đến
      tới về theo bằng với để cho do qua như còn thì rằng`),
    others: anyOf(`
      tôi bạn anh chị em ông bà chúng họ nó mình này đó kia ấy cái con người chiếc một những
      các đã đang sẽ cũng rất không chưa được bị có là thì mà rồi vẫn còn đều chỉ đấy đâu
      nào sao thế`),
    // "hôm qua", "trở về", "tự do", "bởi vì"
    leads: anyOf('hôm trở tự lý bên phía vượt trải thông bởi nhưng'),
  },
  ar: {
    opens: anyOf(`
      في من إلى على عن مع بين تحت فوق أمام خلف وراء بعد قبل منذ حتى حول خلال ضد بدون دون عند
      لدى عندما حين حينما بينما كلما إذا لو لأن لأنه لأنها لأني لأنك لأننا لأنهم لكن لكنه
      لكنها لكني لكنني لكنك لكننا لكنهم ولكن بل أو أم ثم الذي التي الذين أن أنه أنها أني أنك
      أننا أنهم إن إنه إنها إني إنك إننا إنهم كيف حيث كما مثل لكي كي لماذا ماذا وفي ومن وإلى
      وعلى وعن ومع وأن وإذا وعندما ولا ولم ولن وهو وهي`),
    others: anyOf(`
      هو هي أنا أنت نحن هم هذا هذه ذلك تلك كان كانت كنت كنا لم لا لن ليس قد سوف هل كل أي بعض`),
    leads: anyOf('هذا هذه لم لا لن ليس قد سوف هل كل أي بعض غير بالقرب بدلا بالرغم'),
    max: 7,
  },
  hi: {
    opens: anyOf(`
      और लेकिन मगर परंतु किंतु बल्कि कि क्योंकि जब तब अगर यदि तो या जो जिस जिसे जिसने जिससे
      जिसका जिसकी जिसके ताकि इसलिए जहाँ`),
    others: anyOf(`
      मैं तुम आप हम वह यह वे ये है हैं था थी थे में से को पर तक ने का की के ही भी`),
    closes: anyOf(`
      में से को पर तक ने मैंने तूने उसने इसने तुमने आपने हमने उन्होंने मुझे तुझे उसे इसे
      हमें तुम्हें उन्हें इन्हें लिए साथ पास बाद ऊपर नीचे अंदर बाहर
      सामने पीछे बीच दौरान कारण है हैं था थी थे`),
    leads: anyOf(`
      का की के मेरा मेरे मेरी अपना अपने अपनी उसका उसके उसकी इसका इसके इसकी हमारा हमारे हमारी
      तुम्हारा तुम्हारे तुम्हारी आपका आपके आपकी उनका उनके उनकी एक दो तीन चार पाँच इस उस इन उन किस कोई बहुत
      और कि जो न नहीं मत`),
    follows: anyOf(`
      में से को पर तक ने का की के ही भी है हैं था थी थे हो हूँ वाला वाले वाली लिए साथ पास
      बाद ऊपर नीचे अंदर सामने पीछे बीच बारे दौरान कारण वजह रहा रहे रही गया गई गए चाहिए सकता
      सकते सकती`),
    max: 7,
  },
  th: {
    opens: anyOf(`
      ที่ ใน บน ใต้ ใกล้ กับ แต่ และ หรือ เพราะ ว่า เมื่อ ถ้า จึง ก็ เพื่อ จาก ถึง โดย
      ซึ่ง ตอน คือ ให้ ก่อน ระหว่าง สำหรับ`),
    leads: anyOf(`
      ที่ ใน บน ใต้ ใกล้ กับ แต่ และ หรือ เพราะ เมื่อ ถ้า จึง ก็ เพื่อ จาก โดย ซึ่ง ให้
      ทำ แล้ว ไม่ จะ`),
    closesAtBlank: true,
  },
  ko: {
    // A short ending is a single syllable that many plain nouns also end in, so the word must be
    // at least two characters longer: 공원에 has three and closes a group, 집에 and 아이 have two and do
    // not. 집에서 closes through the long ending 에서, which has no such condition. The count relies on
    // composed text, where each syllable is one character; `groupPlaces` normalizes the words
    // before it asks.
    closes: (word) =>
      KOREAN_ENDINGS.some((ending) => word.endsWith(ending)) ||
      KOREAN_SHORT_ENDINGS.some(
        (ending) => word.endsWith(ending) && word.length >= ending.length + 2,
      ),
    leads: anyOf(
      '이 그 저 한 두 세 네 몇 무슨 어떤 모든 각 새 옛 헌 이런 그런 저런 다른 같은 어느 웬 안 못',
    ),
    follows: either(
      anyOf(
        '대해 대해서 대한 대하여 관해 관해서 관한 따라 따르면 의해 의한 위해 위해서 위한 비해 인해 없이',
      ),
      // "읽고 있어요", "가고 싶지만", "보지 않았다"
      (word) => /^(?:있|계[시신셨세]|싶|않)/.test(word),
    ),
    max: 5,
  },
  ja: {
    // Any phrase but one that describes the next: 昨日見た|映画は.
    closes: () => true,
    // A word that ends in one of these kana usually describes or leads to the next, as 見た does in
    // 昨日見た映画は, so no group begins after it. は is not among them, so one may begin after 映画は. The
    // lookbehind exempts です and ます, which end a statement, while a verb like 話す still binds. The
    // second pattern is anchored at both ends and takes whole adverbs only: ずっと stays with 信じてた,
    // but a longer word that merely ends in one of them is not caught.
    leads: (word) =>
      /(?:[ただるういくつぬぶむぐなの]|(?<![でま])す)$/.test(word) ||
      /^(?:もっと|ずっと|とても|ちょっと|きっと|やっと|もし|ほんとうに|ぜったいに)$/.test(word),
  },
  zh: {
    // Any phrase but one that these words join to another.
    closes: () => true,
    leads: either(
      endingIn(`
      的 了 在 是 把 被 帮 幫 给 給 对 對 从 從 向 跟 和 与 與 让 讓 叫 比 到 去 为 為 以 于 於 个 個 座 间 間 部 本 只 隻 条 條 张 張 位 件 辆 輛
      次 这 這 那 哪 每 几 幾 两 兩 不 没 沒 很 太 更 最 都 也 还 還 就 才 又 再 要 会 會 能 想 快 刚 剛 久 别 別 真 小 大 新 老 但 而 或`),
      anyOf(`
      来 來 所 正在 已经 已經 可以 应该 應該 必须 必須 非常 特别 特別 突然 很久 一起 一直 能不能 为什么 為什麼 怎么 怎麼 但是 可是 而且 或者 因为 因為 所以 如果 虽然
      雖然 觉得 覺得`),
    ),
    follows: anyOf(`
      的 地 得 了 着 著 过 過 吗 嗎 呢 吧 啊 呀 嘛 啦 里 裡 裏 上 下 中 内 內 外 边 邊 们 們 时 時 时候 時候 后 後 前 之前 之后 之後 都 也 以前 以后
      以後 起来 起來 出来 出來 旁边 旁邊 前面 后面 後面 上面 下面 里面 裡面 外面 的话 的話 之间 之間`),
  },
};

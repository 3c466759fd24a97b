// no-i18n: words of the study languages
// Where the words of a language tell that a new sense group may begin.

export interface OpeningWords {
  /**
   * The tag that tells the two shapes of the table apart. Code that holds an entry has to check it
   * before it reads `before` or `ends`, since the shapes share no other field.
   */
  readonly kind: 'opening';
  /** May begin a group. */
  readonly before: ReadonlySet<string>;
  /** Carry no content: a group of these alone would say nothing. */
  readonly function: ReadonlySet<string>;
}

/**
 * Korean marks the role of a word at its end, so these rules look at the word before a possible
 * break, not at the one after it. The endings are arrays because each is compared with the tail of
 * a word; `keepAfter` is a set because it holds whole words. 이 stands in both `endsShort` and
 * `keepAfter`: at the end of a longer word it may close a group, while as a word of its own it
 * belongs to what follows.
 */
export interface KoreanEndings {
  readonly kind: 'endings';
  /** A group may end with a word that ends so. */
  readonly ends: readonly string[];
  /** The same for words that are at least two characters longer. */
  readonly endsShort: readonly string[];
  /** These look like it but belong to the next word. */
  readonly keepAfter: ReadonlySet<string>;
  /** The most words of a group. */
  readonly max: number;
}

/**
 * The lists are template literals that start with a line break and are indented, so they are
 * trimmed first and then split at runs of white space. Without the trim the first entry would be
 * an empty string. A blank list still gives one empty entry, not an empty array.
 */
const wordsOf = (list: string) => list.trim().split(/\s+/);

/**
 * Builds an entry from two lists: the words that may open a group, and the further words without
 * content. Opening words go into both sets, so the second list need not repeat them: French "à"
 * lands in `before` and `function`, "le" in `function` only. A word written in both lists, like
 * Vietnamese "mà", does no harm, because a set keeps it once.
 */
function openingWords(before: string, others: string): OpeningWords {
  // Split once and used for both sets, so that `before` stays a subset of `function`.
  const opening = wordsOf(before);
  return {
    kind: 'opening',
    before: new Set(opening),
    function: new Set([...opening, ...wordsOf(others)]),
  };
}

/**
 * Keyed by language code. Korean alone is described by endings, the others by opening words. A
 * language without an entry, such as English, gives undefined at run time although the type
 * promises a value, so a lookup has to allow for that. The words are in lower case and the sets
 * match exactly, accents included: text must be brought to the same form before it is compared.
 * French holds the stems of elided words without their apostrophe, such as "l" and "lorsqu", so
 * "l'homme" as a whole matches nothing here.
 */
export const SENSE_GROUP_RULES: Readonly<Record<string, OpeningWords | KoreanEndings>> = {
  fr: openingWords(
    `
      à avec chez dans de depuis derrière devant durant en entre hors jusque malgré par
      parmi pendant pour sans selon sous sur vers après avant contre comme que qui quoi
      dont où quand si mais ou donc or ni car parce puisque lorsque lorsqu et puis ensuite
      alors`,
    `
      le la les l un une des du au aux mon ma mes ton ta tes son sa ses notre nos votre
      vos leur leurs ce cet cette ces ça cela celui celle ceux celles il elle ils elles on
      nous vous je tu me te se moi toi lui eux y en ne pas plus jamais rien aucun très
      bien aussi encore déjà toujours souvent parfois tout tous toute toutes même autre
      est sont était étaient être avoir a ont avait avaient eu fait peut peuvent doit
      doivent va vont`,
  ),
  de: openingWords(
    `
      in im am an auf für mit von vom zu zum zur bei beim nach über unter vor hinter neben
      zwischen aus durch gegen ohne um seit während wegen trotz statt dass ob weil wenn
      als wie obwohl damit sodass aber oder und denn sondern doch also auch`,
    `
      der die das den dem des ein eine einen einem einer eines keiner keine kein ich du er
      sie es wir ihr mich dich ihn uns euch mir dir ihnen mein dein sein ihr unser euer
      dieser diese dieses diesen diesem jener jene jenes ist sind war waren bin bist hat
      haben hatte hatten habe wird werden wurde wurden sein gewesen kann können muss
      müssen will wollen soll sollen darf dürfen mag möchte nicht nichts sehr noch schon
      nur mehr so dann hier da dort jetzt`,
  ),
  es: openingWords(
    `
      al de del en con por para sin sobre entre desde hasta según durante contra hacia
      como que quien cual donde cuando si pero sino aunque porque pues tras ante bajo
      mientras`,
    `
      a el la los las un una unos unas mi tu su nuestro nuestra vuestro vuestra este esta
      estos estas ese esa esos esas aquel aquella yo tú él ella nosotros vosotros ellos
      ellas me te se nos os lo le les es son era eran fue fueron está están estaba estaban
      ser estar tener ha han había he hemos no muy más también ya aún solo siempre nunca
      nada todo todos otra otro`,
  ),
  it: openingWords(
    `
      ad al alla allo agli alle di del della dello degli delle in nel nella nello negli
      nelle con per su sul sulla sullo sugli sulle tra fra da dal dalla dallo dagli dalle
      come che chi cui dove quando se ma però perché poiché affinché e ed o od oppure
      mentre dopo prima senza sotto sopra verso durante contro`,
    `
      a il lo la i gli le un uno una mio tua suo sua nostro vostro questo questa questi
      queste quello quella quelli quelle io tu lui lei noi voi loro è sono era erano fu ha
      hanno aveva essere avere non più molto anche già ancora solo sempre mai niente tutto
      tutti altro altra`,
  ),
  pt: openingWords(
    `
      ao aos à às de do da dos das em no na nos nas com por para pelo pela pelos pelas sem
      sobre entre desde até contra como que quem qual onde quando mas porém porque pois
      embora enquanto depois antes após perante`,
    `
      se o os um uma uns umas meu teu seu nossa vosso este esta estes estas esse essa
      esses essas aquele aquela eu tu ele ela nós vós eles elas me te se nos lhe lhes é
      são era eram foi foram há está estão estava estavam ser estar ter tem tinha tive não
      muito mais também já ainda só sempre nunca nada tudo todo todos outro outra`,
  ),
  nl: openingWords(
    `
      in op aan bij van voor met naar over onder tussen uit door tegen zonder om sinds
      tijdens na naast boven achter als dat die wie wat waar wanneer waarom of maar want
      omdat hoewel terwijl en dus`,
    `
      de het een mijn jouw zijn haar ons onze deze dit dat die ik jij hij zij wij jullie
      ze is zijn was waren heeft hebben had wordt worden werd kan kunnen zal zou niet geen
      ook al nog heel zeer meer dan zo hier daar nu`,
  ),
  sv: openingWords(
    `
      i på till av för med från om under över genom mot utan sedan vid mellan efter före
      hos kring som att när där var vem vad hur varför men eftersom fast och eller så
      medan`,
    `
      den det de en ett min din hans hennes vår er deras denna detta dessa jag du han hon
      vi ni dem mig dig honom henne oss är var varit har hade haft kan kunde ska skulle
      vill ville måste inte ingen inget mycket mer också redan bara nu här`,
  ),
  ru: openingWords(
    `
      в во на с со к ко по о об обо от ото до из за под подо над надо при про без безо для
      через между около после перед передо вместо кроме среди вдоль возле вокруг мимо
      сквозь согласно благодаря что чтобы который которая которое которые кто где когда
      почему как если хотя потому но а или либо и тоже также`,
    `
      я ты он она оно мы вы они меня тебя его её нас вас их мне тебе ему ей нам вам им мой
      твой свой наш ваш этот эта это эти тот та то те такой такая такие был была было были
      есть будет будут может могут можно нельзя не ни нет очень уже ещё только даже вот
      вон так там тут тогда сейчас здесь всегда никогда всё все весь вся`,
  ),
  vi: openingWords(
    `
      của và hoặc nhưng mà nên vì nếu khi ở tại trong ngoài trên dưới trước sau giữa từ
      đến tới về theo bằng với để cho do qua như còn thì rằng`,
    `
      tôi bạn anh chị em ông bà chúng họ nó mình này đó kia ấy cái con người chiếc một
      những các đã đang sẽ cũng rất không chưa được bị có là thì mà rồi vẫn còn đều chỉ
      đấy đâu nào sao thế`,
  ),
  ko: {
    kind: 'endings',
    ends: wordsOf(`
      지만 는데 은데 니까 으니까 면서 으면서 려고 으려고 려면 으려면 다가 도록 듯이 거나 든지 자마자 어서 아서 느라고 더라도 으면서도 으면 습니다
      ㅂ니다 니다 습니다만 에서 에게 한테 께서 에게서 한테서 으로 부터 까지 처럼 보다 밖에 마다 조차 마저 커녕 이랑`),
    endsShort: wordsOf(`
      은 는 이 가 에 도 만 와 과 의 로 랑 서 고 며 께 요`),
    keepAfter: new Set(
      wordsOf(`
      이 그 저 한 두 세 네 몇 무슨 어떤 모든 각 새 옛 헌 이런 그런 저런 다른 같은 어느 웬`),
    ),
    max: 5,
  },
};

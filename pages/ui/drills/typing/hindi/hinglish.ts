// Hindi words as people write them in chats, where their letters alone would not tell. Each entry is
// a word with its spellings, the commonest first.
const ENTRIES =
  'नहीं nahi nahin nai nay nhi nahee nahii nah ni|हाँ haan ha han haa|हां haan ha han haa|है hai h he hain|' +
  'हैं hain hai he h|हूँ hoon hun hu hoo hoon|हूं hoon hun hu hoo|हो ho|था tha|थी thi thee|थे the thay|' +
  'मैं main mai me mein m|में mein me mai main m|मे me mein|मुझे mujhe muje mujhy mjhe|मुझको mujhko mujko|' +
  'मेरा mera mra|मेरी meri mri|मेरे mere|हम hum ham|हमें hame humein hamein hume|हमारा hamara humara|' +
  'हमारी hamari humari|हमारे hamare humare|तुम tum tm|तुम्हें tumhe tumhein tumhen|तुम्हारा tumhara tumara|' +
  'तुम्हारी tumhari tumari|तुम्हारे tumhare tumare|तू tu too|तेरा tera|तेरी teri|आप aap ap|आपका aapka apka|' +
  'आपकी aapki apki|आपके aapke apke|आपको aapko apko|वह woh wo vo voh vah wah|वो wo woh vo voh|वे ve we wo|' +
  'यह yeh ye yah|ये ye yeh|इस is iss|उस us uss|इसका iska|उसका uska|इसे ise isse|उसे use usse|इन in inn|उन un unn|' +
  'इन्हें inhe inhein|उन्हें unhe unhein|क्या kya kia kyaa|क्यों kyun kyu kyon kyo q|क्यूँ kyun kyu|कौन kaun kon|' +
  'कब kab kb|कहाँ kahan kaha kahaan khan|कहां kahan kaha kahaan khan|कैसे kaise kese kaisay|कैसा kaisa kesa|' +
  'कैसी kaisi kesi|कितना kitna|कितने kitne|कितनी kitni|कोई koi koyi|कुछ kuch kuchh kch|सब sab sb|सभी sabhi sbhi|' +
  'और aur or our|या ya|लेकिन lekin lakin|मगर magar|पर par pr|पे pe pay|से se say|को ko|का ka|की ki|के ke k|ने ne|' +
  'तक tak tk|भी bhi b bhee|ही hi hee|तो to toh|ना na naa|मत mat mt|जी ji jee|अब ab|अभी abhi abi|तब tab tb|जब jab jb|' +
  'यहाँ yahan yaha yahaan|यहां yahan yaha yahaan|वहाँ wahan waha vahan wahaan|वहां wahan waha vahan wahaan|' +
  'बहुत bahut bohot bahot bhot bhut boht|ज़्यादा zyada jyada zada|ज्यादा jyada zyada zada|थोड़ा thoda thora|' +
  'थोड़ी thodi thori|अच्छा accha acha achha achcha|अच्छी acchi achi achhi achchi|अच्छे acche ache achhe achche|' +
  'ठीक theek thik theek thk|सही sahi sahee|गलत galat glt|ग़लत galat|बस bas bus|सिर्फ sirf|सिर्फ़ sirf|शायद shayad|' +
  'ज़रूर zaroor zarur jaroor jarur|जरूर zaroor zarur jaroor jarur|कृपया kripya krupya|धन्यवाद dhanyavad dhanyawad|' +
  'शुक्रिया shukriya sukriya|नमस्ते namaste namastey|माफ़ maaf maf|माफ maaf maf|क्योंकि kyunki kyonki kyuki|' +
  'इसलिए isliye isliye islie|इसलिये isliye|साथ saath sath|बाद baad bad|पहले pehle pahle phle|पहला pehla pahla|' +
  'दूसरा doosra dusra|एक ek|दो do|तीन teen tin|चार chaar char|पाँच paanch panch|पांच paanch panch|छह chhah chah che|' +
  'छः chhah chah che|सात saat sat|आठ aath ath|नौ nau no|दस das dus|सौ sau so|हज़ार hazaar hazar|हजार hazaar hazar|' +
  'लाख lakh laakh|करोड़ crore karod|आज aaj aj|कल kal kl|परसों parson parso|दिन din|रात raat rat|सुबह subah subha|' +
  'शाम shaam sham|समय samay|साल saal sal|महीना mahina maheena|घर ghar ghr|काम kaam kam|बात baat bat|लोग log|' +
  'आदमी aadmi admi|औरत aurat|लड़का ladka larka|लड़की ladki larki|बच्चा baccha bacha bachcha|बच्चे bacche bache bachche|' +
  'भाई bhai bhaai|बहन behen bahan behan|माँ maa ma|मां maa ma|पिता pita|पापा papa|बेटा beta|बेटी beti|दोस्त dost|' +
  'यार yaar yar|प्यार pyaar pyar|शादी shaadi shadi|पैसा paisa pesa|पैसे paise pese|पानी paani pani|खाना khaana khana|' +
  'चाय chai chaay|दूध doodh dudh|किताब kitaab kitab|रास्ता raasta rasta|शहर shehar shahar sheher|गाँव gaon gaanv|' +
  'गांव gaon gaanv|देश desh|दुनिया duniya dunia|ज़िंदगी zindagi jindagi|जिंदगी zindagi jindagi|ज़िन्दगी zindagi|' +
  'रहा raha rha|रही rahi rhi|रहे rahe rhe|गया gaya gya|गई gayi gai gyi|गयी gayi gai gyi|गए gaye gae gye|गये gaye gae|' +
  'करना karna krna|करता karta krta|करते karte krte|करो karo kro|करें karen kare kre|किया kiya kia|कर kar kr|' +
  'होगा hoga|होता hota|होती hoti|होना hona|हुआ hua huwa|हुई hui huyi|हुए hue huye|चाहिए chahiye chahie chaiye|' +
  'चाहता chahta|चाहते chahte|मालूम maloom malum|पता pata pta|देखो dekho|देखना dekhna|सुनो suno|बोलो bolo|बताओ batao btao|' +
  'आओ aao ao|आना aana ana|जाओ jaao jao|जाना jaana jana|जाता jaata jata|आया aaya aya|आई aayi aai ai|आए aaye aae|' +
  'लिए liye lie|लिये liye lie|दिया diya dia|दीजिए dijiye deejiye|कीजिए kijiye keejiye|बैठो baitho betho|चलो chalo chlo|' +
  'स्कूल school skool|कॉलेज college|यूनिवर्सिटी university|क्लास class|टीचर teacher|डॉक्टर doctor dr|नर्स nurse|' +
  'हॉस्पिटल hospital|ऑफिस office|ऑफ़िस office|बॉस boss|मीटिंग meeting|कंपनी company|मैनेजर manager|बैंक bank|' +
  'पुलिस police|स्टेशन station|ट्रेन train|बस bus|टैक्सी taxi|कार car|बाइक bike|एयरपोर्ट airport|टिकट ticket|' +
  'होटल hotel|रेस्टोरेंट restaurant|कॉफी coffee|कॉफ़ी coffee|केक cake|फोन phone|फ़ोन phone|मोबाइल mobile|' +
  'कंप्यूटर computer|इंटरनेट internet|वीडियो video|फोटो photo|फ़ोटो photo|कैमरा camera|फिल्म film|फ़िल्म film|' +
  'मूवी movie|म्यूजिक music|म्यूज़िक music|पार्टी party|गेम game|टीम team|क्रिकेट cricket|फुटबॉल football|मैच match|' +
  'टाइम time|मिनट minute|नंबर number|नम्बर number|प्रॉब्लम problem|प्लीज़ please plz|प्लीज please plz|सॉरी sorry|' +
  'थैंक्यू thankyou thanku|हेलो hello|हैलो hello|हाय hi|बाय bye|ओके ok okay|सर sir|मैडम madam|मैम maam|अंकल uncle|' +
  'आंटी aunty auntie|बॉयफ्रेंड boyfriend|गर्लफ्रेंड girlfriend|फ्रेंड friend|लव love|हैप्पी happy|बर्थडे birthday|' +
  'गुड good|मॉर्निंग morning|नाइट night|शॉपिंग shopping|मार्केट market|शर्ट shirt|जींस jeans|बैग bag|रूम room|' +
  'टेबल table|लाइट light|गैस gas|प्लान plan|आइडिया idea|न्यूज़ news|न्यूज news|पेपर paper|बुक book|पेन pen|' +
  'पहुँच pahunch pahuch pohoch|पहुंच pahunch pahuch pohoch|चिह्न chihn chinh|ब्राह्मण brahman brahmin|' +
  'जनवरी january janvari|फरवरी february farvari|फ़रवरी february farvari|मार्च march|अप्रैल april aprail|मई may mai|' +
  'जून june joon jun|जुलाई july julai|अगस्त august agast|सितंबर september sitambar|सितम्बर september sitambar|' +
  'अक्टूबर october aktubar|अक्तूबर october aktubar|नवंबर november navambar|नवम्बर november navambar|' +
  'दिसंबर december disambar|दिसम्बर december disambar|' +
  'भारत bharat bhaarat|हिंदी hindi|हिन्दी hindi|इंडिया india|दिल्ली delhi dilli|मुंबई mumbai|मुम्बई mumbai|' +
  'कोलकाता kolkata calcutta|चेन्नई chennai|बेंगलुरु bengaluru bangalore|बैंगलोर bangalore|हैदराबाद hyderabad|' +
  'पुणे pune|जयपुर jaipur|लखनऊ lucknow|कानपुर kanpur|आगरा agra|वाराणसी varanasi banaras|पटना patna|भोपाल bhopal|' +
  'इंदौर indore|चंडीगढ़ chandigarh|अमृतसर amritsar|गोवा goa|पाकिस्तान pakistan|अमेरिका america amrika|लंदन london|' +
  'अंग्रेज़ी angrezi english|अंग्रेजी angrezi english|इंग्लिश english';

/**
 * Lookups compare code points, so words are stored in NFC, where ड़ is ड followed by a separate
 * dot, however the entry was typed. hinglishSpellingsOf does not normalise its argument, so a word
 * has to reach it in NFC or it may be missed. The Set drops a spelling that is given twice and
 * keeps the order: इसलिए gives isliye, islie. If a word has two entries, the later one replaces
 * the earlier.
 */
const spellings: ReadonlyMap<string, readonly string[]> = new Map(
  ENTRIES.split('|')
    .map((entry) => entry.split(' '))
    .map(([word = '', ...others]) => [word.normalize('NFC'), [...new Set(others)]]),
);

/** Endings after which the rest of a word is still spelled as the word alone. */
const ENDINGS: readonly (readonly [ending: string, keys: readonly string[]])[] = [
  ['ियों', ['iyon', 'iyo', 'ion']],
  ['ियां', ['iyan', 'iya', 'ian']],
  ['ियाँ', ['iyan', 'iya', 'ian']],
  ['वाला', ['wala', 'vala', 'waala']],
  ['वाले', ['wale', 'vale', 'waale']],
  ['वाली', ['wali', 'vali', 'waali']],
  ['ों', ['on', 'o', 's']],
  ['ें', ['en', 'ein', 'e', 's']],
  ['्स', ['s']],
  ['्ज', ['s', 'z']],
];

/**
 * Keyed by name, not by letter, because one letter can have two names: जेड and ज़ेड are both z.
 * NFC gives the dotted names the same form as the words they are compared with, and leaves the
 * Latin letter as it is.
 */
const LETTER_NAMES: ReadonlyMap<string, string> = new Map(
  (
    'ए a|बी b|सी c|डी d|ई e|एफ f|एफ़ f|जी g|एच h|आई i|जे j|के k|एल l|एम m|एन n|ओ o|पी p|क्यू q|आर r|एस s|' +
    'टी t|यू u|वी v|डब्ल्यू w|एक्स x|वाई y|जेड z|ज़ेड z'
  )
    .split('|')
    .map((entry) => entry.normalize('NFC').split(' '))
    .map(([name = '', letter = '']) => [name, letter]),
);

/** टीवी is TV. Null for a word that is not made of the names of letters. */
function abbreviationOf(word: string): string | null {
  // The names have used up the whole word, so there is nothing to add. Null, in contrast, means
  // that something is left over which no name fits.
  if (word === '') return '';
  // ए also begins एफ, एच and एम, so the first name that fits may be the wrong one. For एम, ए
  // leaves म, which gives null, and the loop goes on until it reaches एम, which leaves nothing.
  // That is why longer names need not be listed first.
  for (const [name, letter] of LETTER_NAMES) {
    // For टीवी, टी is cut off and the call for वी returns v, which makes tv. No name is empty, so
    // each call gets a shorter word and the recursion ends.
    const rest = word.startsWith(name) ? abbreviationOf(word.slice(name.length)) : null;
    // The test is against null because the last name of a word gets an empty string back, which is
    // falsy as well.
    if (rest !== null) return letter + rest;
  }
  return null;
}

/** How a whole word is written in chats; nothing where its letters tell. */
export function hinglishSpellingsOf(word: string): readonly string[] {
  // A listed word is answered from its entry alone, before endings and letter names are tried.
  // हमें would otherwise be taken for हम with the ending ें and give humen, and के would be taken
  // for the letter k.
  const known = spellings.get(word);
  if (known) return known;
  // Null becomes an empty string here, so the length test at the end covers both a word that is no
  // abbreviation and one that is a single letter.
  const letters = abbreviationOf(word) ?? '';
  // All endings are tried, not just the first that fits, since a word in ियों ends in ों too. Only
  // a stem that is listed exactly as it stands after the cut adds spellings; vowel signs are not
  // restored.
  const inflected = ENDINGS.flatMap(([ending, keys]) => {
    // A word without this ending, or one that is nothing but the ending, leaves an empty stem,
    // which adds no spellings.
    const stem = word.endsWith(ending) ? word.slice(0, -ending.length) : '';
    // Each spelling of the stem is joined to each key of the ending, with the stem's commonest
    // spelling first. चायवाला has the stem चाय (chai, chaay), so it gives chaiwala, chaivala,
    // chaiwaala, then chaaywala, chaayvala, chaaywaala.
    return (spellings.get(stem) ?? []).flatMap((start) => keys.map((end) => start + end));
  });
  // Spellings built on a listed stem come before the abbreviation. A single letter is left out: पी
  // alone gives no p, while टीवी gives tv. With neither, the result is an empty array, not null.
  return [...inflected, ...(letters.length > 1 ? [letters] : [])];
}

/*
 * Checks the English lookup on two levels. The first block reads the shipped dictionaries from
 * disk and pins down which head word, pronunciation, sense and phrases come up for a word in its
 * line, so a change to those files can fail it as well as a change to the code. The tests behind
 * it use tiny dictionaries written on the spot, where a single rule can be seen alone. The last
 * ones go through the loading lookup and its client, with made-up files, requests and replies.
 */
import { readFileSync } from 'node:fs';
import { gunzipSync, gzipSync } from 'node:zlib';
import { describe, expect, test, vi } from 'vitest';
import {
  type EnglishDict,
  isEnglishDict,
  isEnglishPhraseDict,
  isPhraseUseFile,
} from './englishDictionary';
import { createEnglishLookup, createEnglishLookupClient } from './englishLookup';
import { exampleReader, isExampleFile, wordLikeness } from './exampleLines';
import { lookupInLine } from './lineLookup';
import {
  englishPhraseCandidates,
  englishSayingCandidates,
  lookupPhrases,
  withoutParts,
} from './phrases';
import { phraseReader } from './phraseUse';
import { englishStems, lookupEnglish, posLabelZh } from './wordForms';

/**
 * Returns `unknown`, so the tests have to pass the same checks of shape as the program before they
 * can use a file.
 */
const read = (name: string): unknown =>
  JSON.parse(
    gunzipSync(readFileSync(new URL(`../../../dict/${name}`, import.meta.url))).toString(),
  );

/**
 * Words with their places, as the phrase lookup takes them: "John's in" gives "John's" from 0 to 6
 * and "in" from 7 to 9. Both kinds of apostrophe stay inside a word, while hyphens and other marks
 * end it.
 */
const wordsOf = (text: string) =>
  Array.from(text.matchAll(/[\w'’]+/g), ({ 0: surface, index }) => ({
    surface,
    start: index,
    end: index + surface.length,
  }));

describe('in the shipped files', () => {
  const words = read('en-zh.json.gz');
  const phrases = read('en-phrases.json.gz');
  const examples = read('en-senses.json.gz');
  const phraseUse = read('en-phrase-use.json.gz');
  // The checks also narrow the types for everything below. Throwing while the tests are still
  // being collected stops the block at once, instead of letting each row fail with a puzzling
  // message.
  if (!isEnglishDict(words) || !isEnglishPhraseDict(phrases) || !isExampleFile(examples)) {
    throw new Error('Malformed files');
  }
  if (!isPhraseUseFile(phraseUse)) throw new Error('Malformed uses of phrases');
  const likenessesOf = exampleReader(examples);
  const phrasesAround = phraseReader(phraseUse, wordLikeness(examples));
  // Takes the first place where the letters occur, even inside a longer word: "in" would be found
  // at 2 in "Join in". The rows must therefore have their word before any such lookalike, in the
  // same capitals.
  const lookUp = (text: string, word: string) => {
    const start = text.indexOf(word);
    return lookupInLine(words, word, { text, start }, likenessesOf, phrasesAround(text, start));
  };
  // Unlike `lookUp` this compares whole words, so "up" is not met inside "upside". The clicked
  // word is passed on by its place in the list, while `phrasesAround` wants its offset in the
  // line.
  const phrasesOf = (text: string, clicked: string) => {
    const all = wordsOf(text);
    const at = all.findIndex(({ surface }) => surface === clicked);
    const uses = phrasesAround(text, all[at]?.start ?? -1);
    return lookupPhrases(phrases, englishPhraseCandidates(text, all, at), uses);
  };

  // Single words without a line, so neighbours play no part. Some rows pin a choice between two
  // candidates: "left" keeps its own entry instead of leading to "leave", and "résumé" keeps its
  // accents while "fiancé" is found without.
  test.each([
    ['take', 'take', '拿'],
    ['went', 'go', '去'],
    ["John's", 'john', '约翰'],
    ['“Stopping,”', 'stop', '停止'],
    ['women', 'woman', '女人'],
    ['geese', 'goose', '鹅'],
    ['Don’t', "don't", 'do not'],
    ['left', 'left', 'v. 离开'],
    ['sharing', 'share', '分享'],
    ['preferred', 'prefer', '更喜欢'],
    ['timidly', 'timidly', '地'],
    ['sloped', 'slope', '斜坡'],
    ['Good-bye', 'goodbye', '再见'],
    ['fiancé', 'fiance', '未婚夫'],
    ['résumé', 'résumé', '简历'],
    ["rainin'", 'rain', '下雨'],
    ["I'd've", "i'd", 'would'],
    ['i.e.', 'ie', '也就是'],
    ['heron', 'heron', '鹭'],
    ['hogged', 'hog', '独占'],
    ['worksheets', 'worksheet', '工作表'],
  ])('%s finds %s', (word, headword, gloss) => {
    // The parts of speech are joined first, so the gloss may stand in any of them. Without a find
    // both values are undefined and the row fails with a readable difference.
    const found = lookupEnglish(words, word);
    expect([found?.headword, found?.entry.t.join()]).toEqual([
      headword,
      expect.stringContaining(gloss),
    ]);
  });

  // Rows are whole lines because a capital means something only by its place: "So" after a
  // question mark becomes "so". "Polish" before "the TV" is a verb and goes small, but before
  // "people" it keeps its capital. In a line all in capitals "WATCH" is written "watch", while
  // "TV" and "Monday" have capitals of their own.
  test.each([
    ['I think so, John.', ['I', 'think', 'so', 'John']],
    ['Monday? So do I. Mondays!', ['Monday', 'so', 'do', 'I', 'Monday']],
    ["John's in Japan. I'm not.", ['John', 'in', 'Japan', "I'm", 'not']],
    ['Polish the TV for Mr. Brown', ['polish', 'the', 'TV', 'for', 'Mr', 'Brown']],
    ['I did NOT take a Turkish bath', ['I', 'did', 'not', 'take', 'a', 'Turkish', 'bath']],
    ['Polish people', ['Polish', 'people']],
    ['the china from China', ['the', 'china', 'from', 'China']],
    ['see you in japan on monday', ['see', 'you', 'in', 'Japan', 'on', 'Monday']],
    ['WATCH TV ON MONDAY', ['watch', 'TV', 'on', 'Monday']],
  ])('writes the words of "%s" as %j', async (text, written) => {
    const file = readFileSync(new URL('../../../dict/en-zh.json.gz', import.meta.url));
    // Whatever path is asked for, the dictionary's bytes come back. The `Response` is made anew on
    // each call, since its body can be read only once.
    const lookup = createEnglishLookup(async () => new Response(file));
    const found = wordsOf(text).map(async ({ surface, start }) => {
      const { results } = await lookup.words([surface], { text, start });
      return results?.[0]?.written;
    });
    expect(await Promise.all(found)).toEqual(written);
  });

  // The same phrase stands in different company: talks that "broke down" have failed, a car that
  // "broke down" has stopped working.
  test.each([
    ['The talks broke down.', 'broke down', '破裂'],
    ['My car broke down.', 'broke down', '出故障'],
    ['Sales picked up in the spring.', 'picked up', '好转'],
    ['He always beats me at cards.', 'beats me', '打败我'],
    ['She came out beside the river.', 'came out', '出来'],
  ])('in "%s" the phrase "%s" means %s', async (text, phrase, meaning) => {
    const root = new URL('../../..', import.meta.url);
    // The paths asked for begin with a slash. The dot in front makes them relative to the
    // project's folder; without it they would start at the root of the file system.
    const lookup = createEnglishLookup(
      async (path) => new Response(readFileSync(new URL(`.${path}`, root))),
    );
    const { hits } = await lookup.phrases([phrase], { text, start: text.indexOf(phrase) });
    // Compares the first gloss exactly, so it is the order of the meanings that is tested and not
    // merely their presence.
    expect(hits?.[0]?.gloss.split('；')[0]).toBe(meaning);
  });

  // Line, word, head word, pronunciation and the sense that must come first. Many rows are pairs
  // in which one word changes with its surroundings: "live" is lɪv as a verb and laɪv before
  // "music". "She read" can only be past, as the present would have an s, so it is red, while "Did
  // she read" gives riːd. "US" is the country in an ordinary line but the pronoun in one that is
  // all in capitals.
  test.each([
    ['It was raining again.', 'raining', 'rain', 'reɪn', 'v. 下雨'],
    ['He has a cold.', 'cold', 'cold', 'koʊld', 'n. 感冒'],
    ['The officials left early.', 'officials', 'official', 'əˈfɪʃəl', 'n. 官员'],
    ['My landlord rang twice.', 'rang', 'ring', 'rɪŋ', 'v. 打电话'],
    ['His new watch is broken.', 'watch', 'watch', 'wɑːtʃ', 'n. 手表'],
    ['She inherited the house.', 'inherited', 'inherit', 'ɪnˈherət', 'v. 继承'],
    ['We live near the station.', 'live', 'live', 'lɪv', 'v. 住'],
    ['Is there any live music?', 'live', 'live', 'laɪv', 'adj. 现场的'],
    ['What is the use of it?', 'use', 'use', 'juːs', 'n. 用途'],
    ["It's used to make cheese.", 'used', 'used', 'juːzd', 'v. 用来'],
    ['I used to live here.', 'used', 'used', 'juːst', 'v. （used to）以前常'],
    ['He lay on the bed all day.', 'lay', 'lie', 'laɪ', 'vi. 躺'],
    ['I met Grace at school.', 'Grace', 'grace', 'greɪs', 'n. 格蕾丝'],
    ['She moved to the US last year.', 'US', 'US', 'ˌjuːˈes', 'n. 美国'],
    ['DON’T LEAVE US ALONE!', 'US', 'us', 'ʌs', 'pron. 我们'],
    ['The firm cut its forecast.', 'cut', 'cut', 'kʌt', 'v. 下调'],
    ['If he shows up drunk again, I go.', 'drunk', 'drunk', 'drʌŋk', 'adj. 喝醉的'],
    ['When are you going to move?', 'move', 'move', 'muːv', 'v. '],
    ['The tissue around the wound was swollen.', 'tissue', 'tissue', 'ˈtɪsˌjuː', 'n. 组织'],
    ['Can you pass the salt?', 'pass', 'pass', 'pæs', 'v. 递'],
    ['They tore this place apart.', 'tore', 'tear', 'ter', 'v. （tear apart）'],
    ['Put the gun down!', 'gun', 'gun', 'gʌn', 'n. 枪'],
    ['He fell for her right away.', 'fell', 'fall', 'fɔːl', 'vi. （fall for）爱上'],
    ['She came up with a plan.', 'came', 'come', 'kʌm', 'vi. （come up with）想出'],
    ['The curtain rose.', 'rose', 'rose', 'roʊz', 'v. 上升'],
    ["My phone's about to die.", 'die', 'die', 'daɪ', 'vi. 没电'],
    ['Peel and dice the potatoes.', 'dice', 'dice', 'daɪs', 'v. 切'],
    ['My phone died again.', 'died', 'die', 'daɪ', 'vi. 没电'],
    ['They made a record profit.', 'record', 'record', 'ˈrekərd', 'adj. 创纪录的'],
    ['Lunch break starts at one.', 'break', 'break', 'breɪk', 'n. 休息'],
    ['She made me tidy my room.', 'tidy', 'tidy', 'ˈtaɪdi', 'v. 收拾'],
    ['They went up the hill.', 'up', 'up', 'ʌp', 'prep. 向…上'],
    ['Back up your photos.', 'up', 'up', 'ʌp', 'adv. 向上'],
    ["The field trip's on Friday.", "trip's", 'trip', 'trɪp', 'n. 旅行'],
    ['Is this seat free?', 'free', 'free', 'friː', 'adj. 空着的'],
    ['Freeze! Police!', 'Police', 'police', 'pəˈliːs', 'n. 警察'],
    ['He got found out.', 'got', 'get', 'get', 'v. 得到'],
    ['The cat needs fresh litter.', 'litter', 'litter', 'ˈlɪtər', 'n. 猫砂'],
    ["I'll be fine.", 'fine', 'fine', 'faɪn', 'adj. 没事的'],
    ['Has the train left yet?', 'Has', 'has', 'hæz', 'aux. 已经'],
    ['Have you a pen?', 'Have', 'have', 'hæv', 'vt. 有'],
    ['She has red hair.', 'has', 'has', 'hæz', 'v. 有'],
    ['How perfect it is!', 'perfect', 'perfect', 'ˈpɜːrfɪkt', 'adj. 完美的'],
    ['You were amazing up there.', 'amazing', 'amazing', 'əˈmeɪzɪŋ', 'adj. '],
    ['You look exhausted.', 'exhausted', 'exhausted', 'ɪgˈzɔːstɪd', 'adj. 精疲力尽的'],
    ['She read the letter.', 'read', 'read', 'red', 'v. 读'],
    ['He sat and read for hours.', 'read', 'read', 'red', 'v. 读'],
    ['Who read my diary?', 'read', 'read', 'red', 'v. 读'],
    ['I sat down and read it.', 'read', 'read', 'red', 'v. 读'],
    ['Has anyone read the manual?', 'read', 'read', 'red', 'v. 读'],
    ['Did she read the letter?', 'read', 'read', 'riːd', 'v. 读'],
    ['I read a lot.', 'read', 'read', 'riːd', 'v. 读'],
    ['The original cast of the show is back.', 'original', 'original', 'əˈrɪdʒənəl', 'adj. '],
    ['If you sign it, he said, we win.', 'said', 'say', 'seɪ', 'v. 说'],
    ['The house in which he was born.', 'which', 'which', 'wɪtʃ', 'pron. （前面说的）那个'],
    ['Which one is yours?', 'Which', 'which', 'wɪtʃ', '哪个'],
    ['It depends on how you see it.', 'on', 'on', 'ɑːn', 'prep. '],
    ['The ones who die, the soldiers.', 'die', 'die', 'daɪ', 'vi. 死'],
    ['The data fit the model.', 'fit', 'fit', 'fɪt', 'v. '],
    ["It's what we do: all we can do is wait.", 'wait', 'wait', 'weɪt', 'v'],
    ['The water is pretty cold.', 'pretty', 'pretty', 'ˈprɪti', 'adv. '],
    ['The water is pretty cold.', 'cold', 'cold', 'koʊld', 'adj. 冷的'],
    ['An electron has a charge.', 'charge', 'charge', 'tʃɑːrdʒ', 'n. 电荷'],
    ['They say spring comes early.', 'spring', 'spring', 'sprɪŋ', 'n. 春天'],
    ['Researchers see a solution.', 'solution', 'solution', 'səˈluːʃən', 'n. 解决办法'],
    ['The branch is too thick to saw.', 'saw', 'saw', 'sɔː', 'vt. 锯'],
    ['He told us to leave.', 'leave', 'leave', 'liːv', 'v. 离开'],
    ['She asked the way to work.', 'work', 'work', 'wɜːrk', 'n. 工作'],
    ['Call me if time permits.', 'permits', 'permit', 'pərˈmɪt', 'v. 允许'],
    ['The firm faces a fine.', 'firm', 'firm', 'fɜːrm', 'n. 公司'],
    ['Light hits the eye.', 'Light', 'light', 'laɪt', 'n. 光'],
    ['It boils when pressure drops.', 'pressure', 'pressure', 'ˈpreʃər', 'n. 压力'],
    ['The captain ordered the men out.', 'ordered', 'order', 'ˈɔːrdər', 'v. 命令'],
    ['They had a big row.', 'row', 'row', 'raʊ', 'n. 吵架'],
    ['It was a cold, wet day.', 'cold', 'cold', 'koʊld', 'adj. 冷的'],
    ['He has a cold, sore throat and fever.', 'cold', 'cold', 'koʊld', 'n. 感冒'],
    ['There is no glass in it.', 'There', 'there', 'ðer', 'pron. （表示存在）有'],
    ['They turned down the lane.', 'turned', 'turn', 'tɜːrn', 'v. （turn down）拐进'],
    ['The ruling party lost its seat in the north.', 'party', 'party', 'ˈpɑːrti', 'n. 政党'],
    [
      'Connect the wire to the positive terminal.',
      'terminal',
      'terminal',
      'ˈtɜːrmənəl',
      'n. 接线端',
    ],
  ])('in "%s" the word "%s" is %s /%s/, %s', (text, word, headword, pronunciation, sense) => {
    const found = lookUp(text, word);
    // Head word and pronunciation must match exactly, the sense only in part. A row that ends in
    // "adj. " therefore tests the part of speech alone, and "v" accepts "vi." and "vt." too.
    expect([found?.headword, found?.entry.p, found?.entry.t[0]]).toEqual([
      headword,
      pronunciation,
      expect.stringContaining(sense),
    ]);
  });

  test('give "hanging" no phrase\'s sense before a place', () => {
    const sense = (text: string) => lookUp(text, 'hanging')?.entry.t[0];
    // Tied to the start of the text: a sense that belongs to a phrase has that phrase in brackets
    // before its gloss, as in "v. （turn down）拐进", and would not match.
    expect(sense('The washing is hanging on the line.')).toMatch(/^v\. 挂/);
  });

  // The third column is what must not be offered. In these lines the words of a phrase stand close
  // together but do not belong together: in "They moved on Monday" the "on" goes with the day, and
  // in "upside down" the "down" is not part of "turn".
  test.each([
    ['Put the gun down!', 'gun', 'gun down'],
    ['He crept up the stairs.', 'crept', 'crept up'],
    ['We turned down a narrow street.', 'turned', 'turned down'],
    ['She let her children grow up.', 'let', 'let up'],
    ['He made a deal with them.', 'deal', 'deal with'],
    ['Put it on the table.', 'Put', 'put on'],
    ['Turn the box upside down.', 'Turn', 'turn down'],
    ["Let's push it to Monday.", 'push', 'push it'],
    ['She slipped it into her bag.', 'slipped', 'slipped into'],
    ['They put me on antibiotics.', 'put', 'put on'],
    ['Any leads on the girl?', 'leads', 'leads on'],
    ["He's got a bad back.", 'got', 'got back'],
    ['They moved on Monday.', 'moved', 'moved on'],
    ['She put her hat on the chair.', 'put', 'put her hat on'],
    ['I see a ship.', 'see', 'i see'],
    ["So what's your name?", 'So', 'so what'],
    ["You're in the wrong lane.", 'wrong', 'in the wrong'],
    ['He had a heart attack.', 'heart', 'had a heart'],
    ['The boat sank in an hour.', 'sank', 'sank in'],
    ['The bill passed by a narrow margin.', 'passed', 'passed by'],
    ['The washing is hanging on the line.', 'hanging', 'hanging on'],
    ['She went live on Instagram.', 'live', 'live on'],
    ["They're in talks to sell it.", 'talks', 'talks to'],
    ["Don't be mean to Mr. Brown.", 'mean', 'mean to'],
    ['They carried him out on a stretcher.', 'carried', 'carried out'],
    ['In that case, stay.', 'case', 'in case'],
    ['The hall holds up to forty people.', 'holds', 'holds up'],
    ['She looked out of the window.', 'looked', 'looked out'],
    ['I love this song.', 'love', 'love song'],
    ['Bring me up to speed.', 'Bring', 'bring up'],
    ['He saw a kind of bird.', 'kind', 'kind of'],
    ['I need this kind of work.', 'kind', 'kind of'],
    ['Is that him holding it?', 'it', 'holding it'],
    ['A man came up to me.', 'up', 'up to'],
    ["I've got to dash.", 'got', 'got to'],
    ['It is used to make a film.', 'used', 'is used to'],
    ["It's used to make films.", 'used', 'is used to'],
    ['Rats had got into the corn.', 'got', 'had got'],
    ["Did she say when she'd be back?", 'say', 'say when'],
    ['It takes minutes to cook.', 'takes', 'takes minutes'],
    ['He was rich, or so she thought.', 'so', 'or so'],
    ['She ran a comb through her hair.', 'comb', 'comb through'],
    ['They offered him the job, but he turned it down.', 'turned', 'turned it down'],
  ])('"%s" holds no phrase around "%s" such as "%s"', (line, clicked, phrase) => {
    // Compares whole phrases. A longer one that contains the unwanted words does not fail the row.
    expect(phrasesOf(line, clicked).map(({ text }) => text)).not.toContain(phrase);
  });

  test('hold no name twice, and no plural of it', () => {
    expect(words.entries.george?.t).toEqual(['n. 乔治']);
    expect(phrases.entries).not.toHaveProperty('hold its');
  });

  // The counterpart of the table above: phrases that must come up although words stand between
  // their parts ("picked it up"), a short form hides one ("You'd better" is "had better"), or the
  // verb has another form ("Were they still up for it" is "be up for").
  test.each([
    ['She picked it up.', 'picked', ['picked up']],
    ['He showed up and spilled the beans', 'up', ['showed up']],
    ["You'd better go", 'better', ['had better']],
    ['Two washing machines', 'machines', ['washing machines']],
    ["It's been ages!", 'been', ["it's been ages"]],
    ['Make up your mind', 'mind', ['make up your mind']],
    ['Turn the music down, please.', 'down', ['turn down']],
    ['Can you pick Tom up at six?', 'pick', ['pick up']],
    ['He cleared his throat.', 'throat', ['cleared his throat']],
    ["The washing machine's broken.", 'washing', ['washing machine']],
    ['On the whole I agree.', 'whole', ['on the whole']],
    ['It sank in that he was gone.', 'sank', ['sank in']],
    ['He saw a man come out of a shop.', 'come', ['come out of']],
    ['Hang on a second.', 'Hang', ['hang on']],
    ['I mean to ask her.', 'mean', ['mean to']],
    ['I kind of like it.', 'kind', ['kind of']],
    ['Were they still up for it?', 'up', ['be up for']],
    ['you still up for drinks', 'up', ['be up for']],
    ['Get this wrapped up.', 'up', ['wrapped up']],
    ['They turned down the offer.', 'turned', ['turned down']],
    ['I ran out of time', 'out', ['ran out of', 'out of time', 'out of']],
  ])('"%s" holds phrases around "%s"', (line, clicked, expected) => {
    const hits = phrasesOf(line, clicked);
    // Other phrases may come up as well, in any order. "out of" is expected beside "ran out of"
    // because nothing has gone through `withoutParts` here.
    expect(hits.map(({ text }) => text)).toEqual(expect.arrayContaining(expected));
  });

  // Asks for phrase and word in the same line, since the two lookups must agree. `undefined` means
  // that no phrase of two words is shown: in "turned down the lane" the sense of "turn down" comes
  // with the word alone, while for the job both say 拒绝.
  test.each([
    ['He turned down the job.', 'turned', '拒绝', '（turn down）拒绝'],
    ['They turned down the lane.', 'turned', undefined, '（turn down）拐进'],
    ['He turned in the doorway.', 'turned', undefined, '转'],
    ['She settled on a name.', 'settled', '选定', '（settle on）选定'],
    ['A bird settled on the branch.', 'settled', undefined, '（settle on）落在'],
    ['I came across an old photo.', 'came', '偶然遇见', '（come across）偶然遇见'],
    ['She came across the field.', 'came', undefined, '（come across）穿过…走来'],
    ['He blew up the bridge.', 'blew', '爆炸', '（blow up）爆炸'],
    ['Leaves blew up the street.', 'blew', undefined, '吹'],
    ['Two teams pulled out of the race.', 'pulled', '撤出', '（pull out）撤出'],
    ['The fire was put out within an hour.', 'put', '扑灭', '（put out）扑灭'],
    ['Sweat ran down his face.', 'ran', undefined, '（run down）流下'],
  ])('in "%s" the phrase of "%s" means %s, and the word %s', (line, clicked, meaning, sense) => {
    // Just the phrase of two words counts, so a longer one around the same word cannot be taken
    // for it. Without a hit the whole chain gives undefined, which is what such rows expect.
    const hit = phrasesOf(line, clicked).find(({ text }) => text.split(' ').length === 2);
    expect(hit?.gloss.split('；')[0]).toBe(meaning);
    expect(lookUp(line, clicked)?.entry.t[0]).toContain(sense);
  });
});

/**
 * "lost" leads to a head word without an entry on purpose, to show that such a form finds nothing
 * instead of failing.
 */
const dict: EnglishDict = {
  entries: {
    run: { t: ['vi. 跑', 'n. 跑步'] },
    study: { t: ['v. 学习'] },
    cause: { t: ['n. 原因'] },
    ring: { t: ['v. 响'] },
    range: { t: ['n. 范围'] },
  },
  forms: { ran: 'run', rang: 'ring', lost: 'nowhere' },
};

// `via` tells which step found the word: its own entry, the table of forms, or a stem or given
// lemma. "ran" stands in the table, "running" does not and is cut down to "run". "sprinted" has no
// stem in this dictionary, so the lemma that came with it decides. Three dots hold no word at all.
test.each([
  ['run', undefined, 'run', 'word'],
  ['’cause', undefined, 'cause', 'word'],
  ['ran', undefined, 'run', 'form'],
  ['running', undefined, 'run', 'lemma'],
  ['studies', undefined, 'study', 'lemma'],
  ['ranger', undefined, 'range', 'lemma'],
  ['sprinted', 'run', 'run', 'lemma'],
  ['lost', undefined, undefined, undefined],
  ['...', undefined, undefined, undefined],
])('%s (lemma %s) is %s, via %s', (word, lemma, headword, via) => {
  const found = lookupEnglish(dict, word, lemma);
  expect([found?.headword, found?.via]).toEqual([headword, via]);
});

// The sense that the neighbours call for is joined with the other noun, 蜂蜜, but not with the name,
// which stays a text of its own. `withCapitals` knows a name by the ending of such a text. Sorting
// keeps the order out of this test.
test('keeps a name to itself where neighbours call for another sense', () => {
  const t = ['n. 蜂蜜', 'n. 哈妮（人名）'];
  const honey = { entries: { honey: { t, h: { 'n. 亲爱的': ["~ | i'm"] } } }, forms: {} };
  const found = lookupInLine(honey, 'Honey', { text: "Honey, I'm home!", start: 0 });
  expect(found?.entry.t.toSorted()).toEqual(['n. 亲爱的；蜂蜜', 'n. 哈妮（人名）']);
});

// "out of" is contained in both others and goes. "ran out of" and "out of time" overlap, but
// neither contains the other, so both stay.
test('shows no phrase that is only a part of another', () => {
  const hits = ['ran out of', 'out of time', 'out of'].map((text) => ({
    text,
    gloss: '',
  }));
  expect(withoutParts(hits).map(({ text }) => text)).toEqual(['ran out of', 'out of time']);
});

test('tells a verb behind a word from a thing', () => {
  // The hint holds when a verb comes behind "to". With "call" its glosses are put before the
  // entry's own verb sense and joined to it; with "the shop" the entry stays as it was.
  const h = { 'v. 要；打算': ['~ to VERB'] };
  const going = { entries: { going: { t: ['v. 去'], h } }, forms: {} };
  const find = (text: string) =>
    lookupInLine(going, 'going', { text, start: text.indexOf('going') })?.entry.t[0];
  expect(find("I'm going to call him.")).toBe('v. 要；打算；去');
  expect(find("I'm going to the shop.")).toBe('v. 去');
});

// Two ways to the same end. "her" has a hint that adds a sense, and the "new" before "car" does
// not keep it from holding. "any" has no hint, so there the order of its two texts has to change.
test('takes "her" and "any" before a thing for more than they are alone', () => {
  const entries = {
    her: { t: ['pron. 她'], h: { 'pron. 她的': ['~ THING'] } },
    any: { t: ['pron. 任何一个', 'adj. 任何的'] },
  };
  const find = (text: string, word: string) =>
    lookupInLine({ entries, forms: {} }, word, { text, start: text.indexOf(word) })?.entry.t[0];
  expect(find('I love her new car.', 'her')).toBe('pron. 她的；她');
  expect(find('I saw her.', 'her')).toBe('pron. 她');
  expect(find('Any day is fine.', 'Any')).toBe('adj. 任何的');
  expect(find("I don't have any.", 'any')).toBe('pron. 任何一个');
});

test('tells two nouns that are written alike apart', () => {
  const h = { 'n. 铅': ['~ pipe'], 'n. 线索': ['detective'] };
  // `ps` runs parallel to `t`: 铅 is the second text, so its sound is the second, "led". When that
  // sense moves to the front, `p` must follow it. The hint "~ pipe" needs its neighbour right
  // behind the word, while "detective" holds from further away in the line.
  const lead = {
    entries: { lead: { t: ['n. 线索；主角', 'n. 铅'], ps: ['liːd', 'led'], h } },
    forms: {},
  };
  const find = (text: string) =>
    lookupInLine(lead, 'lead', { text, start: text.indexOf('lead') })?.entry;
  expect(find('He hit him with a lead pipe.')).toMatchObject({
    p: 'led',
    t: ['n. 铅', 'n. 线索；主角'],
  });
  expect(find('The detective has a new lead.')).toMatchObject({ p: 'liːd' });
});

// Candidates, not words: whether one exists is for the dictionary to say. "stopped" loses "ed",
// then just "d", and then one of the doubled letters. "was" ends in s too but must give none.
test('tries the stems that an ending may hide', () => {
  expect(englishStems('stopped')).toEqual(['stopp', 'stoppe', 'stop']);
  expect(englishStems('boxes')).toEqual(['boxe', 'box']);
  expect(englishStems('was')).toEqual([]);
});

// Capitals do not matter and a repeated mark adds nothing: "VT." is the same as the first "vt.",
// so four texts give three names, in the order in which they first appear.
test('names each part of speech once', () => {
  expect(posLabelZh({ t: ['vt. 拿', 'vi. 起作用', 'VT. 取', 'n. 镜头'] })).toBe(
    '及物动词 / 不及物动词 / 名词',
  );
});

// The number is the place of the clicked word, and every offer has to contain it: from "pick" in
// "pick it up" there is no "it up". Words between may be skipped, which gives "pick up", but a
// comma is never crossed, so "yes we" is missing. "'s" may be short for "is" or "has", and a
// single word is no phrase.
test.each([
  ['pick it up', 0, ['pick it up', 'pick it', 'pick up']],
  ['pick it up', 2, ['pick it up', 'it up', 'pick up']],
  ['yes, we can', 1, ['we can']],
  ['one', 0, []],
  ["the hotel's on", 2, ["the hotel's on", "hotel's on", 'is on']],
  ["he's got", 1, ['has got', "he's got", 'is got']],
])('of "%s", word %i, offers %j', (line, clicked, expected) => {
  expect(englishPhraseCandidates(line, wordsOf(line), clicked)).toEqual(expected);
});

test('finds sayings of many words whole, and what a phrase means before a thing', () => {
  // The entry that ends in "the" is not shown under that name. It supplies the meaning of "got out
  // of" when a thing follows, so the car gives 从…出来 and "it" gives 逃避.
  const entries = {
    'giving me the cold shoulder': ['冷落'],
    'got out of': ['逃避'],
    'got out of the': ['从…出来'],
  };
  const find = (line: string, clicked: number) => [
    ...lookupPhrases({ entries }, englishSayingCandidates(line, wordsOf(line), clicked)),
    ...lookupPhrases({ entries }, englishPhraseCandidates(line, wordsOf(line), clicked)),
  ];
  const shoulder = { text: 'giving me the cold shoulder', gloss: '冷落' };
  expect(find('He kept giving me the cold shoulder', 5)).toEqual([shoulder]);
  // The same five words, but the comma splits them, so the saying is not found.
  expect(find('Giving me the cold, shoulder it', 3)).toEqual([]);
  expect(find('He got out of the car', 2)).toEqual([{ text: 'got out of', gloss: '从…出来' }]);
  expect(find('He got out of it', 2)).toEqual([{ text: 'got out of', gloss: '逃避' }]);
});

describe('the files', () => {
  // Makes a sound file of any size, so that nothing but the number of phrases decides: 100 are
  // refused and 101 accepted, as `FEWEST_PHRASES` asks.
  const phraseFile = (count: number) => ({
    entries: Object.fromEntries(Array.from({ length: count }, (_, n) => [`phrase ${n}`, ['短语']])),
  });

  test('that are missing or malformed find nothing, and are read again', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    // Handed out in this order, one for each of the four lookups below. A lookup that fetched more
    // than one file, or kept a failed one, would shift the queue and break what follows.
    const answers = [
      new Response(null, { status: 404 }),
      new Response(gzipSync(JSON.stringify(dict))),
      new Response(gzipSync(JSON.stringify(phraseFile(100)))),
      new Response(gzipSync(JSON.stringify(phraseFile(101)))),
    ];
    const lookup = createEnglishLookup(async () => answers.shift() ?? Response.error());
    expect(await lookup.words(['run'])).toEqual({ results: [null] });
    expect((await lookup.words(['run'])).results?.[0]?.headword).toBe('run');
    expect(await lookup.phrases(['Phrase  1'])).toEqual({ hits: [] });
    // Capitals and double blanks are evened out before the search, so both spellings are one
    // phrase and give a single hit.
    expect(await lookup.phrases(['Phrase  1', 'phrase 1'])).toEqual({
      hits: [{ text: 'phrase 1', gloss: '短语' }],
    });
  });
});

test('malformed requests and short replies fail whole', async () => {
  // The made-up other side answers every request badly: no results for the words, an error for the
  // phrases. A request that the client refuses itself shows the message about its format instead.
  const client = createEnglishLookupClient({
    ready: async () => undefined,
    sendWords: async () => ({ results: [] }),
    sendPhrases: async () => ({ error: '读不到' }),
  });
  await expect(client.lookupEnglish(Array(21).fill('run'))).rejects.toThrow('查词请求格式不对');
  await expect(client.lookupEnglish(['a\nb'])).rejects.toThrow('查词请求格式不对');
  // One word was asked and no result came back. The whole call fails, since results belong to
  // their words by place alone.
  await expect(client.lookupEnglish(['run'])).rejects.toThrow('查词失败');
  await expect(client.lookupEnglishPhrases([''])).rejects.toThrow('短语查词请求格式不对');
  // The text of the error from the other side reaches the caller unchanged.
  await expect(client.lookupEnglishPhrases(['run out'])).rejects.toThrow('读不到');
  expect(await client.lookupEnglish([])).toEqual([]);
});

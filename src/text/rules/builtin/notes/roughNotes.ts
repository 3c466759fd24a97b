// no-i18n: study notes in the languages of their readers
// Insults and threats.
import { type NotesByRule, note } from './note';

/**
 * The written form belongs to one use of a word, not to the word itself. くそ alone gives 残念だ,
 * before an adjective 非常に, and before a noun none at all, hence three ids with different last
 * arguments. てめえ, おめえ and 貴様 share あなた, while their meanings keep apart how harsh each one is. The
 * pairs are ordered meaning first, translation second, and both are plain strings, so swapping
 * them compiles but puts the sentence under mean and the explanation into ex. For 'rough.temee'
 * the English ex is 'てめえ、何しに来た＝What do you want here, you bastard?'.
 */
export const rough = {
  'rough.nja-nee': note(
    '触んじゃねえ',
    ['不许……！凶狠地禁止', '不许碰'],
    ['Don’t you dare …! A fierce order not to', 'Don’t you dare touch it'],
    'のではない',
  ),
  'rough.temee': note(
    'てめえ、何しに来た',
    ['你这家伙，骂人的“你”', '你这家伙来干什么'],
    ['“You” as an insult', 'What do you want here, you bastard?'],
    'あなた',
  ),
  'rough.omee': note(
    'おめえには関係ねえ',
    ['你，粗鲁的「お前」', '跟你没关系'],
    ['“You”, a rough お前', 'None of your business'],
    'あなた',
  ),
  'rough.kisama': note(
    '貴様、何者だ',
    ['你这混蛋，对敌人用的“你”', '你是什么人'],
    ['“You” as people spit it at an enemy', 'Who the hell are you?'],
    'あなた',
  ),
  'rough.yagaru': note(
    '逃げやがった',
    ['接在动词后，表示看不起或气愤', '居然给我跑了'],
    ['Added to a verb to show contempt or anger at whoever does it', 'The bastard got away'],
  ),
  'rough.bu': note(
    'ぶっ飛ばすぞ',
    ['加在动词前，让动作更猛', '揍飞你'],
    ['Put before a verb: does it with full force', 'I’ll send you flying'],
    '激しく',
  ),
  'rough.kuso': note(
    'くそ、また負けた',
    ['可恶！该死！', '可恶，又输了'],
    ['Damn!', 'Damn, I lost again'],
    '残念だ',
  ),
  'rough.kuso-adj': note(
    'クソ暑い',
    ['加在形容词前：……死了', '热死了'],
    ['Before an adjective: damn …, as hell', 'It’s hot as hell'],
    '非常に',
  ),
  'rough.kuso-noun': note(
    'クソ野郎',
    ['加在名词前：该死的、烂透的', '混蛋'],
    ['Before a noun: damn, lousy', 'You piece of shit'],
  ),
  'rough.yarou': note(
    'あの野郎',
    ['家伙，骂男人', '那个混蛋'],
    ['Guy, as a term of abuse for a man', 'That bastard'],
  ),
  'rough.chikushou': note(
    'ちくしょう、逃げられた',
    ['可恶！不甘心时骂的话', '可恶，让他跑了'],
    ['Damn it! Said out of frustration', 'Damn it, he got away'],
  ),
  'rough.urusee': note('黙れ！', ['闭嘴', '闭嘴'], ['Shut up', 'Shut up!'], '静かにしてください'),
  'rough.fuzakenna': note(
    'ふざけんなよ',
    ['别开玩笑了！少胡扯！生气时骂人的话', '你别太过分'],
    ['Don’t mess with me! Cut the crap! Said in anger', 'Don’t push your luck'],
  ),
  'rough.baka': note(
    'この馬鹿野郎',
    ['笨蛋，混蛋', '你这个混蛋'],
    ['Idiot, fool', 'You stupid idiot'],
  ),
} satisfies NotesByRule;

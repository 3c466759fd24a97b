// no-i18n: study notes in the languages of their readers
// Sounds that change.
import { type NotesByRule, note, withVariants } from './note';

/**
 * Each entry pairs a rule id with a study note. The arguments go by position: a Japanese example,
 * then a Chinese pair, then an English pair, and in each pair the meaning comes before the
 * translation of the example. Nothing else in a literal marks its language, so the order has to be
 * kept. Where the example holds two phrases joined by ；, both translations hold two in the same
 * order: すげえ；うるせえ goes with 厉害；吵死了 and Awesome；Shut up, you’re loud. A few notes end with more
 * polite Japanese wording, either one string or a map by word. satisfies checks the shape and
 * still keeps the exact ids as keys.
 */
export const onbin = {
  'onbin.sokuon.bakka': note(
    '文句ばっか言うな',
    ['光是；净是', '别净发牢骚'],
    ['Only, nothing but', 'Stop complaining all the time'],
  ),
  'onbin.sokuon.yappa': note(
    'やっぱやめる',
    ['果然；还是', '我还是不干了'],
    ['After all; as expected', 'I won’t do it after all'],
  ),
  'onbin.sokuon.anmari': note(
    'あんま好きじゃない',
    ['不太；太', '不太喜欢'],
    ['Not much, with a negative; too much', 'I don’t like it much'],
  ),
  'onbin.sokuon.sasuga': note(
    'さっすが！',
    ['真不愧是', '真不愧是你！'],
    ['Just what one would expect of somebody so good', 'I knew you could do it!'],
  ),
  'onbin.sokuon.tottemo': note(
    'とっても嬉しい',
    ['非常', '非常高兴'],
    ['Very', 'I’m so happy'],
    '非常に',
  ),
  'onbin.adj-stem': note(
    'うわ、こわ',
    ['好……！省掉「い」，脱口而出的感叹', '哇，好吓人'],
    ['How …! A gasp that drops the い', 'Ooh, scary'],
  ),
  'onbin.nee-ya': note(
    '冗談じゃねえや',
    ['不……、没……', '开什么玩笑'],
    ['Not (rough)', 'You must be joking'],
  ),
  'onbin.noun-stem-tsu': note(
    '足速っ！',
    ['好……！省掉「い」，脱口而出的感叹', '跑得好快！'],
    ['How …! A gasp that drops the い', 'He’s fast!'],
  ),
  'onbin.kyuu': note(
    '大きゅうなった',
    ['等于「く」：老人、关西人的说法', '长大了'],
    ['Stands for く in the speech of old people and of western Japan', 'You’ve grown'],
  ),
  'onbin.nee-start': note(
    'ねえよ、そんなの',
    ['没有、不可能', '才没有那种事'],
    ['There isn’t; no way', 'No such thing'],
  ),
  'onbin.adj-bare': note(
    '冷た！',
    ['好……！省掉「い」，脱口而出的感叹', '好冰！'],
    ['How …! A gasp that drops the い', 'That’s cold!'],
  ),
  'onbin.ra-nuki': note(
    'ここから見れる',
    ['能……。省了 ら，日常很常见，考试和正式文章不用', '从这里能看到'],
    [
      'Can. The ら of られる is dropped: common in speech, wrong in exams and formal writing',
      'You can see it from here',
    ],
  ),
  'onbin.rannai': note(
    'やってらんない',
    ['不能……、受不了', '干不下去了'],
    ['Can’t, can’t bear to', 'I can’t take this any more'],
  ),
  'onbin.ra-row-lex': note(
    '分かんない',
    ['ら 或 れ 变成 ん，意思不变', '不知道'],
    ['ら or れ has become ん; the meaning is the same', 'I don’t know'],
  ),
  'onbin.n-in-verb': withVariants(
    note(
      'すんなよ',
      ['动词里的 る 变成 ん，意思不变', '别做'],
      ['The る of a verb has become ん; the meaning is the same', 'Don’t do it'],
    ),
    {
      ra: note(
        'どうすんの；すんなよ',
        ['る 或 ら 变成 ん，意思不变；后面接 な 时多是“别……”', '怎么办；别做'],
        [
          'る or ら has become ん, with the same meaning; before a final な it’s mostly “don’t”',
          'What will you do?；Don’t do it',
        ],
      ),
      neg: note('知らん', ['不……', '不知道'], ['Not', 'I don’t know']),
    },
  ),
  'onbin.n-negative': note(
    '知らん',
    ['不……，男性、老人和西日本人常用', '不知道'],
    ['Not: used by men, old people and in western Japan', 'I don’t know'],
  ),
  'onbin.n-negative-verb': note('ありえん', ['不……', '不可能'], ['Not', 'That’s impossible']),
  'onbin.ee-adj': note(
    'すげえ；うるせえ',
    ['意思不变，形容词结尾说成拉长的 え，粗犷', '厉害；吵死了'],
    [
      'An adjective whose ending has become a long え: rough, with the same meaning',
      'Awesome；Shut up, you’re loud',
    ],
    { やばい: '大変だ', ださい: '格好悪い' },
  ),
  'onbin.ii-adj': note(
    'わりぃ',
    ['意思不变，形容词结尾拖长了', '不好意思'],
    ['An adjective with a drawn-out ending; the meaning is the same', 'Sorry about that'],
  ),
  'onbin.nee-nai': note('知らねえ', ['不……，粗犷', '不知道'], ['Not (rough)', 'I don’t know']),
  'onbin.nee-lex': note(
    '金がねえ',
    ['没有，粗犷', '没钱'],
    ['There isn’t any (rough)', 'I’ve got no money'],
  ),
  'onbin.mitee': note(
    '夢みてえだ',
    ['好像……、像……一样，粗犷', '像做梦一样'],
    ['Like, as if (rough)', 'It’s like a dream'],
    'よう',
  ),
  'onbin.tee-tai': note(
    '帰りてえ',
    ['想……，粗犷', '想回家'],
    ['To want to (rough)', 'I want to go home'],
  ),
  'onbin.sokuon': note(
    'すっごい',
    ['意思不变，中间停一下来加强', '超厉害'],
    ['A short stop in the middle adds force; the meaning is the same', 'Amazing'],
    { すごく: '非常に' },
  ),
  'onbin.adj-stem-tsu': note(
    '痛っ',
    ['脱口而出的感叹，省掉了 い', '好痛'],
    ['A sudden cry that drops the い', 'Ouch'],
  ),
  'onbin.nee-word': note(
    'しょうがねえな',
    ['没有、不……，粗犷', '真没办法'],
    ['Not, there isn’t (rough)', 'Oh well, can’t be helped'],
  ),
  'onbin.ne-nai': note(
    '飯食わね？',
    ['不……吗？', '去吃饭不'],
    ['Don’t you …? Shall we …?', 'Want to grab some food?'],
  ),
  'onbin.e-short': note(
    'やっべ、遅刻だ',
    ['脱口而出的感叹，结尾说得很短', '糟了，要迟到'],
    ['A sudden cry, with its ending cut short', 'Oh no, I’m late'],
    { やばい: '大変だ' },
  ),
  'onbin.suimasen': note(
    'すいません、通ります',
    ['对不起、不好意思', '不好意思，借过'],
    ['Sorry; excuse me', 'Excuse me, coming through'],
    '申し訳ありません',
  ),
  'onbin.kamoshin': note(
    '遅れるかもしんない',
    ['也许……', '也许会迟到'],
    ['Maybe, might', 'I might be late'],
  ),
} satisfies NotesByRule;

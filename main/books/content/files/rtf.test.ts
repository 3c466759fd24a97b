import { expect, test } from 'vitest';
import { rtfToText } from './rtf';

test.each([
  { rtf: String.raw`{\rtf1 caf\'e9}`, text: 'café' },
  { rtf: String.raw`{\rtf1\ansicpg1251 \'c0}`, text: 'А' },
  // A character's two bytes, with a change of font between them.
  { rtf: String.raw`{\rtf1\ansicpg932 \'82\f1 \'a0}`, text: 'あ' },
  // Each font has its own characters.
  {
    rtf: String.raw`\ansicpg1252\deff1{\fonttbl{\f0\fcharset0 A;}{\f1\fcharset204 B;}{\f2\fcharset128 C;}}\'c0{\f2\'82\'a0\f0\'e9}\'c0`,
    text: 'АあéА',
  },
  // The second byte can be written as the letter that it is.
  { rtf: String.raw`{\rtf1\ansicpg932 \'83e\'83X\'83g\'82\'cc b}`, text: 'テストの b' },
  { rtf: String.raw`a\u8212?b \uc0\u8212 c \uc2\u8212 ??d`, text: 'a—b —c —d' },
  {
    rtf: String.raw`{\fonttbl{\f0 Arial;}}{\*\generator x}{\header h}{\footerl f}text`,
    text: 'text',
  },
  { rtf: String.raw`one\par two\line three\tab four`, text: 'one\n\ntwo\nthree four' },
  { rtf: 'one\\\ntwo\nthree', text: 'one\n\ntwothree' },
  {
    rtf: String.raw`\ldblquote don\rquote t\rdblquote  well\_known\~\{x\}`,
    text: '“don’t” well-known {x}',
  },
  { rtf: '{\\pict\\bin3 }}}}text}', text: 'text' },
])('reads $rtf', ({ rtf, text }) => {
  expect(rtfToText(rtf)).toBe(text);
});

/*
 * Runs collectTexts over one sample that mixes shown texts with ones to pass over, and compares
 * parts and holes in the order found.
 */
import { expect, test } from 'vitest';
import { collectTexts } from './collect';

test('finds the texts that are shown, with the holes they have', () => {
  const code = `
    import x from '路径';
    type Kind = '类型';
    // no-i18n: analyser output
    const parts = ['名词', '动词'];
    console.warn('日志');
    if (kind === '比较') throw new Error('[Tessaline] 内部');
    throw new Error(\`\${family}: 来源不受信任\`);
    const labels = { 键: '值', [kind]: '删除「' + name + '」？' };
    export const Line = ({ list }) => (
      <div title={list.length ? \`共 \${list.length} 集\` : '空'}>
        <p lang="ja">日本語</p>
        第一行
        第二行 <b>{list.length} 句</b>
      </div>
    );`;
  const shown = collectTexts(code, 'x.tsx').map(({ parts, holes }) => [parts, holes]);
  // `name` gives a text hole, `list.length` a number.
  expect(shown).toEqual([
    [['值'], []],
    [['删除「', '」？'], ['s']],
    [['共 ', ' 集'], ['n']],
    [['空'], []],
    [['第一行 第二行 '], []],
    [[' 句'], []],
  ]);
  // Above `parts` the same mark silenced one statement; at the top it silences the file.
  expect(collectTexts(`// no-i18n: glosses\n${code}`, 'x.tsx')).toEqual([]);
});

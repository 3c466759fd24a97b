/*
 * Follows the interface's Traditional converter from no tables to loaded ones, then compares a
 * list of texts with their expected conversions.
 */
import { expect, test } from 'vitest';
import { type HantTables, installHant, loadHant, toHant } from './traditionalInterface';

test('converts with Taiwan wording and leaves Japanese alone', async () => {
  // Has to run before any tables are in: until then the text comes back unchanged.
  expect(toHant('登录')).toBe('登录');
  // Refused because `full` is missing.
  expect(installHant({ chars: {}, terms: {}, phrases: {} } as unknown as HantTables)).toBe(false);
  await loadHant();
  // True only because the loaded tables stay; these empty ones are ignored.
  expect(installHant({ chars: {}, terms: {}, phrases: {}, full: {} })).toBe(true);
  const texts = {
    登录: '登入',
    帮助: '說明', // worded as a whole
    '接着看：{s1} · {s2}': '繼續看：{s1} · {s2}',
    '最多 5 个分类，一直循环': '最多 5 個分類，一直循環',
    拿不到拖进来的文件的句柄: '拿不到拖進來的檔案的控制代碼',
    退出登录: '登出',
    '\n 连不上服务器 ': '\n 連不上伺服器 ',
    '5 分钟，钟': '5 分鐘，鍾',
    平台后台: '平台背景',
    '3 周前': '3 週前',
    一只猫只能看: '一隻貓只能看',
    '把「気の毒」转成头发': '把「気の毒」轉成頭髮',
    '読む动词 学ぶ国际': '読む動詞 学ぶ國際',
    '第1〜学期 学习': '第1〜學期 學習',
    本当是词: '本当是詞',
    等待字幕超时: '等待字幕超時',
    'です Tessaline 3': 'です Tessaline 3',
  };
  expect(Object.fromEntries(Object.keys(texts).map((text) => [text, toHant(text)]))).toEqual(texts);
});

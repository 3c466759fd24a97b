/*
 * Checks the order of reading on small made-up pages. Each case lists its boxes out of order, and
 * their texts, joined by spaces, must come out as `read`.
 */
import { expect, test } from 'vitest';
import { inReadingOrder } from './readingOrder';

type Row = readonly [text: string, x: number, y: number, width: number, height: number];

/**
 * At a height of 20, rows up to 10 apart count as one: y 108 joins 100, while 111 comes after it.
 */
const row = (text: string, x: number, y: number, w = 100, h = 20): Row => [text, x, y, w, h];
/**
 * With the usual height, 200 is more than 1.5 × 20, so the line counts as vertical, provided that
 * its text has at least two characters.
 */
const column = (text: string, x: number, y: number, h = 200): Row => [text, x, y, 20, h];

// Columns 30 apart leave a gap of 10, less than their width, and form one block. Tiers at y 0 and
// 220 don't overlap in height and stay apart.
test.each<{ what: string; page: readonly Row[]; read: string }>([
  {
    what: 'rows from top to bottom, and along a row from the left',
    page: [row('右に', 300, 108), row('下に', 0, 140), row('左に', 0, 100)],
    read: '左に 右に 下に',
  },
  {
    what: 'a line lower by more than half a line later',
    page: [row('左の', 0, 111), row('右の', 200, 100)],
    read: '右の 左の',
  },
  {
    what: 'columns from the right, also one of a single character',
    page: [
      column('三行目', 0, 0),
      row('四', -30, 0, 20),
      column('一行目', 60, 4),
      column('二行目', 30, 0, 90),
    ],
    read: '一行目 二行目 三行目 四',
  },
  {
    what: 'one speech bubble after the other',
    page: [
      column('左の二', 0, 0),
      column('左の一', 30, 10),
      column('右の二', 300, 20),
      column('右の一', 330, 0),
      column('下の一', 330, 400),
      row('説明です', 0, 400),
    ],
    read: '右の一 右の二 左の一 左の二 下の一 説明です',
  },
  {
    what: 'a page with two tiers',
    page: [
      column('下の右', 30, 220),
      column('下の左', 0, 220),
      column('上の右', 30, 0),
      column('上の左', 0, 0),
    ],
    read: '上の右 上の左 下の右 下の左',
  },
])('reads $what', ({ page, read }) => {
  const lines = page.map(([text, x, y, width, height]) => ({ text, box: { x, y, width, height } }));
  expect(
    inReadingOrder(lines)
      .map(({ text }) => text)
      .join(' '),
  ).toBe(read);
});

/**
 * Holds the words of the typing guide: titled sections of rows, each pairing keys with their
 * result. The guide sheet picks the first four sections by position and joins the third and fourth
 * in a column, so reordering them changes its layout. Kana meant to stand out must begin the
 * result.
 */
export interface GuideSection {
  /**
   * Also the React key of its section, so no two may be alike.
   */
  readonly title: string;
  /** What is pressed, and what comes of it. */
  readonly rows: readonly (readonly [keys: string, result: string])[];
}

/** How kana are typed, and the keys during practice. */
export const KANA_GUIDE: readonly GuideSection[] = [
  {
    title: '基本',
    rows: [
      ['ka', 'か'],
      ['shi / si', 'し'],
      ['chi / ti', 'ち'],
      ['tsu / tu', 'つ'],
      ['fu / hu', 'ふ'],
      ['ji / zi', 'じ'],
      ['wo', 'を'],
    ],
  },
  {
    title: '拗音：两个字一起打',
    rows: [
      ['kya', 'きゃ'],
      ['sha / sya', 'しゃ'],
      ['cha / tya', 'ちゃ'],
      ['ja / jya', 'じゃ'],
      ['fa', 'ふぁ'],
      ['thi', 'てぃ'],
      ['je', 'じぇ'],
    ],
  },
  {
    title: '促音 っ：双写下一个辅音',
    rows: [
      ['matchi / macchi', 'まっち'],
      ['kitte', 'きって'],
      ['xtu', '单独一个 っ'],
    ],
  },
  {
    title: '拨音 ん',
    rows: [
      ['hon', 'ほん（句尾或辅音前，一个 n 就行）'],
      ['genin', 'げんいん（ん 后面跟元音，也直接一个 n）'],
    ],
  },
  { title: '长音 ー：用减号', rows: [['ko-hi-', 'こーひー']] },
  {
    title: '小写假名 / 外来语',
    rows: [
      ['xa', 'ぁ'],
      ['wi', 'うぃ'],
      ['kwa', 'くぁ'],
      ['tsa', 'つぁ'],
    ],
  },
  {
    title: '练习里的按键',
    rows: [
      ['Esc', '退出练习'],
      ['Backspace', '退格；打错了必须退格改对'],
      ['空格 / 方向键', '练习里不控制视频，先 Esc 退出'],
    ],
  },
];

// no-i18n: study material to look at, one set per script

export interface Sample {
  readonly lang: string;
  readonly source: string;
  readonly title: string;
  readonly summary: string;
  readonly quote: string;
}

/**
 * The three ask different things of the layout: Japanese mixes kanji and kana, Arabic runs from
 * right to left and joins its letters, and Thai writes without blanks between words and sets marks
 * above and below its letters.
 */
export const SAMPLES: readonly Sample[] = [
  {
    lang: 'ja',
    source: '港町ラジオ',
    title: '灯台守の、いちばん静かな夜',
    summary: '霧の日は、音だけがたよりになる。四十年分の日誌から。',
    quote: '「急がんでもええ、ゆっくりしとき。」',
  },
  {
    lang: 'ar',
    source: 'راديو الميناء',
    title: 'أهدأ ليلة عند حارس المنارة',
    summary: 'في أيام الضباب لا يبقى لنا سوى الصوت.',
    quote: 'على مهلك، لا داعي للعجلة.',
  },
  {
    lang: 'th',
    source: 'วิทยุเมืองท่า',
    title: 'คืนที่เงียบที่สุดของคนเฝ้าประภาคาร',
    summary: 'วันที่หมอกลง เราพึ่งได้แต่เสียงเท่านั้น',
    quote: 'ไม่ต้องรีบหรอก ค่อยๆ ไปก็ได้',
  },
];

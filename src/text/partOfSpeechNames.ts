/** By the analyser's part of speech. */
const LABELS: Readonly<Record<string, string>> = {
  名詞: '名词',
  動詞: '动词',
  形容詞: '形容词',
  副詞: '副词',
  連体詞: '连体词',
  感動詞: '感叹词',
  接続詞: '接续词',
  助詞: '助词',
  助動詞: '助动词',
  接頭詞: '接头词',
  記号: '符号',
  句: '短语',
};

/** The part of speech as the interface names it. */
export const posLabelOf = (pos: string): string => LABELS[pos] ?? '其他';

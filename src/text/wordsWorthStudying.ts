// no-i18n: the analyser's parts of speech
import type { Token } from './token';

const STUDIED = ['名詞', '動詞', '形容詞', '副詞', '連体詞', '感動詞', '接続詞', '句'];
const LEFT_OUT = /^名詞-(?:数|接尾|固有名詞-人名)/;

/** Whether a Japanese word is worth studying: numbers, endings and people's names are not. */
export const isStudyWord = ({
  pos,
  posDetail,
  lemma,
}: Pick<Token, 'pos' | 'posDetail' | 'lemma'>): boolean =>
  STUDIED.includes(pos) &&
  !LEFT_OUT.test(posDetail) &&
  /[\u3041-\u3096\u30a1-\u30fa\u4e00-\u9fff々]/.test(lemma) &&
  !(posDetail.startsWith('名詞-非自立') && (lemma === 'ん' || lemma === 'の'));

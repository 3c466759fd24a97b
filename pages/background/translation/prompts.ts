// no-i18n: written for language models
import { langPackOf } from '../../../src/settings/languagesToStudy';
import { nativePackOf } from '../../../src/settings/languagesToTranslateInto';
import type { TranslateRequest } from '../../../src/translation';

/**
 * `askChatService` sends the two as separate messages: the rules as `system`, the material as
 * `user`.
 */
export interface MtPrompt {
  readonly system: string;
  readonly user: string;
}

/** The same rules as the gloss that the application makes by itself: the two share one line. */
const LITERAL_PROMPT = `你是日译中的逐词直译员。给你一句日语和其中的几个词。句子的其余部分已经按下面的规则逐词标好了中文，你只翻给出的这几个词。

规则：
1. 保持日语语序，不补主语，不合并成中文短语，不润色语气。
2. 一个实词连同它后面的助动词是一块；每个助词自成一块：は＝主题、が＝主语、を＝把、に＝向/在、で＝用/在、と＝和、も＝也、の＝的。
3. 接续助词译成名词性的说法：ので / から＝的原因、のに＝却、けど＝但是。
4. 时态：でした / だった＝（以前）是；ている＝正在…；てしまった＝…了（完了）；动词过去式＝…了；否定＝不，过去否定＝没。
5. 助动词：れる / られる＝被、せる / させる＝让、たい＝想、らしい＝好像、そう＝…的样子。
6. 专有名词（人名、地名、宫殿名）整个保留原文。
7. 句末的よ、ね、な不译；疑问的か＝吗。

输出：只有一行，按给出的顺序写每个词的中文，用“ | ”隔开，个数和给出的词完全一样。专有名词照原文写。不要输出别的内容。

例：
句子：昨日、清水寺で着物を着ました。
词：清水寺 | 着物
输出：清水寺 | 和服`;

/**
 * Whatever is neither "literal" nor "gloss" gets the subtitle prompt, with the bare text as the
 * user's message.
 */
export function buildMtPrompt(request: TranslateRequest): MtPrompt {
  const { task, text, word = '', reading } = request;
  const from = langPackOf(request.sourceLang).label;
  const to = nativePackOf(request.lang).promptName;
  // This prompt is fixed to Japanese and Chinese, so the language names above don't enter it. It
  // expects `word` to hold the words separated by " | " and asks for as many answers in the same
  // order, so two words should bring two parts.
  if (task === 'literal') return { system: LITERAL_PROMPT, user: `句子：${text}\n词：${word}` };
  if (task === 'gloss') {
    return {
      system: `你是${from}词典。给出${from}词在所给句子里的${to}短义（2～8 个字或词）。只输出词义本身，不要解释、读音或引号。`,
      user: `词：${word}${reading ? `（${reading}）` : ''}\n句子：${text}`,
    };
  }
  return {
    system: `你是影视字幕译者。把${from}台词译成自然、简短的${to}字幕，只输出译文，不要解释或引号。`,
    user: text,
  };
}

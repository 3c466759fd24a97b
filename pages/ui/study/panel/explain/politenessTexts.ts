/*
 * Holds the wording of the politeness display and works out which of its cells are lit. Each step
 * names the tags that light it, and `cellOf` compares these with the styles it is given.
 */
import type { StyleTag } from '../../../../../src/text/rules';

// no-i18n: Japanese terms stay as they are
const TERMS = {
  casual: 'タメ口',
  teinei: '丁寧',
  keigo: '敬語',
  service: '服務',
  sonkei: '尊敬',
  kenjo: '謙譲',
} as const;

interface PolitenessStep {
  /**
   * Also the key into `TERMS`, so a new step needs a term there.
   */
  readonly id: keyof typeof TERMS;
  readonly chinese: string;
  /** The style tags that light it. */
  readonly tags: readonly string[];
}

interface PolitenessGroup {
  readonly id: string;
  readonly caption: string;
  readonly hint: string;
  readonly steps: readonly PolitenessStep[];
}

export const POLITENESS_GROUPS: readonly PolitenessGroup[] = [
  {
    id: 'listener',
    caption: '对听话人',
    hint: '对听话人客不客气：用没用 です／ます',
    steps: [
      { id: 'casual', chinese: '普通体', tags: ['futsu'] },
      { id: 'teinei', chinese: '丁寧语', tags: ['teinei'] },
    ],
  },
  {
    id: 'keigo',
    caption: '敬语',
    hint: '抬高对方或话题人物（尊敬），压低自己一方（谦让）',
    steps: [{ id: 'keigo', chinese: '尊敬语 / 谦让语', tags: ['sonkei', 'kenjo'] }],
  },
  {
    id: 'scene',
    caption: '场合',
    hint: '店员对客人的固定说法',
    steps: [{ id: 'service', chinese: '服务用语', tags: ['sekkyaku'] }],
  },
];

export const POLITENESS_NOTE =
  '三组各看一件事：对听话人客不客气、用没用敬语、是不是店员套话；敬語和服務用到才亮，日常对白里不到 1%。';

/**
 * A tag that is missing here gets index -1 and sorts before all the others.
 */
const TAG_ORDER = ['futsu', 'teinei', 'sonkei', 'kenjo', 'sekkyaku'];

/**
 * `filter` makes a new array, so the sorting in place leaves the caller's list as it was.
 */
export const politenessTags = (styles: readonly StyleTag[]): readonly StyleTag[] =>
  styles
    .filter(({ group }) => group === 'politeness')
    .sort((a, b) => TAG_ORDER.indexOf(a.tag) - TAG_ORDER.indexOf(b.tag));

/** Honorific speech says which of its two kinds it is. */
const KEIGO = ['sonkei', 'kenjo'] as const;

export function cellOf(
  { id, tags }: PolitenessStep,
  styles: readonly Pick<StyleTag, 'tag'>[],
): { readonly text: string; readonly isLit: boolean } {
  // For the `keigo` step, `kenjo` and `sonkei` together give 尊敬・謙譲, in the order of `KEIGO`
  // whatever the order of the styles. Neither gives 敬語, unlit. For `teinei` no kind is found, so
  // its own term stays, lit.
  const used = tags.filter((wanted) => styles.some(({ tag }) => tag === wanted));
  const kinds = KEIGO.filter((kind) => used.includes(kind)).map((kind) => TERMS[kind]);
  return { text: kinds.join('・') || TERMS[id], isLit: used.length > 0 };
}

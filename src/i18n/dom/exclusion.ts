// What the localiser leaves alone. Marks count for everything below them in their own tree: texts
// in a shadow root do not see those of its host.

const SKIP_TAGS: ReadonlySet<string> = new Set(['SCRIPT', 'STYLE', 'CODE', 'PRE', 'TEXTAREA']);
const JA_LANG = /^ja(?!\w)/i;

/** The language attributes that the localiser wrote itself; they say nothing about the content. */
export const langWritten = new WeakMap<Element, string>();

export function isJapaneseContent(el: Element): boolean {
  const lang = el.getAttribute('lang');
  return (
    lang !== null &&
    JA_LANG.test(lang) &&
    lang !== langWritten.get(el) &&
    el !== el.ownerDocument.documentElement
  );
}

/** What the marks on an element and above it say. */
export interface Exclusion {
  readonly isLocalizeSkipped: boolean;
  /** Input fields and code are converted in their attributes only. */
  readonly isAttrSkipped: boolean;
  /** Explanations and the like, which are written in Chinese for readers of Chinese. */
  readonly inContent: boolean;
}

export const NOTHING_EXCLUDED: Exclusion = {
  isLocalizeSkipped: false,
  isAttrSkipped: false,
  inContent: false,
};

/** Adds what `el` itself says to what holds around it. */
export function excludeBy(el: Element, around: Exclusion): Exclusion {
  const isSkippedTag = SKIP_TAGS.has(el.tagName);
  if (!isSkippedTag && !el.hasAttributes()) return around;
  const keepsAll =
    el.hasAttribute('data-no-i18n') ||
    el.classList.contains('ja') ||
    el.classList.contains('jp') ||
    isJapaneseContent(el);
  const isEditable = el.hasAttribute('contenteditable') && (el as HTMLElement).isContentEditable;
  return {
    isLocalizeSkipped: around.isLocalizeSkipped || keepsAll || isSkippedTag || isEditable,
    isAttrSkipped: around.isAttrSkipped || keepsAll || el.hasAttribute('data-no-i18n-attrs'),
    inContent: around.inContent || el.hasAttribute('data-i18n-content'),
  };
}

export const exclusionOf = (el: Element | null): Exclusion =>
  el ? excludeBy(el, exclusionOf(el.parentElement)) : NOTHING_EXCLUDED;

// What the localiser leaves alone. Every test climbs to the top of the element's own tree and no
// further: a shadow root does not see its host's marks.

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

const isStudyText = (el: Element) =>
  isJapaneseContent(el) || el.classList.contains('ja') || el.classList.contains('jp');

function someAncestor(el: Element, test: (el: Element) => boolean): boolean {
  for (let at: Element | null = el; at; at = at.parentElement) if (test(at)) return true;
  return false;
}

/** Whether the texts in `el` stay as they were written. */
export const isLocalizeSkipped = (el: Element) =>
  someAncestor(
    el,
    (at) =>
      SKIP_TAGS.has(at.tagName) ||
      at.hasAttribute('data-no-i18n') ||
      (at as Partial<HTMLElement>).isContentEditable === true ||
      isStudyText(at),
  );

/** Whether its attributes do: those of input fields and code are converted. */
export const isAttrSkipped = (el: Element) =>
  someAncestor(
    el,
    (at) =>
      at.hasAttribute('data-no-i18n') || at.hasAttribute('data-no-i18n-attrs') || isStudyText(at),
  );

/** Explanations and the like, which are written in Chinese for readers of Chinese. */
export const inContent = (el: Element | null) =>
  el !== null && someAncestor(el, (at) => at.hasAttribute('data-i18n-content'));

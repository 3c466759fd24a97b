// Pages write their texts in Chinese; this converts them in place and keeps them converted.
import { htmlLang, type UiLang } from '../languages';
import { isForeignUi, onUiLangChange, uiLang } from '../pageLang';
import { convertText } from '../registry';
import {
  inContent,
  isAttrSkipped,
  isJapaneseContent,
  isLocalizeSkipped,
  langWritten,
} from './exclusion';
import { setUiFont } from './uiFont';

const TEXT_ATTRS = ['title', 'aria-label', 'aria-description', 'placeholder', 'alt'] as const;
const OBSERVED_ATTRS = [
  'class',
  'lang',
  'data-no-i18n',
  'data-no-i18n-attrs',
  'data-i18n-content',
  ...TEXT_ATTRS,
];

// `written` is what this module last settled on, `source` what somebody else wrote before. A value
// that differs from the settled one is somebody else's, and the new source.
interface Settled {
  source: string;
  written: string;
}
const texts = new WeakMap<Node, Settled>();
const attrs = new WeakMap<Element, Map<string, Settled>>();
const langSource = new WeakMap<Element, string>();

/** Converts every mounted root again. */
const refills = new Set<() => void>();

function convert(lang: UiLang, from: string, el: Element | null): string {
  if (lang === 'zh-Hans' || (isForeignUi(lang) && inContent(el))) return from;
  return convertText(lang, from);
}

/** The text to show for `now`, and what it was made from. */
function settle(
  known: Settled | undefined,
  now: string,
  toShown: (source: string) => string,
): Settled {
  const source = known?.written === now ? known.source : now;
  return { source, written: toShown(source) };
}

const keepSource = (source: string) => source;

function restoreText(node: Node) {
  const known = texts.get(node);
  if (!known) return;
  const now = node.nodeValue ?? '';
  if (now !== known.written) texts.delete(node);
  else writeText(node, now, settle(known, now, keepSource));
}

function writeText(node: Node, now: string, settled: Settled) {
  texts.set(node, settled);
  if (settled.written !== now) node.nodeValue = settled.written;
}

function localizeText(node: Node, lang: UiLang) {
  const parent = node.parentElement;
  if (parent && isLocalizeSkipped(parent)) {
    restoreText(node);
    return;
  }
  const now = node.nodeValue ?? '';
  writeText(
    node,
    now,
    settle(texts.get(node), now, (source) => convert(lang, source, parent)),
  );
}

function writeAttr(el: Element, name: string, now: string, settled: Settled) {
  let known = attrs.get(el);
  if (!known) {
    known = new Map();
    attrs.set(el, known);
  }
  known.set(name, settled);
  if (settled.written !== now) el.setAttribute(name, settled.written);
}

function restoreAttrs(el: Element) {
  const known = attrs.get(el);
  if (!known) return;
  for (const [name, settled] of known) {
    const now = el.getAttribute(name);
    if (now !== settled.written) known.delete(name);
    else writeAttr(el, name, now, settle(settled, now, keepSource));
  }
}

function localizeAttrs(el: Element, lang: UiLang) {
  const present = TEXT_ATTRS.filter((name) => el.getAttribute(name));
  if (present.length === 0 && !attrs.has(el)) return;
  if (isAttrSkipped(el)) {
    restoreAttrs(el);
    return;
  }
  for (const name of present) {
    const now = el.getAttribute(name) ?? '';
    const settled = settle(attrs.get(el)?.get(name), now, (source) => convert(lang, source, el));
    writeAttr(el, name, now, settled);
  }
}

/** Chinese language attributes follow the interface, so that fonts and voices fit the text. */
function syncLang(el: Element, lang: UiLang) {
  if (isJapaneseContent(el)) return;
  const now = el.getAttribute('lang');
  if (now !== (langWritten.get(el) ?? null)) {
    if (now === null || !/^zh(-|$)/i.test(now)) {
      langSource.delete(el);
      langWritten.delete(el);
      return;
    }
    langSource.set(el, now);
  }
  const source = langSource.get(el);
  if (source === undefined) return;
  const target =
    lang === 'zh-Hans' || (isForeignUi(lang) && inContent(el)) ? source : htmlLang(lang);
  langWritten.set(el, target);
  if (target !== now) el.setAttribute('lang', target);
}

// Child windows have an `Element` class of their own, so `instanceof` does not do.
const isElement = (node: Node): node is Element => node.nodeType === Node.ELEMENT_NODE;
const isText = (node: Node) => node.nodeType === Node.TEXT_NODE;

function walkChildren(node: Node, visit: (child: Node) => void) {
  if (isElement(node) && node.shadowRoot) visit(node.shadowRoot);
  for (let child = node.firstChild; child; child = child.nextSibling) visit(child);
}

/** Below an element whose texts stay: its attributes may still be converted. */
function restoreSubtree(node: Node, lang: UiLang) {
  if (isText(node)) restoreText(node);
  else if (isElement(node)) localizeAttrs(node, lang);
  walkChildren(node, (child) => restoreSubtree(child, lang));
}

function walk(node: Node, lang: UiLang) {
  if (isText(node)) {
    localizeText(node, lang);
    return;
  }
  if (isElement(node)) {
    if (isLocalizeSkipped(node)) {
      restoreSubtree(node, lang);
      return;
    }
    syncLang(node, lang);
    localizeAttrs(node, lang);
  }
  walkChildren(node, (child) => walk(child, lang));
}

/** A shadow host carries the language and the font of the texts inside. */
function syncHost(root: Element | ShadowRoot, lang: UiLang) {
  if (!('host' in root)) return;
  setUiFont(root.host as HTMLElement, lang);
  langWritten.set(root.host, htmlLang(lang));
}

function handleRecords(records: readonly MutationRecord[]) {
  const lang = uiLang();
  for (const { type, target, attributeName, addedNodes } of records) {
    if (type === 'characterData') localizeText(target, lang);
    else if (type === 'childList') for (const node of addedNodes) walk(node, lang);
    else if (TEXT_ATTRS.some((name) => name === attributeName)) {
      localizeAttrs(target as Element, lang);
    } else walk(target, lang);
  }
}

/**
 * Shows a document's root element or a shadow root in the page's interface language, now and after
 * every change of either. Returns its undo, which leaves the texts as they are.
 */
export function localizeDom(root: Element | ShadowRoot): () => void {
  const observer = new MutationObserver(handleRecords);

  function relocalize(lang: UiLang) {
    syncHost(root, lang);
    walk(root, lang);
    // Whatever is still reported was covered by the walk, or is its own doing.
    observer.takeRecords();
  }

  relocalize(uiLang());
  observer.observe(root, {
    subtree: true,
    childList: true,
    characterData: true,
    attributes: true,
    attributeFilter: OBSERVED_ATTRS,
  });
  const stopFollowing = onUiLangChange(relocalize);
  const refill = () => relocalize(uiLang());
  refills.add(refill);
  return () => {
    refills.delete(refill);
    stopFollowing();
    observer.disconnect();
  };
}

/** Converts everything once more: the texts of a language have arrived. */
export function runRefills() {
  for (const refill of [...refills]) refill();
}

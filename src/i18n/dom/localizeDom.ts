// Pages write their texts in Chinese; this converts them in place and keeps them converted.
import { htmlLang, type UiLang } from '../interfaceLanguages';
import { isForeignUi, localizeShown, onUiLangChange, uiLang } from '../pageLang';
import {
  type Exclusion,
  excludeBy,
  exclusionOf,
  isJapaneseContent,
  langWritten,
  NOTHING_EXCLUDED,
} from './exclusion';
import { hantContent } from './hantContent';
import { setUiFont } from './interfaceFonts';

const TEXT_ATTRS = ['title', 'aria-label', 'aria-description', 'placeholder', 'alt'] as const;
const OBSERVED_ATTRS = [
  'class',
  'lang',
  'data-no-i18n',
  'data-no-i18n-attrs',
  'data-i18n-content',
  ...TEXT_ATTRS,
];

/**
 * `written` is what this module last settled on, `source` what somebody else wrote before. A value
 * that differs from the settled one is somebody else's, and the new source.
 */
interface Settled {
  readonly source: string;
  readonly written: string;
}
const texts = new WeakMap<Node, Settled>();
const attrs = new WeakMap<Element, Map<string, Settled>>();
const langSource = new WeakMap<Element, string>();

/** Converts every mounted root again. */
const refills = new Set<() => void>();

const keepsSource = (lang: UiLang, { inContent }: Exclusion) =>
  lang === 'zh-Hans' || (inContent && isForeignUi(lang));

function convert(lang: UiLang, from: string, exclusion: Exclusion): string {
  if (!exclusion.inContent) return localizeShown(lang, from);
  return keepsSource(lang, exclusion) ? from : hantContent(from);
}

const sourceOf = (known: Settled | undefined, now: string) =>
  known?.written === now ? known.source : now;

function writeText(node: Node, now: string, settled: Settled) {
  texts.set(node, settled);
  if (settled.written !== now) node.nodeValue = settled.written;
}

function localizeText(node: Node, lang: UiLang, exclusion: Exclusion) {
  const now = node.nodeValue ?? '';
  const source = sourceOf(texts.get(node), now);
  writeText(node, now, { source, written: convert(lang, source, exclusion) });
}

function restoreText(node: Node) {
  const known = texts.get(node);
  if (!known) return;
  const now = node.nodeValue ?? '';
  if (now === known.written) writeText(node, now, { source: known.source, written: known.source });
  else texts.delete(node);
}

function writeAttr(el: Element, name: string, now: string, settled: Settled) {
  const known = attrs.get(el) ?? new Map<string, Settled>();
  attrs.set(el, known.set(name, settled));
  if (settled.written !== now) el.setAttribute(name, settled.written);
}

function localizeAttrs(el: Element, lang: UiLang, exclusion: Exclusion) {
  for (const name of TEXT_ATTRS) {
    const now = el.getAttribute(name);
    if (!now) continue;
    const source = sourceOf(attrs.get(el)?.get(name), now);
    writeAttr(el, name, now, { source, written: convert(lang, source, exclusion) });
  }
}

function restoreAttrs(el: Element) {
  const known = attrs.get(el);
  if (!known) return;
  for (const [name, { source, written }] of known) {
    if (el.getAttribute(name) === written)
      writeAttr(el, name, written, { source, written: source });
    else known.delete(name);
  }
}

/** Chinese language attributes follow the interface, so that fonts and voices fit the text. */
function syncLang(el: Element, lang: UiLang, exclusion: Exclusion) {
  const now = el.getAttribute('lang');
  if ((now === null && !langWritten.has(el)) || isJapaneseContent(el)) return;
  if (now !== langWritten.get(el)) {
    if (now === null || !/^zh(-|$)/i.test(now)) {
      langSource.delete(el);
      langWritten.delete(el);
      return;
    }
    langSource.set(el, now);
  }
  const source = langSource.get(el);
  if (source === undefined) return;
  const target = keepsSource(lang, exclusion) ? source : htmlLang(lang);
  langWritten.set(el, target);
  if (target !== now) el.setAttribute('lang', target);
}

// Child windows have an `Element` class of their own, so `instanceof` does not do.
const isElement = (node: Node): node is Element => node.nodeType === Node.ELEMENT_NODE;

/** Converts a node and everything below it, or puts the sources back where texts are excluded. */
function walk(node: Node, lang: UiLang, around: Exclusion) {
  if (node.nodeType === Node.TEXT_NODE) {
    if (around.isLocalizeSkipped) restoreText(node);
    else localizeText(node, lang, around);
    return;
  }
  let exclusion = around;
  if (isElement(node)) {
    exclusion = excludeBy(node, around);
    if (node.hasAttributes()) {
      if (!exclusion.isLocalizeSkipped) syncLang(node, lang, exclusion);
      if (exclusion.isAttrSkipped) restoreAttrs(node);
      else localizeAttrs(node, lang, exclusion);
    }
    if (node.shadowRoot) {
      const { isLocalizeSkipped } = exclusion;
      walk(node.shadowRoot, lang, { ...NOTHING_EXCLUDED, isLocalizeSkipped });
    }
  }
  for (let child = node.firstChild; child; child = child.nextSibling) walk(child, lang, exclusion);
}

const walkFrom = (node: Node, lang: UiLang) => walk(node, lang, exclusionOf(node.parentElement));

/** A shadow host carries the language and the font of the texts inside. */
function syncHost(root: Element | ShadowRoot, lang: UiLang) {
  if (!('host' in root)) return;
  setUiFont(root.host as HTMLElement, lang);
  langWritten.set(root.host, htmlLang(lang));
}

function handleAttribute(el: Element, name: string | null, lang: UiLang) {
  if (!TEXT_ATTRS.some((textAttr) => textAttr === name)) {
    walkFrom(el, lang);
    return;
  }
  const exclusion = exclusionOf(el);
  if (exclusion.isAttrSkipped) restoreAttrs(el);
  else localizeAttrs(el, lang, exclusion);
}

function handleRecords(records: readonly MutationRecord[]) {
  const lang = uiLang();
  for (const { type, target, attributeName, addedNodes } of records) {
    if (type === 'attributes') handleAttribute(target as Element, attributeName, lang);
    else if (type === 'characterData') walkFrom(target, lang);
    else for (const node of addedNodes) walkFrom(node, lang);
  }
}

/**
 * Shows a document's root element or a shadow root in the page's interface language, now and after
 * every change of either. Returns its undo, which leaves the texts as they are.
 */
export function localizeDom(root: Element | ShadowRoot): () => void {
  const observer = new MutationObserver(handleRecords);

  function relocalize(lang: UiLang) {
    // The walk covers what is still waiting to be handled, and its own changes need no handling.
    observer.disconnect();
    syncHost(root, lang);
    walkFrom(root, lang);
    observer.observe(root, {
      subtree: true,
      childList: true,
      characterData: true,
      attributes: true,
      attributeFilter: OBSERVED_ATTRS,
    });
  }

  relocalize(uiLang());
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
  for (const refill of refills) refill();
}

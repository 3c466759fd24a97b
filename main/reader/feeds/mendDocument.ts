/** Where each kind of document may break off, and how it should have ended. */
const FORMS = [
  { root: /<rss\b/i, item: '</item>', end: '</channel></rss>' },
  { root: /<rdf:rdf\b/i, item: '</item>', end: '</rdf:RDF>' },
  { root: /<feed\b/i, item: '</entry>', end: '</feed>' },
];

const HEAD_LENGTH = 2000;

/**
 * What can be saved of a feed that is no proper document: signs that should have been escaped, and
 * the whole items of one that breaks off. Null when it is no feed at all.
 */
export function mendDocument(text: string): string | null {
  const head = text.slice(0, HEAD_LENGTH);
  const form = FORMS.find(({ root }) => root.test(head));
  if (!form) return null;
  const escaped = text.replace(/<(?![a-z_/!?])/gi, '&lt;');
  if (escaped.trimEnd().endsWith(form.end.slice(form.end.lastIndexOf('<')))) return escaped;
  const lastItem = escaped.lastIndexOf(form.item);
  return lastItem < 0 ? escaped : escaped.slice(0, lastItem) + form.item + form.end;
}

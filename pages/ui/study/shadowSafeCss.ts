// Prepares a generated style sheet for a shadow root, where registered properties don't count.

const COMMENT = /\/\*[\s\S]*?\*\//g;
const KEYWORD = /@property\b/g;
const REGISTRATION = /@property\s+(--[\w-]+)\s*\{([^{}]*)\}/g;

const descriptor = (body: string, name: string) =>
  body.match(new RegExp(`(?:^|;)\\s*${name}\\s*:\\s*([^;]*)`))?.[1]?.trim();

/**
 * Gives every registered property its initial value by ordinary rules, in a layer below all
 * others. The sheet itself stays as it is.
 */
export function shadowSafeCss(css: string): string {
  const source = css.replace(COMMENT, '');
  const keywords = source.match(KEYWORD)?.length ?? 0;
  if (keywords === 0) return css;
  const found = [...source.matchAll(REGISTRATION)].map(([, name, body = '']) => ({
    isInherited: descriptor(body, 'inherits') === 'true',
    declaration: `${name}:${descriptor(body, 'initial-value') || 'initial'}`,
  }));
  if (found.length !== keywords) {
    throw new Error(
      `Read ${found.length} of ${keywords} registered properties: the style sheet generator may write them in another form now, so check the matching in pages/ui/study/shadowSafeCss`,
    );
  }
  const rule = (selector: string, isInherited: boolean) => {
    const declarations = found.filter((each) => each.isInherited === isInherited);
    return declarations.length > 0
      ? `${selector}{${declarations.map(({ declaration }) => declaration).join(';')}}`
      : '';
  };
  const rules = rule('*,::before,::after,::backdrop', false) + rule(':host', true);
  return `@layer properties{${rules}}\n${css}`;
}

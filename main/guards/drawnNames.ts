// Reads which parts of a drawing (SVG) its styles name, to be drawn once more.

/** Names a part that no drawing has room for. */
export const ODD = ' ';

const KNOWN_FUNCTIONS = /^(?:rgba?|hsla?|format|matrix|translate|scale|rotate|skew[XY])$/;
const KNOWN_DATA = /^data:(?:image\/(?:png|jpe?g|gif|webp)|font|application|;)/i;
/** Escapes, comments within a line, and ways to draw something again without its name. */
const ODD_STYLE =
  /\\|[^\s;{}/]\s*\/\*|(?:text|box)-(?:shadow|reflect)|@(?:-webkit-)?keyframes|@import\s*["']/i;

/** Nothing is loaded from elsewhere, so such addresses name nothing. */
export function nameIn(address: string): string | undefined {
  const [, name] = /^\s*#([^\s"'()%]+)\s*$/.exec(address) ?? [];
  if (name) return name;
  const isData = /^\s*d\s*a\s*t\s*a\s*:/i.test(address);
  return address.includes('#') || (isData && !KNOWN_DATA.test(address)) ? ODD : undefined;
}

export function namesIn(style: string): string[] {
  if (ODD_STYLE.test(style)) return [ODD];
  const functions = style.matchAll(/(?<![\w-])([\w-]+)\(([^)]*)/g);
  return [...functions].flatMap(([, name = '', value = '']) => {
    if (name === 'url') return nameIn(value.replace(/^\s*["']|["']\s*$/g, '')) ?? [];
    return KNOWN_FUNCTIONS.test(name) ? [] : ODD;
  });
}

/** What each class of a style sheet names. Editors name parts in no other rules. */
export function namesOfClasses(sheet: string): ReadonlyMap<string, readonly string[]> {
  const named = new Map<string, string[]>();
  const plain = sheet.replace(/(["'])([^"'{}\n]*)\1/g, '$2');
  const isOdd = /["']|\/\*/.test(plain);
  for (const rule of plain.split('}')) {
    const names = namesIn(rule);
    if (names.length === 0) continue;
    const [, classes] = /^\s*((?:\.[\w-]+[\s,]*)+)\{[^{]*$/.exec(rule) ?? [];
    // The drawing as a whole has the class without a name.
    if (isOdd || !classes) return named.set('', [ODD]);
    for (const name of classes.match(/[\w-]+/g) ?? []) {
      const known = named.get(name) ?? [];
      known.push(...names);
      named.set(name, known);
    }
  }
  return named;
}

/*
 * Parses a file's code with Babel and walks its tree for strings with CJK characters that a user
 * may see. `visit` picks by node type what to enter and what to leave out; strings, templates, `+`
 * chains and markup text go through `flatten` or `markupText` to `add`, which splits them into
 * parts and holes and collects them in `found`. `add` calls `visit` for each hole, so texts nested
 * in one are found too, before the text around them.
 */
import { type ParserPlugin, parse } from '@babel/parser';
import type { Expression, JSXElement, Node, TemplateElement } from '@babel/types';
import { VISITOR_KEYS } from '@babel/types';

/** An interface text of the code: its fixed parts, with a hole between each two of them. */
export interface FoundText {
  readonly parts: readonly string[];
  /** What each hole probably takes: a number or a text. */
  readonly holes: readonly ('n' | 's')[];
  readonly line: number;
}

const CJK = /[\u3400-\u9fff]/;
/** Marks what is no interface text: a file from its top, else the next statement or member. */
const NOT_SHOWN = /\bno-i18n:/;
/** Written to the log, or a refusal that only a faulty caller sees ("kv: 来源不受信任"). */
const DIAGNOSTIC = /^\[Tessaline\]|^[a-z][\w.-]*: /;
/** Their texts are compared with others or logged. */
const SILENT_CALL =
  /^(console\.\w+|log|.*\.(log|includes|startsWith|endsWith|indexOf|lastIndexOf|split|has|get|test|match))$/;
const COMPARISON = /^([=!]==?|in)$/;
const NUMBER_NAME =
  /^(n|i|ms|index|.*(count|total|length|size|index|number|percent|seconds|minutes|hours|days|ms|status))$/i;

/**
 * Other nodes give '', so `list().includes` is named `.includes`, which SILENT_CALL still matches.
 */
function nameOf(node: Node): string {
  if (node.type === 'Identifier') return node.name;
  if (node.type === 'MemberExpression' || node.type === 'OptionalMemberExpression') {
    return `${nameOf(node.object)}.${nameOf(node.property)}`;
  }
  return '';
}

/**
 * A guess from operators and names: `list.length` and `getCount()` give n, `name` gives s. A call
 * that is no known number maker is judged by its callee.
 */
function holeKind(node: Node): 'n' | 's' {
  if (node.type === 'NumericLiteral') return 'n';
  if (node.type === 'BinaryExpression') return /^[-*/%+]$/.test(node.operator) ? 'n' : 's';
  if (node.type === 'CallExpression') {
    const name = nameOf(node.callee);
    return /^Math\.|^Number$|\.toFixed$/.test(name) ? 'n' : holeKind(node.callee);
  }
  return NUMBER_NAME.test(nameOf(node).split('.').at(-1) ?? '') ? 'n' : 's';
}

const cooked = (element: TemplateElement) => element.value.cooked ?? element.value.raw;

/** The pieces of a text that is put together with templates and `+`. */
function flatten(node: Node): readonly (string | Expression)[] {
  if (node.type === 'StringLiteral') return [node.value];
  if (node.type === 'TemplateLiteral') {
    // There is one more quasi than expressions, so the last has no hole after it.
    return node.quasis.flatMap((quasi, index) => {
      const hole = node.expressions[index];
      return hole ? [cooked(quasi), hole as Expression] : [cooked(quasi)];
    });
  }
  // `'删除「' + name + '」？'` becomes three pieces, the middle one a hole.
  if (node.type === 'BinaryExpression' && node.operator === '+') {
    return [...flatten(node.left), ...flatten(node.right)];
  }
  return [node as Expression];
}

/** Line breaks in markup are white space as React understands it. */
const markupText = (text: string) =>
  text
    .split('\n')
    .map((line, index, { length }) => {
      // The outer ends keep their spaces, as they touch a neighbouring element: the lines `第一行`
      // and `第二行 ` become `第一行 第二行 `.
      const start = index > 0 ? line.trimStart() : line;
      return index < length - 1 ? start.trimEnd() : start;
    })
    .filter(Boolean)
    .join(' ');

/** Study material and users' own words, which the page leaves as they are. */
function isContent({ openingElement }: JSXElement): boolean {
  return openingElement.attributes.some((attribute) => {
    if (attribute.type !== 'JSXAttribute') return false;
    const value = attribute.value?.type === 'StringLiteral' ? attribute.value.value : '';
    return (
      attribute.name.name === 'data-no-i18n' ||
      (attribute.name.name === 'lang' && /^ja\b/.test(value))
    );
  });
}

export function collectTexts(code: string, file: string): FoundText[] {
  if (!CJK.test(code)) return [];
  // With jsx on, a `<T>value` assertion in a plain .ts file would be read as markup.
  const plugins: ParserPlugin[] = file.endsWith('.tsx') ? ['typescript', 'jsx'] : ['typescript'];
  const { program, comments } = parse(code, { sourceType: 'module', plugins });
  const start = program.body[0]?.start ?? 0;
  // Only a comment that ends before the first statement counts for the whole file.
  if (comments?.some((comment) => (comment.end ?? 0) <= start && NOT_SHOWN.test(comment.value))) {
    return [];
  }
  const found: FoundText[] = [];

  function add(pieces: readonly (string | Expression)[], node: Node) {
    // Stays one longer than `holes`: strings in a row join the last part, and each hole opens a
    // new one.
    const parts = [''];
    const holes: ('n' | 's')[] = [];
    for (const piece of pieces) {
      if (typeof piece === 'string') parts[parts.length - 1] += piece;
      else {
        holes.push(holeKind(piece));
        parts.push('');
        visit(piece);
      }
    }
    // The x stands for a hole, so `${family}: 来源不受信任` reads `x: 来源不受信任` and counts as a
    // diagnostic. Its holes have been visited by then all the same.
    if (!parts.some((part) => CJK.test(part)) || DIAGNOSTIC.test(parts.join('x'))) return;
    found.push({ parts, holes, line: node.loc?.start.line ?? 0 });
  }

  function visitAll(node: Node, except: readonly string[] = []) {
    for (const key of VISITOR_KEYS[node.type] ?? []) {
      if (except.includes(key)) continue;
      const child = (node as unknown as Record<string, Node | (Node | null)[] | null>)[key];
      for (const one of Array.isArray(child) ? child : [child]) if (one) visit(one);
    }
  }

  function visit(node: Node) {
    if (node.leadingComments?.some((comment) => NOT_SHOWN.test(comment.value))) return;
    switch (node.type) {
      case 'StringLiteral':
      case 'TemplateLiteral':
        add(flatten(node), node);
        break;
      case 'JSXText':
        add([markupText(node.value)], node);
        break;
      case 'BinaryExpression': {
        // A sum without a string piece is walked like other operators; both sides of a comparison
        // are left out, as `kind === '比较'` shows nothing.
        const pieces = node.operator === '+' ? flatten(node) : [];
        if (pieces.some((piece) => typeof piece === 'string')) add(pieces, node);
        else if (!COMPARISON.test(node.operator)) visitAll(node);
        break;
      }
      case 'CallExpression':
      case 'OptionalCallExpression':
        // Only the arguments are silent; the callee is walked, so a list in front of
        // `.includes(x)` is still searched.
        visitAll(node, SILENT_CALL.test(nameOf(node.callee)) ? ['arguments'] : []);
        break;
      case 'NewExpression':
        if (nameOf(node.callee) !== 'RegExp') visitAll(node);
        break;
      case 'ObjectProperty':
      case 'ClassProperty':
        // A plain key is a name in the code, while a computed one may hold a text.
        visitAll(node, node.computed ? [] : ['key']);
        break;
      case 'MemberExpression':
        visitAll(node, ['property']);
        break;
      case 'SwitchCase':
        visitAll(node, ['test']);
        break;
      case 'JSXElement':
        if (!isContent(node)) visitAll(node);
        break;
      case 'ImportDeclaration':
      case 'ExportAllDeclaration':
      case 'TaggedTemplateExpression':
        break;
      case 'TSAsExpression':
      case 'TSSatisfiesExpression':
      case 'TSNonNullExpression':
        visit(node.expression);
        break;
      default:
        // Types are skipped whole, such as `'类型'` in a type alias; the three cases above have a
        // value inside.
        if (!node.type.startsWith('TS')) visitAll(node);
    }
  }

  visit(program);
  return found;
}

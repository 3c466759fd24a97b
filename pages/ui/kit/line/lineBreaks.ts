// Which blocks of a line stay together when it wraps.
import type { RubyBlock } from '../../../../src/text/words';

type Block = Pick<RubyBlock, 'kind' | 'top' | 'bottom'>;

/** Particles and auxiliaries that never begin a row. */
const JOINING = new Set(
  'は が を に で と も の へ や か ね よ わ な ぞ さ て た だ ん ない ます です たい って から まで けど とく ねん やん やで もう もうた ちゃう ている てる'.split(
    ' ',
  ),
);

const CLOSING = new Set('、。，．・：；？！)]}）］｝」』】〕〉》ゝゞ々ー…‥,.;:!?%”’');
const OPENING = new Set('([{（［｛「『【〔〈《“‘„¿¡');

export const isBlankText = (text: string): boolean => /^\s+$/.test(text);

const isBarePunctuation = ({ kind, top }: Block) => kind === 'punct' && !/[\p{L}\p{N}]/u.test(top);
const opensBracket = (block: Block) => isBarePunctuation(block) && /\p{Ps}$/u.test(block.top);

/** Block indices that belong together: marks stay beside what they mark. */
export function unitGroups({ blocks }: { readonly blocks: readonly Block[] }): number[][] {
  const units: number[][] = [];
  blocks.forEach((block, index) => {
    const before = blocks[index - 1];
    const joins =
      (before && opensBracket(before)) || (isBarePunctuation(block) && !opensBracket(block));
    const unit = units.at(-1);
    if (joins && unit) unit.push(index);
    else units.push([index]);
  });
  return units;
}

/** The same with particles joined to the word before them, unless their block is kept apart. */
export function groupBlockUnits(
  line: { readonly blocks: readonly Block[] },
  keepApart: (blockIndex: number) => boolean = () => false,
): number[][] {
  const units: number[][] = [];
  for (const unit of unitGroups(line)) {
    const first = unit[0] ?? 0;
    const before = units.at(-1);
    const block = line.blocks[first];
    // What has a written form of its own only sounds like one: 四 (よ), 手 (て).
    const isJoining = block && !block.bottom && JOINING.has(block.top);
    if (before && isJoining && !keepApart(first)) {
      before.push(...unit);
    } else units.push(unit);
  }
  return units;
}

/** Each block's element, grouped with the marks beside it. */
export function groupPunctuation<Element>(
  blocks: readonly Block[],
  elements: readonly Element[],
): Element[][] {
  const groups: Element[][] = [];
  let isOpen = false;
  elements.forEach((element, index) => {
    const block = blocks[index];
    const mark = block?.kind === 'punct' ? (block.top.trim()[0] ?? '') : '';
    const last = groups.at(-1);
    const isQuote = mark === '"' || mark === "'";
    const opensQuote = isQuote && !blocks[index - 1]?.top.trim();
    if ((CLOSING.has(mark) || (isQuote && !opensQuote)) && last) last.push(element);
    else if (OPENING.has(mark) || opensQuote) {
      groups.push([element]);
      isOpen = true;
    } else {
      if (isOpen && last) last.push(element);
      else groups.push([element]);
      isOpen = false;
    }
  });
  return groups;
}

import { blocksOfGroups, charStateOf } from '../../drills';
import { groupPunctuation } from '../../kit';
import type { PracticeProgress, TargetGroup } from '../../stores/study';
import type { MakeElement } from '../makeElement';

export interface UnitLine {
  readonly el: HTMLElement;
  setGroups(groups: readonly TargetGroup[], hasHints: boolean): void;
  /** The characters of a typing unit. */
  charsOf(unit: number): readonly HTMLElement[];
  show(progress: Pick<PracticeProgress, 'pos' | 'error' | 'passed'>): void;
  /** Nothing is to be typed any more. */
  reveal(): void;
}

interface ShownChar {
  readonly el: HTMLElement;
  /** -1 for what is not typed. */
  readonly unit: number;
  /** It is the first one of its unit. */
  readonly isHead: boolean;
}

/** The line cut into typing units, each as far as the learner has come. */
export function createUnitLine(make: MakeElement, lang: string): UnitLine {
  const el = make('span', { class: 'pr-line', lang, 'data-no-i18n': true });
  let chars: readonly ShownChar[] = [];

  function groupElement(
    { hint, underline }: TargetGroup,
    own: readonly ShownChar[],
    hasHints: boolean,
  ) {
    return make(
      'span',
      { class: 'pw', 'data-rule': underline, 'data-hint': hint !== null },
      make('span', { class: 'pr-t' }, ...own.map((char) => char.el)),
      hint !== null && make('span', { class: 'pr-b', 'aria-hidden': !hasHints && 'true' }, hint),
    );
  }

  return {
    el,
    setGroups(groups, hasHints) {
      let last = -1;
      const shown = groups.map((group) =>
        group.chars.map(({ ch, typable, unit: ownUnit }): ShownChar => {
          const unit = typable ? ownUnit : -1;
          const isHead = unit >= 0 && unit !== last;
          last = unit;
          return { el: make('span', { class: 'pr-ch' }, ch), unit, isHead };
        }),
      );
      chars = shown.flat();
      const elements = groups.map((group, index) =>
        groupElement(group, shown[index] ?? [], hasHints),
      );
      const units = groupPunctuation(blocksOfGroups(groups), elements).map((unit) =>
        unit.length > 1 ? make('span', { class: 'u' }, ...unit) : (unit[0] ?? ''),
      );
      el.replaceChildren(...units);
    },
    charsOf: (unit) => chars.flatMap((char) => (char.unit === unit ? [char.el] : [])),
    show({ pos, error, passed }) {
      for (const { el: char, unit, isHead } of chars) {
        char.dataset.state = charStateOf({ typable: unit >= 0, unit }, { pos, error });
        char.toggleAttribute('data-caret', isHead && unit === pos && !passed);
      }
    },
    reveal() {
      for (const char of chars) char.el.dataset.state = 'now';
    },
  };
}

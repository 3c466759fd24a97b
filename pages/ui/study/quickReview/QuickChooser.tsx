/*
 * Puts a button in the page bar that opens a popover for choosing the scope and category of the
 * drill. Only whether the popover is open is kept here; the choice itself lives in the run, which
 * Choices observes and changes through run.begin. A click on a scope or category therefore starts
 * a new run at once, behind the open popover. The button at the foot only closes the popover,
 * since the run it names is already going.
 */
import { type ReactNode, useRef, useState } from 'react';
import { categoryLabelOf } from '../../../../src/text/rules';
import { Button, dottedLine, Icon, IconButton, Popover, Segmented, useObservable } from '../../kit';
import type { EpisodeExpression } from '../../session';
import { useCategoryColor } from '../panel';
import styles from './QuickChooser.module.css';
import type { QuickChoice, QuickRun } from './quickRun';
import { beginText, type QUICK_TEXTS, type QuickKind } from './quickTexts';

interface QuickChooserProps {
  readonly run: QuickRun;
  readonly texts: (typeof QUICK_TEXTS)[QuickKind];
  /** The last line that was played. */
  readonly place: string;
}

/** Lets the learner choose which expressions the drill goes through. */
export function QuickChooser(props: QuickChooserProps) {
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        ref={button}
        title="选刷哪些说法"
        className={styles.opener}
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        刷哪些
        <Icon name="chev" size={14} />
      </Button>
      {isOpen && (
        <Popover
          opener={button}
          label="刷哪些"
          align="right"
          className={styles.choice}
          onClose={() => setIsOpen(false)}
        >
          <Choices {...props} onClose={() => setIsOpen(false)} />
        </Popover>
      )}
    </>
  );
}

function Choices({
  run,
  texts,
  place,
  onClose,
}: QuickChooserProps & { readonly onClose: () => void }) {
  const { scope, cat, groups } = useObservable(run);
  // Counts are taken over the whole scope and not the chosen category, so the other categories
  // stay on offer. The search leaves out what is known by now, while groups keeps expressions that
  // became known during the run, so the two numbers can differ.
  const all = run.find({ scope, cat: 'all' });
  // Map.groupBy keeps the order in which categories first turn up and makes no empty groups, so
  // members[0] below can stand for its category.
  const categories = Map.groupBy(all, ({ sample }) => sample.cat);
  // Beginning drops the results so far, restarts the clock and plays the first line; isAuto
  // survives. A change of scope also goes back to `all`, as the chosen category may not occur in
  // the other scope.
  const choose = (choice: QuickChoice) => run.begin(choice);
  return (
    <>
      <header className={styles.head}>
        <h2>刷哪些</h2>
        <IconButton label="关闭" shortcut="Esc" icon="close" size="small" onClick={onClose} />
      </header>
      <h3>范围</h3>
      <Segmented
        label="范围"
        value={scope}
        choices={[
          { value: 'seen' as const, label: texts.seenChoice(place) },
          { value: 'all' as const, label: texts.whole },
        ]}
        onChoose={(wanted) => choose({ scope: wanted, cat: 'all' })}
      />
      <h3>按类别</h3>
      {/* biome-ignore lint/a11y/useSemanticElements: there is no form around the buttons */}
      <div role="group" aria-label="按类别" className={styles.categories}>
        <Category
          isOn={cat === 'all'}
          count={all.length}
          onChoose={() => choose({ scope, cat: 'all' })}
        >
          全部
        </Category>
        {[...categories].map(([id, members]) => (
          <Category
            key={id}
            isOn={cat === id}
            count={members.length}
            onChoose={() => choose({ scope, cat: id })}
          >
            <CategoryName group={members[0]} />
          </Category>
        ))}
      </div>
      <Button kind="primary" className={styles.begin} onClick={onClose}>
        {beginText(groups.length)}
      </Button>
    </>
  );
}

interface CategoryProps {
  readonly isOn: boolean;
  readonly count: number;
  readonly onChoose: () => void;
  readonly children: ReactNode;
}

const Category = ({ isOn, count, onChoose, children }: CategoryProps) => (
  <button type="button" aria-pressed={isOn} onClick={onChoose}>
    <span>{children}</span>
    <small data-no-i18n="">{count}</small>
  </button>
);

/**
 * The hook has to run on each render, so a missing group is dealt with only after it, by rendering
 * nothing.
 */
function CategoryName({ group }: { readonly group: EpisodeExpression | undefined }) {
  const color = useCategoryColor(group?.sample.cat ?? '');
  return group && <u style={dottedLine('rows', color)}>{categoryLabelOf(group.sample)}</u>;
}

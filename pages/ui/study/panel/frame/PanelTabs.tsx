import { useLayoutEffect, useRef, useState } from 'react';
import { type IconName, PillTabs, useUiLang, watchSizes } from '../../../kit';
import type { StudyTab } from '../../../stores/study';
import styles from './PanelTabs.module.css';

const TABS: Readonly<Record<StudyTab, { readonly label: string; readonly icon: IconName }>> = {
  explain: { label: '讲解', icon: 'explain' },
  cues: { label: '文稿', icon: 'cues' },
  book: { label: '口语本', icon: 'book' },
  saved: { label: '收藏', icon: 'unsaved' },
};

/** An article has no script: its lines are sentences. */
export const tabLabel = (tab: StudyTab, isArticle = false): string =>
  tab === 'cues' && isArticle ? '句子' : TABS[tab].label;

interface PanelTabsProps {
  readonly tabs: readonly StudyTab[];
  readonly value: StudyTab;
  readonly isArticle: boolean;
  readonly onSelect: (tab: StudyTab) => void;
}

/** In languages whose names are too long for the row, only the current tab shows its own. */
export function PanelTabs({ tabs, value, isArticle, onSelect }: PanelTabsProps) {
  const row = useRef<HTMLDivElement>(null);
  const [isTight, setIsTight] = useState(false);
  const uiLang = useUiLang();

  // biome-ignore lint/correctness/useExhaustiveDependencies: names that are hidden change no sizes
  useLayoutEffect(() => {
    const element = row.current;
    if (!element) return;
    const measure = () => {
      element.removeAttribute('data-tight');
      const isOver = element.scrollWidth > element.clientWidth;
      element.toggleAttribute('data-tight', isOver);
      setIsTight(isOver);
    };
    measure();
    // Its names come in the interface language a moment later.
    return watchSizes([element, element.firstElementChild], measure);
  }, [uiLang]);

  return (
    <div ref={row} className={styles.row}>
      <PillTabs
        isSmall
        label="学习面板"
        items={tabs.map((id) => {
          const label = tabLabel(id, isArticle);
          return {
            id,
            icon: TABS[id].icon,
            label: <span className={styles.name}>{label}</span>,
            attrs: { 'aria-label': label, ...(isTight && id !== value && { title: label }) },
          };
        })}
        value={value}
        onSelect={onSelect}
        className={styles.tabs}
      />
    </div>
  );
}

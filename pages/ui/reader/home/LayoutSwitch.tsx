/*
 * Offers the two layouts as a pair of buttons with the current one marked. It holds no state: the
 * pressed layout goes up through onPick, and the mark moves when the parent passes another layout.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import { IconButton } from '../../kit';
import type { ReaderLayout } from '../../stores/reader';
import styles from './LayoutSwitch.module.css';

interface LayoutSwitchProps {
  readonly layout: ReaderLayout;
  /**
   * Called on each press without comparing, so it may get the layout that is already shown.
   */
  readonly onPick: (layout: ReaderLayout) => void;
}

/** A list, or a waterfall of cards. */
export const LayoutSwitch = ({ layout, onPick }: LayoutSwitchProps) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
  <div role="group" aria-label="视图" className={styles.group}>
    <IconButton
      label="列表视图"
      title={`列表（${keysOf('view-list')}）`}
      icon="listView"
      isOn={layout === 'list'}
      onClick={() => onPick('list')}
    />
    <IconButton
      label="瀑布流视图"
      title={`瀑布流（${keysOf('view-grid')}）`}
      icon="gridView"
      isOn={layout === 'grid'}
      onClick={() => onPick('grid')}
    />
  </div>
);

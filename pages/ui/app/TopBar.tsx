import type { ReactNode } from 'react';
import { keysOf } from '../../../src/keys/appKeys';
import type { Navigation, SearchField } from '../frame';
import { IconButton, PageBar, SidebarToggle, useObservable } from '../kit';
import { SearchBox } from './search/SearchBox';

import styles from './TopBar.module.css';

interface TopBarProps {
  readonly navigation: Navigation;
  readonly search: SearchField;
  /** Shows the sidebar while it is hidden. */
  readonly onSidebar: (() => void) | undefined;
  /** The window's own buttons lie over its corner. */
  readonly lights: boolean;
  /** Stands at its end. */
  readonly children: ReactNode;
}

/** The head of every page that leads to others. */
export function TopBar({ navigation, search, onSidebar, lights, children }: TopBarProps) {
  const { canBack, canForward } = useObservable(navigation);
  return (
    <PageBar
      lights={lights}
      left={
        <>
          {onSidebar && <SidebarToggle onToggle={onSidebar} />}
          <IconButton
            label="返回"
            shortcut={keysOf('back')}
            icon="chev"
            iconSize={20}
            className={styles.back}
            disabled={!canBack}
            onClick={navigation.back}
          />
          <IconButton
            label="前进"
            icon="chev"
            iconSize={20}
            disabled={!canForward}
            onClick={navigation.forward}
          />
        </>
      }
      centre={<SearchBox search={search} />}
      right={children}
    />
  );
}

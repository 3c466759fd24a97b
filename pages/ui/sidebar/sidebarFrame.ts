import styles from './Sidebar.module.css';

/** A copy of the sidebar without anything of the person who uses it, if there is one in the window. */
export function sidebarFrame(page: Document): Element | undefined {
  const frame = page.querySelector(`#root .${styles.side}`)?.cloneNode(true) as Element | undefined;
  const own = frame?.querySelectorAll(
    `section, .${styles.count}, .${styles.fold}, .${styles.inside}`,
  );
  for (const part of own ?? []) part.remove();
  return frame;
}

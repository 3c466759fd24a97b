/*
 * Shows the groups of inAppShortcuts in a sheet, each accelerator split into separate key caps.
 * The observable passed in decides whether it is open: whoever sets it to true opens the sheet,
 * and closing sets it to false.
 */
import { shortcutKeyParts } from '../../../../src/keys/howKeysAreWritten';
import type { WritableObservable } from '../../../../src/state/observable';
import { Sheet, useObservable, useUiLang } from '../../kit';
import { inAppShortcuts } from './inAppShortcuts';
import styles from './ShortcutSheet.module.css';

/** Every key that works inside the application, while it is asked for. */
export function ShortcutSheet({ isOpen }: { readonly isOpen: WritableObservable<boolean> }) {
  useUiLang();
  // Both hooks come before this return, because React needs the same hooks in the same order
  // whether the sheet is open or not.
  if (!useObservable(isOpen)) return null;
  return (
    <Sheet
      hasClose
      title="快捷键"
      label="快捷键一览"
      className={styles.sheet}
      onClose={() => isOpen.set(false)}
    >
      <div className={styles.columns}>
        {inAppShortcuts.map(({ title, rows }) => (
          <section key={title}>
            <h3 className={styles.title}>{title}</h3>
            <dl className={styles.rows}>
              {rows.map(([label, accelerator]) => (
                <div key={label}>
                  <dt>{label}</dt>
                  <dd data-no-i18n="">
                    {shortcutKeyParts(accelerator).map((key) => (
                      <kbd key={key}>{key}</kbd>
                    ))}
                  </dd>
                </div>
              ))}
            </dl>
          </section>
        ))}
      </div>
    </Sheet>
  );
}

/*
 * Tells a learner without clips which keys to press in another application, following the shortcut
 * set in the appearance settings as it changes.
 */
import { shortcutKeyParts } from '../../../../src/keys/howKeysAreWritten';
import { usualKeysOf } from '../../../../src/keys/whatGlobalKeysDo';
import { Empty, useObservable } from '../../kit';
import { useSavedTools } from '../savedTools';
import styles from './HowToClip.module.css';

/** Stands in the place of the first clip. */
export function HowToClip() {
  const chosen = useObservable(useSavedTools().appearance, ({ keys }) => keys.lens);
  // An empty setting falls back to the usual keys as well, which ?? would let through.
  const keys = shortcutKeyParts(chosen || usualKeysOf('lens'));
  return (
    <Empty
      icon="saved"
      text={
        <>
          <span>在别的 App 里选中日语，按 </span>
          {keys.map((key) => (
            <kbd key={key} data-no-i18n="" className={styles.key}>
              {key}
            </kbd>
          ))}
        </>
      }
      action={<p className={styles.more}>点卡片上的「存进摘录」，句子就存到这里</p>}
    />
  );
}

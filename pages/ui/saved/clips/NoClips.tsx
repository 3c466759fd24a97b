/*
 * Explains an empty list: a short notice for a search or folder without clips, else how to save
 * the first one with the lens keys written for this platform.
 */
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { GLOBAL_KEYS } from '../../../../src/platform/globalKeys';
import { shortcutKeyParts } from '../../../../src/platform/shortcuts';
import { Empty } from '../../kit';
import styles from './NoClips.module.css';

/**
 * Looked up once when the module loads; without a lens entry the keys are an empty text.
 */
const LENS_KEYS = GLOBAL_KEYS.find(({ id }) => id === 'lens')?.keys ?? '';

/** Stands in the place of the list. */
export function NoClips({ why }: { readonly why: 'none' | 'not-found' | 'empty-folder' }) {
  if (why !== 'none') {
    return <Empty icon="saved" text={why === 'not-found' ? '没有找到' : '这个文件夹是空的'} />;
  }
  return (
    <div className={styles.how}>
      <p>
        <span>在别的 App 里选中日语，按 </span>
        {shortcutKeyParts(LENS_KEYS, desktopPlatform()).map((key) => (
          <kbd key={key} data-no-i18n="">
            {key}
          </kbd>
        ))}
      </p>
      <p>点卡片上的「存进摘录」，句子就存到这里</p>
    </div>
  );
}

/*
 * Shows what the cards below are about and offers the tools for them. With a single source the
 * head is its title, and at home it is two rows of tabs whose choices go up to the parent, which
 * owns scope and kind. Marking as read, the layout and refreshing act on the subscriptions store
 * directly.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import type { ReaderSource } from '../../../../src/reader/records';
import { useFeedLang } from '../../items';
import { IconButton, PillTabs, StudyText, useObservable } from '../../kit';
import { useReaderTools } from '../readerTools';
import styles from './HomeHead.module.css';
import { HOME_KINDS, HOME_SCOPES, type HomeKind, type HomeScope } from './homeTabs';
import { LayoutSwitch } from './LayoutSwitch';
import { RefreshButton } from './RefreshButton';

interface HomeHeadProps {
  /**
   * Undefined means home, and only then are the tabs rendered.
   */
  readonly only: ReaderSource | undefined;
  readonly scope: HomeScope;
  readonly kind: HomeKind;
  readonly onScope: (scope: HomeScope) => void;
  readonly onKind: (kind: HomeKind) => void;
}

/** What the waterfall shows, and how. */
export function HomeHead({ only, scope, kind, onScope, onKind }: HomeHeadProps) {
  const { subscriptions, attempt } = useReaderTools();
  // The title is text in the source's own language, so it is marked with that and not with the
  // language of the interface.
  const lang = useFeedLang(only?.language);
  // The selector yields a boolean. It decides, together with scope 'subs' at home, whether there
  // is anything to mark as read.
  const hasSources = useObservable(subscriptions, ({ sources }) => sources.length > 0);
  return (
    <header className={styles.head}>
      {only ? (
        <h1 className={styles.title}>
          <StudyText isCut lang={lang}>
            {only.title}
          </StudyText>
        </h1>
      ) : (
        <>
          <h1 className="read-out">首页</h1>
          <PillTabs label="内容范围" items={HOME_SCOPES} value={scope} onSelect={onScope} />
          <span className={styles.line} />
          <PillTabs
            label="内容类型"
            items={HOME_KINDS}
            value={kind}
            onSelect={onKind}
            className={styles.kinds}
          />
        </>
      )}
      <span className={styles.tools}>
        {!only && scope === 'subs' && hasSources && (
          <IconButton
            label="全部标为已读"
            shortcut={keysOf('mark-all-read')}
            icon="done"
            onClick={() => attempt(subscriptions.markAllRead())}
          />
        )}
        <LayoutSwitch layout="grid" onPick={(layout) => attempt(subscriptions.setLayout(layout))} />
        <RefreshButton />
      </span>
    </header>
  );
}

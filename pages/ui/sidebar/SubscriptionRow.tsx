/*
 * Draws a source as one button: cover with its badge, title, marks and unread count. It keeps no
 * state; dragging, keys and the context menu are handled by the tree, whose handlers arrive in the
 * props and are spread on the button. The title is drawn in the language worked out from the feed,
 * which may differ from that of the application.
 */
import type { ReaderSource } from '../../../src/reader/records';
import { useFeedLang } from '../items';
import { CoverThumb, Icon, StudyText } from '../kit';
import { refreshProblem } from './refreshProblem';
import type { RowEvents } from './rowEvents';
import { SubscriptionIcon } from './SubscriptionIcon';
import styles from './Subscriptions.module.css';
import { UnreadCount } from './UnreadCount';

interface SubscriptionRowProps extends RowEvents {
  readonly source: ReaderSource;
  /** It stands in a folder. */
  readonly isInside: boolean;
  readonly isCurrent: boolean;
  readonly onOpen: () => void;
}

/** One subscription. */
export function SubscriptionRow(props: SubscriptionRowProps) {
  // `isTarget` is taken out because it is no attribute of a button; it becomes `data-target`. The
  // rest is spread before `onClick`, so opening the source wins over a click handler among the
  // events.
  const { source, isInside, isCurrent, isTarget, onOpen, ...events } = props;
  // `imageUrl` is also the key of the cover: a new address mounts a new thumb, and nothing the old
  // one had noted carries over.
  const { kind, title, imageUrl, keep1, unread } = source;
  const lang = useFeedLang(source.language);
  // Where there is no problem to tell, the value is falsy and its mark is left out.
  const problem = refreshProblem(source);
  return (
    <li>
      <button
        type="button"
        draggable
        aria-current={isCurrent ? 'page' : undefined}
        aria-keyshortcuts="Alt+ArrowUp Alt+ArrowDown"
        data-target={isTarget || undefined}
        className={`${styles.source} ${isInside ? styles.inside : ''}`}
        {...events}
        onClick={onOpen}
      >
        <span className={styles.cover}>
          <CoverThumb
            key={imageUrl}
            src={imageUrl}
            title={title}
            size={28}
            isRound={kind === 'youtube'}
            radius={6}
          />
          <SubscriptionIcon source={source} />
        </span>
        <span className={styles.name}>
          <StudyText isCut lang={lang}>
            {title}
          </StudyText>
        </span>
        {keep1 && <Mark icon="keepOne" text="只留最新一集：新的一集到了，旧的自动删掉" />}
        {problem && <Mark icon="info" text={problem} />}
        <UnreadCount count={unread} />
      </button>
    </li>
  );
}

/**
 * The icon alone says nothing to a screen reader, so the same text serves as its label and as the
 * tooltip.
 */
const Mark = ({ icon, text }: { readonly icon: 'keepOne' | 'info'; readonly text: string }) => (
  <span role="img" aria-label={text} title={text} className={styles.mark}>
    <Icon name={icon} size={14} />
  </span>
);

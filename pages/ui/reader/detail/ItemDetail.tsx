/*
 * Fills the side sheet next to a list with the item that is selected in the subscriptions. The
 * selection and the current view are both observed there: the view decides between a short form
 * for home and a full one for a source, and the kind of the item decides which body follows.
 * Actions go out through the reader tools, and closing is left to the caller, which must clear the
 * selection for the sheet to empty. The language of the item's feed is set around the body for
 * what is drawn inside.
 */
import type { StoredItem } from '../../../../src/reader/records';
import {
  formatItemDate,
  itemImageOf,
  MembersOnlyBadge,
  minutesLabel,
  showAllLabel,
  useFeedLang,
  watchButtonLabel,
} from '../../items';
import {
  Button,
  CoverThumb,
  DotsMenu,
  Icon,
  IconButton,
  ImageWithFallback,
  MaterialLang,
  MenuItem,
  SideSheet,
  StudyText,
  useEscape,
  useObservable,
  useToday,
} from '../../kit';
import { useReaderTools } from '../readerTools';
import { ArticlePreview } from './ArticlePreview';
import styles from './Detail.module.css';
import { EpisodeDetail } from './EpisodeDetail';

/**
 * Names the source by the kind of its item, for the label that leads to all of it. A new item kind
 * needs an entry here.
 */
const SOURCE_KINDS = { episode: 'podcast', video: 'youtube', article: 'site' } as const;

interface ItemDetailProps {
  readonly onSaved: (() => void) | undefined;
  readonly onClose: () => void;
}

/** What stands beside a list: everything that can be done with its selected item. */
export function ItemDetail({ onSaved, onClose }: ItemDetailProps) {
  const { subscriptions } = useReaderTools();
  const item = useObservable(subscriptions, ({ detail }) => detail);
  const isHome = useObservable(subscriptions, ({ view }) => view.kind === 'today');
  const lang = useFeedLang(item?.language);
  // Listens for Escape only while an item is selected, so that an empty sheet doesn't take the
  // key.
  useEscape(item !== null, onClose);
  // The sheet itself stays mounted without an item. The body is keyed by the item, so picking
  // another one builds it anew and no state of the last item carries over.
  return (
    <SideSheet label="正文" shown={item?.key}>
      <header className={styles.head}>
        {item && <HeadActions item={item} />}
        <IconButton label="关闭详情" title="关闭" icon="close" onClick={onClose} />
      </header>
      <MaterialLang value={lang}>
        {item && (
          <div key={item.key} className={styles.body}>
            {isHome ? <HomeTop item={item} /> : <SourceTop item={item} />}
            {item.kind === 'video' && <VideoDetail item={item} />}
            {item.kind === 'episode' && (
              <EpisodeDetail item={item} isHome={isHome} onSaved={onSaved} />
            )}
            {item.kind === 'article' && <ArticlePreview item={item} isWhole={!isHome} />}
          </div>
        )}
      </MaterialLang>
    </SideSheet>
  );
}

interface ItemProps {
  readonly item: StoredItem;
}

/**
 * An article has its web page as a button of its own, so the menu offers that entry only for the
 * other kinds. Without a link just marking as unread remains.
 */
function HeadActions({ item: { key, kind, link } }: ItemProps) {
  const { subscriptions, attempt, copy, openUrl } = useReaderTools();
  return (
    <>
      {kind === 'article' && link && (
        <IconButton label="打开原网页" icon="external" onClick={() => openUrl(link)} />
      )}
      <DotsMenu
        label="更多"
        title="标为已读、复制链接"
        items={(close) => {
          // Wraps each action so that the menu closes first and the work runs after it, whatever
          // the work opens or throws.
          const act = (work: () => void) => () => {
            close();
            work();
          };
          return (
            <>
              <MenuItem icon="undo" onClick={act(() => attempt(subscriptions.markUnread(key)))}>
                标为未读
              </MenuItem>
              {link && (
                <MenuItem icon="copy" onClick={act(() => copy(link))}>
                  复制链接
                </MenuItem>
              )}
              {link && kind !== 'article' && (
                <MenuItem icon="external" onClick={act(() => openUrl(link))}>
                  打开原网页
                </MenuItem>
              )}
            </>
          );
        }}
      />
    </>
  );
}

/** The facts beside the name of the source. */
function factsOf(
  { episode, title, publishedAt, durationSec, kind }: StoredItem,
  isHome: boolean,
  today: number,
) {
  // The number is shown only beside a source, and only if the title doesn't hold it already:
  // episode 12 titled "12. Rain" gets none, titled "Rain" it gets "#12". The test is against null,
  // so an episode 0 counts as numbered.
  const hasNumber = !isHome && episode !== null && !title.includes(String(episode));
  // Parts that don't apply are empty strings and are filtered out, so the order stays number,
  // date, length. An article on home, for instance, keeps at most its date.
  return [
    hasNumber ? `#${episode}` : '',
    formatItemDate(publishedAt, today),
    durationSec && kind !== 'article' ? minutesLabel(durationSec) : '',
  ].filter(Boolean);
}

function Facts({ item, isHome }: ItemProps & { readonly isHome: boolean }) {
  // The texts also serve as keys of the list below, so two facts of one item must not read the
  // same.
  const facts = factsOf(item, isHome, useToday());
  return (
    <span className={styles.facts}>
      <StudyText isCut className={styles.source}>
        {item.sourceTitle}
      </StudyText>
      {facts.map((fact) => (
        <span key={fact}>{fact}</span>
      ))}
    </span>
  );
}

const Title = ({ item: { title } }: ItemProps) => (
  <h2 className={styles.title}>
    <StudyText look="title">{title}</StudyText>
  </h2>
);

function HomeTop({ item }: ItemProps) {
  const { showSource } = useReaderTools();
  // Used as key of the thumbnail too: another image mounts a new one, and nothing kept from the
  // last image, such as a failed load, stays behind.
  const image = itemImageOf(item);
  return (
    <div className={styles.homeTop}>
      <CoverThumb key={image} src={image} title={item.sourceTitle} size={64} radius={12} />
      <div className={styles.homeTexts}>
        <Facts item={item} isHome />
        <Title item={item} />
        <Button
          size="small"
          kind="quiet"
          icon="cues"
          className={styles.showAll}
          onClick={() => showSource(item.sourceKey)}
        >
          {showAllLabel(SOURCE_KINDS[item.kind])}
          <Icon name="chev" size={14} />
        </Button>
      </div>
    </div>
  );
}

function SourceTop({ item }: ItemProps) {
  // The picture of the source comes first and that of the item only stands in for it, since this
  // row names the source.
  const image = item.sourceImage ?? item.imageUrl;
  return (
    <>
      <div className={styles.meta}>
        <CoverThumb key={image} src={image} title={item.sourceTitle} size={24} radius={4} />
        <Facts item={item} isHome={false} />
      </div>
      <Title item={item} />
    </>
  );
}

function VideoDetail({ item }: ItemProps) {
  const { watch, opener } = useReaderTools();
  const { link, imageUrl, summary } = item;
  // Both are needed: a link, and an opener that can show videos. Without them neither the button
  // nor the poster can be clicked.
  const canWatch = link !== null && opener.canOpen('video');
  const label = watchButtonLabel(item);
  // Falsy without an image, which leaves out the whole frame around it further down.
  const poster = imageUrl && <ImageWithFallback src={imageUrl} draggable={false} />;
  // The row on top also stands for a members-only video that can't be watched, so that its badge
  // has a place. The poster is a real button when it leads somewhere and a plain box when it
  // doesn't; both ways of watching share one label.
  return (
    <>
      {(canWatch || item.membersOnly) && (
        <div className={styles.watch}>
          {canWatch && (
            <Button kind="primary" size="large" icon="play" onClick={() => watch(item)}>
              {label}
            </Button>
          )}
          <MembersOnlyBadge item={item} />
        </div>
      )}
      {poster &&
        (canWatch ? (
          <button
            type="button"
            aria-label={label}
            className={styles.poster}
            onClick={() => watch(item)}
          >
            {poster}
            <span className={styles.posterPlay}>
              <Icon name="play" size={26} />
            </span>
          </button>
        ) : (
          <div className={styles.poster}>{poster}</div>
        ))}
      {summary && (
        <p className={styles.notes}>
          <StudyText className={styles.notesText}>{summary}</StudyText>
        </p>
      )}
    </>
  );
}

/*
 * Shows the progress of an import until there is a report, then what became of its feeds in two
 * columns. Feeds in another language can still be subscribed to from there, one by one. What comes
 * of that is kept in `outcomes` at the top, while the report itself is never changed. `Group` and
 * `Folded` draw the lists, and the caller says how an entry looks by passing a function as the
 * child.
 */
import { type ReactNode, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { localizeWith } from '../../../../src/i18n';
import { languageNameOf } from '../../../../src/reader/languagesOfFeeds';
import type { ImportReport } from '../../../../src/reader/records';
import { studyLangSetting } from '../../../../src/settings/studyLang';
import { Button, CoverThumb, Icon, type IconName, ProgressLine, Sheet, StudyText } from '../../kit';
import { type SubscribeFailure, subscribeFailureText } from '../subscribe/subscribeFailure';
import { subscribeTo } from '../subscribe/subscribeTo';
import styles from './import.module.css';

export interface ImportProgress {
  readonly done: number;
  readonly total: number;
}

interface ImportResultsProps {
  /** Out of sight; what was subscribed to here is still known afterwards. */
  readonly isHidden: boolean;
  /** Null while the import runs. */
  readonly report: ImportReport | null;
  /**
   * Read only while `report` is null; may be null itself before there is a count.
   */
  readonly progress: ImportProgress | null;
  /** Taken over from the system's own podcasts. */
  readonly isFromApple: boolean;
  readonly subscribe: Bridge['reader']['subscribe'];
  /**
   * Also called while the import still runs; whether that ends it is up to the caller.
   */
  readonly onClose: () => void;
  /** Looks at an address that gave no feed once more. */
  readonly onRetry: (url: string) => void;
}

/** How an import is doing, and what became of each of its feeds. */
export function ImportResults(props: ImportResultsProps) {
  const { isHidden, report, progress, onClose } = props;
  // Kept above the early returns and outside `Others`: hiding the sheet unmounts everything below,
  // but this component stays mounted and so does its map.
  const [outcomes, setOutcomes] = useState<Outcomes>(new Map());
  if (isHidden) return null;
  if (!report) {
    // Without progress this reads `0 / …`. At 3 of 12 the share is 0.25; a total of 0 or none
    // gives 0 instead of a division by zero.
    const { done = 0, total } = progress ?? {};
    return (
      <Sheet key="progress" title="导入中" hasClose className={styles.progress} onClose={onClose}>
        <p className={styles.large}>{`${done} / ${total ?? '…'}`}</p>
        <ProgressLine label="导入中" share={total ? done / total : 0} />
      </Sheet>
    );
  }
  // Both counts are those of the import; a feed subscribed to afterwards in `Others` doesn't
  // change them. The two sheets have different keys, so React mounts this one anew and nothing of
  // the progress sheet's state carries over.
  const { total, added } = report;
  return (
    <Sheet
      key="report"
      title="导入结果"
      className={styles.report}
      onClose={onClose}
      actions={
        <Button kind="primary" data-autofocus="" onClick={onClose}>
          完成
        </Button>
      }
    >
      <p className={styles.large}>{`${total} 档里订上了 ${added.length} 档`}</p>
      <p className={styles.from}>
        <Icon name={props.isFromApple ? 'apple' : 'file'} size={14} />
        <span>{props.isFromApple ? '从苹果播客搬过来' : '从小宇宙、Pocket Casts 等导入'}</span>
      </p>
      <div className={styles.columns}>
        <Subscribed report={report} />
        <Others {...props} report={report} outcomes={outcomes} setOutcomes={setOutcomes} />
      </div>
    </Sheet>
  );
}

/**
 * Feeds that were there before are only counted, not listed. Their heading goes at zero, while
 * that of the added ones stays.
 */
const Subscribed = ({ report: { added, existed } }: { readonly report: ImportReport }) => (
  <div>
    <Heading icon="done" text="订上了" count={added.length} />
    <Folded list={added}>
      {({ title, imageUrl }) => (
        <div className={styles.row}>
          <CoverThumb src={imageUrl} title={title} size={36} />
          <StudyText isCut>{title}</StudyText>
        </div>
      )}
    </Folded>
    {existed.length > 0 && <Heading icon="check" text="已经订过" count={existed.length} />}
  </div>
);

/** What became of a subscription that the learner wants all the same. */
type Outcome = 'busy' | 'subscribed' | SubscribeFailure;
/**
 * By feed address. No entry means that the learner hasn't tried; a failure is stored as it is, so
 * that its text can be made from it later.
 */
type Outcomes = ReadonlyMap<string, Outcome>;

interface OthersProps extends Pick<ImportResultsProps, 'subscribe' | 'onRetry'> {
  readonly report: ImportReport;
  readonly outcomes: Outcomes;
  /**
   * Takes only a function of the state before, because several subscriptions can be under way at
   * once.
   */
  readonly setOutcomes: (change: (before: Outcomes) => Outcomes) => void;
}

function Others({ report, outcomes, setOutcomes, subscribe, onRetry }: OthersProps) {
  const { blocked, failed, other } = report;
  // Then the column is left out altogether.
  if (blocked.length + failed.length + other.length === 0) return null;

  // React compares by identity, so a map changed in place would not be drawn again. Starting from
  // `before` keeps what another subscription noted meanwhile: if A and B are both busy and A ends,
  // B is still busy in the copy.
  const note = (url: string, outcome: Outcome) =>
    setOutcomes((before) => new Map(before).set(url, outcome));
  async function subscribeAnyway(url: string) {
    // Noted before the wait, which turns the button off against a second click.
    note(url, 'busy');
    const result = await subscribeTo({ subscribe }, url);
    // A failure comes back as a value with `failed`, not as an exception.
    note(url, 'failed' in result ? result.failed : 'subscribed');
  }

  return (
    <div>
      <Group icon="blocked" text="订不了" list={blocked}>
        {({ title, why }) => <Row title={title} why={why} />}
      </Group>
      <Group icon="info" text="打不开" list={failed}>
        {({ title, url }) => (
          <Row title={title} why="地址失效了">
            <Button
              size="small"
              icon="reload"
              aria-label={localizeWith('重试 {s}', { s: title })}
              onClick={() => onRetry(url)}
            >
              重试
            </Button>
          </Row>
        )}
      </Group>
      <Group icon="translate" text={`不是${languageNameOf(studyLangSetting())}`} list={other}>
        {({ title, url, language }) => {
          const outcome = outcomes.get(url);
          // This also narrows the type: only a failure is left for `subscribeFailureText`, which
          // works because `outcome` is a `const`. After a failure the reason replaces the language
          // and the button stays on for another try.
          const hasFailed = outcome !== undefined && outcome !== 'busy' && outcome !== 'subscribed';
          return (
            <Row
              title={title}
              why={hasFailed ? subscribeFailureText(outcome, url) : `${language}节目`}
            >
              {outcome === 'subscribed' ? (
                <span className={styles.done}>
                  <Icon name="check" size={14} />
                  已订阅
                </span>
              ) : (
                <Button
                  size="small"
                  icon="plus"
                  aria-label={localizeWith('仍然订阅 {s}', { s: title })}
                  isOff={outcome === 'busy'}
                  onClick={() => void subscribeAnyway(url)}
                >
                  仍然订阅
                </Button>
              )}
            </Row>
          );
        }}
      </Group>
    </div>
  );
}

/**
 * The child is called once for each shown entry; its type follows from `list`.
 */
interface ListProps<Entry> {
  readonly list: readonly Entry[];
  readonly children: (entry: Entry) => ReactNode;
}

/**
 * The comma in `<Entry,>` keeps the parser from taking it for a JSX tag. An empty list draws
 * nothing, not even a heading with 0.
 */
const Group = <Entry,>({
  icon,
  text,
  ...props
}: ListProps<Entry> & { readonly icon: IconName; readonly text: string }) =>
  props.list.length > 0 && (
    <>
      <Heading icon={icon} text={text} count={props.list.length} />
      <Folded {...props} />
    </>
  );

/** How many feeds of a list are shown before it is unfolded. */
const FIRST = 4;

/** A long list would push the others out of sight. */
function Folded<Entry>({ list, children }: ListProps<Entry>) {
  // Each list unfolds by itself. This state is lost when the sheet is hidden, unlike the outcomes.
  const [isUnfolded, setIsUnfolded] = useState(false);
  // Zero or less for up to four feeds, and then there is no button. Of 6 feeds 4 are shown and 2
  // announced; unfolded, `slice` gets undefined as its end and takes the whole list.
  const more = list.length - FIRST;
  return (
    <>
      <ul>
        {list.slice(0, isUnfolded ? undefined : FIRST).map((entry, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: titles can repeat, and the list stays
          <li key={index}>{children(entry)}</li>
        ))}
      </ul>
      {more > 0 && (
        <button
          type="button"
          aria-expanded={isUnfolded}
          className={styles.more}
          onClick={() => setIsUnfolded(!isUnfolded)}
        >
          {!isUnfolded && <span>{`还有 ${more} 档`}</span>}
          <span>{isUnfolded ? '收起' : '展开'}</span>
          <Icon name="chev" />
        </button>
      )}
    </>
  );
}

interface HeadingProps {
  readonly icon: IconName;
  readonly text: string;
  /**
   * The length of the whole list, also while it is folded.
   */
  readonly count: number;
}

const Heading = ({ icon, text, count }: HeadingProps) => (
  <h3 className={styles.heading}>
    <Icon name={icon} />
    <span>{text}</span>
    <span className={styles.count}>{count}</span>
  </h3>
);

interface RowProps {
  readonly title: string;
  readonly why: string;
  /**
   * Blocked feeds have none, as there is nothing to press for them.
   */
  readonly children?: ReactNode;
}

/**
 * The headphones stand where `Subscribed` has a cover.
 */
const Row = ({ title, why, children }: RowProps) => (
  <div className={styles.row}>
    <span className={styles.placeholder}>
      <Icon name="headphones" size={18} />
    </span>
    <span className={styles.texts}>
      <StudyText isCut>{title}</StudyText>
      <span className={styles.why}>{why}</span>
    </span>
    {children}
  </div>
);

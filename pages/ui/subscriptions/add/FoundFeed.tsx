/*
 * Shows a feed that a lookup found, with its facts, its latest titles and the button to subscribe.
 * `useSubscribe` does the work and reports back through `isBusy` and `failure`, which change the
 * button and add the message below the card. A feed that is subscribed to already gets a button
 * that leads there instead.
 */
import { useState } from 'react';
import { localize, subscribeLabel } from '../../../../src/i18n';
import { languageNameOf } from '../../../../src/reader/languagesOfFeeds';
import { podcastPlatformOf } from '../../../../src/reader/podcastPlatforms';
import type { FeedPreview, SourceKind } from '../../../../src/reader/records';
import { PREPARED_WHEN_SUBSCRIBED_AT_FIRST } from '../../../../src/settings/allDefaults';
import { studyLangSetting } from '../../../../src/settings/studyLang';
import { countLabel, kindIcon, minutesLabel } from '../../items';
import { Button, CoverThumb, DottedTexts, Icon, StudyText, Switch } from '../../kit';
import { subscribeFailureText } from '../subscribe/subscribeFailure';
import styles from './add.module.css';
import { type SubscribeParts, useSubscribe } from './useSubscribe';

/**
 * Narrowed to the one status that has a title and entries, so callers must check `status` before
 * they draw the card.
 */
type Feed = Extract<FeedPreview, { readonly status: 'found' }>;

/**
 * The heading also names the section for screen readers; the name goes among the facts.
 */
interface Kind {
  readonly heading: string;
  readonly name: string;
}

/**
 * Typed by `SourceKind`, so a new kind doesn't compile until it has its texts here.
 */
const KINDS: Readonly<Record<SourceKind, Kind>> = {
  podcast: {
    heading: '从这个链接找到了 1 档播客',
    name: '播客',
  },
  youtube: {
    heading: '从这个链接找到了 1 个 YouTube 频道',
    name: 'YouTube 频道',
  },
  site: {
    heading: '在这个网站上找到了订阅源',
    name: '网站',
  },
};

/** What is known of a feed, in a few words. */
function factsOf({ url, kind, otherLanguage, cadence, fullText, total }: Feed) {
  // Only a podcast is said to be in the studied language, and only where the preview names no
  // other one.
  const studied = kind === 'podcast' ? languageNameOf(studyLangSetting()) : null;
  // Entries can be null or undefined and go to `DottedTexts` like that. A site with full text ends
  // in that fact instead of a count; a podcast always ends in its count.
  return [
    podcastPlatformOf(url)?.name,
    KINDS[kind].name,
    otherLanguage ?? studied,
    cadence,
    kind === 'site' && fullText ? '能读全文' : countLabel(kind, total),
  ];
}

/** A feed that can be subscribed to. */
export function FoundFeed({ found, ...parts }: SubscribeParts & { readonly found: Feed }) {
  const { url, kind, title, imageUrl, otherLanguage, subscribedKey, recent } = found;
  const { isBusy, failure, subscribe } = useSubscribe(parts);
  // Read when the card is mounted; the dialog's key by address makes each feed start from the
  // default again.
  const [prep, setPrep] = useState<boolean>(PREPARED_WHEN_SUBSCRIBED_AT_FIRST);
  // Where there is no switch, `subscribe` gets undefined and not the state of `prep`, so a choice
  // that the learner never saw isn't sent as theirs. A YouTube channel gives undefined; a new
  // podcast without another language gives true or false.
  const canPrepare = otherLanguage === null && subscribedKey === null && kind !== 'youtube';
  // Being busy comes first, whatever the language. The label is localized apart from the title in
  // `aria-label`, since the two are joined there.
  const label = isBusy ? '订阅中' : otherLanguage === null ? subscribeLabel() : '仍然订阅';
  return (
    <section aria-label={KINDS[kind].heading}>
      <h3 className={styles.heading}>{KINDS[kind].heading}</h3>
      <div className={styles.card}>
        <div className={styles.feed}>
          <CoverThumb src={imageUrl} title={title} size={72} isRound={kind === 'youtube'} />
          <div className={styles.texts}>
            <StudyText look="title" className={styles.title}>
              {title}
            </StudyText>
            <span className={styles.facts}>
              <Icon name={kindIcon(kind)} size={14} />
              <span>
                <DottedTexts texts={factsOf(found)} />
              </span>
            </span>
          </div>
          {subscribedKey === null ? (
            <Button
              kind="primary"
              icon="plus"
              aria-label={`${localize(label)} ${title}`}
              isOff={isBusy}
              onClick={() => void subscribe(url, canPrepare ? prep : undefined)}
            >
              {label}
            </Button>
          ) : (
            <Button kind="quiet" icon="check" onClick={() => parts.onDone(subscribedKey)}>
              已订阅 · 去看看
            </Button>
          )}
        </div>
        {otherLanguage !== null && (
          <p className={styles.note}>
            {`这档是${otherLanguage}节目，你的目标语言是${languageNameOf(studyLangSetting())}`}
          </p>
        )}
        {recent.length > 0 && (
          <ul className={styles.recent}>
            {recent.map((item, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: titles can repeat, and the list stays
              <li key={index}>
                <StudyText isCut>{item.title}</StudyText>
                {item.durationSec !== null && <span>{minutesLabel(item.durationSec)}</span>}
              </li>
            ))}
          </ul>
        )}
        {canPrepare && <PrepareSwitch kind={kind} isOn={prep} onFlip={() => setPrep(!prep)} />}
      </div>
      {failure && (
        <p role="alert" className={styles.problem}>
          <Icon name="failed" />
          <span>{subscribeFailureText(failure, url)}</span>
        </p>
      )}
    </section>
  );
}

interface PrepareSwitchProps {
  readonly kind: SourceKind;
  readonly isOn: boolean;
  readonly onFlip: () => void;
}

function PrepareSwitch({ kind, isOn, onFlip }: PrepareSwitchProps) {
  // `canPrepare` rules out YouTube, so whatever isn't a podcast here is a site. The visible text
  // is hidden from screen readers because the switch has the same label, which would be read
  // twice.
  const label = kind === 'podcast' ? '提前下载并转写新的一集' : '新文章到了先抓好全文';
  return (
    <div className={styles.switch}>
      <span aria-hidden="true">{label}</span>
      <Switch label={label} isOn={isOn} onFlip={onFlip} />
    </div>
  );
}

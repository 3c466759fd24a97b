/*
 * Renders one search result as a row with a button that either subscribes or leads to the source
 * subscribed to already. The props besides show and onOpen go on to useSubscribe as they are, so
 * onDone gets the key both after a new subscription and from the 已订阅 button. While a failure is
 * known, its text takes the caption's place.
 */
import { localizeWith, subscribeLabel } from '../../../../src/i18n';
import { podcastPlatformOf } from '../../../../src/reader/podcastPlatforms';
import type { ListedShow } from '../../../../src/reader/records';
import { Button, CoverThumb, DottedTexts, ListRow, StudyText } from '../../kit';
import { subscribeFailureText } from '../subscribe/subscribeFailure';
import { type SubscribeParts, useSubscribe } from './useSubscribe';

interface ShowResultProps extends SubscribeParts {
  readonly show: ListedShow;
  readonly onOpen: () => void;
}

/** A show of the podcast directory. */
export function ShowResult({ show, onOpen, ...parts }: ShowResultProps) {
  const { title, imageUrl, feedUrl, total, genre, subscribedKey } = show;
  const { isBusy, failure, subscribe } = useSubscribe(parts);
  // A fact that is missing stays in the list as undefined, false or an empty string. A total of 12
  // reads "12 集", while 0 gives false rather than "0 集".
  const facts = [
    podcastPlatformOf(feedUrl)?.name,
    total > 0 && `${total} 集`,
    genre && <StudyText>{genre}</StudyText>,
  ];
  return (
    <ListRow
      cover={<CoverThumb src={imageUrl} title={title} size={48} />}
      title={<StudyText isCut>{title}</StudyText>}
      caption={failure ? subscribeFailureText(failure, feedUrl) : <DottedTexts texts={facts} />}
      onOpen={onOpen}
      actions={
        subscribedKey === null ? (
          <Button
            size="small"
            icon="plus"
            aria-label={localizeWith('订阅 {s}', { s: title })}
            isOff={isBusy}
            onClick={() => void subscribe(feedUrl)}
          >
            {isBusy ? '订阅中' : subscribeLabel()}
          </Button>
        ) : (
          <Button size="small" icon="check" onClick={() => parts.onDone(subscribedKey)}>
            已订阅
          </Button>
        )
      }
    />
  );
}

/*
 * Finds the item's source among the subscriptions by its key and passes that source's language to
 * the feed hook, or undefined if no source has the key.
 */
import type { ReaderItem } from '../../../../src/reader/records';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { useFeedLang } from '../../items';
import { useObservable } from '../../kit';
import { useReaderTools } from '../readerTools';

/** The language of an item's texts is that of its source. */
export function useItemLang({ sourceKey }: Pick<ReaderItem, 'sourceKey'>): StudyLang {
  const { subscriptions } = useReaderTools();
  return useFeedLang(
    useObservable(
      subscriptions,
      ({ sources }) => sources.find(({ key }) => key === sourceKey)?.language,
    ),
  );
}

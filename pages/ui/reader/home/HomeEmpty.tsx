/*
 * Greets somebody without subscriptions with three ways to get some and a short list of featured
 * shows in the studied language. Importing and adding come from the reader tools, while
 * subscribing to a show goes through the recSubscribe it is given, which also supplies each card's
 * state by the show's url.
 */
import { Button, Icon, useChosenStudyLang } from '../../kit';
import { type RecSubscribe, recommendedSourcesOf, recShowOfFeatured, ShowCard } from '../../shows';
import { useReaderTools } from '../readerTools';
import styles from './HomeEmpty.module.css';

interface HomeEmptyProps {
  readonly recSubscribe: RecSubscribe;
  readonly onRecs: () => void;
}

/**
 * An upper bound: with fewer featured shows all of them appear, and with none the list is left
 * out.
 */
const FIRST_SHOWS = 5;

/** Home of somebody without subscriptions. */
export function HomeEmpty({ recSubscribe, onRecs }: HomeEmptyProps) {
  const shows = recommendedSourcesOf(useChosenStudyLang()).slice(0, FIRST_SHOWS);
  const { addSubscription, importSubscriptions } = useReaderTools();
  return (
    <section className={styles.empty}>
      <span className={styles.icon}>
        <Icon name="headphones" size={32} />
      </span>
      <h2>还没有订阅</h2>
      <div className={styles.ways}>
        <Button kind="primary" icon="download" onClick={importSubscriptions}>
          从别的 App 搬订阅
        </Button>
        <Button icon="search" onClick={() => addSubscription()}>
          搜索或贴链接
        </Button>
        <Button icon="ai" onClick={onRecs}>
          去推荐逛逛
        </Button>
      </div>
      {shows.length > 0 && (
        <ul className={styles.shows}>
          {shows.map((show) => (
            <li key={show.url}>
              <ShowCard
                show={show}
                sub={recSubscribe.subs[show.url]}
                onSubscribe={() => recSubscribe.subscribe(recShowOfFeatured(show))}
              />
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}

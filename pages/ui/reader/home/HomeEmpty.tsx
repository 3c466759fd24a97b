import { Button, Icon } from '../../kit';
import { useReaderTools } from '../readerTools';
import styles from './HomeEmpty.module.css';

/** Home of somebody without subscriptions. */
export function HomeEmpty({ onRecs }: { readonly onRecs: () => void }) {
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
    </section>
  );
}

import type { RuleHit } from '../../../../src/text/rules';
import styles from './PointExamples.module.css';

interface PointProps {
  readonly hit: RuleHit;
}

const KANA = /[\u3040-\u30ff]/;

/** The examples of an expression, each with what it says in plain Japanese or in Chinese. */
export const PointExamples = ({ hit }: PointProps) => (
  <ul className={styles.examples}>
    {hit.ex
      .split('；')
      .filter(Boolean)
      .map((example) => {
        const at = example.indexOf('＝');
        const [said, meaning] =
          at < 0 ? [example, ''] : [example.slice(0, at), example.slice(at + 1)];
        return (
          <li key={example}>
            <span lang="ja">{KANA.test(meaning) ? `${said} ＝ ${meaning}` : said}</span>
            {meaning && !KANA.test(meaning) && <span data-i18n-content="">{meaning}</span>}
          </li>
        );
      })}
  </ul>
);

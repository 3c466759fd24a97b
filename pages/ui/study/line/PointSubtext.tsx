import type { RuleHit } from '../../../../src/text/rules';
import { LATER_TEXT } from '../notes/laterText';
import styles from './PointSubtext.module.css';

interface PointProps {
  readonly hit: RuleHit;
}

const KANA = /[\u3040-\u30ff]/;

/** What is said between the lines: what it means, how one hears it and what to answer. */
export function PointSubtext({
  hit,
  isLater,
}: PointProps & {
  /** The explanation comes when there is a connection. */
  readonly isLater?: boolean;
}) {
  const { subtext, to, ex, noted } = hit;
  const rows = [
    { name: '字面', text: to, isJapanese: KANA.test(to) },
    { name: '场景', text: subtext?.scene },
    { name: '听法', text: subtext?.listen },
    { name: '接话', text: subtext?.reply },
  ].filter(({ text }) => text);
  return (
    <>
      {noted ? (
        <p className={styles.gist}>
          <b>其实</b>
          <span data-i18n-content="">{subtext?.gist}</span>
        </p>
      ) : (
        isLater && <p className={styles.gist}>{LATER_TEXT}</p>
      )}
      <dl className={styles.rows}>
        {rows.map(({ name, text, isJapanese }) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd {...(isJapanese ? { lang: 'ja' } : { 'data-i18n-content': '' })}>{text}</dd>
          </div>
        ))}
        {noted && ex && (
          <div>
            <dt>例句</dt>
            <dd>
              <PointExamples hit={hit} />
            </dd>
          </div>
        )}
      </dl>
    </>
  );
}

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

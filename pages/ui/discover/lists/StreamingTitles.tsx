/*
 * Lists recommended films and series for a single language as cards that open the title's page on
 * Netflix. There is nothing to load or to subscribe to: the titles come from a synchronous call,
 * and each card is one large button.
 */
import { useId } from 'react';
import { localizeWith } from '../../../../src/i18n';
import { DottedTexts, Icon, PageHead, StudyText } from '../../kit';
import { type StreamingTitle, streamingTitlesOf, useShowTools } from '../../shows';
import styles from './lists.module.css';

/** There are titles for this language alone. */
const LANG = 'ja';

/**
 * Looked up by a title's kind, so a kind without a label here is a type error in TitleCard.
 */
const KINDS = { movie: '电影', series: '剧集' } as const;

/**
 * The id goes into the path unescaped, so it has to be fit for an address as it stands.
 */
const titleUrl = (id: string) => `https://www.netflix.com/title/${id}`;

/** Series and films that suit learners, on the site that has them. */
export const StreamingTitles = () => (
  <main aria-label="Netflix" className={styles.page}>
    <PageHead title="Netflix" />
    <ul className={styles.grid}>
      {streamingTitlesOf(LANG).map((title) => (
        <li key={title.id}>
          <TitleCard title={title} />
        </li>
      ))}
    </ul>
  </main>
);

function TitleCard({ title: { id, title, kind, genre, why } }: { readonly title: StreamingTitle }) {
  const { openUrl } = useShowTools();
  // Two ids, joined by a space in aria-describedby, so that screen readers give the facts first
  // and then the reason, after the name from the aria-label.
  const [facts, reason] = [useId(), useId()];
  return (
    <button
      type="button"
      aria-label={localizeWith('在 Netflix 打开 {s}', { s: title })}
      aria-describedby={`${facts} ${reason}`}
      title="在浏览器里打开 Netflix"
      className={styles.film}
      onClick={() => openUrl(titleUrl(id))}
    >
      <StudyText look="title" lang={LANG} className={styles.filmTitle}>
        {title}
      </StudyText>
      <Icon name="external" size={16} />
      <span id={facts} className={styles.facts}>
        <DottedTexts texts={[KINDS[kind], genre]} />
      </span>
      <span id={reason} className={styles.why}>
        {why}
      </span>
    </button>
  );
}

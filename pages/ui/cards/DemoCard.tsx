/*
 * Shows one sample sentence with its meaning and a button that reads it aloud. Japanese is set
 * word by word with marks and small notes, English as a plain quote. Speaking goes through one
 * speaker for the whole module, and a failure ends as text in the card's status line.
 */
import { useState } from 'react';
import { AppMark, Button, dottedLine, Icon, StudyText } from '../kit';
import { createSystemSpeaker } from '../session';
import styles from './DemoCard.module.css';
import { DEMO_EN, DEMO_JA, type DemoLang } from './demoSentences';

/**
 * Made once when the module loads, so rendering a card again doesn't make another.
 */
const speaker = createSystemSpeaker();

/** What studying a sentence is like, for somebody without subscriptions. */
export function DemoCard({ lang }: { readonly lang: DemoLang }) {
  const [problem, setProblem] = useState('');

  function speak() {
    // Takes away the message of an earlier try, which would otherwise stay there beside speech
    // that works.
    setProblem('');
    // Speech gets a tag with a region, `en-US` or `ja-JP`, not the bare `lang` of the card.
    const demo =
      lang === 'en' ? { text: DEMO_EN.text, lang: 'en-US' } : { text: DEMO_JA.text, lang: 'ja-JP' };
    // The click handler doesn't wait for the speech, so a rejection has to be caught here to
    // become the visible message.
    speaker
      .speak({ ...demo, words: [] }, () => {})
      .catch((error: Error) => setProblem(error.message));
  }
  return (
    <article className={styles.card} title={lang === 'ja' ? `其实：${DEMO_JA.gist}` : undefined}>
      {lang === 'ja' ? (
        <>
          <p className={styles.tag}>
            <Icon name="headphones" size={13} />
            <span>关西腔闲聊 · 2 分</span>
          </p>
          <DemoSentence />
        </>
      ) : (
        <StudyText lang="en" look="quote" className={styles.sentence}>
          {DEMO_EN.text}
        </StudyText>
      )}
      <p className={styles.meaning}>{(lang === 'ja' ? DEMO_JA : DEMO_EN).zh}</p>
      <Button icon="play" onClick={speak}>
        先听一段示范
      </Button>
      <p role="status" className={styles.problem}>
        {problem}
      </p>
      <footer className={styles.foot}>
        <AppMark size={18} />
        <span>Tessaline 示范</span>
      </footer>
    </article>
  );
}

/** The Japanese sentence word by word, as the study page shows it. */
const DemoSentence = () => (
  <p lang="ja" data-no-i18n="" className={styles.words}>
    {DEMO_JA.words.map(({ t, m, post, k, dim }) => (
      <span key={`${t}${m}`} data-dim={dim} className={styles.word}>
        <span>
          {t}
          {m && <span style={dottedLine('text', `var(--mark-${m[1]})`)}>{m[0]}</span>}
          {post}
        </span>
        {k && <small aria-hidden>{k}</small>}
      </span>
    ))}
  </p>
);

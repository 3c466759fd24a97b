/*
 * Renders the card of a word, from the head with its reading down to the button that saves it.
 * Everything is derived from the card on each render: wordCardTexts prepares the texts, senses and
 * phrases, and a part without data is mostly left out. The component keeps no state. What the
 * learner does goes out through emit, and the card shows a change once it arrives with new data.
 */
import type { ReactNode } from 'react';
import { MT_LABEL, SAVE_VERB } from '../../../src/i18n';
import { categoryLabelOf } from '../../../src/text/rules';
import { Button, IconButton, Stamp, StudyText, useUiLang } from '../kit';
import { useStudy } from '../session';
import type { WordCardData } from '../stores/study';
import { MOST_SPELLINGS } from './howMuchIsShown';
import styles from './WordCard.module.css';
import { wordCardTexts } from './wordCardTexts';

interface WordCardProps {
  readonly card: WordCardData;
}

/** Without the slashes or brackets that dictionaries put around it. */
const bareReading = (reading: string) => reading.replace(/^[\s/[]+|[\s/\]]+$/g, '');

/** What stands beside the big word. */
function besideWord({ lemma, reading, lang = 'ja' }: WordCardData): string {
  // In Japanese the reading is the big word, so the lemma goes beside it, unless the two are the
  // same: 食べる stands beside たべる, while a word written in kana gets nothing. A card without a
  // language counts as Japanese.
  if (lang === 'ja') return reading && reading !== lemma ? lemma : '';
  // "left" sounds as it is written, in phonetic letters too.
  if (lang === 'en') return reading && `/${bareReading(reading)}/`;
  // Elsewhere the lemma is the big word, and the reading stands beside it only if it says
  // something else.
  return reading === lemma ? '' : reading;
}

/** The reading first, then what the word means: enough for one glance. */
export function WordCard({ card }: WordCardProps) {
  const { emit } = useStudy();
  // MT_LABEL and SAVE_VERB are looked up by this language. Their results are marked data-no-i18n,
  // as they are already in the language of the interface.
  const uiLang = useUiLang();
  const { lemma, reading, entry, zh, fallback, saved } = card;
  // This lang is the one that wordCardTexts returns; the card's own may be absent. It is taken out
  // of the rest together with the two lists, and texts keeps what remains.
  const { lang, senses, phrases, ...texts } = wordCardTexts(card);
  // The lemma is filtered out before the cut, so that it doesn't use up one of the MOST_SPELLINGS
  // places. Without an entry the list is empty, and the line in the footer disappears.
  const spellings =
    entry?.kanji.filter((written) => written !== lemma).slice(0, MOST_SPELLINGS) ?? [];
  // Marks words inside interface text, such as phrases and spellings, as belonging to the studied
  // language.
  const text = (children: ReactNode) => <StudyText lang={lang}>{children}</StudyText>;
  // Decides where the translation stands: above the senses if there are some or the card awaits a
  // translation, else below the phrases. The two places test opposite conditions, so it can't
  // appear twice.
  const isExplained = senses.length > 0 || card.awaitsTranslation;
  // Built here because it has two possible places. Without a fallback nothing is rendered in
  // either.
  const translation = fallback && (
    <div className={styles.hit}>
      <span title={texts.translator}>
        <Stamp>
          <span data-no-i18n="">{MT_LABEL[uiLang]}</span>
        </Stamp>
      </span>
      <p data-no-i18n="">{fallback.text}</p>
    </div>
  );
  // Lists are tested with "length > 0", because React would print a bare 0. The senses use their
  // own text as key, so they have to differ from each other. For an English word they are in
  // Chinese and marked as content for data-i18n-content; for the others they are in English and
  // marked data-no-i18n. The note that the dictionary lacks the word gives way to a fallback
  // translation. The save button sends the opposite of the current saved, so it needs the updated
  // card before it can switch back.
  return (
    <>
      <header className={styles.head}>
        <span className={styles.name}>
          <StudyText lang={lang} className={styles.word}>
            {(lang === 'ja' && reading) || lemma}
          </StudyText>
          <StudyText lang={lang} className={styles.beside}>
            {besideWord(card)}
          </StudyText>
        </span>
        <span className={styles.tools}>
          <IconButton
            size="small"
            icon="speak"
            label="读这个词"
            isOn={card.saying === true}
            onClick={emit.say}
          />
          <IconButton
            size="small"
            icon="close"
            label="关闭"
            shortcut="Esc"
            onClick={emit.cardClose}
          />
        </span>
      </header>
      <div className={styles.facts}>
        <span>{texts.pos}</span>
        {entry?.common && <span>常用</span>}
        {texts.lookups && <SeenBefore times={texts.lookups} last={card.seen?.last} />}
      </div>
      {card.sayNote && (
        <p role="status" className={styles.note}>
          {card.sayNote}
        </p>
      )}
      {zh.length > 0 && (
        <p lang="zh-Hans" data-i18n-content="" className={styles.gloss}>
          {zh.join('　')}
        </p>
      )}
      {card.hits.map((hit) => (
        <div key={`${hit.ruleId} ${hit.start}`} className={styles.hit}>
          <Stamp color={card.colors[hit.cat]}>{categoryLabelOf(hit)}</Stamp>
          <div>
            <p lang="ja">{`${hit.text} → ${hit.to}`}</p>
            {hit.noted && hit.mean && (
              <p data-i18n-content="" className={styles.meaning}>
                {hit.mean}
              </p>
            )}
          </div>
        </div>
      ))}
      {/* Who doesn't read the dictionary's language reads this. */}
      {isExplained && translation}
      {card.untranslated && (
        <p role="status" className={styles.note}>
          {card.untranslated}
        </p>
      )}
      {senses.length > 0 && (
        <section className={styles.senses}>
          <h3 className={styles.label}>{lang === 'en' ? '中文释义' : '英文释义'}</h3>
          <ol lang={texts.sensesLang}>
            {senses.map((sense) => (
              <li
                key={sense}
                {...(lang === 'en' ? { 'data-i18n-content': '' } : { 'data-no-i18n': '' })}
              >
                {sense}
              </li>
            ))}
          </ol>
        </section>
      )}
      {texts.isTranslating && (
        <p role="status" className={styles.note}>
          正在取…
        </p>
      )}
      {texts.problem && <p className={styles.note}>{texts.problem}</p>}
      {texts.isUnknown && !fallback && <p className={styles.note}>词典里没有找到这个词</p>}
      {phrases.length > 0 && (
        <section className={styles.phrases}>
          <h3 className={styles.label}>短语</h3>
          {phrases.map((phrase) => (
            <p key={phrase.text}>
              {text(phrase.text)} <span data-i18n-content="">{phrase.gloss}</span>
            </p>
          ))}
        </section>
      )}
      {!isExplained && translation}
      <footer className={styles.foot}>
        {spellings.length > 0 && (
          <span className={styles.spellings}>
            <span>也写作</span> {text(spellings.join('、'))}
          </span>
        )}
        <Button
          kind={saved ? 'plain' : 'primary'}
          icon={saved ? 'saved' : 'unsaved'}
          aria-pressed={saved}
          aria-label={saved ? '已收藏这个词' : '收藏这个词'}
          onClick={() => emit.cardSave(!saved)}
        >
          {saved ? '已收藏' : <span data-no-i18n="">{SAVE_VERB[uiLang]}</span>}
        </Button>
      </footer>
    </>
  );
}

/**
 * Tells how often the word was looked up. The count comes as finished text, and WordCard leaves
 * this out when that text is empty.
 */
function SeenBefore({ times, last }: { readonly times: string; readonly last?: string }) {
  const { emit } = useStudy();
  // Without a last time the count is plain text; with one, the whole line is a button that emits
  // cardSeen.
  if (!last) return <span>{times}</span>;
  return (
    <button type="button" className={styles.seen} onClick={emit.cardSeen}>
      <span>{times}</span> · <span>上次</span> <span data-no-i18n="">{last}</span>
    </button>
  );
}

/*
 * Shows the gist it is given, with a button that opens a popover on how to hear it. The
 * explanation comes from the first analysis hit whose subtext has a gist, and its rows are built
 * from that hit. Whether it is open is local state, so a parent that gives another `key` gets it
 * closed again.
 */
import { useRef, useState } from 'react';
import type { RuleHit } from '../../../../src/text/rules';
import { Popover } from '../../kit';
import { useStudyState } from '../../session';
import { PointExamples } from '../notes/PointExamples';
import styles from './RealMeaning.module.css';

interface RealMeaningProps {
  readonly text: string;
}

/** What the line really means, and how one hears it. */
export function RealMeaning({ text }: RealMeaningProps) {
  // While the translation is masked, the button is left out; the gist itself stays.
  const isMasked = useStudyState(({ view }) => view?.secondaryMasked === true);
  const hit = useStudyState(({ view }) =>
    view?.analysis?.subtext.find(({ subtext }) => subtext?.gist),
  );
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className={styles.line}>
      <b>其实</b>
      <span data-i18n-content="">{text}</span>
      {!isMasked && hit && (
        <button
          ref={button}
          type="button"
          aria-label="怎么听出来"
          title="怎么听出来"
          aria-expanded={isOpen}
          className={styles.how}
          onClick={() => setIsOpen(!isOpen)}
        >
          ?
        </button>
      )}
      {isOpen && hit && (
        <Popover opener={button} label="怎么听出来" side="above" onClose={() => setIsOpen(false)}>
          <div className={styles.explanation}>
            <Explanation hit={hit} />
          </div>
        </Popover>
      )}
    </div>
  );
}

/**
 * Hiragana and katakana. One such letter is enough: 食べる matches by its べ, while a text in kanji
 * alone, such as 勉強, does not.
 */
const KANA = /[\u3040-\u30ff]/;

/** What is said between the lines: what it means, how one hears it and what to answer. */
function Explanation({ hit }: { readonly hit: RuleHit }) {
  const { subtext, to, ex, noted } = hit;
  // Rows without text drop out, so a hit with only `to` and a reply gives two. Only the first row
  // can be Japanese and get `lang`; the others are marked as content for translation.
  const rows = [
    { name: '字面', text: to, isJapanese: KANA.test(to) },
    { name: '场景', text: subtext?.scene },
    { name: '听法', text: subtext?.listen },
    { name: '接话', text: subtext?.reply },
  ].filter(({ text }) => text);
  // A noted hit also repeats the gist above the rows, and shows examples below them if it has
  // `ex`.
  return (
    <>
      {noted && (
        <p className={styles.meant}>
          <b>其实</b>
          <span data-i18n-content="">{subtext?.gist}</span>
        </p>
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

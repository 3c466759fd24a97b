/*
 * Offers a button that opens a sheet on typing kana. The content comes from `KANA_GUIDE`; at load
 * it is sorted into columns, and on drawing each result is localized and its leading kana set in
 * bold.
 */
import { useState } from 'react';
import { localize } from '../../../../src/i18n';
import { IconButton, Sheet, useUiLang } from '../../kit';
import { type GuideSection, KANA_GUIDE } from './kanaGuide';
import styles from './TypingGuide.module.css';

export function TypingGuideButton() {
  // The sheet is mounted only while this is true.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <IconButton label="打字指南" icon="keyboard" size="small" onClick={() => setIsOpen(true)} />
      {isOpen && <TypingGuideSheet onClose={() => setIsOpen(false)} />}
    </>
  );
}

/** The kana at the beginning of a result, and what is said about them. */
const KANA = /^[ぁ-ゖー]+/;

/**
 * Taken by position, so the order in `KANA_GUIDE` matters: the third and fourth sections are put
 * in one column. Its seven sections make six places.
 */
const [BASIC, PAIRS, DOUBLED, NASAL, ...OTHERS] = KANA_GUIDE;
/** The two short lists about っ and ん share a place. */
const PLACES = [[BASIC], [PAIRS], [DOUBLED, NASAL], ...OTHERS.map((section) => [section])].map(
  (sections) => sections.filter((section) => section !== undefined),
);

/** How kana are typed, and which keys do what meanwhile. */
function TypingGuideSheet({ onClose }: { readonly onClose: () => void }) {
  useUiLang();
  return (
    <Sheet title="打字指南" hasClose onClose={onClose} className={styles.sheet}>
      <p className={styles.note}>
        斜杠两边两种写法都认；片假名也按平假名打（ジェンダー → じぇんだー）。
      </p>
      <div className={styles.columns}>
        {PLACES.map((sections) => (
          <div key={sections[0]?.title}>
            {sections.map((section) => (
              <GuideList key={section.title} {...section} />
            ))}
          </div>
        ))}
      </div>
    </Sheet>
  );
}

function GuideList({ title, rows }: GuideSection) {
  return (
    <section>
      <h3>{title}</h3>
      <dl>
        {rows.map(([keys, result]) => {
          // Localized before the split, so the kana are cut from the text that is shown. 'ほん（…'
          // gives ほん in bold and the rest plain; '单独一个 っ' doesn't begin with kana and stays plain
          // throughout.
          const text = localize(result);
          const kana = text.match(KANA)?.[0] ?? '';
          return (
            <div key={keys}>
              <dt>{keys}</dt>
              <dd data-no-i18n="">
                {kana && <b lang="ja">{kana}</b>}
                {text.slice(kana.length)}
              </dd>
            </div>
          );
        })}
      </dl>
    </section>
  );
}

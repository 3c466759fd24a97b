/*
 * Shows a description in a sheet: its title, the switch for its translation, and the text broken
 * into headings, paragraphs and lists of links. The translation object decides which text that is,
 * and whichever is shown gets parsed, so the original and its translation may fall into different
 * blocks. A click on an address ends in the caller's onOpenUrl. Nothing here holds state; whether
 * the sheet is open and which text is on belong to the callers.
 */
import { Fragment, type MouseEvent } from 'react';
import { Sheet, StudyText } from '../../kit';
import { parseShowNotes, shortUrl, splitUrls } from './parseShowNotes';
import { TranslationSwitch } from './TranslationSwitch';
import type { DescriptionTranslation } from './useDescriptionTranslation';
import styles from './WholeDescription.module.css';

interface WholeDescriptionProps {
  readonly title: string;
  readonly translation: DescriptionTranslation;
  readonly onOpenUrl: (address: string) => void;
  readonly onClose: () => void;
}

/** A whole description, with its links. */
export function WholeDescription({
  title,
  translation,
  onOpenUrl,
  onClose,
}: WholeDescriptionProps) {
  const { shown, lang, isTranslated } = translation;
  const notes = <Notes text={shown} onOpenUrl={onOpenUrl} />;
  // The title keeps its study markup even when the text is translated, because only the
  // description is replaced.
  return (
    <Sheet
      title={<StudyText lang={lang}>{title}</StudyText>}
      hasClose
      onClose={onClose}
      className={styles.sheet}
    >
      <div className={styles.tools}>
        <TranslationSwitch translation={translation} />
      </div>
      <div className={styles.body}>
        {isTranslated ? (
          notes
        ) : (
          <StudyText lang={lang} className={styles.text}>
            {notes}
          </StudyText>
        )}
      </div>
    </Sheet>
  );
}

type NotesProps = Pick<WholeDescriptionProps, 'onOpenUrl'> & { readonly text: string };

const Notes = ({ text, onOpenUrl }: NotesProps) =>
  parseShowNotes(text).map((block, index) => {
    // Place and kind together, such as "0heading": if a switch of text turns that block into a
    // paragraph, React mounts a new element instead of reusing the old one.
    const key = `${index}${block.kind}`;
    if (block.kind !== 'links') {
      return block.kind === 'heading' ? (
        <h3 key={key}>{block.text}</h3>
      ) : (
        <p key={key}>
          {splitUrls(block.text).map((part, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: parts of one text keep their places
            <Fragment key={at}>
              {part.isAddress ? (
                <Address url={part.text} text={part.text} onOpenUrl={onOpenUrl} />
              ) : (
                part.text
              )}
            </Fragment>
          ))}
        </p>
      );
    }
    return (
      <ul key={key}>
        {block.links.map(({ label, url }, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: an address may stand there twice
          <li key={at}>
            {label && <span>{label}</span>}
            <Address url={url} text={shortUrl(url)} onOpenUrl={onOpenUrl} />
          </li>
        ))}
      </ul>
    );
  });

interface AddressProps extends Pick<WholeDescriptionProps, 'onOpenUrl'> {
  readonly url: string;
  readonly text: string;
}

function Address({ url, text, onOpenUrl }: AddressProps) {
  function open(event: MouseEvent) {
    // Without this the browser would follow the href itself, besides the call to onOpenUrl.
    event.preventDefault();
    onOpenUrl(url);
  }
  return (
    <a href={url} title={url} onClick={open}>
      {text}
    </a>
  );
}

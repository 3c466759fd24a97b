/*
 * Edits the texts of a card, new or existing, and hands the result to onNext. Typing, pasting and
 * translating all change one draft; on each render writtenCard joins that draft with the given
 * card and the analysis of the text, and the preview, the source and the finish button read what
 * comes out. The draft lives only in this sheet, so cancelling drops it.
 */
import { type ReactNode, useId, useState } from 'react';
import { isForeignUi } from '../../../src/i18n';
import { WRITTEN_CARD_SOURCE_AT_FIRST } from '../../../src/settings/allDefaults';
import {
  Button,
  DottedTexts,
  HelpMark,
  Icon,
  Sheet,
  StudyText,
  TextField,
  useStudyLang,
} from '../kit';
import type { OwnSource, ShareCard } from '../stores/share';
import { translateSavedLine } from '../stores/translateIntoOwnLanguage';
import { CardLine } from './card/CardLine';
import { CardPreview } from './card/ShareCardView';
import { cutText, mostCharacters } from './textThatFits';
import { useTextAnalysis } from './useTextAnalysis';
import styles from './WriteSheet.module.css';
import { type CardDraft, canBeFinished, writtenCard } from './writtenCard';

/**
 * The check against OwnSource catches a wrong kind, while the literals stay exact enough for
 * change to accept them.
 */
const SOURCES = [
  { kind: 'proverb', name: '谚语' },
  { kind: 'self', name: '自己写的' },
  { kind: 'work', name: '书、剧、歌……' },
] as const satisfies readonly { kind: OwnSource; name: string }[];

const PREVIEW_WIDTH = 252;

interface WriteSheetProps {
  /** The card whose texts are changed; null for a new one. */
  readonly card: ShareCard | null;
  /**
   * Also runs when the sheet itself is closed, not just from its button.
   */
  readonly onCancel: () => void;
  readonly onNext: (card: ShareCard) => void;
}

/** A new card, or other texts for one. */
export function WriteSheet({ card, onCancel, onNext }: WriteSheetProps) {
  const studyLang = useStudyLang();
  // Read from the card only when the sheet mounts, so a later card prop would not replace what is
  // being typed. An existing card keeps its own language even if another one is studied now; a new
  // card starts empty, in the study language.
  const [draft, setDraft] = useState<CardDraft>({
    text: card?.text ?? '',
    lang: card?.lang ?? studyLang,
    translation: card?.translation ?? '',
    note: card?.note?.text ?? '',
    kind: card?.own?.kind ?? WRITTEN_CARD_SOURCE_AT_FIRST,
    work: card?.own?.work ?? '',
  });
  // Builds on the latest draft, not on the one seen at render: paste calls this after waiting for
  // the clipboard, and other fields may have changed meanwhile.
  const change = (part: Partial<CardDraft>) => setDraft((before) => ({ ...before, ...part }));
  const { text, lang, translation, note, kind, work } = draft;
  // Made anew from the draft on each render, so the preview and the finish button follow every
  // keystroke.
  const written = writtenCard(draft, card, useTextAnalysis(text, lang));
  const shownSource = written.source && <StudyText lang={lang}>{written.source}</StudyText>;
  // Spreading goes by code points, so a character stored as a surrogate pair counts once: 𠮷野家 has
  // a length of 4 but counts as 3.
  const characters = [...text].length;
  // Fields count some characters twice.
  const most = mostCharacters(lang);
  // maxLength counts UTF-16 units, so each surrogate pair in the text raises it by one. If most
  // were 40, 𠮷野家 would give 40 + 4 - 3 = 41, which leaves room for 37 more simple characters.
  const longest = most + text.length - characters;
  const isJapanese = lang === 'ja';
  // Ties the visible label to the textarea, so that a click on the name focuses it.
  const textId = useId();
  // In other interface languages 中文 would only be the name of a language.
  const meaning = isForeignUi() ? '译文' : '中文';

  // Kept apart from the problem of translating, so that each message stands under its own field.
  const [pasteProblem, setPasteProblem] = useState('');
  const [translateProblem, setTranslateProblem] = useState('');
  // Replaces the whole text. It is cut beforehand because maxLength holds back typing but not a
  // value set from code. If nothing is left after cutting, the text stays as it was.
  async function paste() {
    setPasteProblem('');
    try {
      const pasted = cutText(await navigator.clipboard.readText(), lang);
      if (pasted) change({ text: pasted });
    } catch (error) {
      console.warn('[Tessaline] 剪贴板读不到：', error);
      setPasteProblem('剪贴板读不到，用键盘粘贴试试');
    }
  }
  // Offered only while there is text and no translation. The draft is looked at again when the
  // answer arrives, so a translation typed during the wait wins over the machine's. An empty
  // answer becomes a message under the field.
  async function translate() {
    setTranslateProblem('');
    const translated = await translateSavedLine(text.trim(), lang);
    if (translated)
      setDraft((before) => ({ ...before, translation: before.translation || translated }));
    else setTranslateProblem('没翻出来，再试一次');
  }

  return (
    <Sheet
      title={card ? '改文字' : '写卡片'}
      className={card ? styles.editing : styles.writing}
      onClose={onCancel}
      actions={
        <>
          <Button onClick={onCancel}>取消</Button>
          <Button kind="primary" disabled={!canBeFinished(written)} onClick={() => onNext(written)}>
            {card ? '完成' : '下一步'}
          </Button>
        </>
      }
    >
      {card && (
        <div className={styles.picture}>
          <CardPreview card={written} look="paper" hasCode={false} width={PREVIEW_WIDTH} />
        </div>
      )}
      <div className={styles.fields}>
        <Field
          name={<label htmlFor={textId}>{isJapanese ? '日文' : '原文'}</label>}
          problem={pasteProblem}
          tools={
            <>
              <span className={styles.count}>{`${characters} / ${most}`}</span>
              <Button kind="link" onClick={paste}>
                粘贴
              </Button>
            </>
          }
        >
          <textarea
            id={textId}
            rows={2}
            maxLength={longest}
            lang={lang}
            data-autofocus=""
            spellCheck={false}
            value={text}
            className={styles.text}
            onChange={({ target }) => change({ text: target.value })}
          />
        </Field>
        {isJapanese && (
          <Field
            name="澄汐体"
            tools={<HelpMark label="怎么改读音" text="读音不对就改日文的写法" />}
          >
            <StudyText lang="ja" className={styles.words}>
              {written.analysis && <CardLine analysis={written.analysis} />}
            </StudyText>
          </Field>
        )}
        <Field
          name={meaning}
          problem={translateProblem}
          tools={
            text.trim() &&
            !translation && (
              <Button kind="link" onClick={translate}>
                机翻
              </Button>
            )
          }
        >
          <TextField
            label={meaning}
            value={translation}
            onChange={(typed) => change({ translation: typed })}
          />
        </Field>
        <Field name="一句讲解（选填）">
          <TextField
            label="一句讲解（选填）"
            value={note}
            onChange={(typed) => change({ note: typed })}
          />
        </Field>
        <Field name={card ? '出处' : '出处（必填）'}>
          {written.own ? (
            <>
              <div className={styles.sources}>
                {SOURCES.map((source) => (
                  <button
                    key={source.kind}
                    type="button"
                    aria-pressed={kind === source.kind}
                    className={styles.source}
                    onClick={() => change({ kind: source.kind })}
                  >
                    {kind === source.kind && <Icon name="check" size={14} />}
                    <span>{source.name}</span>
                  </button>
                ))}
              </div>
              {kind === 'work' && (
                <TextField
                  label="书、剧、歌的名字"
                  placeholder="书、剧、歌的名字"
                  value={work}
                  onChange={(typed) => change({ work: typed })}
                />
              )}
            </>
          ) : (
            <p>
              <DottedTexts texts={[shownSource, written.place]} />
            </p>
          )}
        </Field>
      </div>
    </Sheet>
  );
}

/**
 * The frame around each part of the form: name and tools on one line, the control under them, and
 * last a problem, which is announced as an alert when it appears.
 */
const Field = ({
  name,
  tools,
  problem,
  children,
}: {
  /**
   * A node rather than a string, so that the main text can pass a real label element; the
   * TextField controls are given their label themselves.
   */
  readonly name: ReactNode;
  readonly tools?: ReactNode;
  /**
   * An empty string counts as no problem, which is how the messages of the sheet start and are
   * cleared.
   */
  readonly problem?: string;
  readonly children: ReactNode;
}) => (
  <div className={styles.field}>
    <div className={styles.label}>
      <span>{name}</span>
      {tools}
    </div>
    {children}
    {problem && (
      <p role="alert" className={styles.problem}>
        <Icon name="failed" size={15} />
        {problem}
      </p>
    )}
  </div>
);

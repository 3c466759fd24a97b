/*
 * Tells how a line is spoken, in two parts. politenessTags picks the tags for the politeness
 * meter, and the remaining ones become chips that unfold an explanation. Both parts use
 * StyleEvidence to quote the words a tag rests on. A part without tags is left out, and which
 * chips are open is the only state kept.
 */
import { useState } from 'react';
import { localize } from '../../../../../src/i18n';
import type { StyleTag } from '../../../../../src/text/rules';
import { HelpMark, Icon, type IconName, useUiLang } from '../../../kit';
import { labelWithDesc } from '../../notes/labelWithDesc';
import { cellOf, POLITENESS_GROUPS, POLITENESS_NOTE, politenessTags } from './politenessTexts';
import styles from './SpeakingStyle.module.css';

/**
 * Groups without an entry get the tone icon.
 */
const GROUP_ICONS: Readonly<Record<string, IconName>> = { persona: 'persona', dialect: 'dialect' };

interface SpeakingStyleProps {
  readonly tags: readonly StyleTag[];
}

/** How polite the line is, and what else its words tell about the speaker. */
export function SpeakingStyle({ tags }: SpeakingStyleProps) {
  useUiLang();
  const polite = politenessTags(tags);
  // Compares the tag objects themselves, so politenessTags has to return members of the given
  // list. Copies would show up in both parts.
  const others = tags.filter((tag) => !polite.includes(tag));
  return (
    <>
      {polite.length > 0 && <PolitenessMeter tags={polite} />}
      {others.length > 0 && <OtherStyles tags={others} />}
    </>
  );
}

/**
 * Draws the whole scale, not just what applies: cellOf decides for each step which text it shows
 * and whether it is lit by the tags.
 */
function PolitenessMeter({ tags }: SpeakingStyleProps) {
  // A single tag needs no name, as its lit cell already tells which one is meant. With two or
  // more, the names go before the evidence and into the help text, to show what belongs to which.
  const isSeveral = tags.length > 1;
  const texts = tags.map(({ label, desc }) =>
    isSeveral ? labelWithDesc(label, desc) : localize(desc),
  );
  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: there is nothing to fill in */}
      <div role="group" aria-label={tags[0]?.groupLabel} className={styles.meter}>
        {POLITENESS_GROUPS.map(({ id, caption, hint, steps }) => (
          <div key={id}>
            <span title={hint} className={styles.caption}>
              {caption}
            </span>
            <span className={styles.cells}>
              {steps.map((step) => {
                const { text, isLit } = cellOf(step, tags);
                const name = step.chinese;
                // Read out by screen readers, which would otherwise miss that a cell is lit.
                const said = isLit ? `（${name}，这句用了）` : `（${name}）`;
                return (
                  <span
                    key={step.id}
                    title={step.chinese}
                    data-lit={isLit || undefined}
                    className={styles.cell}
                  >
                    <span lang="ja">{text}</span>
                    <span className="read-out">{said}</span>
                  </span>
                );
              })}
            </span>
          </div>
        ))}
      </div>
      <div className={styles.evidence}>
        <span>
          {tags.map((tag) => (
            <StyleEvidence key={tag.tag} tag={tag} hasName={isSeveral} />
          ))}
        </span>
        <HelpMark label="含义说明" text={[...texts, localize(POLITENESS_NOTE)].join('\n')} />
      </div>
    </>
  );
}

function OtherStyles({ tags }: SpeakingStyleProps) {
  // Names of the open tags. The explanations are filtered from tags, so they follow the order of
  // the chips and not the order of opening.
  const [opened, setOpened] = useState<readonly string[]>([]);
  // Builds a new array each time, since React compares state by identity. From ['a'], toggling 'b'
  // gives ['a', 'b'], and toggling 'a' then leaves ['b'].
  const toggle = (tag: string) =>
    setOpened(opened.includes(tag) ? opened.filter((each) => each !== tag) : [...opened, tag]);
  return (
    <>
      <div className={styles.chips}>
        {tags.map(({ tag, label, group, groupLabel, desc }) => (
          <button
            key={tag}
            type="button"
            title={labelWithDesc(groupLabel, desc)}
            aria-expanded={opened.includes(tag)}
            className={styles.chip}
            onClick={() => toggle(tag)}
          >
            <Icon name={GROUP_ICONS[group] ?? 'tone'} size={14} />
            {label}
          </button>
        ))}
      </div>
      {tags
        .filter(({ tag }) => opened.includes(tag))
        .map((tag) => (
          <p key={tag.tag} className={styles.explanation}>
            <span>{labelWithDesc(tag.label, tag.desc)}</span>
            {tag.evidence.length > 0 && (
              <>
                {'\u3000'}
                <StyleEvidence tag={tag} />
              </>
            )}
          </p>
        ))}
    </>
  );
}

interface StyleEvidenceProps {
  readonly tag: StyleTag;
  /** Where several tags are told one below the other. */
  readonly hasName?: boolean;
}

/** The words that show it. A plain line shows itself by what it lacks. */
function StyleEvidence({ tag: { tag, label, evidence, via }, hasName }: StyleEvidenceProps) {
  // The evidence was found in the next subtitle, where the sentence ends, so the text says so.
  const isLater = via === 'next';
  const used = isLater ? '这句在下一条说完，用了' : '用了';
  const plain = isLater ? '这句在下一条说完，没有用 です／ます' : '没有用 です／ます';
  // Words to quote come first. Without them, futsu is explained by the lack of です／ます, and other
  // tags get no text.
  const text = evidence.length > 0 ? used : tag === 'futsu' ? plain : '';
  // An empty text means there is no evidence either, so nothing is lost here. With a name the tag
  // is still listed by that name alone.
  if (!hasName && !text) return null;
  return (
    <span className={styles.said}>
      {hasName && <b>{label}</b>}
      <span>{text}</span>
      {evidence.map((words) => (
        <span key={words} lang="ja">{`「${words}」`}</span>
      ))}
    </span>
  );
}

/*
 * Lists the expressions found in the episode, with a head for the progress, a choice of scope and
 * a filter by category. Scope, category and position come from the model's store, and choices go
 * back through its actions, after which `useExpressions` supplies the groups and counts to draw.
 * Which expressions are mastered comes from a separate observable, and forgetting one writes
 * there. The only local state is whether the learner has made a choice yet, which affects styling
 * alone.
 */
import { useContext, useState } from 'react';
import { formatClock } from '../../../../../src/core/minutesAndSeconds';
import { episodeKeyOf } from '../../../../../src/studyRecords';
import { localizeEpisodeTitle } from '../../../../../src/text/annotation';
import { PillTabs, useObservable, useUiLang } from '../../../kit';
import type { EpisodeExpressions } from '../../../session';
import type { MasteredExpressions } from '../../../stores/masteredExpressions';
import type { CasualSpeechModel, CasualSpeechState } from '../../../stores/study';
import { labelWithDesc } from '../../notes/labelWithDesc';
import { TextContext } from '../LineTime';
import { useCategoryColor } from '../useCategoryColor';
import styles from './CasualSpeechList.module.css';
import { ExpressionItem } from './ExpressionItem';
import { percentOf } from './percentOf';
import { useExpressions } from './useExpressions';

interface CasualSpeechListProps {
  readonly model: CasualSpeechModel;
  readonly known: MasteredExpressions;
  /** Explanations are out of reach for now. */
  readonly isLater: boolean;
}

/**
 * `as const` keeps the ids as the literals 'seen' and 'all', so a selected id fits what `setScope`
 * takes, without a cast.
 */
const SCOPES = [
  { id: 'seen', label: '已播放' },
  { id: 'all', label: '全集' },
] as const;

/** No line with an expression was played yet. */
export const NOTHING_MET =
  '还没播放到带口语表达的句子。切到「全集」可以提前看（会看到后面的台词）。';

/**
 * Explains an empty list. A missing episode is tested first, since the scope means nothing without
 * one; after that, 'seen' may only need more playing, while 'all' has nothing to offer.
 */
function emptyText({ episode, scope }: CasualSpeechState): string {
  if (!episode) return '播放带日文字幕的视频时，这里会汇总本集出现的口语表达。';
  return scope === 'seen' ? NOTHING_MET : '这一集没有识别到口语表达。';
}

/** The casual expressions of the episode, the commonest first. */
export function CasualSpeechList({ model, known, isLater }: CasualSpeechListProps) {
  const state = useObservable(model.store);
  const knownKeys = useObservable(known);
  const groups = useExpressions(model);
  // What comes in by a choice moves in; what comes in by playing does not.
  const [isChosen, setIsChosen] = useState(false);
  const { episode, seen, scope, cat } = state;
  const { setScope, setCat, play } = model.actions;
  // The size of the largest group, given to each item as a common measure. Groups of 5 and 2 give
  // 5, and the 1 keeps it above zero when there are no groups.
  const most = Math.max(1, ...groups.sorted.map(({ items }) => items.length));
  return (
    <div className={styles.book}>
      <BookHead state={state} />
      <PillTabs
        isSmall
        role="group"
        label="范围"
        items={SCOPES}
        value={scope}
        onSelect={(wanted) => {
          // Noted even if the same scope is pressed again, while the store is written only on a
          // real change.
          setIsChosen(true);
          if (wanted !== scope) setScope(wanted);
        }}
      />
      {groups.counts.size > 0 && (
        <CategoryFilter
          counts={groups.counts}
          cat={groups.counts.has(cat) ? cat : 'all'}
          onChoose={(wanted) => {
            setIsChosen(true);
            // Compares with the stored category, not the one drawn as pressed. If the stored one
            // has no counts here, 'all' looks pressed, and pressing it still replaces the stale
            // value.
            if (wanted !== cat) setCat(wanted);
          }}
        />
      )}
      {groups.sorted.length === 0 && <p className={styles.empty}>{emptyText(state)}</p>}
      <ul className={`${styles.points} ${isChosen ? styles.chosen : ''}`}>
        {groups.sorted.map((group) => (
          <li key={group.key}>
            <ExpressionItem
              group={group}
              most={most}
              durationMs={episode?.duration ?? 0}
              seenMs={seen}
              isLater={isLater}
              isKnown={knownKeys.has(group.key)}
              onForget={() => known.set(group.key, false)}
              onPlay={({ index, begin }) =>
                episode && play({ episodeKey: episodeKeyOf(episode), index, begin })
              }
            />
          </li>
        ))}
      </ul>
    </div>
  );
}

/**
 * Without an episode only a plain title is drawn. A text keeps its title and bar but loses the
 * clock and its wording, as it has no playing time to tell. The bar needs a duration other than
 * zero, since its width is a share of it.
 */
function BookHead({ state: { episode, seen, scope } }: { readonly state: CasualSpeechState }) {
  useUiLang();
  const isText = useContext(TextContext);
  // Must stay below the hooks: React needs the same ones called on each render, with or without an
  // episode.
  if (!episode) return <h2 className={styles.title}>口语本</h2>;
  const played = formatClock(seen);
  const told =
    scope === 'seen' ? `已播放到 ${played} · 只列这之前的台词` : '全集台词（包含还没播放的部分）';
  return (
    <header>
      <h2 data-no-i18n="" className={styles.title}>
        {localizeEpisodeTitle(episode.title)}
      </h2>
      <p title={isText ? undefined : told} className={styles.progress}>
        {episode.duration ? (
          <span className={styles.track}>
            <i style={{ width: `${Math.round(percentOf(seen, episode.duration))}%` }} />
          </span>
        ) : null}
        {!isText && (
          <>
            <span aria-hidden="true">{played}</span>
            <span className="read-out">{told}</span>
          </>
        )}
      </p>
    </header>
  );
}

interface CategoryFilterProps {
  readonly counts: EpisodeExpressions['counts'];
  readonly cat: string;
  readonly onChoose: (cat: string) => void;
}

/**
 * Draws the same counts twice: as a bar of coloured shares, hidden from screen readers, and as
 * buttons that carry the numbers in text. 'all' is not among the counts and has its own button
 * with the total.
 */
function CategoryFilter({ counts, cat, onChoose }: CategoryFilterProps) {
  useUiLang();
  // Counts of 6 and 2 give 8, and so shares of 0.75 and 0.25. As the shares add up to 1, they fill
  // the row between them. The list draws this filter only when there is at least one category.
  const total = [...counts.values()].reduce((sum, { n }) => sum + n, 0);
  return (
    <div>
      <div aria-hidden="true" className={styles.shares}>
        {[...counts].map(([id, { n }]) => (
          <Share key={id} cat={id} part={n / total} />
        ))}
      </div>
      {/* biome-ignore lint/a11y/useSemanticElements: there is no form around the buttons */}
      <div role="group" aria-label="分类" className={styles.chips}>
        <button type="button" aria-pressed={cat === 'all'} onClick={() => onChoose('all')}>
          <span>全部</span>
          <span>{total}</span>
        </button>
        {[...counts].map(([id, { label, short, desc, n }]) => (
          <button
            key={id}
            type="button"
            aria-pressed={cat === id}
            title={labelWithDesc(label, desc)}
            onClick={() => onChoose(id)}
          >
            <CategoryDot cat={id} />
            <span>{short || label}</span>
            <span>{n}</span>
          </button>
        ))}
      </div>
    </div>
  );
}

/**
 * A component of its own because the colour comes from a hook, which can't be called in a loop
 * over a changing number of categories.
 */
const Share = ({ cat, part }: { readonly cat: string; readonly part: number }) => (
  <i style={{ flexGrow: part, background: useCategoryColor(cat) }} />
);

/**
 * Separate for the same reason as `Share`: one hook call for each button.
 */
const CategoryDot = ({ cat }: { readonly cat: string }) => (
  <i className={styles.dot} style={{ background: useCategoryColor(cat) }} />
);

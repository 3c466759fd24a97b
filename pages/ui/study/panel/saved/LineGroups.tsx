/*
 * Lists saved lines in foldable groups, one for each episode. `groupSavedLines` makes the groups,
 * and each becomes a `Disclosure` with its title and number of lines. What a tag or hint says, and
 * what opening or removing does, is left to the caller through the props. The component changes
 * nothing itself, so a removed line goes away when the caller passes new `lines`.
 */
import type { ReactNode } from 'react';
import type { SavedLine } from '../../../../../src/saved';
import { UNFOLDED_AT_FIRST } from '../../../../../src/settings/allDefaults';
import { localizeEpisodeTitle } from '../../../../../src/text/annotation';
import { Disclosure, Icon, IconButton, StudyText, useUiLang } from '../../../kit';
import { LineTime } from '../LineTime';
import styles from './LineGroups.module.css';
import { groupSavedLines, type SavedGroup } from './linesByEpisode';

/**
 * Generic, so that the callbacks get the caller's own kind of line back, with whatever it adds to
 * `SavedLine`.
 */
interface LineGroupsProps<Line extends SavedLine> {
  readonly lines: readonly Line[];
  /**
   * Compared with the key of each group to choose whether it starts unfolded, by one default for
   * this episode and another for the rest.
   */
  readonly current: string | null;
  /** Stands behind the number of lines. */
  readonly tagOf?: (group: SavedGroup<Line>) => ReactNode;
  /** In place of a line whose text is elsewhere. */
  readonly hintOf: (line: Line) => string;
  readonly removeLabel: string;
  /**
   * Opening takes the whole line, removing only its id.
   */
  readonly onOpen: (line: Line) => void;
  readonly onRemove: (id: string) => void;
}

/** Lines under the episodes that they are from. */
export function LineGroups<Line extends SavedLine>(props: LineGroupsProps<Line>) {
  const { lines, current, tagOf, hintOf, removeLabel, onOpen, onRemove } = props;
  // The result isn't used, but the call ties the list to the interface language:
  // `localizeEpisodeTitle` is a plain function, and its titles would otherwise stay as they were
  // until another render.
  useUiLang();
  // The rows are passed as a function, so `Disclosure` decides when they are built. A line with
  // empty text counts as one without text and gets the hint, and a line without a language is
  // marked as Japanese.
  return groupSavedLines(lines, current).map((group) => (
    <Disclosure
      key={group.key}
      defaultOpen={
        group.key === current
          ? UNFOLDED_AT_FIRST.savedLinesOfThisEpisode
          : UNFOLDED_AT_FIRST.savedLinesOfOtherEpisodes
      }
      className={styles.group}
      summaryClassName={styles.summary}
      summary={
        <>
          <span className={styles.platform}>
            <Icon name={group.platform === 'local' ? 'folder' : 'video'} size={14} />
          </span>
          <span data-no-i18n="" className={styles.title}>
            {localizeEpisodeTitle(group.title)}
          </span>
          <span className={styles.count}>{`${group.lines.length} 句`}</span>
          {tagOf?.(group)}
        </>
      }
    >
      {() => (
        <ul className={styles.lines}>
          {group.lines.map((line) => (
            <li key={line.id} className={styles.line}>
              <button type="button" onClick={() => onOpen(line)}>
                <LineTime ms={line.begin} episodeId={line.episodeId} className={styles.time} />
                {line.text ? (
                  <StudyText lang={line.lang ?? 'ja'} className={styles.text}>
                    {line.text}
                  </StudyText>
                ) : (
                  <span className={styles.hint}>{hintOf(line)}</span>
                )}
              </button>
              <IconButton
                size="small"
                iconSize={14}
                icon="delete"
                label={removeLabel}
                className={styles.remove}
                onClick={() => onRemove(line.id)}
              />
            </li>
          ))}
        </ul>
      )}
    </Disclosure>
  ));
}

/*
 * Shows one of three lists, saved lines, saved words or stuck lines, for the open episode or for
 * all. The segment lives in the study state and changes through `emit.segment`, while the scope is
 * state of this component. The chosen list gets only what passes `isHere`.
 */
import { useContext, useState } from 'react';
import type { SavedLine, SavedWord } from '../../../../../src/saved';
import { SAVED_IN_PANEL_AT_FIRST } from '../../../../../src/settings/allDefaults';
import { PillTabs, Segmented } from '../../../kit';
import { useStudy, useStudyState } from '../../../session';
import type { ListSegment, SavedContext } from '../../../stores/study';
import { TextContext } from '../LineTime';
import { isSavedFrom } from './linesByEpisode';
import { SavedLines } from './SavedLines';
import styles from './SavedTab.module.css';
import { SavedWords } from './SavedWords';
import { StuckLines } from './StuckLines';

/**
 * `satisfies` checks each id against `ListSegment` but keeps the literal types. It doesn't demand
 * that every segment is listed.
 */
const SEGMENTS = [
  { id: 'lines', label: '句子' },
  { id: 'words', label: '单词' },
  { id: 'stuck', label: '卡过' },
] as const satisfies readonly { id: ListSegment; label: string }[];

const ALL = { value: 'all', label: '全部' } as const;
/**
 * Both pairs of scopes have the same values and differ only in wording, so a chosen scope stays
 * valid when a text takes the place of a video.
 */
const SCOPES = [{ value: 'episode', label: '这集' }, ALL] as const;
const TEXT_SCOPES = [{ value: 'episode', label: '本篇' }, ALL] as const;

/**
 * Used until the state has a context. Its `current` of `null` hides the choice of scope, and
 * `synced: false` makes the lists treat sync as off.
 */
const NO_CONTEXT: SavedContext = {
  current: null,
  synced: false,
  blocked: [],
  missing: [],
  missingWords: [],
};

/** What the learner kept, of this episode or of all. */
export function SavedTab() {
  const { emit } = useStudy();
  const isText = useContext(TextContext);
  const list = useStudyState((state) => state.list);
  const { segment, lines, words, stuck, stuckRunning } = list;
  const context = list.ctx ?? NO_CONTEXT;
  const { current } = context;
  // Held here and not in the lists, so the scope stays the same when the segment changes.
  const [scope, setScope] = useState<'episode' | 'all'>(SAVED_IN_PANEL_AT_FIRST);
  // With no episode open everything passes, whatever the scope. Otherwise the `episode` scope
  // could hide items while the switch that lifts it isn't there.
  const isHere = (saved: SavedLine | SavedWord) =>
    current === null || scope === 'all' || isSavedFrom(current, saved);
  return (
    <>
      <div className={styles.switches}>
        <PillTabs
          isSmall
          role="group"
          label="收藏分段"
          items={SEGMENTS}
          value={segment}
          onSelect={emit.segment}
        />
        {current !== null && (
          <Segmented
            label="收藏范围"
            choices={isText ? TEXT_SCOPES : SCOPES}
            value={scope}
            onChoose={setScope}
          />
        )}
      </div>
      {segment === 'lines' && <SavedLines lines={lines.filter(isHere)} context={context} />}
      {segment === 'words' && <SavedWords words={words.filter(isHere)} context={context} />}
      {segment === 'stuck' && (
        <StuckLines lines={stuck.filter(isHere)} current={current} isRunning={stuckRunning} />
      )}
    </>
  );
}

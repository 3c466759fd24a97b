/*
 * Shows the chosen clip either as a detail to read or as a typing drill. The text goes through
 * useSavedAnalyses, and its analysis feeds both the detail and the drill targets. Copying and the
 * detail use the clip itself, not the joined text made for the analysis.
 */
import { useMemo, useState } from 'react';
import type { Clip, ClipFolder } from '../../../../src/clips';
import { clipDrillTargets, DRILL_ICONS } from '../../drills';
import { DotsMenu, IconButton } from '../../kit';
import { useSavedAnalyses } from '../../stores/saved';
import { CopyButton, SheetFrame } from '../detail/SheetFrame';
import { ClipDetail } from './ClipDetail';
import { ClipDrillCard } from './ClipDrillCard';
import { MoveToFolderMenu } from './MoveToFolderMenu';

interface ClipSheetProps {
  readonly clip: Clip;
  readonly folders: readonly ClipFolder[];
  readonly onRemove: () => void;
}

/** A clip, to read or to type. */
export function ClipSheet({ clip, folders, onRemove }: ClipSheetProps) {
  const { id, exact } = clip;
  // Holds an id, not a yes or no: when another clip comes in, the ids differ and its detail shows
  // without any reset.
  const [drilledId, setDrilledId] = useState<string | null>(null);
  // The analysis gets one line: a break and the blanks around it become one space, so "a  \n b"
  // turns into "a b". Blanks without a break stay as they are.
  const lines = useMemo(
    () => [{ id, text: exact.replace(/(?<!\s)\s*[\r\n]\s*/g, ' ') }],
    [id, exact],
  );
  const annotations = useSavedAnalyses(lines);
  const analysis = annotations.byId.get(id);
  const targets = useMemo(() => (analysis ? clipDrillTargets(analysis) : []), [analysis]);
  // Without an analysis there are no targets, so the detail stays and the drill button is off.
  const isDrilled = drilledId === id && targets.length > 0;
  const actions = (
    <>
      <CopyButton text={exact} lang="ja" />
      <DotsMenu
        label="移到文件夹"
        items={(close) => <MoveToFolderMenu clip={clip} folders={folders} close={close} />}
      />
      <IconButton
        icon={DRILL_ICONS.practice}
        label="练习打字"
        isOn={isDrilled}
        isOff={targets.length === 0}
        onClick={({ currentTarget }) => {
          // Or the keys of the drill would press it.
          currentTarget.blur();
          setDrilledId(isDrilled ? null : id);
        }}
      />
      <IconButton
        icon="delete"
        label="删除这条摘录"
        title="删除（几秒内能撤销）"
        onClick={onRemove}
      />
    </>
  );
  return (
    <SheetFrame of={id} actions={actions}>
      {isDrilled ? (
        <ClipDrillCard targets={targets} onExit={() => setDrilledId(null)} />
      ) : (
        <ClipDetail
          clip={clip}
          analysis={analysis}
          colors={annotations.colors}
          folder={folders.find((folder) => folder.id === clip.folderId)}
        />
      )}
    </SheetFrame>
  );
}

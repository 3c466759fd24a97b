/*
 * Shows the saved lines, with an offer to sync above them while that is off and a message when
 * there are none. `SavedLines` turns the sync state in `context` into tags and hints and leaves
 * the listing to `LineGroups`. Actions go out through `emit`, and the lists change only when new
 * props arrive.
 */
import { useContext } from 'react';
import { SYNC_VERB } from '../../../../../src/i18n';
import { keysOf } from '../../../../../src/keys/appKeys';
import type { SavedLine } from '../../../../../src/saved';
import { Button, HelpMark, useUiLang } from '../../../kit';
import { useStudy } from '../../../session';
import type { SavedContext } from '../../../stores/study';
import { TextContext } from '../LineTime';
import { LineGroups } from './LineGroups';
import { isSavedFrom, type SavedGroup } from './linesByEpisode';
import { NOT_FOUND_TEXT } from './notFoundText';
import styles from './SavedTab.module.css';

interface SavedLinesProps {
  readonly lines: readonly SavedLine[];
  readonly context: SavedContext;
}

/** The lines that the learner saved. */
export function SavedLines({ lines, context }: SavedLinesProps) {
  const { emit } = useStudy();
  const isText = useContext(TextContext);
  const { current, synced, blocked, missing } = context;
  // An id in `missing` counts only for the episode that is open. Lines of other episodes get the
  // hint to open their video.
  const isMissing = (line: SavedLine) => isSavedFrom(current, line) && missing.includes(line.id);

  function tagOf({ platform }: SavedGroup) {
    const isLocal = platform === 'local';
    // With sync on, a `local` group gets the tag, and so does one whose platform is in `blocked`.
    // With sync off none does, as the offer above the list already says that the lines stay on
    // this computer.
    if (!synced || !(isLocal || blocked.includes(platform))) return null;
    const reason = isLocal ? '本地视频的句子只存在这台电脑上' : '这类句子暂时不能跨设备';
    return (
      <span title={reason} className={styles.tag}>
        本机
      </span>
    );
  }

  return (
    <>
      {!synced && <SyncOffer onSync={emit.linesSync} />}
      {lines.length === 0 && (
        <p className={styles.empty}>
          {isText
            ? '还没有收藏'
            : `还没有收藏的句子。看视频时点底栏的星，或者按 ${keysOf('saveLine')}。`}
        </p>
      )}
      <LineGroups
        lines={lines}
        current={current}
        tagOf={tagOf}
        hintOf={(line) => (isMissing(line) ? NOT_FOUND_TEXT : '打开视频后显示原文')}
        removeLabel="删除这句收藏"
        onOpen={emit.lineOpen}
        onRemove={emit.lineRemove}
      />
    </>
  );
}

const SYNC_TEXT =
  '打开「句子跨设备」后，YouTube 和 Netflix 上收藏的句子在你的其他电脑上也看得到；账号里只记视频和时间，不存句子。';

function SyncOffer({ onSync }: { readonly onSync: () => void }) {
  // The verb is picked by language here, so its span is marked `data-no-i18n` and isn't left to
  // the translation of the other texts.
  const uiLang = useUiLang();
  return (
    <p className={styles.offer}>
      <span>句子只存在这台电脑上</span>
      <HelpMark label="句子跨设备的说明" text={SYNC_TEXT} />
      <Button kind="link" onClick={onSync}>
        <span data-no-i18n="">{SYNC_VERB[uiLang]}</span>
      </Button>
    </p>
  );
}

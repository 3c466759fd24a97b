/*
 * Lays out the page of an opened source: the list of its episodes at the side and the current one
 * in the main part, or the main part alone when there is just one. The page holds what both parts
 * need, namely the episode records, the conversion progress and the transcription controls, so
 * that they show the same state. Episodes are named by their index in the player's state, which is
 * also their place in the source. The menu acts on the source as a whole, and removing it goes
 * through a dialog first.
 */
import { useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { localize, localizeWith } from '../../../../src/i18n';
import { revealInFolderLabel } from '../../../../src/platform/systemWords';
import type { PageView } from '../../frame';
import {
  DotsMenu,
  DottedTexts,
  IconButton,
  type IconName,
  MenuDivider,
  MenuItem,
  PageBar,
  SidebarToggle,
  StudyText,
  useObservable,
} from '../../kit';
import { type Transcriber, useStopTranscribe } from '../../transcription';
import { isFileList } from '../folderHandles';
import type { OpenedFolder } from '../openedFolders';
import type { LocalPlayer } from '../player/localPlayer';
import type { LocalPlayerState } from '../player/playerState';
import type { FilmSound } from '../player/sound/filmSound';
import { EpisodeList } from './EpisodeList';
import { EpisodePreview } from './EpisodePreview';
import styles from './FolderPage.module.css';
import { ForgetDialog } from './ForgetDialog';
import { useEpisodeRecords } from './useEpisodeRecords';

interface FolderPageProps extends Pick<PageView, 'lights' | 'sidebar'> {
  readonly player: LocalPlayer;
  readonly sound: FilmSound;
  readonly transcriber: Transcriber;
  readonly state: LocalPlayerState;
  readonly source: OpenedFolder;
  /**
   * Sets an attribute on the page element for the stylesheet.
   */
  readonly isDropTarget: boolean;
  readonly reveal: Bridge['fs']['reveal'];
  /** Studies an episode. */
  readonly onPlay: (index: number) => void;
  readonly onBack: () => void;
}

/** The folder, or the first film of a set of files. */
const pathOf = ({ record: { handle } }: OpenedFolder) =>
  isFileList(handle) ? (handle[0]?.path ?? '') : handle.path;

/** A folder or a set of files with its episodes. */
export function FolderPage(props: FolderPageProps) {
  const { player, transcriber, state, source, onPlay } = props;
  const { session } = player;
  // Keyed by file path, with the percentage of the sound that is converted.
  const { converting } = useObservable(props.sound);
  const records = useEpisodeRecords(player, state);
  // The dialogs belong to stopping a transcription and have to be rendered, which happens at the
  // end of the page; otherwise stop would have nowhere to ask.
  const { dialogs, start, stop } = useStopTranscribe(transcriber);
  const transcripts = { files: transcriber.files, start, stop };
  const [isLeaving, setIsLeaving] = useState(false);
  // The element that scrolls, shared with the list inside it, which sets its scroll position. It
  // stays null for a single film, where no list is drawn.
  const list = useRef<HTMLDivElement>(null);
  const { record, episodes } = source;
  const isFolder = record.kind === 'folder';
  const path = pathOf(source);
  // Is -1 when no episode is current. The lookup below then gives undefined, and both the preview
  // and the menu item for copying the path are left out.
  const current = state.episodes.findIndex((episode) => episode.current);
  const media = episodes[current];
  // A list of one film would say everything twice.
  const isSingle = episodes.length === 1;

  // Swapping takes no index and works on the player's current episode, so another row has to be
  // selected first; the other way round the file would go to the wrong film. The current one is
  // not selected again.
  async function pickSubtitles(index: number) {
    if (index !== current) session.select(index);
    await player.swapSub();
  }

  const { lights, sidebar } = props;
  // The sidebar's toggle appears here just while the sidebar is closed.
  const back = (
    <>
      {sidebar && !sidebar.isOn && <SidebarToggle onToggle={sidebar.toggle} />}
      <IconButton label="返回" icon="back" onClick={props.onBack} />
    </>
  );
  // Made once and placed in one of two bars: the side's when there is a list, the main part's for
  // a single film.
  const folderActions = (
    <>
      <IconButton
        label={localize(revealInFolderLabel())}
        title={path}
        data-no-i18n-attrs=""
        icon="folderOpen"
        onClick={() => void props.reveal(path)}
      />
      <DotsMenu
        label="更多"
        title="从订阅里移除（不删文件）、重新扫描文件夹"
        items={(close) => {
          // Builds a menu entry that closes the menu before it acts. An action may return a
          // promise, which is not waited for.
          const item = (icon: IconName, text: string, run: () => unknown) => (
            <MenuItem
              icon={icon}
              onClick={() => {
                close();
                void run();
              }}
            >
              {text}
            </MenuItem>
          );
          // Scanning again is offered for folders alone and opens the source by the id of its
          // record; a set of files has no folder to look through. The last entry removes nothing
          // yet, it just opens the dialog.
          return (
            <>
              {media &&
                item('copy', '复制文件路径', () =>
                  navigator.clipboard.writeText(media.file.handle.path),
                )}
              {isFolder && item('reload', '重新扫描文件夹', () => session.openRecent(record.id))}
              {item('folder', '换文件夹', session.pickFolder)}
              <MenuDivider />
              {item('delete', '从订阅里移除（不删文件）', () => setIsLeaving(true))}
            </>
          );
        }}
      />
    </>
  );

  // With a list, the side carries the buttons and the main part gets an empty bar; with a single
  // film the side is gone and its buttons move over.
  return (
    <div
      className={`${styles.page} ${isSingle ? styles.single : ''}`}
      data-target={props.isDropTarget || undefined}
    >
      {!isSingle && (
        <aside className={styles.side}>
          <PageBar lights={lights} left={back} right={folderActions} />
          <header className={styles.head}>
            <h1 className={styles.name}>
              <StudyText look="title">{state.folderName}</StudyText>
            </h1>
            <p className={styles.kind}>
              <DottedTexts
                texts={[isFolder ? '本地视频文件夹' : '本地文件', `${episodes.length} 集`]}
              />
            </p>
            <p className={styles.path} title={path} data-no-i18n="">
              <bdi>{path}</bdi>
            </p>
          </header>
          <div ref={list} className={styles.list}>
            <EpisodeList
              scroller={list}
              player={player}
              source={source}
              state={state}
              records={records}
              converting={converting}
              transcripts={transcripts}
              onPlay={onPlay}
              onPickSubtitles={pickSubtitles}
            />
          </div>
        </aside>
      )}
      <main className={styles.main}>
        {isSingle ? <PageBar lights={lights} left={back} right={folderActions} /> : <PageBar />}
        <div className={styles.scroll}>
          {media && (
            <EpisodePreview
              player={player}
              state={state}
              media={media}
              record={records.get(media.id)}
              converted={converting.get(media.file.handle.path)}
              transcripts={transcripts}
              onPlay={() => onPlay(current)}
              onPickSubtitles={() => pickSubtitles(current)}
            />
          )}
        </div>
      </main>
      {dialogs}
      {isLeaving && (
        <ForgetDialog
          title={localizeWith('从订阅里移除「{s}」？', { s: state.folderName })}
          confirmLabel="移除"
          onCancel={() => setIsLeaving(false)}
          onConfirm={async () => {
            // Leaves the source before its record is removed, so the page doesn't go on showing
            // one that is no longer remembered. The id is still at hand, as it comes from this
            // render.
            session.back();
            await session.removeRecent(record.id);
          }}
        />
      )}
    </div>
  );
}

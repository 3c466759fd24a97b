/*
 * Offers the ways to open films: picking files, picking a folder and, if the caller passes a
 * handler, naming a library folder. The session does the opening, and a failure comes back through
 * the player state as an alert under the buttons. Below that, the recent sources from the same
 * state are split into groups, each drawn as its own list.
 */
import { Button, Icon, StudyText, useStudyLang } from '../../kit';
import type { LocalSession } from '../player/localSession';
import type { LocalPlayerState } from '../player/playerState';
import { recentGroups } from '../recentlyWatched';
import { GREETINGS } from './greetings';
import { RecentList } from './RecentList';
import styles from './StartPage.module.css';

interface StartPageProps {
  readonly session: LocalSession;
  readonly state: LocalPlayerState;
  /** Files are held over the window. */
  readonly isDropTarget: boolean;
  /** Lets the learner name a folder whose films are always listed. */
  readonly addLibrary?: () => void;
}

/** Where films and folders of this machine are opened. */
export function StartPage(props: StartPageProps) {
  const { session, state, isDropTarget, addLibrary } = props;
  // An error is shown for any value but null, so even an empty text would bring up the alert.
  const { openError, recent } = state;
  // The greeting is in the studied language, not that of the interface. Its table is typed to hold
  // a text for every `StudyLang`, so the lookup needs no fallback.
  const studyLang = useStudyLang();
  // React would write a false `data-target` out as the text "false", and a style that asks only
  // whether the attribute exists would still match. Turning false into undefined leaves the
  // attribute off.
  return (
    <main className={styles.page}>
      <div className={styles.column}>
        <section className={styles.drop} data-target={isDropTarget || undefined}>
          <StudyText look="line">{GREETINGS[studyLang]}</StudyText>
          <h1 className={styles.invitation}>把视频拖进来，一句一句听懂它</h1>
          <div className={styles.buttons}>
            <Button kind="primary" size="large" onClick={() => void session.pickFiles()}>
              打开文件
            </Button>
            <Button size="large" onClick={() => void session.pickFolder()}>
              打开文件夹
            </Button>
            {addLibrary && (
              <Button
                size="large"
                title="选一个放视频的文件夹，以后自动列出里面的剧和片"
                onClick={addLibrary}
              >
                设为媒体库
              </Button>
            )}
          </div>
          <p className={styles.hint}>音频和整个文件夹也行，旁边的字幕文件会一起打开</p>
          {openError !== null && (
            <p role="alert" className={styles.error}>
              <Icon name="failed" />
              <span>{openError}</span>
            </p>
          )}
        </section>
        {recentGroups(recent).map((group) => (
          <RecentList key={group.id} {...group} session={session} />
        ))}
      </div>
    </main>
  );
}

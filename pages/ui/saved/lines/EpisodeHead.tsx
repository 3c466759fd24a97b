/*
 * Draws the heading over a group of saved lines: a cover and source name once the lookup gives
 * one, else an icon and the platform's name. The lookup goes through savedGroupSource, which keeps
 * its answers by episode, so a head that is mounted again asks for nothing new.
 */
import type { SavedLine } from '../../../../src/saved';
import { localizeEpisodeTitle } from '../../../../src/text/annotation';
import { CoverThumb, Icon, StudyText, useLoaded } from '../../kit';
import { platformNameOf, savedAgoLabel } from '../savedTexts';
import { useSavedTools } from '../savedTools';
import styles from './EpisodeHead.module.css';
import { savedGroupSource } from './showOfLines';

interface EpisodeHeadProps {
  readonly title: string;
  readonly lines: readonly SavedLine[];
}

/** Stands over the saved lines of an episode. */
export function EpisodeHead({ title, lines }: EpisodeHeadProps) {
  const { reader } = useSavedTools();
  // The first line stands for the whole group: its episode, language and platform are used for all
  // of them. With no lines, the language falls back to 'ja' and the lookup is left out.
  const [first] = lines;
  const episodeId = first?.episodeId;
  const source = useLoaded(
    async () => (episodeId === undefined ? undefined : savedGroupSource(reader, episodeId)),
    [reader, episodeId],
  );

  return (
    <div className={styles.head}>
      {source ? (
        <CoverThumb
          key={source.image}
          src={source.image}
          title={source.name}
          size={20}
          radius={4}
        />
      ) : (
        <span className={styles.icon}>
          <Icon name="video" size={16} />
        </span>
      )}
      <StudyText lang={first?.lang ?? 'ja'} isCut className={styles.title}>
        {localizeEpisodeTitle(title)}
      </StudyText>
      <span className={styles.count}>{`${lines.length} 句`}</span>
      <span className={styles.facts}>
        {source ? (
          <span data-no-i18n="">{source.name}</span>
        ) : (
          <span>{platformNameOf(first?.platform) ?? '本地视频'}</span>
        )}
        {' · '}
        <span>{savedAgoLabel(lines, Date.now())}</span>
      </span>
    </div>
  );
}

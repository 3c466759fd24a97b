import { ownPageRequests } from '../../../../src/background/ownPageRequests';
import { findSavedLine } from '../../../../src/core/findSavedLine';
import { fromRefTime } from '../../../../src/core/referenceTime';
import type { ReferenceTime } from '../../../../src/core/times';
import { isOneOf } from '../../../../src/outsideData/checks';
import { episodeHash } from '../../../../src/platform/episodeLink';
import {
  LINE_PLATFORMS,
  type LinePlatform,
  langOfSavedLine,
  type SavedLine,
  type SavedWord,
  savedLineSourceUrl,
} from '../../../../src/saved';
import type { Study } from '../study';

/** A place in some episode. */
export interface Spot {
  readonly platform: string | undefined;
  readonly episodeId: string | undefined;
  readonly title?: string;
  /** Index of the cue, where it is known. */
  readonly index: number | undefined;
  readonly ms: ReferenceTime | undefined;
  readonly text?: string;
  /** What it is written in, where that is known. */
  readonly lang: string | undefined;
}

/** Goes to a place, in this episode or another one. */
export function openSpot(
  study: Study,
  { platform, episodeId, title, index = -1, ms = -1, text, lang }: Spot,
): void {
  if (!episodeId || !Number.isFinite(ms) || ms < 0) return;
  const running = study.running();
  if (running && platform === study.config.platform && episodeId === running.episode.id) {
    const { cues } = running.episode.primary;
    const line = findSavedLine(running.episode, { index, begin: ms, text });
    if (line >= 0) running.playback.jump(line);
    else {
      // Other subtitles than then are on: what was said is still at its time.
      study.player.seek(fromRefTime(cues, ms));
      study.player.play();
    }
    return;
  }
  if (!isOneOf(LINE_PLATFORMS, platform)) return;
  const line = index >= 0 ? index : undefined;
  if (!study.config.openEpisode({ platform, episodeId, title, ms, line, text, lang })) {
    openElsewhere(study, platform, episodeId, ms);
  }
}

function openElsewhere(study: Study, platform: LinePlatform, episodeId: string, ms: ReferenceTime) {
  if (platform !== 'local') {
    study.host.openUrl(savedLineSourceUrl(platform, episodeId, ms));
    return;
  }
  ownPageRequests
    .open({ page: 'player', hash: episodeHash(episodeId, ms) })
    .catch(study.failed('打开本地播放页失败'));
}

export const openSavedLine = (study: Study, line: SavedLine): void =>
  openSpot(study, { ...line, ms: line.begin, text: line.text, lang: langOfSavedLine(line) });

/** Goes where a word was saved: a line of an episode, or a web page. */
export function openSavedWord(study: Study, word: SavedWord): void {
  const { platform, url, episodeId, episodeTitle: title, cueIndex: index, ms } = word;
  const { sentence: text, lang = 'ja' } = word;
  const isWebPage = /^https?:$/.test(URL.parse(url ?? '')?.protocol ?? '');
  if (platform !== 'web') openSpot(study, { platform, episodeId, title, index, ms, text, lang });
  else if (url && isWebPage) study.host.openUrl(url);
}

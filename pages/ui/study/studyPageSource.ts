import type { ReactNode } from 'react';
import type { PlayedMedia } from '../kit';

/** The sizes that a video is there in. */
export interface VideoQuality {
  readonly levels: readonly string[];
  readonly current: string;
  pick(level: string): void;
}

/** A video of a site, or an article that is read aloud: it brings its own stage. */
export interface StudyPageSource {
  readonly video: PlayedMedia;
  readonly title: string;
  /** Whose it is. */
  readonly channel: string;
  /** Its lines are not there yet. */
  readonly loading: boolean;
  readonly noSubs: boolean;
  /** It cannot be studied here: there is no control bar. */
  readonly blocked: boolean;
  /** The learning panel without lines says this. */
  readonly panelEmpty?: string | null;
  /** Absent for a video. Without a voice, `read` is false. */
  readonly article?: { readonly read: boolean };
  /**
   * `fill`: nothing stands below it. The height is in pixels. `caption` is the line while it lies
   * over the picture.
   */
  stage(height: number, fill: boolean, caption: ReactNode): ReactNode;
  /** Stands where the subtitles would be. */
  readonly notice?: ((height: number) => ReactNode) | null;
  /** Stands where the learning panel would be. */
  readonly side?: ReactNode;
  /** Buttons at the end of the head bar. */
  readonly actions: ReactNode;
  /** Stands below the subtitles. */
  readonly tag?: ReactNode;
  readonly quality?: VideoQuality | null;
}

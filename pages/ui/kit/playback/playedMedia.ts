/** What plays a film, a recording, or an article that is read aloud: the part that pages control. */
export type PlayedMedia = EventTarget &
  Pick<
    HTMLMediaElement,
    'currentTime' | 'duration' | 'paused' | 'muted' | 'volume' | 'play' | 'pause'
  > & {
    /** False where there is no voice to read aloud. */
    readonly canPlay?: boolean;
  };

/** How recordings get their subtitles. Kept among the fields of the reader's setting `desktop`. */
export interface TranscribeSettings {
  /** "auto" goes by the feed, then by the study language. */
  readonly transcribeLanguage: string;
  /** New episodes of sources in use are prepared by themselves. */
  readonly autoPrep: boolean;
  /** Nothing starts by itself on battery. */
  readonly powerOnly: boolean;
  /** Episodes that were heard to the end lose their sound. */
  readonly deleteFinished: boolean;
  /** The learner brought a model of their own. */
  readonly jaPrecise: boolean;
}

export const TRANSCRIBE_DEFAULTS: TranscribeSettings = {
  transcribeLanguage: 'auto',
  autoPrep: false,
  powerOnly: true,
  deleteFinished: true,
  jaPrecise: false,
};

/** A bad value costs only itself. */
export function readTranscribeSettings(
  desktop: Readonly<Record<string, unknown>> | null,
): TranscribeSettings {
  const fields = Object.entries(TRANSCRIBE_DEFAULTS).map(([name, fallback]) => {
    const stored = desktop?.[name];
    return [name, typeof stored === typeof fallback ? stored : fallback];
  });
  return Object.fromEntries(fields);
}

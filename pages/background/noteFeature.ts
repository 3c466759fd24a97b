/** Counts that a feature was used, for the usage statistics. The code says which, and how it went. */
export type NoteFeature = (code: string) => void;

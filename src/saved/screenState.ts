// What the screens of saved things remember.
import { storageItem } from '../storage/storageItem';

/** The learner was told that saved lines stay on this computer. */
export const linesHintShown = storageItem<boolean>('local:linesHintShown', { fallback: false });

export type SavedSegment = 'lines' | 'words';

/** What was looked at last. */
export const savedSegment = storageItem<SavedSegment | null>('local:savedSegment', {
  fallback: null,
});

export interface PanelSize {
  readonly width: number;
  readonly height: number;
}

export type ReaderSizes = Readonly<Record<string, PanelSize | undefined>>;

const sizesItem = storageItem<ReaderSizes>('local:readerSizes', { fallback: {} });

/** How large the learner made panels, by their names. */
export const readerSizesStore = {
  get: sizesItem.getValue,
  /** An undefined size is forgotten. */
  patch: async (sizes: ReaderSizes): Promise<void> =>
    sizesItem.setValue({ ...(await sizesItem.getValue()), ...sizes }),
  /** Returns its undo. */
  watch: (listener: (sizes: ReaderSizes) => void): (() => void) => sizesItem.watch(listener),
};

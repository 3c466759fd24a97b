/** The folders of the episodes that were opened and heard last. None is deleted while it is one of them. */
export interface OpenFolders {
  open(folder: string): void;
  hear(folder: string): void;
  /** Has a folder deleted as soon as another episode is open. False where it isn't open. */
  dropLater(folder: string): boolean;
  /** Answers whether the folder was to be deleted, which it no longer is. */
  keep(folder: string): boolean;
  all(): readonly string[];
}

export function createOpenFolders(remove: (folder: string) => Promise<void>): OpenFolders {
  let opened: string | undefined;
  let heard: string | undefined;
  const toDrop = new Set<string>();

  const all = () => [opened, heard].filter((folder) => folder !== undefined);

  function dropClosed() {
    for (const folder of toDrop) {
      if (all().includes(folder)) continue;
      toDrop.delete(folder);
      void remove(folder);
    }
  }

  return {
    open(folder) {
      opened = folder;
      dropClosed();
    },
    hear(folder) {
      heard = folder;
      dropClosed();
    },
    dropLater(folder) {
      const isOpen = all().includes(folder);
      if (isOpen) toDrop.add(folder);
      return isOpen;
    },
    keep: (folder) => toDrop.delete(folder),
    all,
  };
}

/*
 * Shows one row for the local page and, while unfolded, one for each folder on the shelf. Page and
 * folder are opened through the shelf; only the fold is kept here, for as long as the component is
 * mounted. The mark of the current place moves between the head row and a folder's row.
 */
import { useState } from 'react';
import { UNFOLDED_AT_FIRST } from '../../../src/settings/allDefaults';
import type { FolderShelf } from '../frame';
import { IconButton, StudyText, useObservable } from '../kit';
import { NavRow } from './NavRow';
import styles from './Sidebar.module.css';

interface LocalRowsProps {
  readonly shelf: FolderShelf;
  /** The page of local films is shown. */
  readonly isOn: boolean;
}

/** The films of this machine, and the folders among them that were opened lately. */
export function LocalRows({ shelf, isOn }: LocalRowsProps) {
  const [isUnfolded, setIsUnfolded] = useState(UNFOLDED_AT_FIRST.foldersOfFilmsInSidebar);
  const { folders, openId } = useObservable(shelf);
  // An open folder counts only while the local page is shown and the folder is still listed. With
  // folders a and b and b open, b's row is marked; once folded, that row is not drawn and the head
  // row is marked instead.
  const shown = isOn && folders.some(({ id }) => id === openId) ? openId : null;
  return (
    <>
      <NavRow
        icon="videoLines"
        isCurrent={isOn && (shown === null || !isUnfolded)}
        onClick={shelf.show}
        beside={
          folders.length > 0 && (
            <IconButton
              size="small"
              icon="chev"
              iconSize={16}
              label={isUnfolded ? '收起本地文件夹' : '展开本地文件夹'}
              aria-expanded={isUnfolded}
              className={styles.fold}
              onClick={() => setIsUnfolded(!isUnfolded)}
            />
          )
        }
      >
        本地
      </NavRow>
      {isUnfolded &&
        folders.map(({ id, name, missing, detail, progress }) => (
          <NavRow
            key={id}
            isInside
            icon="folder"
            end={progress && <span className={styles.count}>{progress}</span>}
            title={missing ? '找不到了' : detail}
            isCurrent={id === shown}
            onClick={() => shelf.open(id)}
          >
            <StudyText isCut>{name}</StudyText>
          </NavRow>
        ))}
    </>
  );
}

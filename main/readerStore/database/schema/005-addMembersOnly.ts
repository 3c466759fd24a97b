import type { Migration } from '../../../data/database';
import { addColumnOnce } from './addColumnOnce';

/** 1 for a video that only a channel's members can see, 0 for others, null when not known. */
export const addMembersOnly: Migration = (db) =>
  addColumnOnce(db, 'items', 'members_only', 'integer');

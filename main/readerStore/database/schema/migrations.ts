import type { Migration } from '../../../data/database';
import { createSourcesAndItems } from './001-createSourcesAndItems';
import { createPrepTasks } from './002-createPrepTasks';
import { createSearchText } from './003-createSearchText';
import { createSyncRows } from './004-createSyncRows';
import { addMembersOnly } from './005-addMembersOnly';
import { addIconUrl } from './006-addIconUrl';
import { createSearchRows } from './007-createSearchRows';
import { createBrowsedSources } from './008-createBrowsedSources';

/**
 * The steps of `reader.sqlite` in their order, which other programs count alike. What only this
 * application stores is no step: it is made when missing.
 */
export const MIGRATIONS: readonly Migration[] = [
  createSourcesAndItems,
  createPrepTasks,
  createSearchText,
  createSyncRows,
  addMembersOnly,
  addIconUrl,
  createSearchRows,
  createBrowsedSources,
];
